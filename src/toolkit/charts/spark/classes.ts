/** The spark chart's published classes, each under its published name. */
export { HyvSparkChart } from './spark-chart';

import { utilityClass } from '../../../toolkit';
import * as defaults from './defaults';
import * as conversion from './to-chart';

export const HyvSparkChartDefaults = utilityClass(defaults);
export const HyvSparkChartRenderer = utilityClass(conversion);
