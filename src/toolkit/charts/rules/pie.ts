import { HyvObj } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type * as pie from '../pie';
import { isPie } from './types';

/** What only pies need; its script loads with the first of them. */
export function getPieUtils(chart: Chart): typeof pie.HyvPieChartUtils | null {
  return isPie(chart) ? (HyvObj.owner as Pick<typeof pie, 'HyvPieChartUtils'>).HyvPieChartUtils : null;
}

/** What is selected, as the host knows it. Only pies have such a slice. */
export function replaceOtherSlice(chart: Chart, ids: unknown[]): unknown[] {
  return getPieUtils(chart)?.replaceOtherSlice(chart, ids) ?? ids;
}
