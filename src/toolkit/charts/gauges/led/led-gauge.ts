/*
 * Connects the lamp to the gauge base class: options are completed before they go up to it, and
 * its Render call is passed on to the drawing function together with the gauge itself.
 */
import type { HyvContainer } from '../../../../toolkit';
import { type GaugeArguments, HyvGauge } from '../gauge';
import { calcOptions, type LedOptions } from './defaults';
import { render } from './drawing';

/** A lamp whose colour tells the range that the value is in. */
export class HyvLedGauge extends HyvGauge<LedOptions> {
  static newInstance(...gauge: GaugeArguments): HyvLedGauge {
    return new HyvLedGauge(...gauge);
  }

  override setOptions(options?: object | null): void {
    const merged = calcOptions(options);
    const { animationOnDisplay, animationOnDataChange } = merged;
    // Since readOnly comes after the spread, a readOnly of false in the given options has no
    // effect.
    super.setOptions({
      ...merged,
      animationOnDisplay: animationOnDisplay === 'auto' ? 'zoom' : animationOnDisplay,
      animationOnDataChange: animationOnDataChange === 'auto' ? 'alphaFade' : animationOnDataChange,
      readOnly: true,
    });
  }

  protected override Render(container: HyvContainer, width: number, height: number): void {
    render(this, container, width, height);
  }
}
