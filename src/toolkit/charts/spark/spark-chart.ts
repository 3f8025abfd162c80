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
import type { SparkData, SparkOptions, SparkRecords } from './records';
import { render } from './to-chart';

/** Keeps a shape there for fingers and mouse while it can't be seen. */
const UNSEEN = 0.0001;

/** A chart of the size of a word: one series without axes, and one tip for the whole. */
export class HyvSparkChart extends HyvContainer {
  Options: SparkOptions = calcOptions();
  Data: SparkRecords = {};

  private readonly __chart: HyvChart;
  private readonly __mask: HyvRect;
  private readonly __tip = new HyvSimpleObjPeer();
  private __hasNewOptions = true;

  constructor(
    context: HyvContext,
    private readonly __callback?: HostCallback | null,
    private readonly __callbackObj?: unknown,
    options?: object | null,
  ) {
    super(context);
    this.setOptions(options);
    const eventManager = new HyvEventManager(context);
    eventManager.addListeners(this);
    // Its script is loaded after this one.
    const published = HyvObj.owner?.HyvChart as typeof HyvChart;
    this.__chart = published.newInstance(context);
    this.addChild(this.__chart);
    this.__mask = new HyvRect(context);
    this.__mask.setFill(new HyvSolidFill('#FFFFFF', UNSEEN));
    eventManager.associate(this.__mask, this.__tip);
    this.addChild(this.__mask);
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
    this.__chart.setId(`${id}chart`);
  }

  setOptions(options?: object | null): void {
    this.Options = calcOptions(options);
    this.__hasNewOptions = true;
    if (this.getContext().__backend === 'canvas') {
      this.Options.animationOnDisplay = 'none';
      this.Options.animationOnDataChange = 'none';
    }
  }

  /** Without data, that of the last drawing counts. */
  render(data: SparkData | null | undefined, width: number, height: number): void {
    if (data) {
      this.Data = copyData(data);
    }
    render(this, width, height, !!data || this.__hasNewOptions);
    this.__hasNewOptions = false;
    this.__mask.setRect(0, 0, width, height);
    const { tooltip } = this.Data;
    this.__tip.setDatatip(tooltip);
    this.__tip.setDatatipColor(this.Options.color);
    this.setAriaRole('img');
    this.setAriaProperty('label', tooltip);
    this.getContext().queueRender();
  }

  __getChart(): HyvChart {
    return this.__chart;
  }

  __getData(): SparkRecords {
    return this.Data;
  }

  __getOptions(): SparkOptions {
    return this.Options;
  }

  __dispatchEvent(event: HyvBaseComponentEvent): void {
    HyvEventDispatcher.dispatchEvent(this.__callback, this.__callbackObj, this, event);
  }
}

/** Dates go there as numbers, since they would lose their time in a copy. */
function copyData(data: SparkData): SparkRecords {
  const items = data.items?.map((item) => {
    const record = typeof item === 'object' && item ? item : { value: item };
    return record.date ? { ...record, date: toTime(record.date) } : record;
  });
  return HyvJSONUtils.copyData({ ...data, items });
}

/** A text without a time is that calendar day wherever the user is, not midnight in Greenwich. */
function toTime(date: number | string | Date): number {
  if (typeof date !== 'string' || !Number.isNaN(Number(date))) {
    return Number(date);
  }
  return Date.parse(/^\d{4}-\d\d-\d\d$/.test(date) ? `${date}T00:00` : date);
}
