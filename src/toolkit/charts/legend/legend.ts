import {
  HyvCategoryRolloverEvent,
  HyvCategoryRolloverHandler,
  HyvChartSeriesFocusHandler,
  HyvContainer,
  type HyvContext,
  HyvEventDispatcher,
  HyvJSONUtils,
  HyvLegendSeriesRolloverHandler,
  HyvRectangle,
  uniqueNumber,
} from '../../../toolkit';
import type { HostCallback, HyvBaseComponentEvent } from '../../interaction/events/component-event';
import type { HyvScrollableLegend } from '../../interaction/scrolling';
import { calcOptions, getGapSize } from './defaults';
import { HyvLegendEventManager } from './legend-events';
import { render } from './legend-layout';
import type { HyvLegendObjPeer } from './legend-peer';
import type { LegendData, LegendOptions } from './records';

/** What a legend asks of the chart that it belongs to. */
type Chart = ConstructorParameters<typeof HyvChartSeriesFocusHandler>[0] & {
  __isDataCursorEnabled?(): boolean;
};

/** Lists what a chart or a map shows, each with a sample of how it is drawn. */
export class HyvLegend extends HyvContainer {
  Options: LegendOptions = calcOptions();
  Data: LegendData = {};
  /** A legend is laid out several times before it is drawn. */
  readonly __measuredTexts = new Map<string, HyvRectangle>();

  /** How wide the labels of a list of items are, and what of that has no room. */
  readonly __labelWidths = new Map<unknown, { whole: number; cut: number; isAlike: boolean }>();

  private readonly __eventManager: HyvLegendEventManager;
  private __peers: HyvLegendObjPeer[] = [];
  private __scrollableSections: HyvScrollableLegend[] = [];

  constructor(
    context: HyvContext,
    private readonly __callback?: HostCallback | null,
    private readonly __callbackObj?: unknown,
    options?: object | null,
  ) {
    super(context, `legend1000${uniqueNumber()}`);
    this.setOptions(options);
    this.__eventManager = new HyvLegendEventManager(this);
    this.__eventManager.addListeners(this);
    const chart = __callbackObj as Chart | null | undefined;
    if (chart?.__isDataCursorEnabled?.()) {
      this.__eventManager.setSeriesFocusHandler(new HyvChartSeriesFocusHandler(chart, this));
    }
    if (this.Options.rolloverBehavior === 'dim') {
      const handler = new HyvLegendSeriesRolloverHandler(chart, this.__eventManager, this);
      this.__eventManager.setSeriesRolloverHandler(handler);
    }
  }

  static newInstance(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
    options?: object | null,
  ): HyvLegend {
    return new HyvLegend(context, callback, callbackObj, options);
  }

  setOptions(options?: object | null): void {
    this.Options = calcOptions(options);
  }

  /** What the legend needs when its content may take the given room. */
  getPreferredSize(
    data: LegendData | null | undefined,
    maxWidth: number,
    maxHeight: number,
  ): { width: number; height: number } {
    const { Options } = this;
    const { outerGapWidth, outerGapHeight } = Options.layout;
    const space = new HyvRectangle(0, 0, maxWidth, maxHeight);
    this.Data = copyData(data);
    this.__labelWidths.clear();
    this.__measure(() => render(this, space));
    return {
      width: space.w + 2 * getGapSize(Options, outerGapWidth),
      height: space.h + 2 * getGapSize(Options, outerGapHeight),
    };
  }

  /** How much of the labels had no room when the legend was measured last, from 0 to 1. */
  __getCutShare(): number {
    const widths = [...this.__labelWidths.values()];
    const sum = (name: 'whole' | 'cut') => widths.reduce((total, width) => total + width[name], 0);
    return sum('cut') / (sum('whole') || 1);
  }

  /** Whether some labels, as they were measured last, are cut to the same. */
  __hasAlikeLabels(): boolean {
    return [...this.__labelWidths.values()].some(({ isAlike }) => isAlike);
  }

  /** Lays something out without drawing it. */
  __measure<Answer>(layOut: () => Answer): Answer {
    const { Options } = this;
    const wasLayout = Options.isLayout;
    Options.isLayout = true;
    try {
      return layOut();
    } finally {
      Options.isLayout = wasLayout;
    }
  }

  render(data: LegendData | null | undefined, width: number, height: number): void {
    this.Data = copyData(data);
    this.removeChildren();
    this.__peers = [];
    this.__scrollableSections = [];
    render(this, new HyvRectangle(0, 0, width, height));
    this.getContext().queueRender();
  }

  /** Hears of its own items and, from its chart, of the series that the user is on. */
  processEvent(event: HyvBaseComponentEvent, source?: unknown): void {
    if (event instanceof HyvCategoryRolloverEvent) {
      if (this.Options.rolloverBehavior === 'dim') {
        HyvCategoryRolloverHandler.processEvent(event, this.__peers);
      }
      for (const section of this.__scrollableSections) {
        section.processCategoryRollover(event);
      }
    }
    if (source === this) {
      this.__dispatchEvent(event);
    }
  }

  /** Shows the same rows as the legend in whose place it stands. */
  __takeScrolling(old: HyvLegend): void {
    this.__scrollableSections.forEach((section, i) => {
      section.__scrollTo(old.__scrollableSections[i]?.__getScrolled() ?? 0);
    });
  }

  getEventManager(): HyvLegendEventManager {
    return this.__eventManager;
  }

  __getEventManager(): HyvLegendEventManager {
    return this.__eventManager;
  }

  __getData(): LegendData {
    return this.Data;
  }

  __getOptions(): LegendOptions {
    return this.Options;
  }

  __registerObject(peer: HyvLegendObjPeer): void {
    this.__peers.push(peer);
  }

  __getObjects(): HyvLegendObjPeer[] {
    return this.__peers;
  }

  __registerScrollableSection(section: HyvScrollableLegend): void {
    this.__scrollableSections.push(section);
  }

  __dispatchEvent(event: HyvBaseComponentEvent): void {
    HyvEventDispatcher.dispatchEvent(this.__callback, this.__callbackObj, this, event);
  }
}

/** Hiding a series is noted in the item, which must not be the caller's. */
function copyData(data?: LegendData | null): LegendData {
  return data ? HyvJSONUtils.copyData(data) : {};
}
