import {
  HyvAnimator,
  HyvArrayUtils,
  type HyvContainer,
  type HyvDataAnimationHandler,
  HyvPlayable,
  type HyvPolygon,
  isLocaleR2L,
} from '../../../toolkit';
import { isStacked } from '../rules/stacking';
import { isHorizontal } from '../rules/types';
import { DirectionPointer } from './direction-pointer';
import { HyvDCAbstract } from './item-change';
import { movePoints } from './move-points';

export class HyvDC2DBar extends HyvDCAbstract<HyvPolygon> {
  animateUpdate(handler: HyvDataAnimationHandler, old: HyvDC2DBar): void {
    const { chart, shape } = this;
    const [from, to] = [old.shape.getPoints(), shape.getPoints()];
    if (HyvArrayUtils.equals(from, to)) {
      return;
    }
    const pointer = DirectionPointer.create(chart, old.getValue(), this.getValue(), isHorizontal(chart));
    const animation = movePoints(shape, from, to, this.getDuration(), (points) => {
      pointer?.moveTo(...this.getPointerPlace(points));
    });
    HyvPlayable.appendOnEnd(animation, () => pointer?.remove());
    handler.add(animation, 0);
  }

  /** Beyond the end of the bar, or within it where another one follows. */
  private getPointerPlace([x0, y0, x1, y1, x2, y2]: number[]): [x: number, y: number] {
    const { chart } = this;
    if (isHorizontal(chart)) {
      const beyond = isLocaleR2L() ? -8 : 8;
      return [isStacked(chart) ? (x0 + x2) / 2 : x0 + beyond, (y0 + y1) / 2];
    }
    return [(x0 + x1) / 2, isStacked(chart) ? (y0 + y2) / 2 : y0 - 10];
  }

  override animateInsert(handler: HyvDataAnimationHandler): void {
    const { shape } = this;
    const [points, alpha] = [shape.getPoints(), shape.getAlpha()];
    shape.setAlpha(0);
    this.grow(handler, this.collapse(points), points, alpha);
  }

  override animateDelete(handler: HyvDataAnimationHandler, leaving: HyvContainer): void {
    const points = this.shape.getPoints();
    leaving.addChild(this.shape);
    this.grow(handler, points, this.collapse(points), 0);
  }

  private grow(handler: HyvDataAnimationHandler, from: number[], to: number[], alpha: number): void {
    const { shape } = this;
    const animation = movePoints(shape, from, to, this.getDuration());
    animation.getAnimator().addProp(HyvAnimator.TYPE_NUMBER, shape, shape.getAlpha, shape.setAlpha, alpha);
    handler.add(animation, 0);
  }

  /** The line along the middle of the bar. */
  private collapse(points: number[]): number[] {
    const across = isHorizontal(this.chart) ? 1 : 0;
    const middle = (points[across] + points[across + 2]) / 2;
    return points.map((value, index) => (index % 2 === across ? middle : value));
  }
}
