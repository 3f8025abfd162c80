/*
 * Moves a marker from the box of its match to its own by scaling and translating it. If the value
 * behind it has changed, the old marker is recoloured and travels the same way as a ghost that
 * fades out, while the new one fades in over it. One animator drives both, so they stay together.
 * Markers without a match only fade.
 */
import {
  HyvAnimator,
  HyvCustomAnimation,
  type HyvDataAnimationHandler,
  type HyvMarker,
  HyvPlayable,
  HyvRectangle,
  HyvSolidFill,
} from '../../../toolkit';
import { type DataOwner, getItemRecord } from '../rules/data';
import { getAnimationIndicators } from '../rules/styles';
import { isScatter } from '../rules/types';
import { FadingChange } from './item-change';

export class HyvDCMarker extends FadingChange<HyvMarker> {
  /** A bar of the same series may have stood for the item before. */
  override getId(): string {
    return `marker ${super.getId()}`;
  }

  override animateUpdate(handler: HyvDataAnimationHandler, old: HyvDCMarker): void {
    const shape = this.__shape;
    const chart = this.__getChart();
    const [from, to] = [getBox(old.__shape), getBox(shape)];
    // This rests on the boxes alone: a changed value that leaves the marker in place is not shown.
    if (from.x === to.x && from.y === to.y && from.w === to.w && from.h === to.h) {
      return;
    }
    const animation = new HyvCustomAnimation(chart.getContext(), shape, this.__duration);
    const animator = animation.getAnimator();
    move(animator, shape, from, to);
    // A marker can also move because the scale of an axis has changed; then it travels without a
    // ghost.
    if (getAnimationIndicators(chart) !== 'none' && this.isValueChange(old)) {
      const ghost = old.__shape;
      ghost.setFill(isScatter(chart) ? new HyvSolidFill('#FFFF2B', 0.7) : new HyvSolidFill('#D5D500', 0.4));
      // The change before this one may have stopped while it was still fading in.
      ghost.setAlpha(1);
      ghost.setMouseEnabled(false);
      chart.getPlotArea()?.addChild(ghost);
      move(animator, ghost, from, to);
      animator.addProp(HyvAnimator.TYPE_NUMBER, ghost, ghost.getAlpha, ghost.setAlpha, 0);
      // The marker's own alpha is passed as the goal before the next line hides it. In the other
      // order the goal would be 0.
      animator.addProp(HyvAnimator.TYPE_NUMBER, shape, shape.getAlpha, shape.setAlpha, shape.getAlpha());
      shape.setAlpha(0);
      // The ghost is no part of the new drawing and would otherwise remain in the plot area,
      // invisible.
      HyvPlayable.appendOnEnd(animation, () => chart.getPlotArea()?.removeChild(ghost));
    }
    handler.add(animation, 0);
  }

  /**
   * False as well when there is no old drawing or either record is missing.
   */
  isValueChange(old: HyvDCMarker): boolean {
    const read = (chart: DataOwner, { __peer: peer }: HyvDCMarker) =>
      getItemRecord(chart, peer.getSeriesIndex(), peer.getGroupIndex());
    const now = read(this.__getChart(), this);
    const before = this.__old && read(this.__old, old);
    return !!before && !!now && (before.x !== now.x || before.y !== now.y || before.z !== now.z);
  }
}

function getBox(marker: HyvMarker): HyvRectangle {
  return new HyvRectangle(marker.getX(), marker.getY(), marker.getScaledWidth(), marker.getScaledHeight());
}

/** Moves a marker between boxes: its own, and that of its match. */
function move(animator: HyvAnimator, marker: HyvMarker, from: HyvRectangle, to: HyvRectangle): void {
  // Read once, before the marker is changed, as each step is reckoned from this box.
  const own = getBox(marker);
  const place = ({ x, y, w, h }: HyvRectangle): void => {
    // Scaling also moves the marker away from the origin, and the translation makes up for it.
    // From x 40 and width 10 to x 30 and width 20, the scale is 2 and the shift 30 - 80 = -50. A
    // ratio of 0 or NaN counts as 1.
    const [scaleX, scaleY] = [w / own.w || 1, h / own.h || 1];
    marker.setScaleX(scaleX);
    marker.setScaleY(scaleY);
    marker.setTranslateX(x - own.x * scaleX);
    marker.setTranslateY(y - own.y * scaleY);
  };
  place(from);
  animator.addProp(HyvAnimator.TYPE_RECTANGLE, marker, () => from, place, to);
}
