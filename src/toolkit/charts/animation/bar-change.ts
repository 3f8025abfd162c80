/*
 * Animates a bar as a box of four numbers, left, right, foot and end, instead of moving its
 * corners. A bar with a match travels from the old box to its own and may take a direction pointer
 * along. A new bar opens from its middle line while it fades in, and a leaving one closes to that
 * line while it fades out. All three go through __move, which turns the box of each step back into
 * an outline.
 */
import {
  HyvAnimator,
  HyvArrayUtils,
  type HyvContainer,
  type HyvCustomAnimation,
  type HyvDataAnimationHandler,
  HyvPlayable,
  type HyvPolygon,
  isLocaleR2L,
} from '../../../toolkit';
import { type BarBox, getBarBox, getOutline } from '../plot/bar-box';
import { isStacked } from '../rules/stacking';
import { isHorizontal } from '../rules/types';
import { DirectionPointer } from './direction-pointer';
import { HyvDCAbstract } from './item-change';
import { moveShape } from './move-shape';

export class HyvDC2DBar extends HyvDCAbstract<HyvPolygon> {
  override animateUpdate(handler: HyvDataAnimationHandler, old: HyvDC2DBar): void {
    const chart = this.__getChart();
    const [from, to] = [getBarBox(chart, old.__shape), getBarBox(chart, this.__shape)];
    // A bar that stays in place adds nothing to the handler, so a change without any movement
    // yields no animation.
    if (HyvArrayUtils.equals(from, to)) {
      return;
    }
    // Needed before __move, which draws the first box at once and thereby gives the pointer its
    // starting place.
    const pointer = DirectionPointer.create(chart, this.__getDirection(old), isHorizontal(chart));
    const animation = this.__move(from, to, (box) => pointer?.moveTo(...this.__getPointerPlace(box)));
    HyvPlayable.appendOnEnd(animation, () => pointer?.remove());
    handler.add(animation, 0);
  }

  /** Beyond the end of the bar, or within it where another one follows. */
  private __getPointerPlace([left, right, foot, end]: BarBox): [x: number, y: number] {
    const isLying = isHorizontal(this.__getChart());
    // Upward is negative: an upright bar that ends at 100 has its pointer at 90. For a lying bar
    // the sign follows the direction of reading.
    const beyond = isLying ? (isLocaleR2L() ? -8 : 8) : -10;
    // In a stack, a foot at 100 and an end at 40 put the pointer at 70.
    const along = isStacked(this.__getChart()) ? (foot + end) / 2 : end + beyond;
    const across = (left + right) / 2;
    return isLying ? [along, across] : [across, along];
  }

  override animateInsert(handler: HyvDataAnimationHandler): void {
    const shape = this.__shape;
    // The alpha is the goal of the fade and must be read before the next line sets it to 0.
    const [box, alpha] = [getBarBox(this.__getChart(), shape), shape.getAlpha()];
    shape.setAlpha(0);
    this.__grow(handler, collapse(box), box, alpha);
  }

  override animateDelete(handler: HyvDataAnimationHandler, leaving: HyvContainer): void {
    const box = getBarBox(this.__getChart(), this.__shape);
    // The new drawing does not hold this shape, so it needs the container to be seen while it
    // closes.
    leaving.addChild(this.__shape);
    this.__grow(handler, box, collapse(box), 0);
  }

  private __grow(handler: HyvDataAnimationHandler, from: BarBox, to: BarBox, alpha: number): void {
    const shape = this.__shape;
    const animation = this.__move(from, to);
    // Sharing the animator of the box keeps the fade and the change of thickness in step.
    animation.getAnimator().addProp(HyvAnimator.TYPE_NUMBER, shape, shape.getAlpha, shape.setAlpha, alpha);
    handler.add(animation, 0);
  }

  private __move(from: BarBox, to: BarBox, onStep?: (box: BarBox) => void): HyvCustomAnimation {
    const shape = this.__shape;
    return moveShape(shape, from, to, this.__duration, (box) => {
      shape.setPoints(getOutline(this.__getChart(), box));
      onStep?.(box);
    });
  }
}

/** The line along the middle of the bar. */
function collapse([left, right, foot, end]: BarBox): BarBox {
  const middle = (left + right) / 2;
  return [middle, middle, foot, end];
}
