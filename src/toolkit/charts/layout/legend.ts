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
import { LARGEST_LEGEND } from '../standards.data';
import { _getLegendData, type LegendData } from './legend-data';

type Orientation = NonNullable<LegendOptions['orientation']>;

interface Size {
  orientation: Orientation;
  width: number;
  height: number;
  /** The part of its names that has no room. */
  cut: number;
}

/** Colours without names tell nothing, though series may still be switched by them. */
const MOST_CUT = 0.6;

/** What a chart asks of its legend, whose script is loaded only for charts that have one. */
export interface Legend extends HyvContainer {
  setOptions(options: LegendOptions): void;
  getPreferredSize(data: LegendData, maxWidth: number, maxHeight: number): { width: number; height: number };
  getCutShare(): number;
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
  const measure = (orientation: Orientation, share: number): Size => {
    options.orientation = orientation;
    legend.setOptions(options);
    const [width, height] =
      orientation === 'vertical' ? [share * space.w, space.h] : [space.w, share * space.h];
    return { orientation, ...legend.getPreferredSize(data, width, height), cut: legend.getCutShare() };
  };
  const { width, height, orientation, cut } = chooseSize(
    getOrientations(given),
    layout.legendMaxSize,
    measure,
  );
  if (cut > MOST_CUT && options.hideAndShowBehavior === 'none') {
    legend.getEventManager().destroy();
    container.removeChild(legend);
    return;
  }
  options.orientation = orientation;
  legend.setOptions(options);
  legend.render(data, width, height);
  const edge = getEdge(given.position, orientation);
  HyvLayoutUtils.position(space, edge, legend, width, height, getGapSize(chart, layout.legendGap));
  chart.legend = legend;
}

function getOrientations({ position, scrolling }: LegendOptions): Orientation[] {
  if (position === 'auto' && scrolling !== 'asNeeded') {
    return ['vertical', 'horizontal'];
  }
  return position === 'top' || position === 'bottom' ? ['horizontal'] : ['vertical'];
}

/** Takes the least from the plot, and more than it should only where names would else be cut. */
function chooseSize(
  orientations: Orientation[],
  share: number,
  measure: (orientation: Orientation, share: number) => Size,
): Size {
  const sizes: Size[] = [];
  for (const most of [share, Math.max(share, LARGEST_LEGEND)]) {
    sizes.push(...orientations.map((orientation) => measure(orientation, most)));
    const whole = sizes.filter(({ cut }) => cut === 0);
    if (whole.length) {
      return whole.reduce((a, b) => (b.width * b.height < a.width * a.height ? b : a));
    }
  }
  return sizes.reduce((a, b) => (b.cut < a.cut ? b : a));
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

function getEdge(position: string | undefined, orientation: Orientation): string | undefined {
  if (position === 'auto') {
    return orientation === 'vertical' ? getReadingSide(true) : 'bottom';
  }
  return position === 'start' || position === 'end' ? getReadingSide(position === 'end') : position;
}
