import { HyvContainer, HyvMatrix } from '../../../../toolkit';
import type { AnimatedShape } from '../gauge';

/** Turns the needle that it holds. */
export class HyvDialGaugeIndicator extends HyvContainer implements AnimatedShape {
  private __angle = 0;

  /** In radians, clockwise. */
  setAngle(angle: number): void {
    const matrix = new HyvMatrix(this.getContext());
    matrix.rotate(angle);
    this.setMatrix(matrix);
    this.__angle = angle;
  }

  getAnimationParams(): number[] {
    return [this.__angle];
  }

  setAnimationParams(params?: number[] | null): void {
    if (params?.length === 1) {
      this.setAngle(params[0]);
    }
  }
}
