import { HyvAgent, HyvObj, HyvRectangle } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type * as cursors from '../cursor';
import { isArea, isHorizontal, isLine, isPie } from '../rules/types';

/** Along a line the cursor follows the finger, elsewhere it jumps from item to item. Its script loads with the first. */
export function createDataCursor(chart: Chart): cursors.HyvDataCursor {
  const { HyvDataCursorHorizontal, HyvDataCursorVertical } = getClasses();
  const cursor = new (isHorizontal(chart) ? HyvDataCursorHorizontal : HyvDataCursorVertical)(
    chart.getContext(),
  );
  const { dataCursorBehavior } = chart.getOptions().chart;
  const isSmooth =
    dataCursorBehavior === 'smooth' || (dataCursorBehavior !== 'snap' && (isLine(chart) || isArea(chart)));
  cursor.setBehavior(isSmooth ? 'SMOOTH' : 'SNAP');
  cursor.setDataCursorBounds(new HyvRectangle(0, 0, chart.Width, chart.Height));
  return cursor;
}

export function createCursorHandler(chart: Chart): cursors.HyvChartDCEH {
  return new (getClasses().HyvChartDCEH)(chart);
}

function getClasses(): typeof cursors {
  return HyvObj.owner as unknown as typeof cursors;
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
