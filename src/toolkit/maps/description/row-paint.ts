import {
  HyvCSSStyle,
  HyvMarker,
  HyvMarkerGradient,
  HyvPatternFill,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../toolkit';
import { HyvMapArea } from '../objects/area';
import { readColor } from '../objects/borders';
import { HyvMapDataMarker } from '../objects/marker';

/** Data areas and the land around them. */
export function paintArea(area: HyvMapArea | HyvShape, style: HyvCSSStyle | null): void {
  const { color, pattern, patternColor, opacity } = readPaint(style);
  const width = Number.parseFloat(String(style?.getStyle('border-width')));
  const stroke = new HyvSolidStroke(
    readColor(style, 'border-color') ?? HyvMapArea._DEFAULT_STROKE_COLOR,
    HyvMapArea._DEFAULT_STROKE_ALPHA,
    Number.isNaN(width) ? HyvMapArea._DEFAULT_STROKE_WIDTH : width,
  );
  area.setStroke(stroke);
  if (pattern && area instanceof HyvMapArea) {
    area.savePatternFill(new HyvPatternFill(pattern, patternColor, color));
  } else {
    area.setFill(new HyvSolidFill(color ?? HyvMapArea._DEFAULT_FILL_COLOR, opacity ?? 1));
  }
}

/** Pictures and markers of the page's own shape keep their look. */
export function paintMarker(marker: HyvMarker, style: HyvCSSStyle | null): void {
  if (!HyvMarker.isBuiltInShape(marker.getType())) {
    return;
  }
  const { DEFAULT_MARKER_ALPHA, DEFAULT_MARKER_COLOR } = HyvMapDataMarker;
  const { color, pattern, patternColor, opacity } = readPaint(style);
  const alpha = opacity ?? DEFAULT_MARKER_ALPHA;
  const stroke = new HyvSolidStroke(
    HyvMapDataMarker.DEFAULT_MARKER_STROKE_COLOR,
    DEFAULT_MARKER_ALPHA,
    HyvMapDataMarker.DEFAULT_MARKER_STROKE_WIDTH,
  );
  marker.setStroke(stroke);
  if (color && style?.getStyle('gradient') === 'true') {
    marker.setFill(HyvMarkerGradient.createMarkerGradient(color, marker, alpha));
  } else if (pattern) {
    marker.setFill(new HyvPatternFill(pattern, patternColor, color));
  } else {
    marker.setFill(new HyvSolidFill(color ?? DEFAULT_MARKER_COLOR, alpha));
  }
}

/** What the row's tip and the legend know it by. */
export function getDataColor(style: HyvCSSStyle | null): string | null {
  const { color, patternColor } = readPaint(style);
  return color ?? patternColor;
}

function readPaint(style: HyvCSSStyle | null) {
  const opacity = Number.parseFloat(String(style?.getStyle('opacity')));
  return {
    color: style?.getStyle('background-color') ?? null,
    pattern: style?.getStyle('pattern') ?? null,
    patternColor: style?.getStyle('pattern-color') ?? null,
    opacity: Number.isNaN(opacity) ? null : opacity,
  };
}

export function readStyle(text: string | null): HyvCSSStyle | null {
  return text ? new HyvCSSStyle(text) : null;
}
