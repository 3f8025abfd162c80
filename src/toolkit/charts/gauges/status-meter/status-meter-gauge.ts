import type { HyvContainer, HyvContext, HyvPlayable } from '../../../../toolkit';
import type { HostCallback } from '../../../interaction/events/component-event';
import { type AnimatedShape, HyvGauge, overshoot } from '../gauge';
import { calcOptions, type StatusMeterOptions } from './defaults';
import { render } from './drawing';
import type { MeterScale } from './scale';

/** A bar that is as long as the value is great. */
export class HyvStatusMeterGauge extends HyvGauge<StatusMeterOptions> {
  /** That of the last drawing; null when it showed no value. */
  __axisInfo: MeterScale | null = null;

  static newInstance(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
    options?: object | null,
  ): HyvStatusMeterGauge {
    return new HyvStatusMeterGauge(context, callback, callbackObj, options);
  }

  setOptions(options?: object | null): void {
    this.holdOptions(calcOptions(options));
  }

  protected Render(container: HyvContainer, width: number, height: number): void {
    this.__axisInfo = null;
    render(this, container, width, height);
  }

  /** The bar grows out of its start. */
  protected override CreateAnimationOnDisplay(
    shapes: AnimatedShape[],
    _type: string,
    seconds: number,
  ): HyvPlayable {
    const toStart = ([start, , top, bottom]: number[]) => [start, start, top, bottom];
    return this.moveShapes(shapes, seconds, toStart, overshoot);
  }

  override GetValueAt(x: number): number | null {
    return this.__axisInfo?.getValueAt(x) ?? null;
  }

  override colorsValueByThreshold(): boolean {
    return this.Options.thresholdDisplay === 'onIndicator';
  }
}
