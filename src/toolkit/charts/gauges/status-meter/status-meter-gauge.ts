import type { HyvContainer } from '../../../../toolkit';
import { type GaugeArguments, HyvGauge } from '../gauge';
import { calcOptions, type StatusMeterOptions } from './defaults';
import { render } from './drawing';
import { getLook, moveBar } from './next-value';
import type { MeterScale } from './scale';

/** A bar that is as long as the value is great. */
export class HyvStatusMeterGauge extends HyvGauge<StatusMeterOptions> {
  /** That of the last drawing; null when it showed no value. */
  __axisInfo: MeterScale | null = null;
  /** That of the last drawing; null when another value takes another drawing. */
  private __look: string | null = null;

  static newInstance(...gauge: GaugeArguments): HyvStatusMeterGauge {
    return new HyvStatusMeterGauge(...gauge);
  }

  override setOptions(options?: object | null): void {
    super.setOptions(calcOptions(options));
    this.__look = null;
  }

  protected override Render(container: HyvContainer, width: number, height: number): void {
    this.__axisInfo = null;
    this.__look = getLook(this, width, height);
    render(this, container, width, height);
  }

  /** An application's own class may draw more for each value. */
  protected override __MoveToValue(): boolean {
    return (
      this.Render === HyvStatusMeterGauge.prototype.Render &&
      this.__look !== null &&
      this.__look === getLook(this, this.Width, this.Height) &&
      moveBar(this.__shapes, this.__axisInfo?.getCoordAt(this.Data.value ?? 0))
    );
  }

  /** The bar grows out of its start. */
  protected override __getOrigin([start, , top, bottom]: number[]): number[] {
    return [start, start, top, bottom];
  }

  override GetValueAt(x: number): number | null {
    return this.__axisInfo?.getValueAt(x) ?? null;
  }

  override __colorsValueByThreshold(): boolean {
    return this.Options.thresholdDisplay === 'onIndicator';
  }
}
