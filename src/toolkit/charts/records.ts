/*
 * Gives the types of the options and the data that the chart's rules read; nothing here checks
 * them at run time. The groups of chart options are all required, whereas every field of the chart
 * data may be missing, so readers of the data need a fallback. Series and items are matched to
 * groups by their index, and an item's look goes before that of its series. The data isn't only
 * read: sizing the bubbles writes into the items.
 */
import type { AxisOptions } from '../axis/records';
import type { Converter } from '../plain-values';

/** What a chart's host hands over: how the chart is to look and behave, and the data to draw. */

export type ChartType = 'bar' | 'horizontalBar' | 'line' | 'area' | 'combo' | 'scatter' | 'bubble' | 'pie';
export type SeriesType = 'bar' | 'line' | 'area' | 'auto';
export type Visibility = 'visible' | 'hidden';
type Absent = null | undefined;

export interface ValueFormat {
  converter?: Partial<Converter> | null;
}

/**
 * Keeps the layout of a plain axis and adds to it, so an axis of a chart can stand wherever a
 * plain one is expected.
 */
export interface ChartAxisOptions extends AxisOptions {
  /** Whether the ticks of the second value axis share the grid lines of the first. */
  alignTickMarks?: boolean;
  layout: AxisOptions['layout'] & {
    gapRatio: number;
    tickLabelGapWidth?: number;
    tickLabelGapHeight?: number;
  };
}

export interface LegendOptions {
  position?: string;
  rendered?: boolean;
  scrolling?: string;
  orientation?: 'horizontal' | 'vertical';
  hideAndShowBehavior?: string;
  rolloverBehavior?: string;
  layout: { gapRatio: number };
}

export interface ChartOptions {
  chart: {
    type: ChartType;
    stack: string;
    backgroundColor: string | null;
    emptyText: string | null;
    dataSelection: string;
    /**
     * With 'withoutRescale', hidden items still count towards the extents of the axes, so hiding a
     * series leaves the scale as it is.
     */
    hideAndShowBehavior: string;
    rolloverBehavior: string;
    sorting: string;
    otherThreshold: number;
    animationOnDataChange: string;
    animationOnDisplay: string;
    /**
     * With 'pixel', bars get whole widths of at least 1, and the limit in maxBarWidth isn't
     * applied.
     */
    __sparkBarSpacing: string;
    __spark: boolean;
    dataCursor: string;
    dataCursorBehavior: string;
  };
  title: { style: string; hAlign: string };
  subtitle: { style: string };
  footnote: { style: string; hAlign: string };
  titleSeparator: { upperColor: string; lowerColor: string; rendered: boolean };
  xAxis: ChartAxisOptions;
  yAxis: ChartAxisOptions;
  y2Axis: ChartAxisOptions;
  plotArea: { backgroundColor: string | null };
  legend: LegendOptions;
  styleDefaults: StyleDefaults;
  /**
   * The sizes don't share one unit. For bubbles, axisMaxSize is a share of the whole: 0.2 leaves
   * 80% of the width and of the height for the plot.
   */
  layout: Record<LayoutSize, number> & { gapRatio: number | null };
  /**
   * Both are shares, not pixels: barGroupGap of the width of a group, and maxBarWidth of the room
   * that is left after that gap.
   */
  __layout: { maxBarWidth: number; barGroupGap: number };
}

type LayoutSize =
  | 'outerGapWidth'
  | 'outerGapHeight'
  | 'titleSubtitleGapWidth'
  | 'titleSeparatorGap'
  | 'titlePlotAreaGap'
  | 'footnoteGap'
  | 'legendMaxSize'
  | 'legendGap'
  | 'axisMaxSize'
  | 'tickLabelGapHeight'
  | 'tickLabelGapWidth';

export interface StyleDefaults {
  colors: string[];
  shapes: string[];
  seriesEffect: string;
  threeDEffect: string;
  borderColor: string | null;
  groupTooltipType: string;
  seriesTooltipType: string;
  valueTooltipType: string;
  animationDuration: number;
  animationIndicators: string;
  animationUpColor: string;
  animationDownColor: string;
  lineWidth: number;
  lineStyle: string;
  markerDisplayed: boolean;
  markerColor: string | null;
  markerShape: string;
  markerSize: number;
  pieFeelerColor: string;
  pieLabelStyle: string;
  sliceLabel: { position: string; style: string; textType: string; converter?: Partial<Converter> };
  otherColor: string;
  x1Format?: ValueFormat;
  y1Format?: ValueFormat;
  y2Format?: ValueFormat;
  zFormat?: ValueFormat;
  pieValueFormat?: ValueFormat;
}

