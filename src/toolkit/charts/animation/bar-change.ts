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
  animateUpdate(handler: HyvDataAnimationHandler, old: HyvDC2DBar): void {
    const { chart } = this;
    const [from, to] = [getBarBox(chart, old.shape), getBarBox(chart, this.shape)];
    if (HyvArrayUtils.equals(from, to)) {
      return;
    }
    const pointer = DirectionPointer.create(chart, old.getValue(), this.getValue(), isHorizontal(chart));
    const animation = this.move(from, to, (box) => pointer?.moveTo(...this.getPointerPlace(box)));
    HyvPlayable.appendOnEnd(animation, () => pointer?.remove());
    handler.add(animation, 0);
  }

  /** Beyond the end of the bar, or within it where another one follows. */
  private getPointerPlace([left, right, foot, end]: BarBox): [x: number, y: number] {
    const isLying = isHorizontal(this.chart);
    const beyond = isLying ? (isLocaleR2L() ? -8 : 8) : -10;
    const along = isStacked(this.chart) ? (foot + end) / 2 : end + beyond;
    const across = (left + right) / 2;
    return isLying ? [along, across] : [across, along];
  }

  override animateInsert(handler: HyvDataAnimationHandler): void {
    const { chart, shape } = this;
    const [box, alpha] = [getBarBox(chart, shape), shape.getAlpha()];
    shape.setAlpha(0);
    this.grow(handler, collapse(box), box, alpha);
  }

  override animateDelete(handler: HyvDataAnimationHandler, leaving: HyvContainer): void {
    const box = getBarBox(this.chart, this.shape);
    leaving.addChild(this.shape);
    this.grow(handler, box, collapse(box), 0);
  }

  private grow(handler: HyvDataAnimationHandler, from: BarBox, to: BarBox, alpha: number): void {
    const { shape } = this;
    const animation = this.move(from, to);
    animation.getAnimator().addProp(HyvAnimator.TYPE_NUMBER, shape, shape.getAlpha, shape.setAlpha, alpha);
    handler.add(animation, 0);
  }

  private move(from: BarBox, to: BarBox, onStep?: (box: BarBox) => void): HyvCustomAnimation {
    const { chart, shape } = this;
    return moveShape(shape, from, to, this.getDuration(), (box) => {
      shape.setPoints(getOutline(chart, box));
      onStep?.(box);
    });
  }
}

/** The line along the middle of the bar. */
function collapse([left, right, foot, end]: BarBox): BarBox {
  const middle = (left + right) / 2;
  return [middle, middle, foot, end];
}
