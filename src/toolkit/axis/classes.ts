/** The published classes of axes and of what charts and gauges write, each under its published name. */
export { HyvAxis } from './axis';
export { HyvChartBundle } from './chart-strings';
export { HyvAxisInfo } from './info/axis-info';
export { HyvGroupAxisInfo } from './info/groups';
export { HyvDataAxisInfo } from './info/numeric';
export { HyvTimeAxisInfo } from './info/time';
export { HyvAbstractAxisValueFormatter, HyvLinearScaleAxisValueFormatter } from './value-formatter';

import { utilityClass } from '../../toolkit';
import { render } from './axis-renderer';
import * as defaults from './defaults';
import { createText } from './fitted-text';

export const HyvAxisDefaults = utilityClass(defaults);
export const HyvAxisRenderer = utilityClass({ render });
export const HyvChartTextUtils = utilityClass({ createText });
