import { isLocaleR2L } from '../../../../toolkit';
import type { AnimatedShape } from '../gauge';
import { getBorderColor, getColor } from '../thresholds';
import { getPlotAreaColor } from './plot-area';
import type { HyvStatusMeterGauge } from './status-meter-gauge';

/**
 * All that the drawing depends on beside its options and the length of the bar. Null where it also has a text, or colours
 * of the page's skin, which may be others by the next time.
 */
export function getLook(gauge: HyvStatusMeterGauge, width: number, height: number): string | null {
  const { value, ...data } = gauge.__getData();
  const { metricLabel, plotArea } = gauge.__getOptions();
  if (value === null || metricLabel.rendered === true) {
    return null;
  }
  const colors = [getColor(gauge), getBorderColor(gauge), getPlotAreaColor(gauge), plotArea.borderColor];
  const look = JSON.stringify([width, height, isLocaleR2L(), colors, data]);
  return look.includes('var(') ? null : look;
}

/** Leads the bar and its sheen to another end. Without a length they aren't there, so that they can't come or go this way. */
export function moveBar(shapes: readonly AnimatedShape[], end = 0): boolean {
  const [start, , top, bottom] = shapes[0].getAnimationParams();
  const canMove = !!shapes[0].getParent() === (start !== end);
  if (canMove) {
    for (const shape of shapes) {
      shape.setAnimationParams([start, end, top, bottom]);
    }
  }
  return canMove;
}
