import { type HyvContainer, type HyvPoint, type HyvRectangle, isLocaleR2L } from '../../../../toolkit';
import { type GaugeArguments, HyvGauge } from '../gauge';
import { getPartAt } from './angles';
import { calcOptions, type DialOptions } from './defaults';
import { _getRotation, render } from './drawing';

/** A needle that points to the value on a picture of a dial. */
export class HyvDialGauge extends HyvGauge<DialOptions> {
  /** What the needle of the last drawing turns about; null when it showed no value. */
  __anchorPt: HyvPoint | null = null;
  /** What the last drawing's picture covers. */
  __face: HyvRectangle | null = null;

  static newInstance(...gauge: GaugeArguments): HyvDialGauge {
    return new HyvDialGauge(...gauge);
  }

  override setOptions(options?: object | null): void {
    super.setOptions(calcOptions(options));
  }

  protected override Render(container: HyvContainer, width: number, height: number): void {
    this.__anchorPt = null;
    render(this, container, width, height);
  }

  /** The needle swings up from the minimum. */
  protected override __getOrigin(): number[] {
    return [_getRotation(this, this.Data.minValue)];
  }

  /** On its face it follows a finger every way. Beside that, where a thumb scrolls, it seems to be no part of it. */
  override __leavesToPage({ x, y }: HyvPoint): boolean {
    return !this.__face?.containsPoint(x, y);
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
