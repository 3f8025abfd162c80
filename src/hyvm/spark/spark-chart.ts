import { isDesignTime, isValueTrue, type ZuxNode, type ZuxTag } from '../../runtime';
import type { HyvContext } from '../../toolkit';
import type { SparkData, SparkItem } from '../../toolkit/charts/spark/records';
import { readReferenceObject } from '../charts/axes';
import { CommonChart } from '../charts/chart';
import { convertDate } from '../charts/items';
import { isHidden } from '../charts/legend';
import { forEachStamped } from '../charts/read-data';
import type { Component, DrawnNode } from '../component-node';
import { HYVM_NAMESPACE } from '../constants';
import { readDataObject } from '../frame/data-object';
import { readText } from '../frame/values';
import { followOptions, getOption, sameNames, setOption, takeOptions, toNumberUnlessNull } from '../options';
import { DefaultChartStyle } from '../styles/chart-styles';
import { applyStyle } from '../styles/skin';
import { toolkit } from '../toolkit';

export const DEFAULT_SPARK_DATA = [20, 25, 15, 10, 18, 15, 20, 15, 25, 30, 20, 18, 25, 28, 30];
export const DEFAULT_SPARK_OPTIONS = { type: 'line', color: '#00FF00' };

const LOOK = ['type', 'color', 'firstColor', 'lastColor', 'highColor', 'lowColor'] as const;

/** The chart of the size of a word: its rows are the values of one line, without axes and legend. */
export class SparkChart extends CommonChart {
  override readonly probes = {};

  /** `place` is the path of the options that a chart of the usual size has too. */
  constructor(private readonly place: '' | 'chart.' = '') {
    super('line');
  }

  protected override findParts(tag: ZuxTag): ZuxTag[] {
    return isDesignTime() ? [] : tag.getChildren(HYVM_NAMESPACE, 'referenceObject');
  }

  override newComponent(context: HyvContext, node: DrawnNode): Component {
    return toolkit.HyvSparkChart.newInstance(context, null, null, node._optionsObj);
  }

  protected override readTag(node: DrawnNode, isNew: boolean): void {
    if (isNew) {
      applyStyle(node, 'CustomChartStyle', DefaultChartStyle);
    }
    followOptions(node, sameNames(LOOK));
    const { place } = this;
    takeOptions(node, node, { emptyText: `${place}emptyText` });
    const animations = ['animationOnDisplay', 'animationOnDataChange'] as const;
    takeOptions(node, node, sameNames(animations, place), (value) => value ?? undefined);
    takeOptions(node, node, { animationDuration: 'animationDuration' }, toNumberUnlessNull);
    if (node._dataDirty) {
      node._dataObj = isDesignTime() ? createSample(node) : readItems(node);
    }
    const data: SparkData = node._dataObj;
    if (node.isAttributeDefined('shortDesc')) {
      data.tooltip = readText(node, 'shortDesc');
    }
    data.referenceObjects = node
      .getChildren()
      .filter((child) => !isHidden(child))
      .map(readReferenceObject);
  }
}

export const sparkChartRenderer = new SparkChart();

function readItems(node: DrawnNode): SparkData {
  const given = readDataObject<SparkData>(node);
  const items = [...(given.items ?? [])];
  forEachStamped(node, 'dataStamp', (source) => items.push(readItem(source)));
  const hasDates = items.some((item) => typeof item === 'object' && item?.date);
  const timeAxisType = hasDates ? 'enabled' : node.getAttribute('timeAxisType') || given.timeAxisType;
  return { ...given, items, timeAxisType: timeAxisType as SparkData['timeAxisType'] };
}

function readItem(source: ZuxNode): SparkItem {
  const item: Record<string, unknown> = {};
  for (const name of ['value', 'floatValue', 'color', 'date']) {
    const value = source.getAttribute(name);
    if (value || (value !== undefined && name.endsWith('alue'))) {
      item[name] = name === 'date' ? convertDate(value) : value;
    }
  }
  if (source.isAttributeDefined('markerDisplayed')) {
    item.markerDisplayed = isValueTrue(source.getAttribute('markerDisplayed'));
  }
  return item;
}

/** What the chart shows while its page is being designed, when expressions have no values. */
function createSample(node: DrawnNode): SparkData {
  for (const name of ['type', 'color'] as const) {
    const option = getOption(node, name);
    if (!option || String(option).startsWith('#{')) {
      setOption(node, name, DEFAULT_SPARK_OPTIONS[name]);
    }
  }
  return { items: DEFAULT_SPARK_DATA.map((value) => ({ value, markerDisplayed: false })) };
}
