import {
  getReadingSide,
  type HyvContainer,
  HyvCSSStyle,
  type HyvGraphEventHandler,
  HyvJSONUtils,
  HyvLayoutUtils,
  HyvObj,
  type HyvRectangle,
  HyvText,
} from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HostCallback, HyvBaseComponentEvent } from '../../interaction/events/component-event';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvChart as Chart } from '../chart';
import { getGapSize } from '../defaults';
import type { LegendOptions } from '../records';
import { getGroupLabel } from '../rules/data';
import { isHorizontal } from '../rules/types';
import { LARGEST_LEGEND } from '../standards.data';
import { LONGEST_SHORT_NAME } from './axes';
import { _getLegendData, type LegendData } from './legend-data';

type Orientation = NonNullable<LegendOptions['orientation']>;

interface Size {
  orientation: Orientation;
  width: number;
  height: number;
  /** The part of its names that has no room. */
  cut: number;
  /** Whether some of them are cut to the same. */
  isAlike: boolean;
}

/** Colours without names tell nothing, though series may still be switched by them. */
const MOST_CUT = 0.6;

/** Of a long name beside lying bars. */
const LEAST_LETTERS = 8;

/** In the height, where it takes that to tell the names apart. */
const TALLEST_LEGEND = 0.55;

/** What a chart asks of its legend, whose script is loaded only for charts that have one. */
export interface Legend extends HyvContainer {
  setOptions(options: LegendOptions): void;
  getPreferredSize(data: LegendData, maxWidth: number, maxHeight: number): { width: number; height: number };
  __getCutShare(): number;
  __hasAlikeLabels(): boolean;
  render(data: LegendData, width: number, height: number): void;
  processEvent(event: HyvBaseComponentEvent, source?: unknown): void;
  __takeScrolling(old: Legend): void;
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
    const size = legend.getPreferredSize(data, width, height);
    return { orientation, ...size, cut: legend.__getCutShare(), isAlike: legend.__hasAlikeLabels() };
  };
  const isHarmless = ({ orientation, width, cut }: Size) =>
    !cut || orientation === 'horizontal' || measureNames(chart) <= layout.axisMaxSize * (space.w - width);
  const { width, height, orientation, cut } = chooseSize(
    getOrientations(given),
    layout.legendMaxSize,
    measure,
    isHarmless,
    given.scrolling === 'asNeeded',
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

/** What must be seen of the longest name beside lying bars. Short ones get their room from the plot. */
function measureNames(chart: Chart): number {
  const names = (chart.getData().groups ?? []).map((_, group) => getGroupLabel(chart, group));
  const longest = names.reduce((a, b) => (b.length > a.length ? b : a), '');
  if (!isHorizontal(chart) || longest.length <= LONGEST_SHORT_NAME) {
    return 0;
  }
  const text = new HyvText(chart.getContext(), longest.slice(0, LEAST_LETTERS) + HyvText.ELLIPSIS);
  text.setCSSStyle(new HyvCSSStyle(chart.getOptions().xAxis.tickLabel?.style));
  // Some styles take their size from the page.
  chart.addChild(text);
  const width = text.getCachedDims()?.w ?? 0;
  chart.removeChild(text);
  return width;
}

/**
 * Takes the least from the plot, and more than it should only where names would else be cut. Where it can't show them
 * whole beside the plot, it goes below rather than take the room of the axis. Names that are cut to the same are worth
 * another row if they stand whole then.
 */
function chooseSize(
  orientations: Orientation[],
  share: number,
  measure: (orientation: Orientation, share: number) => Size,
  isHarmless: (size: Size) => boolean,
  isScrolled: boolean,
): Size {
  const sizes: Size[] = [];
  for (const most of [share, Math.max(share, LARGEST_LEGEND)]) {
    const next = orientations.map((orientation) => measure(orientation, most));
    const isFine = (size: Size) => most === share || isScrolled || isHarmless(size);
    sizes.push(...next.map((size) => (isFine(size) ? size : measure('horizontal', most))));
    const whole = sizes.filter(({ cut }) => cut === 0);
    if (whole.length) {
      return whole.reduce((a, b) => (b.width * b.height < a.width * a.height ? b : a));
    }
  }
  const best = sizes.reduce((a, b) => ((Number(b.isAlike) - Number(a.isAlike) || b.cut - a.cut) < 0 ? b : a));
  const isWorthIt = best.isAlike && best.cut <= MOST_CUT && !isScrolled;
  const taller = isWorthIt && measure('horizontal', TALLEST_LEGEND);
  return taller && !taller.cut ? taller : best;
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
  if (position === 'top') {
    return position;
  }
  if (orientation === 'horizontal') {
    return 'bottom';
  }
  return position === 'left' || position === 'right' ? position : getReadingSide(position !== 'start');
}
