import {
  HyvAgent,
  HyvCategoryRolloverEvent,
  HyvCategoryRolloverHandler,
  HyvChartSeriesFocusHandler,
  HyvChartSeriesRolloverHandler,
  HyvContainer,
  type HyvContext,
  HyvEventDispatcher,
  HyvHideShowCategoryEvent,
  HyvJSONUtils,
  type HyvPolygon,
  type HyvRect,
  HyvRectangle,
  HyvSelectionEffectUtils,
  HyvSelectionEvent,
  HyvSelectionHandler,
  type HyvShape,
  numberOr,
  readNumber,
  uniqueNumber,
} from '../../toolkit';
import { HyvChartBundle } from '../axis';
import type { HostCallback, HyvBaseComponentEvent } from '../interaction/events/component-event';
import type { HyvChartAxis } from './chart-axis';
import type { HyvDataCursor } from './cursor';
import { calcOptions } from './defaults';
import { createCursorHandler, createDataCursor, isDataCursorEnabled } from './interaction/data-cursor';
import { HyvChartEventManager } from './interaction/event-manager';
import type { HyvChartObjPeer } from './interaction/peer';
import { render } from './layout/layout';
import type { Legend } from './layout/legend';
import type { HyvPieChart } from './pie/pie-chart';
import { LayerOrder } from './plot/layer-order';
import type { PlacedItem } from './plot/placed-item';
import type { ChartData, ChartOptions, ChartType, SeriesId, Visibility } from './records';
import { getSeriesIndex, getSeriesItem } from './rules/data';
import { getHideAndShowBehavior, getRolloverBehavior, setVisibility } from './rules/hide-show';
import { replaceOtherSlice } from './rules/pie';
import { processDataObject } from './rules/prepare-data';
import { getCurrentSelection } from './rules/selection';
import { forgetStacks } from './rules/stacking';
import { Transition } from './transition';

/** Draws data as bars, lines, areas, points or bubbles, and tells its host what the user does with them. */
export class HyvChart extends HyvContainer {
  readonly Bundle = new HyvChartBundle();
  readonly EventHandler: HyvChartEventManager;
  declare Options: ChartOptions;
  Data: ChartData | null = null;
  Width = 0;
  Height = 0;
  legend: Legend | null = null;
  xAxis: HyvChartAxis | null = null;
  yAxis: HyvChartAxis | null = null;
  y2Axis: HyvChartAxis | null = null;
  pieChart: HyvPieChart | null = null;
  /** What the data cursor can read. */
  _currentMarkers: PlacedItem[] = [];
  _currentAreas: HyvPolygon[] = [];
  _plotRect: HyvRect | null = null;
  _dataCursor: HyvDataCursor | null = null;
  /** The series that the user has tapped to read it alone. */
  _currentSeriesCategory: string | null = null;
  /** What the user has hidden or shown again. It outlives data that say nothing of it, also in another chart. */
  __chosenVisibility = new Map<string, Visibility>();

  private readonly __transition = new Transition(this);
  private readonly __order = new LayerOrder();
  private readonly __seriesStyles: SeriesId[] = [];
  private __peers: HyvChartObjPeer[] = [];
  private __selectionHandler: HyvSelectionHandler | null = null;
  private __plotArea: HyvContainer | null = null;
  private __drawing: HyvContainer | null = null;
  private __hasDrawn = false;

  constructor(
    context: HyvContext,
    private readonly __callback?: HostCallback | null,
    private readonly __callbackObj?: unknown,
    options?: object | null,
  ) {
    super(context, `chart1000${uniqueNumber()}`);
    this.EventHandler = new HyvChartEventManager(this);
    this.EventHandler.addListeners(this);
    this.setOptions(options);
    if (context.getDocumentUtils()?.isFilterSupported() === false) {
      HyvSelectionEffectUtils.DEFAULT_SEL_TYPE = HyvSelectionEffectUtils.SEL_TYPE_STROKE_NO_FILTERS;
    }
  }

