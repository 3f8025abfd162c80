import { numberOr, readFlag, readNumber } from '../../../toolkit';
import type { ChartData, ItemRecord, Series } from '../records';
import type { SparkItem } from './records';
import type { HyvSparkChart as Spark } from './spark-chart';

export const _DEFAULT_MARKER_SHAPE = 'square';

const TRANSPARENT = 'rgba(0, 0, 0, 0)';

/** Draws the inner chart in the given size; only what is new comes in by an animation. */
export function render(spark: Spark, width: number, height: number, isNew = true): void {
  const data = isNew ? _convertDataObj(spark) : null;
  const { type, __defaultMarkerSize: markerSize } = spark.__getOptions();
  const isLine = type === 'line' || type === 'area';
  // Markers at the edges stay whole.
  const inset = isLine && hasMarkers(spark) ? markerSize : 0;
  const chart = spark.__getChart();
  chart.setTranslateX(inset / 2);
  chart.setTranslateY(inset / 2);
  chart.setOptions(_convertOptionsObj(spark));
  chart.render(data, width - inset, height - inset);
}

function hasMarkers(spark: Spark): boolean {
  const { firstColor, lastColor, highColor, lowColor } = spark.__getOptions();
  const items = spark.__getData().items ?? [];
  return !!(firstColor || lastColor || highColor || lowColor) || items.some(isMarked);
}

function isMarked({ markerDisplayed }: SparkItem): boolean {
  return readFlag(markerDisplayed);
}

export function _convertDataObj(spark: Spark): ChartData {
  const { type } = spark.__getOptions();
  const { items, referenceObjects, timeAxisType } = spark.__getData();
  const records = items ?? [];
  const chartItems = records.map(toChartItem);
  markItems(spark, chartItems);
  const series: Series[] = [{ data: chartItems }];
  if (type === 'floatingBar') {
    // The bars stand on others that can't be seen.
    const starts = records.map(({ floatValue }) => numberOr(floatValue, 0));
    series.unshift({ data: starts, color: TRANSPARENT });
  }
  const data: ChartData = { series };
  if (timeAxisType === 'enabled' || chartItems.some(({ x }) => x !== undefined)) {
    data.timeAxisType = 'enabled';
  }
  if (referenceObjects) {
    data.yAxis = { referenceObjects };
  }
  return data;
}

function toChartItem(record: SparkItem): ItemRecord {
  const item: ItemRecord = { y: readNumber(record.value) ?? null, x: readNumber(record.date) };
  if (isMarked(record)) {
    item.markerDisplayed = true;
    item.markerShape = _DEFAULT_MARKER_SHAPE;
  }
  if (record.color) {
    item.color = record.color;
  }
  return item;
}

/** Where an item stands out in more than one way, the first colour counts, and its own before all. */
function markItems(spark: Spark, items: ItemRecord[]): void {
  const { firstColor, lastColor, highColor, lowColor } = spark.__getOptions();
  const values = items.map(({ y }) => y).filter((y) => typeof y === 'number');
  const find = (value: number) => items.find(({ y }) => y === value);
  const marks: [ItemRecord | undefined, string | null][] = [
    [find(Math.max(...values)), highColor],
    [find(Math.min(...values)), lowColor],
    [items[0], firstColor],
    [items.at(-1), lastColor],
  ];
  for (const [item, color] of marks) {
    if (item && color) {
      item.markerDisplayed = true;
      item.color ??= color;
    }
  }
}

export function _convertOptionsObj(spark: Spark): object {
  const options = spark.__getOptions();
  const { type, color, animationDuration } = options;
  const isGradient = type === 'area' && options.visualEffects !== 'none';
  const hidden = { rendered: false };
  const axis = { tickLabel: hidden, axisLine: hidden, majorTick: hidden };
  return {
    chart: {
      __spark: true,
      __sparkBarSpacing: options.barSpacing,
      type: type === 'floatingBar' ? 'bar' : type,
      stack: type === 'floatingBar' ? 'on' : 'off',
      // A finger reads the whole of it.
      dataCursor: 'off',
      animationOnDisplay: options.animationOnDisplay,
      animationOnDataChange: options.animationOnDataChange,
      emptyText: options.emptyText,
    },
    styleDefaults: {
      colors: [color],
      ...(animationDuration ? { animationDuration } : {}),
      animationIndicators: 'none',
      seriesEffect: isGradient ? 'gradient' : 'color',
      lineWidth: 1,
      markerSize: options.__defaultMarkerSize,
      seriesTooltipType: 'none',
      groupTooltipType: 'none',
      valueTooltipType: 'none',
    },
    xAxis: axis,
    yAxis: { ...axis, scaledFromBaseline: options.axisScaledFromBaseline },
    __layout: { maxBarWidth: 1 },
    layout: { gapRatio: 0 },
    legend: hidden,
    title: { style: 'font-size: 12px; color: #404259;' },
  };
}
