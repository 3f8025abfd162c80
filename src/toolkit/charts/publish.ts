/*
 * Publishes the chart classes at once, and the cursor and pie classes late under a script name
 * each. Their modules are named here only as types, which loads neither.
 */
import { publishClasses, publishLate } from '../../toolkit';
import * as classes from './classes';

publishClasses(classes);
publishLate<typeof import('./cursor')>('HyvDataCursor.js', {
  HyvChartDCEH: 1,
  HyvDataCursor: 1,
  HyvDataCursorHorizontal: 1,
  HyvDataCursorVertical: 1,
  HyvDCEH: 1,
});
publishLate<typeof import('./pie')>('HyvPie.js', {
  HyvPieChart: 1,
  HyvPieChartUtils: 1,
  HyvPieInfo: 1,
  HyvPieRenderer: 1,
  HyvPieRenderUtils: 1,
  HyvPieSlice: 1,
  HyvSliceInfo: 1,
  HyvSliceLabelInfo: 1,
  HyvSliceLabelLayout: 1,
});
