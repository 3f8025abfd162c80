/*
 * Draws a status meter from back to front: label, plot area, bar with its sheen, reference lines
 * and an area for the mouse on top. They share one rectangle, which the label narrows first; the
 * MeterScale made from it then turns values into x coordinates. The scale and the bar's shapes are
 * left on the gauge, so that they can still be reached after drawing.
 */
import {
  type HyvContainer,
  HyvRect,
  HyvRectangle,
  HyvShadow,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../../toolkit';
import { addTip, createHitArea } from '../gauge';
import { renderEmptyText } from '../gauge-text';
import { createSheen } from '../led/gloss';
import { getBorderColor, getColor, hasData } from '../thresholds';
import { HyvStatusMeterGaugeIndicator } from './indicator';
import { _renderLabel } from './label';
import { drawPlotArea, isPlotAreaShown } from './plot-area';
import { MeterScale } from './scale';
import type { HyvStatusMeterGauge } from './status-meter-gauge';

export function render(
  gauge: HyvStatusMeterGauge,
  container: HyvContainer,
  width: number,
  height: number,
): void {
  if (!hasData(gauge)) {
    renderEmptyText(gauge, container, new HyvRectangle(0, 0, width, height));
    return;
  }
  const { outerGap } = gauge.__getOptions().__layout;
  const [w, h] = [width, height].map((size) => Math.max(size - 2 * outerGap, 0));
  const bounds = new HyvRectangle(outerGap, outerGap, w, h);
  // Shrinks the bounds in place, so it has to run before the scale and the hit area are made from
  // them.
  _renderLabel(gauge, container, bounds);
  const scale = new MeterScale(gauge.__getData(), bounds);
  gauge.__axisInfo = scale;
  if (isPlotAreaShown(gauge)) {
    drawPlotArea(gauge, container, scale);
  }
  drawIndicator(gauge, container, scale);
  drawReferenceLines(gauge, container, scale);
  const area = createHitArea(container.getContext(), bounds);
  addTip(gauge, area, getColor(gauge));
  container.addChild(area);
}

/** Draws the bar of the value and the light on it. */
function drawIndicator(gauge: HyvStatusMeterGauge, container: HyvContainer, scale: MeterScale): void {
  const { y, h } = scale.bounds;
  const { indicatorSize, visualEffects } = gauge.__getOptions();
  const { value } = gauge.__getData();
  // With a plot area the bar begins at the scale's start, otherwise at zero, from where negative
  // values run the other way.
  const start = isPlotAreaShown(gauge) ? scale.start : scale.getCoordAt(0);
  const end = scale.getCoordAt(value ?? 0);
  // Half of the height that the bar leaves free: a size of 0.5 in a height of 40 gives 10 above
  // and 10 below.
  const gap = ((1 - indicatorSize) / 2) * h;
  const add = () => {
    const context = container.getContext();
    const bar = new HyvStatusMeterGaugeIndicator(context, start, end, y + gap, y + h - gap, true);
    // Kept even if it has no length and isn't added to the container: moveBar compares the missing
    // parent with the new length and refuses to animate a bar into being.
    gauge.__shapes.push(bar);
    if (start !== end) {
      container.addChild(bar);
    }
    return bar;
  };

  const bar = add();
  bar.setFill(new HyvSolidFill(getColor(gauge)));
  const borderColor = getBorderColor(gauge);
  if (borderColor) {
    bar.setStroke(new HyvSolidStroke(borderColor));
  }
  if (visualEffects !== 'none') {
    // A second bar with the same coordinates, so that one set of animation params fits both.
    const sheen = add();
    sheen.setFill(createSheen([0.5, 0.3125, 0], [0, 0.3, 1]));
    sheen.setMouseEnabled(false);
  }
}

/** They reach half into the room above and below the bar. */
function drawReferenceLines(gauge: HyvStatusMeterGauge, container: HyvContainer, scale: MeterScale): void {
  const { y, h } = scale.bounds;
  const { indicatorSize } = gauge.__getOptions();
  const { referenceObjects, minValue, maxValue } = gauge.__getData();
  const free = 1 - indicatorSize;
  for (const { value, color } of referenceObjects) {
    // Both ends of the scale count as inside. Objects beyond them or without a number get no line.
    if (typeof value === 'number' && value >= minValue && value <= maxValue) {
      // Moved by half of the line's width of 2, which centres it on the value.
      const x = scale.getCoordAt(value) - 1;
      const height = (free / 2 + indicatorSize) * h;
      const line = new HyvRect(container.getContext(), x, y + (free / 4) * h, 2, height);
      line.setFill(new HyvSolidFill(color || 'black'));
      line.addDrawEffect(new HyvShadow('rgba(0,0,0,0.8)', 0.75, 3, 3, 50, 1, 2));
      container.addChild(line);
    }
  }
}
