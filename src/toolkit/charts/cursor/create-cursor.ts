import { HyvAgent } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { isArea, isHorizontal, isLine, isPie } from '../rules/types';
import { type HyvDataCursor, HyvDataCursorHorizontal, HyvDataCursorVertical } from './data-cursor';

/** Along a line the cursor follows the finger, elsewhere it jumps from item to item. */
export function createDataCursor(chart: Chart): HyvDataCursor {
  const Cursor = isHorizontal(chart) ? HyvDataCursorHorizontal : HyvDataCursorVertical;
  const cursor = new Cursor(chart.getContext());
  const { dataCursorBehavior } = chart.getOptions().chart;
  const isSmooth =
    dataCursorBehavior === 'smooth' || (dataCursorBehavior !== 'snap' && (isLine(chart) || isArea(chart)));
  cursor.setBehavior(isSmooth ? 'SMOOTH' : 'SNAP');
  return cursor;
}

/** By default where a finger has no item to select, but small points to read. */
export function isDataCursorEnabled(chart: Chart): boolean {
  const { dataCursor, dataSelection } = chart.getOptions().chart;
  if (isPie(chart) || dataCursor !== 'auto') {
    return !isPie(chart) && dataCursor === 'on';
  }
  const isTouched = HyvAgent.getAgent().isTouchDevice();
  return isTouched && (isLine(chart) || isArea(chart)) && dataSelection === 'none';
}
