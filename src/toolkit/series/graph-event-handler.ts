import type { HyvDisplayable } from '../display/displayable';
import type { HyvComponentTouchEvent } from '../interaction/events/internal';
import { HyvEventManager } from '../interaction/manager/event-manager';
import type { HyvSeriesFocusHandler } from './series-focus';
import type { HyvSeriesRolloverHandler } from './series-rollover';

/** Follows a finger or the mouse over a graph and shows the values below it. */
export interface DataCursorHandler {
  processMove(pageX: number, pageY: number, target?: HyvDisplayable | null): boolean;
  processEnd(): void;
  isDataCursorShown(): boolean;
}

/** Answers the user of a graph: a chart, or its legend. */
export class HyvGraphEventHandler extends HyvEventManager {
  protected SeriesRolloverHandler: HyvSeriesRolloverHandler | null = null;
  protected DataCursorHandler: DataCursorHandler | null = null;
  protected SeriesFocusHandler: HyvSeriesFocusHandler | null = null;
  /** These three are for graphs of an application's own. */
  protected HideShowSeriesHandler: unknown = null;
  protected GraphPanHandler: unknown = null;
  protected GraphKeyboardHandler: unknown = null;

  setSeriesRolloverHandler(handler?: HyvSeriesRolloverHandler | null): void {
    this.SeriesRolloverHandler = handler ?? null;
  }

  setDataCursorHandler(handler?: DataCursorHandler | null): void {
    this.DataCursorHandler = handler ?? null;
  }

  __getSeriesFocusHandler(): HyvSeriesFocusHandler | null {
    return this.SeriesFocusHandler;
  }

  setSeriesFocusHandler(handler?: HyvSeriesFocusHandler | null): void {
    this.SeriesFocusHandler = handler ?? null;
  }

  setHideShowSeriesHandler(handler: unknown): void {
    this.HideShowSeriesHandler = handler;
  }

  setGraphPanHandler(handler: unknown): void {
    this.GraphPanHandler = handler;
  }

  setGraphKeyboardHandler(handler: unknown): void {
    this.GraphKeyboardHandler = handler;
  }

  override HandleTouchHoverStartInternal(event: HyvComponentTouchEvent): void {
    this.__moveDataCursor(event);
    this.SeriesRolloverHandler?.processMouseOver(this.__getCurrentItem(event));
    this.HandleTouchHoverStartGraphInternal(event);
  }

  override HandleTouchHoverMoveInternal(event: HyvComponentTouchEvent): void {
    this.__moveDataCursor(event);
    this.HandleTouchHoverMoveGraphInternal(event);
  }

  /** Where the cursor shows a value, no tip does. */
  private __moveDataCursor(event: HyvComponentTouchEvent): void {
    const { pageX, pageY, identifier } = event.touch;
    this.DataCursorHandler?.processMove(pageX, pageY, event.targetObj);
    const isShowable = this.IsTooltipShowable(
      this.__getCurrentItem(event),
      this.__getStagePoint(pageX, pageY),
    );
    this.TouchManager?.setTooltipEnabled(identifier, isShowable);
  }

  override HandleTouchHoverEndInternal(event: HyvComponentTouchEvent): void {
    this.DataCursorHandler?.processEnd();
    this.SeriesRolloverHandler?.processMouseOut(this.__getCurrentItem(event));
    this.HandleTouchHoverEndGraphInternal(event);
  }

  override HandleTouchHoverOverInternal(event: HyvComponentTouchEvent): void {
    this.SeriesRolloverHandler?.processMouseOver(this.__getCurrentItem(event));
    this.HandleTouchHoverOverGraphInternal(event);
  }

  override HandleTouchHoverOutInternal(event: HyvComponentTouchEvent): void {
    this.SeriesRolloverHandler?.processMouseOut(this.__getCurrentItem(event));
    this.HandleTouchHoverOutGraphInternal(event);
  }

  override HandleTouchClickInternal(event: HyvComponentTouchEvent): boolean | void {
    const { pageX, pageY } = event.touch;
    const item = this.__getCurrentItem(event);
    this.SeriesFocusHandler?.processSeriesFocus(this.__getStagePoint(pageX, pageY), item);
    return this.HandleTouchClickGraphInternal(event);
  }

  /** What a graph of an application's own does besides. */
  HandleTouchHoverStartGraphInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchHoverMoveGraphInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchHoverEndGraphInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchHoverOverGraphInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchHoverOutGraphInternal(_event: HyvComponentTouchEvent): void {}
  HandleTouchClickGraphInternal(_event: HyvComponentTouchEvent): boolean | void {}
}
