import {
  HyvAnimator,
  HyvCustomAnimation,
  type HyvDataAnimationHandler,
  type HyvMarker,
  HyvPlayable,
  HyvRectangle,
  HyvSolidFill,
} from '../../../toolkit';
import { getItemRecord } from '../rules/data';
import { getAnimationIndicators } from '../rules/styles';
import { isScatter } from '../rules/types';
import { HyvDCAbstract } from './item-change';

export class HyvDCMarker extends HyvDCAbstract<HyvMarker> {
  animateUpdate(handler: HyvDataAnimationHandler, old: HyvDCMarker): void {
    const { __chart: chart, __shape: shape } = this;
    const [from, to] = [getBox(old.__shape), getBox(shape)];
    if (from.x === to.x && from.y === to.y && from.w === to.w && from.h === to.h) {
      return;
    }
    const animation = new HyvCustomAnimation(chart.getContext(), shape, this.getDuration());
    const animator = animation.getAnimator();
    move(animator, shape, from, to);
    if (getAnimationIndicators(chart) !== 'none' && this.__hasNewValue(old)) {
      const ghost = old.__shape;
      ghost.setFill(isScatter(chart) ? new HyvSolidFill('#FFFF2B', 0.7) : new HyvSolidFill('#D5D500', 0.4));
      // The change before this one may have stopped while it was still fading in.
      ghost.setAlpha(1);
      ghost.setMouseEnabled(false);
      chart.getPlotArea()?.addChild(ghost);
      move(animator, ghost, from, to);
      animator.addProp(HyvAnimator.TYPE_NUMBER, ghost, ghost.getAlpha, ghost.setAlpha, 0);
      animator.addProp(HyvAnimator.TYPE_NUMBER, shape, shape.getAlpha, shape.setAlpha, shape.getAlpha());
      shape.setAlpha(0);
      HyvPlayable.appendOnEnd(animation, () => chart.getPlotArea()?.removeChild(ghost));
    }
    handler.add(animation, 0);
  }

  private __hasNewValue(old: HyvDCMarker): boolean {
    const [before, now] = [old, this].map(({ __drawing: drawing, __peer: peer }) => {
      return getItemRecord(drawing, peer.getSeriesIndex(), peer.getGroupIndex());
    });
    return !!before && !!now && (before.x !== now.x || before.y !== now.y || before.z !== now.z);
  }
}

function getBox(marker: HyvMarker): HyvRectangle {
  return new HyvRectangle(marker.getX(), marker.getY(), marker.getScaledWidth(), marker.getScaledHeight());
}

/** Moves a marker between boxes: its own, and that of its match. */
function move(animator: HyvAnimator, marker: HyvMarker, from: HyvRectangle, to: HyvRectangle): void {
  const own = getBox(marker);
  const place = ({ x, y, w, h }: HyvRectangle): void => {
    const [scaleX, scaleY] = [w / own.w || 1, h / own.h || 1];
    marker.setScaleX(scaleX);
    marker.setScaleY(scaleY);
    marker.setTranslateX(x - own.x * scaleX);
    marker.setTranslateY(y - own.y * scaleY);
  };
  place(from);
  animator.addProp(HyvAnimator.TYPE_RECTANGLE, marker, () => from, place, to);
}
