/** The pie's published classes, each under its published name. */
export { HyvSliceLabelInfo } from './label-info';
export { HyvPieChart } from './pie-chart';
export { HyvPieInfo } from './pie-info';
export { HyvPieSlice } from './pie-slice';
export { HyvSliceInfo } from './slice-info';
export { HyvSliceLabelLayout } from './slice-labels';

import { utilityClass } from '../../../toolkit';
import * as otherSlice from './other-slice';
import * as pieRenderer from './pie-renderer';
import * as sliceColors from './slice-colors';

export const HyvPieChartUtils = utilityClass(otherSlice);
export const HyvPieRenderer = utilityClass(pieRenderer);
export const HyvPieRenderUtils = utilityClass(sliceColors);
