import { HyvBlackBoxAnimationHandler, HyvContainer, type HyvPlayable, HyvRectangle } from '../../toolkit';
import { type Drawing, recordDrawing } from './animation/drawing';
import { createAnimation } from './animation/on-change';
import { createAnimation as createDisplayAnimation } from './animation/on-display';
import type { HyvChart as Chart } from './chart';
import { getAnimationDuration, getAnimationOnDataChange, getAnimationOnDisplay } from './rules/styles';

/** Brings in a chart's new drawing, as a whole or item by item, and one at a time. */
export class Transition {
  private animation: HyvPlayable | null = null;
  private oldDrawing: HyvContainer | null = null;
  private shown: Drawing | null = null;
  /** Holds what is no longer in the data, as long as it is in sight. */
  private leaving: HyvContainer | null = null;

  constructor(private readonly chart: Chart) {}

  /** The old drawing leaves at once, unless the transition shows how it goes. */
  start(drawing: HyvContainer, old: HyvContainer | null, hasNewData: boolean): void {
    this.animation?.stop();
    const { chart, shown } = this;
    this.shown = getAnimationOnDataChange(chart) === 'none' ? null : recordDrawing(chart);
    const name = old ? hasNewData && getAnimationOnDataChange(chart) : getAnimationOnDisplay(chart);
    const isAnimated = name && name !== 'none';
    const whole = isAnimated ? this.moveWhole(name, drawing, old) : null;
    if (whole) {
      this.oldDrawing = old;
    } else {
      chart.removeChild(old);
    }
    this.animation = whole ?? (isAnimated ? this.moveItems(old && shown) : null);
    this.animation?.setOnEnd(this.end, this);
    this.animation?.play();
  }

  private moveWhole(name: string, drawing: HyvContainer, old: HyvContainer | null): HyvPlayable | null {
    const { chart } = this;
    const context = chart.getContext();
    const bounds = new HyvRectangle(0, 0, chart.Width, chart.Height);
    const duration = getAnimationDuration(chart);
    return old
      ? HyvBlackBoxAnimationHandler.getCombinedAnimation(context, name, old, drawing, bounds, duration)
      : HyvBlackBoxAnimationHandler.getInAnimation(context, name, drawing, bounds, duration);
  }

  private moveItems(old: Drawing | null): HyvPlayable | null {
    const { chart, shown } = this;
    if (chart.__isFirstDrawing()) {
      return createDisplayAnimation(chart);
    }
    if (!old || !shown) {
      return null;
    }
    this.leaving = new HyvContainer(chart.getContext(), 'DelTainer');
    this.leaving.setMouseEnabled(false);
    const animation = createAnimation(chart, old, shown, this.leaving);
    if (this.leaving.getNumChildren()) {
      chart.getPlotArea()?.addChild(this.leaving);
    }
    return animation;
  }

  private end(): void {
    this.chart.removeChild(this.oldDrawing);
    this.oldDrawing = null;
    this.leaving?.getParent()?.removeChild(this.leaving);
    this.leaving = null;
    this.animation = null;
    this.chart._onAnimationEnd();
  }
}
