import { HyvContainer, HyvImage, HyvRectangle, isLocaleR2L, readFlag, readNumber } from '../../../../toolkit';
import { holdWithin } from '../data';
import { addTip } from '../gauge';
import { createText, drawNumbers, formatTickLabelValue, renderEmptyText, renderLabel } from '../gauge-text';
import type { GaugeData } from '../records';
import { hasData } from '../thresholds';
import { getTurn } from './angles';
import type { HyvDialGauge } from './dial-gauge';
import { chooseImage, drawFace, type Face, listDrawable } from './face';
import { HyvDialGaugeIndicator } from './needle';

/** The room of a number on the scale, by the radius of their circle: it ends at the marks. */
const LABEL_SIZE = 0.35;

export function render(gauge: HyvDialGauge, container: HyvContainer, width: number, height: number): void {
  const bounds = new HyvRectangle(0, 0, width, height);
  if (!hasData(gauge)) {
    renderEmptyText(gauge, container, bounds);
    return;
  }
  const face = drawFace(container, gauge.__getOptions().background, bounds, isLocaleR2L());
  gauge.__anchorPt = face.pivot;
  gauge.__face = face.bounds;
  drawTickLabels(gauge, container, face);
  drawNeedle(gauge, container, face);
  renderLabel(gauge, container, face.labelBounds);
  addTip(gauge, container);
}

/** The needle's turn for a value, which stays on the scale. */
export function _getRotation(gauge: HyvDialGauge, value: number): number {
  const data = gauge.__getData();
  const part = getRange(data) && (holdWithin(value, data) - data.minValue) / getRange(data);
  return getTurn(gauge.__getOptions().background, part, isLocaleR2L());
}

function getRange({ minValue, maxValue }: GaugeData): number {
  return Math.max(maxValue - minValue, 0);
}

function drawTickLabels(gauge: HyvDialGauge, container: HyvContainer, { pivot, radius }: Face): void {
  const { background, tickLabel } = gauge.__getOptions();
  if (!radius || !readFlag(tickLabel?.rendered ?? true)) {
    return;
  }
  const data = gauge.__getData();
  const count = background.majorTickCount ?? 0;
  // Without the traces that reckoning in binary fractions leaves.
  const ticks = Array.from({ length: count }, (_, i) =>
    Number((data.minValue + (getRange(data) * i) / Math.max(count - 1, 1)).toPrecision(12)),
  );
  const texts = ticks.map((value) => {
    const turn = _getRotation(gauge, value);
    const [x, y] = [pivot.x + radius * Math.sin(turn), pivot.y - radius * Math.cos(turn)];
    const text = formatTickLabelValue(value, gauge, ticks);
    return createText(gauge, text, new HyvRectangle(x, y, 0, 0), tickLabel?.labelStyle);
  });
  const room = LABEL_SIZE * radius;
  drawNumbers(container, texts, { w: room, h: room });
}

function drawNeedle(gauge: HyvDialGauge, container: HyvContainer, { bounds, pivot }: Face): void {
  const { background, indicator } = gauge.__getOptions();
  const images = listDrawable(indicator.images);
  const length = (background.indicatorLength * Math.min(bounds.w, bounds.h)) / 2;
  const image = chooseImage(images, 0, length);
  if (!image) {
    return;
  }
  const context = container.getContext();
  const [x, y] = [readNumber(indicator.anchorX), readNumber(indicator.anchorY)];
  const hasAnchor = x !== undefined && y !== undefined;
  // From the pivot, as parts of the picture.
  const [left, top] = hasAnchor ? [x / images[0].width, y / images[0].height] : [0.5, 1];
  const width = (length * image.width) / image.height;
  const needle = new HyvDialGaugeIndicator(context);
  needle.addChild(new HyvImage(context, image.source, -left * width, -top * length, width, length));
  needle.setAngle(_getRotation(gauge, gauge.__getData().value ?? 0));
  gauge.__shapes.push(needle);
  const holder = new HyvContainer(context);
  holder.setTranslateX(pivot.x);
  holder.setTranslateY(pivot.y);
  holder.addChild(needle);
  container.addChild(holder);
}
