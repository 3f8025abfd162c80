import { HyvBlackBoxAnimationHandler, HyvContainer, type HyvPlayable, HyvRectangle } from '../../toolkit';
import { type Drawing, recordDrawing } from './animation/drawing';
import { createAnimation } from './animation/on-change';
import { createAnimation as createDisplayAnimation } from './animation/on-display';
import type { HyvChart as Chart } from './chart';
import { getAnimationDuration, getAnimationOnDataChange, getAnimationOnDisplay } from './rules/styles';

/** Brings in a chart's new drawing, as a whole or item by item, and one at a time. */
export class Transition {
  private __animation: HyvPlayable | null = null;
  private __oldDrawing: HyvContainer | null = null;
  private __shown: Drawing | null = null;
  /** Holds what is no longer in the data, as long as it is in sight. */
  private __leaving: HyvContainer | null = null;

  constructor(private readonly __chart: Chart) {}

  /** The old drawing leaves at once, unless the transition shows how it goes. */
  start(drawing: HyvContainer, old: HyvContainer | null, hasNewData: boolean): void {
    this.__animation?.stop();
    const { __chart: chart, __shown: shown } = this;
    this.__shown = getAnimationOnDataChange(chart) === 'none' ? null : recordDrawing(chart);
    const name = old ? hasNewData && getAnimationOnDataChange(chart) : getAnimationOnDisplay(chart);
    const isAnimated = name && name !== 'none';
    const whole = isAnimated ? this.__moveWhole(name, drawing, old) : null;
    if (whole) {
      this.__oldDrawing = old;
    } else {
      chart.removeChild(old);
    }
    this.__animation = whole ?? (isAnimated ? this.__moveItems(old && shown) : null);
    this.__animation?.setOnEnd(this.__end, this);
    this.__animation?.play();
  }

  private __moveWhole(name: string, drawing: HyvContainer, old: HyvContainer | null): HyvPlayable | null {
    const { __chart: chart } = this;
    const context = chart.getContext();
    const bounds = new HyvRectangle(0, 0, chart.Width, chart.Height);
    const duration = getAnimationDuration(chart);
    return old
      ? HyvBlackBoxAnimationHandler.getCombinedAnimation(context, name, old, drawing, bounds, duration)
      : HyvBlackBoxAnimationHandler.getInAnimation(context, name, drawing, bounds, duration);
  }

  private __moveItems(old: Drawing | null): HyvPlayable | null {
    const { __chart: chart, __shown: shown } = this;
    if (chart.__isFirstDrawing()) {
      return createDisplayAnimation(chart);
    }
    if (!old || !shown) {
      return null;
    }
    this.__leaving = new HyvContainer(chart.getContext(), 'DelTainer');
    this.__leaving.setMouseEnabled(false);
    const animation = createAnimation(chart, old, shown, this.__leaving);
    if (this.__leaving.getNumChildren()) {
      chart.getPlotArea()?.addChild(this.__leaving);
    }
    return animation;
  }

  private __end(): void {
    this.__chart.removeChild(this.__oldDrawing);
    this.__oldDrawing = null;
    this.__leaving?.getParent()?.removeChild(this.__leaving);
    this.__leaving = null;
    this.__animation = null;
    this.__chart._onAnimationEnd();
  }
}
