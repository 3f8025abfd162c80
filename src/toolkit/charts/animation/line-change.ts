/*
 * Moves lines and areas whose number of points may differ between two drawings. Points are paired
 * by the names of their groups, both lists are filled up to the same length, and the shape runs
 * from one to the other. Pointers travel with the points only while the groups are unchanged.
 */
import {
  HyvArrayUtils,
  type HyvDataAnimationHandler,
  HyvPlayable,
  HyvPolygon,
  type HyvPolyline,
} from '../../../toolkit';
import { pieces } from '../plot/points';
import { getGroup } from '../rules/data';
import { DirectionPointer } from './direction-pointer';
import { FadingChange } from './item-change';
import { moveShape } from './move-shape';
import { pairPoints } from './pair-points';

/** Pixels between a point and its pointer. */
const DISTANCE = 12;

export class HyvDCLineArea extends FadingChange<HyvPolyline | HyvPolygon> {
  /**
   * Set after the base constructor has run, which is what makes the shape available here. A shape
   * without a recorded piece has no groups.
   */
  private readonly __piece = pieces.get(this.__shape);
  /** The group of each point. */
  private readonly __groups = this.__piece?.points.map(({ group }) => group) ?? [];

  override getId(): string {
    // The area and the line of one series, and the separate pieces of a line, need ids of their
    // own to find the right match.
    const kind = this.__shape instanceof HyvPolygon ? 'area' : 'line';
    return `${kind} ${this.__piece?.index} ${this.__peer.getSeries()}`;
  }

  override animateUpdate(handler: HyvDataAnimationHandler, old: HyvDCLineArea): void {
    const shape = this.__shape;
    const chart = this.__getChart();
    const [oldPoints, points] = [old.__shape.getPoints(), shape.getPoints()];
    if (HyvArrayUtils.equals(oldPoints, points)) {
      return;
    }
    // Old group numbers are resolved in the old data, because the same number may name another
    // group by now.
    const oldNames = old.__groups.map((group) => getGroup(this.__old ?? chart, group));
    const names = this.__groups.map((group) => getGroup(chart, group));
    const { from, to } = pairPoints({ names: oldNames, points: oldPoints }, { names, points });
    if (shape instanceof HyvPolygon) {
      // An area ends in two points on the baseline, four numbers that belong to no group. Pairing
      // leaves them out, so they are added to both lists.
      from.push(...oldPoints.slice(-4));
      to.push(...points.slice(-4));
    }
    // With equal names the lists pair one to one, so pointer 2 can read its place from numbers 4
    // and 5. Inserted or removed points would shift that.
    const pointers = HyvArrayUtils.equals(names, oldNames) ? this.__createPointers(old) : [];
    const animation = moveShape(shape, from, to, this.__duration, (moved) => {
      shape.setPoints(moved);
      pointers.forEach((pointer, index) => {
        const y = moved[2 * index + 1];
        // Larger y is lower on the screen: a falling value has its pointer below the point, a
        // rising one above.
        pointer?.moveTo(moved[2 * index], pointer.isDown ? y + DISTANCE : y - DISTANCE);
      });
    });
    HyvPlayable.appendOnEnd(animation, () => {
      // Points of groups that have gone are still among those that moved.
      shape.setPoints(points);
      for (const pointer of pointers) {
        pointer?.remove();
      }
    });
    handler.add(animation, 0);
  }

  private __createPointers(old: HyvDCLineArea): (DirectionPointer | null)[] {
    return this.__groups.map((group, index) =>
      DirectionPointer.create(this.__getChart(), this.__getDirection(old, old.__groups[index], group)),
    );
  }
}