/** The looks that a data item, its series and the defaults can give, in this order of precedence. */
export interface ItemLook {
  color?: string | null;
  borderColor?: string | null;
  markerShape?: string | null;
  markerSize?: number | null;
  markerDisplayed?: boolean | null;
}

/**
 * For bubbles, markerSize and the two radii are results: the sizing overwrites them in the very
 * object that the data holds.
 */
export interface ItemRecord extends ItemLook {
  /** Pages may bring numbers as texts. */
  y?: number | string | null;
  /**
   * Where it is missing, the index of the group takes its place along the x axis.
   */
  x?: number | null;
  /**
   * An item whose z is 0 or missing is passed over when bubbles are sized.
   */
  z?: number | null;
  id?: string | number | null;
  categories?: string[] | null;
  action?: string | null;
  tooltip?: string | null;
  /** What it belongs to, where its place in the series doesn't tell. */
  groupLabel?: string | number | null;
  /** The size of a bubble in the values of the axes. */
  _xAxisRadius?: number;
  /**
   * Like the x radius, it widens the extents of its axis on both sides; a missing one counts as 0.
   */
  _yAxisRadius?: number;
}

/**
 * A bare number or text is the y value alone. A null holds the place of an item, so that those
 * after it keep their groups.
 */
export type DataItem = ItemRecord | number | string | null;

export type SeriesId = string | number | null;

export interface Series extends ItemLook {
  /**
   * An id of 0 is valid. Without an id the name identifies the series, and without a name its
   * index does.
   */
  id?: string | number | null;
  name?: string | null;
  data?: DataItem[] | null;
  markerColor?: string | null;
  lineWidth?: number | null;
  lineStyle?: string | null;
  type?: SeriesType | null;
  /**
   * Counts only in charts that can have two value axes; elsewhere the series stays on the first.
   */
  assignedToY2?: boolean | string | null;
  visibility?: Visibility | null;
  displayInLegend?: string | null;
  pieSliceExplode?: number | null;
}

/**
 * A bare value is both identity and label. An object is identified by its id before its name, but
 * labelled by its name before its id.
 */
export type Group = string | number | { id?: string | number | null; name?: string | null };

/**
 * Serves both kinds: an 'area' is drawn from lowValue and highValue, any other type from
 * lineValue.
 */
export interface ReferenceObject {
  type?: string;
  location?: string;
  text?: string;
  tooltip?: string;
  color?: string;
  lineStyle?: string;
  lineWidth?: number;
  lineValue?: number;
  lowValue?: number;
  highValue?: number;
  displayInLegend?: string;
}

export interface AxisRecord {
  title?: string | null;
  referenceObjects?: ReferenceObject[] | null;
}

export interface LegendItem {
  id?: SeriesId;
  text?: string | null;
  visibility?: Visibility | Absent;
  shape?: string;
  lineStyle?: string;
  markerShape?: string;
  markerColor?: string;
  color?: string;
  borderColor?: string | null;
}

export interface LegendSection {
  title?: string | null;
  items?: LegendItem[] | null;
}

export interface SelectionEntry {
  id?: unknown;
  series?: SeriesId;
  group?: string | number | null;
}

export interface ChartData {
  series?: (Series | null)[] | null;
  groups?: Group[] | null;
  title?: string | null;
  subtitle?: string | null;
  footnote?: string | null;
  shortDesc?: string | null;
  /**
   * Any value but 'disabled' makes a time axis. With 'mixedFrequency' the series have dates of
   * their own, so a missing item is no gap in its series.
   */
  timeAxisType?: 'enabled' | 'mixedFrequency' | 'disabled' | null;
  xAxis?: AxisRecord | null;
  yAxis?: AxisRecord | null;
  y2Axis?: AxisRecord | null;
  legend?: { title?: string | null; referenceObjectTitle?: string | null; sections?: LegendSection[] | null };
  selection?: SelectionEntry[] | null;
  _hiddenCategories?: string[];
}
