import {
  HyvContainer,
  type HyvContext,
  HyvEventDispatcher,
  HyvEventManager,
  HyvJSONUtils,
  HyvObj,
  HyvRect,
  HyvSimpleObjPeer,
  HyvSolidFill,
  uniqueNumber,
} from '../../../toolkit';
import type { HostCallback, HyvBaseComponentEvent } from '../../interaction/events/component-event';
import type { HyvChart } from '../chart';
import { calcOptions } from './defaults';
import type { SparkData, SparkOptions } from './records';
import { render } from './to-chart';

/** Keeps a shape there for fingers and mouse while it can't be seen. */
const UNSEEN = 0.0001;

/** A chart of the size of a word: one series without axes, and one tip for the whole. */
export class HyvSparkChart extends HyvContainer {
  Options: SparkOptions = calcOptions();
  Data: SparkData = {};

  private readonly chart: HyvChart;
  private readonly mask: HyvRect;
  private readonly tip = new HyvSimpleObjPeer();

  constructor(
    context: HyvContext,
    private readonly callback?: HostCallback | null,
    private readonly callbackObj?: unknown,
    options?: object | null,
  ) {
    super(context);
    this.setOptions(options);
    const eventManager = new HyvEventManager(context);
    eventManager.addListeners(this);
    // Its script is loaded after this one.
    const published = HyvObj.owner?.HyvChart as typeof HyvChart;
    this.chart = published.newInstance(context);
    this.addChild(this.chart);
    this.mask = new HyvRect(context);
    this.mask.setFill(new HyvSolidFill('#FFFFFF', UNSEEN));
    eventManager.associate(this.mask, this.tip);
    this.addChild(this.mask);
    this.setId(`sparkChart1000${uniqueNumber()}`);
  }

  static newInstance(
    context: HyvContext,
    callback?: HostCallback | null,
    callbackObj?: unknown,
    options?: object | null,
  ): HyvSparkChart {
    return new HyvSparkChart(context, callback, callbackObj, options);
  }

  override setId(id?: string | null): void {
    super.setId(id);
    this.chart.setId(`${id}chart`);
  }

  setOptions(options?: object | null): void {
    this.Options = calcOptions(options);
    if (this.getContext().backend === 'canvas') {
      this.Options.animationOnDisplay = 'none';
      this.Options.animationOnDataChange = 'none';
    }
  }

  /** Without data, that of the last drawing counts. */
  render(data: SparkData | null | undefined, width: number, height: number): void {
    if (data) {
      this.Data = copyData(data);
    }
    render(this, width, height);
    this.mask.setRect(0, 0, width, height);
    const { tooltip } = this.Data;
    this.tip.setDatatip(tooltip);
    this.tip.setDatatipColor(this.Options.color);
    this.setAriaRole('img');
    this.setAriaProperty('label', tooltip);
    this.getContext().queueRender();
  }

  __getChart(): HyvChart {
    return this.chart;
  }

  __getData(): SparkData {
    return this.Data;
  }

  __getOptions(): SparkOptions {
    return this.Options;
  }

  __dispatchEvent(event: HyvBaseComponentEvent): void {
    HyvEventDispatcher.dispatchEvent(this.callback, this.callbackObj, this, event);
  }
}

/** Dates go there as numbers, since they would lose their time in a copy. */
function copyData(data: SparkData): SparkData {
  const items = data.items?.map((item) =>
    typeof item === 'object' && item?.date ? { ...item, date: toTime(item.date) } : item,
  );
  return HyvJSONUtils.copyData({ ...data, items });
}

/** A text without a time is that calendar day wherever the user is, not midnight in Greenwich. */
function toTime(date: number | string | Date): number {
  if (typeof date !== 'string' || !Number.isNaN(Number(date))) {
    return Number(date);
  }
  return Date.parse(/^\d{4}-\d\d-\d\d$/.test(date) ? `${date}T00:00` : date);
}
