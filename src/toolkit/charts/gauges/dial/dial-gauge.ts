import {
  type HyvContainer,
  type HyvContext,
  type HyvPlayable,
  type HyvPoint,
  isLocaleR2L,
} from '../../../../toolkit';
import type { HostCallback } from '../../../interaction/events/component-event';
import { type AnimatedShape, HyvGauge, overshoot } from '../gauge';
import { getPartAt } from './angles';
import { calcOptions, type DialOptions } from './defaults';
import { _getRotation, render } from './drawing';

/** A needle that points to the value on a picture of a dial. */
export class HyvDialGauge extends HyvGauge<DialOptions> {
  /** What the needle of the last drawing turns about; null when it showed no value. */
  __anchorPt: HyvPoint | null = null;

  static newInstance(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
    options?: object | null,
  ): HyvDialGauge {
    return new HyvDialGauge(context, callback, callbackObj, options);
  }

  setOptions(options?: object | null): void {
    this.holdOptions(calcOptions(options));
  }

  protected Render(container: HyvContainer, width: number, height: number): void {
    this.__anchorPt = null;
    render(this, container, width, height);
  }

  /** The needle swings up from the minimum. */
  protected override CreateAnimationOnDisplay(
    shapes: AnimatedShape[],
    _type: string,
    seconds: number,
  ): HyvPlayable {
    const start = [_getRotation(this, this.Data.minValue)];
    return this.moveShapes(shapes, seconds, () => start, overshoot);
  }

  override isLevel(): boolean {
    return false;
  }

  override GetValueAt(x: number, y: number): number | null {
    const pivot = this.__anchorPt;
    if (!pivot) {
      return null;
    }
    const { minValue, maxValue } = this.Data;
    const isMirrored = isLocaleR2L();
    const part = getPartAt(this.Options.background, x - pivot.x, y - pivot.y, isMirrored);
    return minValue + part * Math.max(maxValue - minValue, 0);
  }
}
