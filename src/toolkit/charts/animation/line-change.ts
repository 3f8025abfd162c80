import {
  HyvArrayUtils,
  type HyvDataAnimationHandler,
  HyvPlayable,
  HyvPolygon,
  type HyvPolyline,
} from '../../../toolkit';
import type { HyvChartObjPeer } from '../interaction/peer';
import { getGroup } from '../rules/data';
import { DirectionPointer } from './direction-pointer';
import type { Drawing } from './drawing';
import { FadingChange } from './item-change';
import { moveShape } from './move-shape';
import { pairPoints } from './pair-points';

/** Pixels between a point and its pointer. */
const DISTANCE = 12;

export class HyvDCLineArea extends FadingChange<HyvPolyline | HyvPolygon> {
  /** The group of each point. */
  private readonly __groups: number[];
  private readonly __names: unknown[];

  /** @param __run which line of the series it is in the drawing */
  constructor(
    peer: HyvChartObjPeer,
    duration: number,
    drawing: Drawing,
    private readonly __run: number,
  ) {
    super(peer, duration);
    const { __shape: shape } = this;
    const groups = drawing.lineGroups[peer.getSeriesIndex()][__run];
    const length = shape.getPoints().length / 2 - (shape instanceof HyvPolygon ? 2 : 0);
    // A line of a single point has it twice.
    this.__groups = Array.from({ length }, (_, index) => groups[index % groups.length]);
    this.__names = this.__groups.map((group) => getGroup(drawing, group));
  }

  override getId(): string {
    const kind = this.__shape instanceof HyvPolygon ? 'area' : 'line';
    return `${kind} ${this.__run} ${this.__peer.getSeries()}`;
  }

  override animateUpdate(handler: HyvDataAnimationHandler, old: HyvDCLineArea): void {
    const { __shape: shape, __names: names } = this;
    const [oldPoints, points] = [old.__shape.getPoints(), shape.getPoints()];
    if (HyvArrayUtils.equals(oldPoints, points)) {
      return;
    }
    const { from, to } = pairPoints({ names: old.__names, points: oldPoints }, { names, points });
    if (shape instanceof HyvPolygon) {
      from.push(...oldPoints.slice(-4));
      to.push(...points.slice(-4));
    }
    const pointers = HyvArrayUtils.equals(names, old.__names) ? this.__createPointers(old) : [];
    const animation = moveShape(shape, from, to, this.__duration, (moved) => {
      shape.setPoints(moved);
      pointers.forEach((pointer, index) => {
        const y = moved[2 * index + 1];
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
