/** The chart's published classes, each under its published name. */
export { HyvDC2DBar } from './animation/bar-change';
export { HyvDCAbstract } from './animation/item-change';
export { HyvDCLineArea } from './animation/line-change';
export { HyvDCMarker } from './animation/marker-change';
export { HyvChart, HyvChartImpl } from './chart';
export { HyvChartAxis } from './chart-axis';
export { HyvChartDataItem } from './interaction/data-item';
export { HyvChartEventManager } from './interaction/event-manager';
export { HyvChartObjPeer } from './interaction/peer';

import { utilityClass } from '../../toolkit';
import * as direction from './animation/direction';
import * as onChange from './animation/on-change';
import * as onDisplay from './animation/on-display';
import * as defaults from './defaults';
import * as axisLayout from './layout/axes';
import * as layout from './layout/layout';
import * as legend from './layout/legend';
import * as legendData from './layout/legend-data';
import * as grid from './plot/grid';
import * as plotArea from './plot/plot-area';
import * as referenceObjectPlot from './plot/reference-objects';
import * as axes from './rules/axes';
import * as bars from './rules/bars';
import * as bubbles from './rules/bubbles';
import * as data from './rules/data';
import * as fills from './rules/fills';
import * as hideShow from './rules/hide-show';
import { hasData, processDataObject } from './rules/prepare-data';
import * as referenceObjects from './rules/reference-objects';
import * as selection from './rules/selection';
import { getCumulativeValue, hasBarSeries, hasY2BarData, hasY2Data, isStacked } from './rules/stacking';
import * as styles from './rules/styles';
import * as tooltips from './rules/tooltips';
import * as types from './rules/types';
import * as visibility from './rules/visibility';

export const HyvAnimOnDC = utilityClass(onChange);
export const HyvAnimOnDisplay = utilityClass(onDisplay);
export const HyvChartAxisRenderer = utilityClass(axisLayout);
export const HyvChartAxisUtils = utilityClass(axes);
export const HyvChartDataUtils = utilityClass({
  ...data,
  ...selection,
  getCumulativeValue,
  hasData,
  processDataObject,
});
export const HyvChartDefaults = utilityClass(defaults);
export const HyvChartEventUtils = utilityClass(hideShow);
export const HyvChartLegendRenderer = utilityClass({ ...legend, ...legendData });
export const HyvChartMarkerUtils = utilityClass(bubbles);
export const HyvChartRefObjUtils = utilityClass(referenceObjects);
export const HyvChartRenderer = utilityClass(layout);
export const HyvChartSeriesEffectUtils = utilityClass(fills);
export const HyvChartStyleUtils = utilityClass({ ...styles, ...visibility, ...bars });
export const HyvChartTooltipUtils = utilityClass(tooltips);
export const HyvChartTypeUtils = utilityClass({
  ...types,
  hasBarSeries,
  hasY2BarData,
  hasY2Data,
  isStacked,
});
export const HyvDCUtils = utilityClass(direction);
export const HyvPlotAreaRenderer = utilityClass({ ...grid, ...plotArea });
export const HyvRefObjRenderer = utilityClass(referenceObjectPlot);
