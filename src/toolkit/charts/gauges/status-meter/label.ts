/*
 * Reserves room at one end of the meter for the wider of the scale's two limits, then writes the
 * value there, ending at the room's right edge. As the room depends on the limits and not on the
 * value, the bar's scale keeps its length when only the value changes. The caller gets the result
 * through the bounds, which are changed in place.
 */
import { type HyvContainer, HyvLayoutUtils, type HyvRectangle, isLocaleR2L } from '../../../../toolkit';
import { createText, drawNumbers, formatLabelValue } from '../gauge-text';
import type { HyvStatusMeterGauge } from './status-meter-gauge';

/** Writes the value beside the bar and takes the room from the bounds. */
export function _renderLabel(
  gauge: HyvStatusMeterGauge,
  container: HyvContainer,
  bounds: HyvRectangle,
): void {
  const { metricLabel, plotArea, __layout } = gauge.__getOptions();
  const { value, minValue, maxValue } = gauge.__getData();
  if (metricLabel.rendered !== true || value === null) {
    return;
  }
  const measure = (number: number): number => {
    const text = createText(gauge, formatLabelValue(number, gauge), bounds, metricLabel.labelStyle);
    container.addChild(text);
    const { w, h } = text.getCachedDims() ?? { w: 0, h: 0 };
    container.removeChild(text);
    // In a low meter it is written smaller.
    return h > bounds.h ? (w * bounds.h) / h : w;
  };
  /** Takes room at one end and answers its right edge. */
  const takeSlot = (width: number, isLeft: boolean): number => {
    const edge = isLeft ? bounds.x + width : bounds.x + bounds.w;
    // A text of 40 with a gap of 5 takes 45 from a width of 200, and never more than there is.
    const taken = Math.min(width + __layout.labelGap, bounds.w);
    bounds.x += isLeft ? taken : 0;
    bounds.w -= taken;
    return edge;
  };

  const isMirrored = isLocaleR2L();
  const minWidth = measure(minValue);
  let room = Math.max(minWidth, measure(maxValue));
  let edge = takeSlot(room, isMirrored);
  // Without a plot area negative bars run the other way from zero, so a second slot at the
  // opposite end takes their labels, and also those of a scale with nothing above zero.
  if (minValue < 0 && !plotArea.rendered) {
    const minEdge = takeSlot(minWidth, !isMirrored);
    if (value < 0 || maxValue <= 0) {
      [room, edge] = [minWidth, minEdge];
    }
  }
  const text = createText(gauge, formatLabelValue(value, gauge), bounds, metricLabel.labelStyle);
  text.setX(edge);
  HyvLayoutUtils.alignTextEnd(text);
  drawNumbers(container, [text], { w: room, h: bounds.h });
}
