import {
  type HyvContext,
  HyvLine,
  HyvMarker,
  HyvPatternFill,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
  HyvStroke,
} from '../../../toolkit';
import type { LegendItem } from './records';

export const _LINE_WIDTH = 3;
export const _LINE_MARKER_SIZE = 7;
export const _DEFAULT_ITEM_WIDTH = 10;

const DEFAULT_COLOR = '#999999';
const PATTERN_BACKGROUND = '#FFFFFF';

/** Shows how the item's data is drawn: as a line, with or without markers, or as a filled shape. */
export function _createLegendMarker(
  context: HyvContext,
  x: number,
  y: number,
  rowHeight: number,
  markerSize: number,
  item: LegendItem,
): HyvShape {
  if (item.shape !== 'line' && item.shape !== 'lineWithMarker') {
    return _createMarker(context, x, y, rowHeight, markerSize, item);
  }
  const line = _createLine(context, x, y, rowHeight, item);
  if (item.shape === 'lineWithMarker') {
    const left = x + (_DEFAULT_ITEM_WIDTH - _LINE_MARKER_SIZE) / 2;
    line.addChild(_createMarker(context, left, y, rowHeight, _LINE_MARKER_SIZE, item));
  }
  return line;
}

export function _createLine(
  context: HyvContext,
  x: number,
  y: number,
  rowHeight: number,
  item: LegendItem,
): HyvLine {
  const middle = y + rowHeight / 2;
  const line = new HyvLine(context, x, middle, x + _DEFAULT_ITEM_WIDTH, middle);
  const stroke = new HyvSolidStroke(item.color, 1, _LINE_WIDTH);
  stroke.setType(HyvStroke.convertTypeString(item.lineStyle));
  line.setStroke(stroke);
  return line;
}

export function _createMarker(
  context: HyvContext,
  x: number,
  y: number,
  rowHeight: number,
  markerSize: number,
  item: LegendItem,
): HyvMarker {
  const type = HyvMarker.convertShapeString(item.markerShape || item.shape || 'square');
  const top = y + (rowHeight - markerSize) / 2;
  const marker = new HyvMarker(context, type, x, top, markerSize, markerSize);
  const color = item.markerColor || item.color || DEFAULT_COLOR;
  marker.setFill(
    item.pattern ? new HyvPatternFill(item.pattern, color, PATTERN_BACKGROUND) : new HyvSolidFill(color),
  );
  if (item.borderColor) {
    marker.setStroke(new HyvSolidStroke(item.borderColor));
  }
  return marker;
}
