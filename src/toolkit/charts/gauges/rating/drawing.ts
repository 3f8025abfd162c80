/*
 * Draws a rating as three rows on top of each other, for unselected, selected and hovered shapes,
 * and lets clipping decide how much of each is seen. render makes the rows and has the gauge clip
 * them, while drawRow fills a row up to the maximum, whatever the value is. Both rely on the
 * gauge's __row and __cellSize, so the layout must be computed beforehand.
 */
import { HyvContainer, HyvRectangle, HyvSimpleObjPeer } from '../../../../toolkit';
import { createHitArea } from '../gauge';
import { renderEmptyText } from '../gauge-text';
import { getLampBounds } from '../led/drawing';
import { drawLamp } from '../led/lamp';
import { hasData } from '../thresholds';
import type { RatingLook } from './defaults';
import type { HyvRatingGauge } from './rating-gauge';

/**
 * Goes to getLampBounds where other shapes have 1. The name "dot" is unknown to createShape, which
 * therefore makes a circle.
 */
const DOT_SIZE = 0.05;
/** Stars stand on two points. */
const QUARTER_TURNS = 1;

export function render(gauge: HyvRatingGauge, container: HyvContainer, width: number, height: number): void {
  if (!hasData(gauge)) {
    renderEmptyText(gauge, container, new HyvRectangle(0, 0, width, height));
    return;
  }
  const { unselected, selected, changed } = gauge.__getOptions();
  const { value, changed: isChanged, tooltip } = gauge.__getData();
  // The order matters, as __updateClipRects takes the rows by position. The null leaves the third
  // row empty until the first hover.
  for (const look of [unselected, isChanged ? changed : selected, null]) {
    const row = new HyvContainer(container.getContext());
    container.addChild(row);
    if (look) {
      drawRow(gauge, row, look);
    }
  }
  gauge.__updateClipRects(value, 'render', container);
  const area = createHitArea(container.getContext(), gauge.__row);
  if (tooltip) {
    gauge.__getEventManager().associate(area, new HyvSimpleObjPeer(null, tooltip));
  }
  // Added last, so that it lies over the rows.
  container.addChild(area);
}

/** Draws all shapes of a row in the same look; clipping leaves those that are to be seen. */
export function drawRow(
  gauge: HyvRatingGauge,
  container: HyvContainer,
  { shape, color, borderColor }: RatingLook,
): void {
  // Shapes of less than a pixel can't be seen, and there may be millions of them.
  if (shape === 'none' || gauge.__cellSize < 1) {
    return;
  }
  const { visualEffects, __layout } = gauge.__getOptions();
  const isDot = shape === 'dot';
  const look = { shape, color, borderColor, isGlossy: visualEffects !== 'none' && !isDot };
  const size = gauge.__cellSize;
  const { x, y, w, h } = getLampBounds(size, size, __layout.outerGap, isDot ? DOT_SIZE : 1);
  const [left, top] = [gauge.__row.x + x, gauge.__row.y + y];
  // With cells of 38 and a row that begins at 55, the third cell begins at 55 + 2 * 38 = 131.
  for (let i = 0; i < gauge.__getData().maxValue; i++) {
    drawLamp(container, look, new HyvRectangle(left + i * size, top, w, h), QUARTER_TURNS);
  }
}
