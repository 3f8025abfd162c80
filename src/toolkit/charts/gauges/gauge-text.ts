import {
  type HyvContainer,
  HyvCSSStyle,
  HyvMatrix,
  HyvObj,
  HyvRectangle,
  HyvSimpleObjPeer,
  HyvSolidFill,
  HyvSolidStroke,
  HyvText,
  keepMinusInFront,
  readConverter,
  readFlag,
} from '../../../toolkit';
import type { HyvLinearScaleAxisValueFormatter } from '../../axis/value-formatter';
import type { HyvGauge } from './gauge';
import type { LabelOptions } from './records';

export const _EMPTY_TEXT_GAP_WIDTH = 2;
export const _EMPTY_TEXT_GAP_HEIGHT = 1;

/** A text in the room that was measured for it must not be shortened for a trace of a pixel. */
const TOLERANCE = 0.5;

export function renderEmptyText(
  gauge: HyvGauge,
  container: HyvContainer,
  { x, y, w, h }: HyvRectangle,
): void {
  const { emptyText, metricLabel } = gauge.__getOptions();
  const bundle = gauge.__getBundle();
  const string = emptyText || bundle.getRBString(bundle.EMPTY_TEXT, null, 'HyvChartBundle.EMPTY_TEXT');
  const [gapX, gapY] = [_EMPTY_TEXT_GAP_WIDTH, _EMPTY_TEXT_GAP_HEIGHT];
  const space = new HyvRectangle(x + gapX, y + gapY, w - 2 * gapX, h - 2 * gapY);
  drawText(gauge, container, createText(gauge, string, space, metricLabel.labelStyle), space);
}

/** Writes the value into the middle of the bounds; a background of several shades needs an outline around it. */
export function renderLabel(
  gauge: HyvGauge,
  container: HyvContainer,
  bounds: HyvRectangle,
  color?: string | null,
  outline?: string,
): void {
  const { metricLabel } = gauge.__getOptions();
  const { value } = gauge.__getData();
  if (metricLabel.rendered === true && value !== null) {
    const text = createText(gauge, formatLabelValue(value, gauge), bounds, metricLabel.labelStyle);
    if (color) {
      text.setFill(new HyvSolidFill(color));
    }
    if (outline) {
      text.setStroke(new HyvSolidStroke(outline, 1, 2));
    }
    drawNumbers(container, [text], bounds);
  }
}

/** A text in the middle of its room. */
export function createText(
  gauge: HyvGauge,
  string: string,
  { x, y, w, h }: HyvRectangle,
  style?: string | null,
): HyvText {
  const text = new HyvText(gauge.getContext(), string, x + w / 2, y + h / 2);
  text.setCSSStyle(new HyvCSSStyle(style));
  text.alignMiddle();
  text.alignCenter();
  return text;
}

/** Shortens a text to its room; what then isn't seen of it comes in a tip. */
export function drawText(
  gauge: HyvGauge,
  container: HyvContainer,
  text: HyvText,
  { w, h }: { w: number; h: number },
): void {
  const string = text.getText();
  if (text.truncateToSpace(container, w + TOLERANCE, h + TOLERANCE)) {
    container.addChild(text);
    if (text.isTruncated()) {
      gauge.__getEventManager().associate(text, new HyvSimpleObjPeer(string));
    }
  }
}

/** Writes numbers smaller, all alike, until each fits: what is left of one that is cut reads as another value. */
export function drawNumbers(
  container: HyvContainer,
  texts: HyvText[],
  { w, h }: { w: number; h: number },
): void {
  let scale = 1;
  for (const text of texts) {
    container.addChild(text);
    const size = text.getCachedDims();
    if (size) {
      scale = Math.max(Math.min(scale, (w + TOLERANCE) / size.w, (h + TOLERANCE) / size.h), 0);
    }
  }
  if (scale < 1) {
    for (const text of texts) {
      const [x, y] = [text.getX(), text.getY()].map((place) => place * (1 - scale));
      text.setMatrix(new HyvMatrix(container.getContext(), scale, 0, 0, scale, x, y));
    }
  }
}

export function formatLabelValue(value: number, gauge: HyvGauge, isSpoken = false): string {
  const { metricLabel } = gauge.__getOptions();
  return keepMinusInFront(format(value, gauge, isSpoken ? { ...metricLabel, rendered: true } : metricLabel));
}

/** With all values of the scale at hand, it gets no more decimals than these need. */
export function formatTickLabelValue(value: number, gauge: HyvGauge, ticks?: number[]): string {
  return keepMinusInFront(format(value, gauge, gauge.__getOptions().tickLabel ?? {}, ticks));
}

function format(value: number, gauge: HyvGauge, options: LabelOptions, ticks?: number[]): string {
  const { scaling, ...shown } = readFlag(options.rendered) ? options : {};
  const converter = readConverter(shown.converter);
  if (converter) {
    return converter.getAsString(value) ?? '';
  }
  // The script of the axes comes with the gauges that write numbers.
  const Formatter = HyvObj.owner?.HyvLinearScaleAxisValueFormatter as
    | typeof HyvLinearScaleAxisValueFormatter
    | undefined;
  if (!scaling || !Formatter) {
    return String(value);
  }
  const { minValue, maxValue } = gauge.__getData();
  const range = maxValue - minValue;
  const increment = range / (ticks ? ticks.length - 1 : range < 1000 ? 100 : 1000);
  const precision = options.autoPrecision || 'on';
  const bundle = gauge.__getBundle();
  return new Formatter(bundle, minValue, maxValue, increment, scaling, precision, ticks).format(value);
}
