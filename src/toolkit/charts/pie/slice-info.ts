import type { HyvChartDataItem } from '../interaction/data-item';
import { recordOf, unset } from './record-of';

/** What a slice of a pie stands for, and how it looks. Its fields are published as well. */
export class HyvSliceInfo extends recordOf(
  {
    getId: unset<HyvChartDataItem>(),
    getIndex: unset<number>(),
    getExplode: 0,
    getValue: unset<number>(),
    getText: unset<string | null>(),
    getTooltip: unset<string | null>(),
    getFillColor: unset<string>(),
    getFillAlpha: unset<number>(),
    getFillPattern: unset<string | null>(),
    getStrokeColor: unset<string | null>(),
    getStrokeAlpha: unset<number>(),
    getAction: unset<string | null>(),
    getContextMenuId: unset<string | null>(),
  },
  '',
) {}