  static newInstance(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
    options?: object | null,
  ): HyvChart {
    return new HyvChartImpl(context, callback, callbackObj, options);
  }

  /** Takes effect with the next drawing. */
  setOptions(options?: object | null): void {
    this.Options = calcOptions(options);
    if (this.getContext().__backend === 'canvas') {
      Object.assign(this.Options.chart, { animationOnDisplay: 'none', animationOnDataChange: 'none' });
    }
    const { dataSelection } = this.Options.chart;
    const isSelectable = dataSelection === 'single' || dataSelection === 'multiple';
    const { TYPE_MULTIPLE, TYPE_SINGLE } = HyvSelectionHandler;
    this.__selectionHandler = isSelectable
      ? new HyvSelectionHandler(dataSelection === 'single' ? TYPE_SINGLE : TYPE_MULTIPLE)
      : null;
    this.EventHandler.setSelectionHandler(this.__selectionHandler);
    this.EventHandler.setSeriesRolloverHandler(
      getRolloverBehavior(this) === 'dim' ? new HyvChartSeriesRolloverHandler(this, this.EventHandler) : null,
    );
  }

  /** Draws all anew; without data or a size, those of the last drawing count. */
  render(data?: ChartData | null, width?: number | null, height?: number | null): void {
    this.clearObjects();
    if (data) {
      this.Data = HyvJSONUtils.copyData(data);
      processDataObject(this);
      for (const [category, visibility] of this.__chosenVisibility) {
        if (getSeriesItem(this, getSeriesIndex(this, category))?.visibility) {
          this.__chosenVisibility.delete(category);
        } else {
          setVisibility(this, category, visibility);
        }
      }
    }
    forgetStacks(this);
    const [w, h] = [readNumber(width), readNumber(height)];
    if (w !== undefined && h !== undefined) {
      this.Width = Math.max(w, 0);
      this.Height = Math.max(h, 0);
    }
    const space = new HyvRectangle(0, 0, this.Width, this.Height);
    if (HyvAgent.getAgent().isTouchDevice()) {
      this.EventHandler.setTouchRegionBounds(new HyvRectangle(0, 0, this.Width, this.Height));
    }
    const [old, legend] = [this.__drawing, this.legend];
    this.__forgetParts();
    this.__drawing = new HyvContainer(this.getContext());
    this.addChild(this.__drawing);
    render(this, this.__drawing, space);
    if (legend) {
      this.legend?.__takeScrolling(legend);
    }
    this.__transition.start(this.__drawing, old, !!data);
    this.__hasDrawn = true;
    this.__renderDataCursor();
    this.__restoreSeriesFocus();
    this.EventHandler.__follower.refresh();
    this.getContext().queueRender();
  }

  private __renderDataCursor(): void {
    this.removeChild(this._dataCursor);
    this._dataCursor = this.__isDataCursorEnabled() ? createDataCursor(this) : null;
    this.addChild(this._dataCursor);
    this.EventHandler.setDataCursorHandler(this._dataCursor && createCursorHandler(this));
  }

  /** New data may lack the series that has the focus. */
  private __restoreSeriesFocus(): void {
    const focus = this.legend?.getEventManager().__getSeriesFocusHandler() ?? null;
    this.EventHandler.setSeriesFocusHandler(this._dataCursor && focus);
    const category = this._currentSeriesCategory;
    if (category !== null && (!this._dataCursor || getSeriesIndex(this, category) < 0)) {
      this._currentSeriesCategory = null;
    }
    this.__highlightFocus();
  }

  private __highlightFocus(): void {
    if (this._currentSeriesCategory !== null) {
      HyvChartSeriesFocusHandler.HighlightSeries(this, this.legend, null, this._currentSeriesCategory);
    }
  }

  _onAnimationEnd(): void {
    this.__highlightFocus();
    this.EventHandler.__follower.refresh();
  }

