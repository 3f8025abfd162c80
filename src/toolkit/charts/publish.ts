import { publishClasses, publishLate } from '../../toolkit';
import * as classes from './classes';

publishClasses(classes);
publishLate('js/toolkit/HyvPie.js', [
  'HyvPieChart',
  'HyvPieInfo',
  'HyvPieRenderer',
  'HyvPieRenderUtils',
  'HyvPieSlice',
  'HyvSliceInfo',
  'HyvSliceLabelLayout',
]);
