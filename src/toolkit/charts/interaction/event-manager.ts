import { HyvActionEvent, type HyvComponentTouchEvent, HyvGraphEventHandler } from '../../../toolkit';
import type { MouseInput } from '../../interaction/input';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvChart as Chart } from '../chart';
import type { HyvPieSlice } from '../pie/pie-slice';
import type { HyvChartObjPeer } from './peer';

/** Answers the user of a chart. */
export class HyvChartEventManager extends HyvGraphEventHandler {
  constructor(chart: Chart) {
    super(chart.getContext(), chart.processEvent, chart);
  }

  override OnMouseMove(event: MouseInput): void {
    // Where the cursor shows a value, no tip does.
    this.DataCursorHandler?.processMove(event.pageX, event.pageY, event.target);
    super.OnMouseMove(event);
  }

  override OnMouseOver(event: MouseInput): void {
    super.OnMouseOver(event);
    this.SeriesRolloverHandler?.processMouseOver(this.__getCurrentItem(event));
  }

  override OnMouseOut(event: MouseInput): void {
    super.OnMouseOut(event);
    this.DataCursorHandler?.processEnd();
    this.SeriesRolloverHandler?.processMouseOut(this.__getCurrentItem(event));
  }

  override OnClickInternal(event: MouseInput): void {
    const item = this.__getCurrentItem(event);
    this.SeriesFocusHandler?.processSeriesFocus(this.__getStagePoint(event.pageX, event.pageY), item);
    this.__callAction(item);
  }

  override HandleTouchClickInternal(event: HyvComponentTouchEvent): boolean | void {
    super.HandleTouchClickInternal(event);
    this.__callAction(this.__getCurrentItem(event));
  }

  /** Items may name an action for the host; a tap that calls it selects the item all the same. */
  private __callAction(item: LogicalObject | null): void {
    const action = (item as Partial<HyvChartObjPeer | HyvPieSlice> | null)?.getAction?.();
    if (action) {
      this.FireEvent(new HyvActionEvent(HyvActionEvent.SUBTYPE_ACTION, action, item?.getId?.()));
    }
  }

  override IsTooltipShowableInternal(): boolean {
    return !this.DataCursorHandler?.isDataCursorShown();
  }
}