  __isDataCursorEnabled(): boolean {
    return isDataCursorEnabled(this);
  }

  /** The parts of the last drawing hear of no more input. */
  private __forgetParts(): void {
    this.legend?.getEventManager().destroy();
    for (const axis of [this.xAxis, this.yAxis, this.y2Axis]) {
      axis?.__release();
    }
    this.legend = null;
    this.xAxis = null;
    this.yAxis = null;
    this.y2Axis = null;
    this.pieChart = null;
  }

  override destroy(): void {
    super.destroy();
    this.__forgetParts();
  }

  /** What the chart's items and its legend report. */
  processEvent(event: HyvBaseComponentEvent, source?: unknown): void {
    if (event instanceof HyvHideShowCategoryEvent && getHideAndShowBehavior(this) !== 'none') {
      const isHidden = event.getType() === HyvHideShowCategoryEvent.TYPE_HIDE;
      const category = String(event.getCategory());
      const visibility = isHidden ? 'hidden' : 'visible';
      if (setVisibility(this, category, visibility)) {
        this.__chosenVisibility.set(category, visibility);
      }
      this.render();
      return;
    }
    if (event instanceof HyvCategoryRolloverEvent && getRolloverBehavior(this) === 'dim') {
      HyvCategoryRolloverHandler.processEvent(event, this.__peers);
      this._distributeToChildren(event, source);
    }
    if (event instanceof HyvSelectionEvent && this.Data) {
      // The next drawing shows what the user has selected in this one.
      this.Data.selection = getCurrentSelection(this);
      this.__dispatchEvent(new HyvSelectionEvent(replaceOtherSlice(this, event.getSelection())));
      return;
    }
    this.__dispatchEvent(event);
  }

  _distributeToChildren(event: HyvBaseComponentEvent, source?: unknown): void {
    if (this.legend !== source) {
      this.legend?.processEvent(event, source);
    }
    this.pieChart?.processEvent(event);
  }

  __dispatchEvent(event: HyvBaseComponentEvent): void {
    HyvEventDispatcher.dispatchEvent(this.__callback, this.__callbackObj, this, event);
  }

  getEventManager(): HyvChartEventManager {
    return this.EventHandler;
  }

  clearObjects(): void {
    this.__peers = [];
  }

  registerObject(peer: HyvChartObjPeer): void {
    this.__peers.push(peer);
  }

  getObjects(): HyvChartObjPeer[] {
    return this.__peers;
  }

  getData(): ChartData {
    return this.Data ?? {};
  }

  getOptions(): ChartOptions {
    return this.Options;
  }

  getBundle(): HyvChartBundle {
    return this.Bundle;
  }

  /** The ids of all series that the chart has ever drawn: their places choose colours and shapes. */
  getSeriesStyleArray(): SeriesId[] {
    return this.__seriesStyles;
  }

  getPlotArea(): HyvContainer | null {
    return this.__plotArea;
  }

  setPlotArea(plotArea: HyvContainer | null): void {
    this.__plotArea = plotArea;
  }

  __isFirstDrawing(): boolean {
    return !this.__hasDrawn;
  }

  getType(): ChartType {
    return this.Options.chart.type;
  }

  getGapRatio(): number {
    return numberOr(this.Options.layout.gapRatio, Math.min(this.Width / 400, this.Height / 300, 1));
  }

  getSelectionHandler(): HyvSelectionHandler | null {
    return this.__selectionHandler;
  }

  isSelectionSupported(): boolean {
    return this.__selectionHandler !== null;
  }

  bringToFrontOfSelection(shape: HyvShape): void {
    this.__order.bringToFront(shape);
  }

  pushToBackOfSelection(shape: HyvShape): void {
    this.__order.pushToBack(shape);
  }

  setNumFrontObjs(count: number): void {
    this.__order.setFrontCount(count);
  }
}

/** The chart that `newInstance` makes. */
export class HyvChartImpl extends HyvChart {}
