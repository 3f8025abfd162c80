import {
  getReadingSide,
  type HyvContainer,
  type HyvGraphEventHandler,
  HyvJSONUtils,
  HyvLayoutUtils,
  HyvObj,
  type HyvRectangle,
} from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HostCallback, HyvBaseComponentEvent } from '../../interaction/events/component-event';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvChart as Chart } from '../chart';
import { getGapSize } from '../defaults';
import type { LegendOptions } from '../records';
import { _getLegendData, type LegendData } from './legend-data';

interface Size {
  width: number;
  height: number;
}

/** What a chart asks of its legend, whose script is loaded only for charts that have one. */
export interface Legend extends HyvContainer {
  setOptions(options: LegendOptions): void;
  getPreferredSize(data: LegendData, maxWidth: number, maxHeight: number): Size;
  render(data: LegendData, width: number, height: number): void;
  processEvent(event: HyvBaseComponentEvent, source?: unknown): void;
  takeScrolling(old: Legend): void;
  getEventManager(): HyvGraphEventHandler;
  __getObjects(): LogicalObject[];
}

interface LegendClass {
  newInstance(context: HyvContext, callback: HostCallback, owner: unknown, options: LegendOptions): Legend;
}

export function render(chart: Chart, container: HyvContainer, space: HyvRectangle): void {
  const { legend: given, layout } = chart.getOptions();
  const published = HyvObj.owner?.HyvLegend as LegendClass | undefined;
  if (given.position === 'none' || given.rendered === false || !published) {
    return;
  }
  const options = getLegendOptions(chart);
  const data = _getLegendData(chart);
  const legend = published.newInstance(chart.getContext(), chart.processEvent, chart, options);
  legend.setId(`${chart.getId()}legend`);
  container.addChild(legend);
  const sizes = new Map<LegendOptions['orientation'], Size>();
  const measure = (orientation: LegendOptions['orientation']): Size => {
    options.orientation = orientation;
    legend.setOptions(options);
    const size =
      sizes.get(orientation) ??
      (orientation === 'vertical'
        ? legend.getPreferredSize(data, layout.legendMaxSize * space.w, space.h)
        : legend.getPreferredSize(data, space.w, layout.legendMaxSize * space.h));
    sizes.set(orientation, size);
    return size;
  };
  const edge = getEdge(given.position === 'auto' ? choosePosition(chart, space, measure) : given.position);
  const { width, height } = measure(edge === 'left' || edge === 'right' ? 'vertical' : 'horizontal');
  legend.render(data, width, height);
  HyvLayoutUtils.position(space, edge, legend, width, height, getGapSize(chart, layout.legendGap));
  chart.legend = legend;
}

function getLegendOptions(chart: Chart): LegendOptions {
  const { chart: behavior, legend } = chart.getOptions();
  const options = HyvJSONUtils.clone(legend);
  delete options.position;
  options.layout.gapRatio = chart.getGapRatio();
  options.hideAndShowBehavior = behavior.hideAndShowBehavior;
  options.rolloverBehavior = behavior.rolloverBehavior;
  return options;
}

/** Where the legend takes the least from the plot, unless its names have room only below. */
function choosePosition(
  chart: Chart,
  space: HyvRectangle,
  measure: (orientation: LegendOptions['orientation']) => Size,
): string {
  const { legend, layout } = chart.getOptions();
  if (legend.scrolling === 'asNeeded') {
    return 'end';
  }
  const below = measure('horizontal');
  const beside = measure('vertical');
  // One with shortened names takes all the width that it may.
  const isCut = beside.width > layout.legendMaxSize * space.w - 1 && below.width < space.w - 1;
  return !isCut && beside.width * beside.height <= below.width * below.height ? 'end' : 'bottom';
}

function getEdge(position?: string): string | undefined {
  return position === 'start' || position === 'end' ? getReadingSide(position === 'end') : position;
}
