import type { HyvContainer, HyvContext } from '../../../../toolkit';
import type { HostCallback } from '../../../interaction/events/component-event';
import { HyvGauge } from '../gauge';
import { calcOptions, type LedOptions } from './defaults';
import { render } from './drawing';

/** A lamp whose colour tells the range that the value is in. */
export class HyvLedGauge extends HyvGauge<LedOptions> {
  static newInstance(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
    options?: object | null,
  ): HyvLedGauge {
    return new HyvLedGauge(context, callback, callbackObj, options);
  }

  setOptions(options?: object | null): void {
    const merged = calcOptions(options);
    const { animationOnDisplay, animationOnDataChange } = merged;
    this.holdOptions({
      ...merged,
      animationOnDisplay: animationOnDisplay === 'auto' ? 'zoom' : animationOnDisplay,
      animationOnDataChange: animationOnDataChange === 'auto' ? 'alphaFade' : animationOnDataChange,
      readOnly: true,
    });
  }

  protected Render(container: HyvContainer, width: number, height: number): void {
    render(this, container, width, height);
  }
}
