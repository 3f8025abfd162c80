/*
 * Translates mouse and touch input on a legend into rollover, series focus and the hiding or
 * showing of series. The handlers look up the item under the pointer and do nothing more of their
 * own without one. Hiding flips the visibility kept in the item's data and fires an event for the
 * legend; of the drawing, only the item's markers change here.
 */
import {
  HyvChartSeriesRolloverHandler,
  type HyvComponentTouchEvent,
  HyvGraphEventHandler,
  HyvHideShowCategoryEvent,
  HyvMarker,
} from '../../../toolkit';
import type { MouseInput } from '../../interaction/input';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvLegend } from './legend';
import { HyvLegendObjPeer } from './legend-peer';

type Item = LogicalObject | null;

/** Answers the user of a legend: a tap hides a series or shows it again. */
export class HyvLegendEventManager extends HyvGraphEventHandler {
  constructor(private readonly __legend: HyvLegend) {
    super(__legend.getContext(), __legend.processEvent, __legend);
  }

  override OnClick(event: MouseInput): void {
    super.OnClick(event);
    const item = this.GetLogicalObject(event.target);
    if (item) {
      this.SeriesFocusHandler?.processSeriesFocus(this.__getStagePoint(event.pageX, event.pageY), item);
      // The click stops here only if it hid or showed something; otherwise it travels on to
      // whatever surrounds the legend.
      if (this._handleHideShow(item)) {
        event.stopPropagation();
      }
    }
  }

  override OnMouseOver(event: MouseInput): void {
    super.OnMouseOver(event);
    this.__hearRollover(event, true);
  }

  override OnMouseOut(event: MouseInput): void {
    super.OnMouseOut(event);
    this.__hearRollover(event, false);
  }

  private __hearRollover(event: MouseInput, isOver: boolean): void {
    const item = this.GetLogicalObject(event.target);
    const handler = this.SeriesRolloverHandler;
    if (item && handler) {
      if (isOver) {
        handler.processMouseOver(item);
      } else {
        handler.processMouseOut(item);
      }
      // Only this kind of handler is asked whether it used the event; with another kind the event
      // goes on.
      if (handler instanceof HyvChartSeriesRolloverHandler && handler.isRolloverHandled()) {
        event.stopPropagation();
      }
    }
  }

  /** To the chart around the legend, a prevented touch is no tap beside its data. */
  override HandleTouchClickInternal(event: HyvComponentTouchEvent): void {
    const item = this.GetLogicalObject(event.targetObj);
    if (!item) {
      return;
    }
    // Unlike a click, a touch reaches the focus handler only when it has not hidden or shown the
    // item.
    let isUsed = this._handleHideShow(item);
    if (!isUsed && this.SeriesFocusHandler) {
      const { pageX, pageY } = event.touch;
      this.SeriesFocusHandler.processSeriesFocus(this.__getStagePoint(pageX, pageY), item);
      isUsed = this.SeriesFocusHandler.isSeriesFocusHandled();
    }
    if (isUsed) {
      event.touchEvent?.getNativeEvent()?.preventDefault();
    }
  }

  /** Answers whether the item has been hidden or shown. */
  _handleHideShow(item: Item): boolean {
    const isOn = this.__legend.__getOptions().hideAndShowBehavior !== 'none';
    // The check for categories matters to _processHideAndShow, which takes the first one for its
    // event without looking.
    if (!isOn || !(item instanceof HyvLegendObjPeer) || !item.getCategories().length) {
      return false;
    }
    this._processHideAndShow(item);
    return true;
  }

  _processHideAndShow(item: HyvLegendObjPeer): void {
    for (const shape of item.getDisplayables()) {
      if (shape instanceof HyvMarker) {
        shape.setHollow(item.getColor());
      }
    }
    const { TYPE_HIDE, TYPE_SHOW } = HyvHideShowCategoryEvent;
    const data = item.getData();
    // A visibility other than 'hidden', even a missing one, counts as shown, so the first tap on
    // such an item hides it. The data changes before the event fires, so listeners already find
    // the new state.
    const isHidden = data.visibility === 'hidden';
    data.visibility = isHidden ? 'visible' : 'hidden';
    const event = new HyvHideShowCategoryEvent(isHidden ? TYPE_SHOW : TYPE_HIDE, item.getCategories()[0]);
    this.FireEvent(event, this.__legend);
  }
}
