import {
  HyvArc,
  HyvColorUtils,
  HyvFill,
  HyvLinearGradientFill,
  HyvLinearGradientStroke,
  HyvPathUtils,
  HyvPatternFill,
  HyvSelectableArc,
  HyvSelectablePath,
  HyvSelectablePolygon,
  type HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../toolkit';
import type { HyvPieChart } from './pie-chart';
import type { HyvPieSlice } from './pie-slice';
import {
  BORDER,
  CRUST,
  getGradientAlphas,
  getGradientColors,
  getGradientRatios,
  reflectAngleOverYAxis,
  SIDE,
  type SurfaceKind,
  THREED,
  TWOD,
} from './slice-colors';

/** The shapes of a slice by the side that they show. A flat slice has its top alone. */
export interface SliceSurfaces {
  top: HyvShape[];
  walls?: { left: HyvShape[]; right: HyvShape[]; crust: HyvShape[] };
}

export function createSurfaces(slice: HyvPieSlice): SliceSurfaces {
  const pie = slice.getPieChart();
  const isFlat = !pie.is3D() || (pie.getDepth() <= 0 && pie.getRadiusX() === pie.getRadiusY());
  const top = createTopSurface(slice, createTopFill(slice));
  if (isFlat) {
    return { top };
  }
  const side = createWallFill(slice, SIDE);
  const crust = createWallFill(slice, CRUST, pie.getDepth());
  return {
    top,
    walls: {
      left: createLeftSide(slice, side),
      right: createRightSide(slice, side),
      crust: createCrust(slice, crust),
    },
  };
}

function createTopFill(slice: HyvPieSlice): HyvFill {
  const pie = slice.getPieChart();
  const info = slice.getSliceInfo();
  const color = info.getFillColor() ?? '';
  switch (pie.getPieInfo().getFillType()) {
    case HyvFill.GRADIENT:
      return createGradient(slice, 297, pie.is3D() ? THREED : TWOD);
    case HyvFill.PATTERN:
      return new HyvPatternFill(info.getFillPattern(), color);
    default:
      return new HyvSolidFill(color, info.getFillAlpha());
  }
}

function createWallFill(slice: HyvPieSlice, kind: SurfaceKind, down = 0): HyvFill {
  const info = slice.getSliceInfo();
  const fillType = slice.getPieChart().getPieInfo().getFillType();
  if (fillType === HyvFill.GRADIENT || fillType === HyvFill.PATTERN) {
    return createGradient(slice, 0, kind, down);
  }
  const color = HyvColorUtils.getDarker(info.getFillColor() ?? '', 0.6);
  return new HyvSolidFill(HyvColorUtils.getRGB(color), info.getFillAlpha());
}

function createGradient(slice: HyvPieSlice, angle: number, kind: SurfaceKind, down = 0): HyvFill {
  const info = slice.getSliceInfo();
  return new HyvLinearGradientFill(
    angle,
    getGradientColors(info.getFillColor() ?? '', kind),
    getGradientAlphas(info.getFillAlpha(), kind),
    getGradientRatios(kind),
    getBounds(slice.getPieChart(), down),
  );
}

/** All slices share the gradient of the whole pie. */
function getBounds(pie: HyvPieChart, down = 0): number[] {
  const { x, y } = pie.getCenter();
  const [rx, ry] = [pie.getRadiusX(), pie.getRadiusY()];
  return [Math.floor(x - rx), Math.floor(y - ry) + down, Math.ceil(2 * rx), Math.ceil(2 * ry)];
}

export function createTopSurface(slice: HyvPieSlice, fill: HyvFill): HyvShape[] {
  const pie = slice.getPieChart();
  const { x, y } = pie.getCenter();
  const extent = slice.getAngleExtent();
  const top = new HyvSelectableArc(
    pie.getContext(),
    x,
    y,
    slice._radiusX,
    slice._radiusY,
    slice.getAngleStart(),
    extent,
    // A whole disc has no edge to its middle.
    extent < 360 ? HyvArc.PIE : HyvArc.OPEN,
  );
  paint(slice, top, fill);
  const isTapped = pie.isSelectionSupported() || slice.getAction();
  top.setAriaRole(isTapped ? 'button' : 'img');
  top.setAriaProperty('label', slice.getSliceInfo().getTooltip());
  const border = createBorder(slice);
  return border ? [top, border] : [top];
}

/** The light on the front edge of a tilted pie. */
function createBorder(slice: HyvPieSlice): HyvShape | null {
  const pie = slice.getPieChart();
  const info = slice.getSliceInfo();
  const start = Math.max(slice.getAngleStart(), 180);
  const end = Math.min(slice.getAngleStart() + slice.getAngleExtent(), 360);
  const hasLight =
    !info.getStrokeColor() &&
    pie.getPieInfo().hasVisualEffects() &&
    pie.getPieInfo().getFillType() === HyvFill.GRADIENT;
  if (!hasLight || !pie.is3D() || pie.getDepth() <= 0 || end <= start) {
    return null;
  }
  const { x, y } = pie.getCenter();
  const [rx, ry] = [pie.getRadiusX(), pie.getRadiusY()];
  const border = new HyvArc(pie.getContext(), x, y, rx, ry, start, end - start, HyvArc.OPEN);
  border.setStroke(
    new HyvLinearGradientStroke(
      120,
      getGradientColors('', BORDER),
      getGradientAlphas(info.getStrokeAlpha(), BORDER),
      getGradientRatios(BORDER),
      getBounds(pie),
      1,
    ),
  );
  claim(slice, border);
  return border;
}

function paint(
  slice: HyvPieSlice,
  shape: HyvSelectableArc | HyvSelectablePath | HyvSelectablePolygon,
  fill: HyvFill,
): void {
  const info = slice.getSliceInfo();
  claim(slice, shape);
  shape.setDataColor(info.getFillColor() ?? '');
  shape.setFill(fill);
  const color = info.getStrokeColor();
  if (color) {
    shape.setStroke(new HyvSolidStroke(color, info.getStrokeAlpha()));
  }
}

/** A shape stands where its slice is, and answers for it. */
function claim(slice: HyvPieSlice, shape: HyvShape): void {
  shape.setTranslateX(slice.__getExplodeOffsetX());
  shape.setTranslateY(slice.__getExplodeOffsetY());
  slice.getPieChart().__getEventManager().associate(shape, slice);
}

function hasWalls(slice: HyvPieSlice): boolean {
  return slice.getAngleExtent() > 0 && (slice.getSliceInfo().getFillAlpha() ?? 1) > 0;
}

export function createLeftSide(slice: HyvPieSlice, fill: HyvFill): HyvShape[] {
  return createSide(slice, slice.getAngleStart() + slice.getAngleExtent(), fill);
}

export function createRightSide(slice: HyvPieSlice, fill: HyvFill): HyvShape[] {
  return createSide(slice, slice.getAngleStart(), fill);
}

function createSide(slice: HyvPieSlice, angle: number, fill: HyvFill): HyvShape[] {
  if (!hasWalls(slice)) {
    return [];
  }
  const pie = slice.getPieChart();
  const { x, y } = pie.getCenter();
  const depth = pie.getDepth();
  const rim = reflectAngleOverYAxis(angle, x, y, slice._radiusX, slice._radiusY);
  const points = [x, y, rim.x, rim.y, rim.x, rim.y + depth, x, y + depth];
  const side = new HyvSelectablePolygon(pie.getContext(), points);
  paint(slice, side, fill);
  return [side];
}

/** The outer wall, in pieces where it turns away from the reader. */
export function createCrust(slice: HyvPieSlice, fill: HyvFill): HyvShape[] {
  if (!hasWalls(slice)) {
    return [];
  }
  const start = slice.getAngleStart();
  const end = start + slice.getAngleExtent();
  const cuts = [start, ...[180, 360, 540].filter((angle) => start < angle && angle < end), end];
  const pieces = cuts.slice(1).map((to, index) => ({ from: cuts[index], extent: to - cuts[index] }));
  const isFront = ({ from }: { from: number }) => from % 360 >= 180;
  // The front covers what is behind it.
  pieces.sort((a, b) => Number(isFront(a)) - Number(isFront(b)));
  return pieces.map(({ from, extent }) => {
    const outline = makeOuterPath(slice, from, extent);
    const piece = new HyvSelectablePath(slice.getPieChart().getContext(), outline);
    paint(slice, piece, fill);
    return piece;
  });
}

/** Along the rim, down, and back along the lower rim, in curves of at most 45 degrees. */
function makeOuterPath(slice: HyvPieSlice, startAngle: number, extentAngle: number): string {
  const pie = slice.getPieChart();
  const { x, y } = pie.getCenter();
  const [rx, ry, depth] = [slice._radiusX, slice._radiusY, pie.getDepth()];
  const count = Math.ceil(extentAngle / 45 - 1e-9);
  const step = extentAngle / count;
  const reach = 1 / Math.cos((step * Math.PI) / 360);
  const { lineTo, moveTo, quadTo } = HyvPathUtils;
  let from = reflectAngleOverYAxis(startAngle, x, y, rx, ry);
  const first = from;
  const upper = [moveTo(first.x, first.y)];
  const lower: string[] = [];
  for (let i = 1; i <= count; i += 1) {
    const angle = startAngle + i * step;
    const to = reflectAngleOverYAxis(angle, x, y, rx, ry);
    const control = reflectAngleOverYAxis(angle - step / 2, x, y, rx * reach, ry * reach);
    upper.push(quadTo(control.x, control.y, to.x, to.y));
    lower.unshift(quadTo(control.x, control.y + depth, from.x, from.y + depth));
    from = to;
  }
  return [...upper, lineTo(from.x, from.y + depth), ...lower, lineTo(first.x, first.y)].join(' ');
}

/** In the order of painting, so that the nearer walls cover those behind them. */
export function sortPieSurfaces({ top, walls }: SliceSurfaces, start: number, extent: number): HyvShape[][] {
  if (!walls) {
    return [top];
  }
  const { left, right, crust } = walls;
  const end = start + extent;
  if (start <= 270 && end > 270) {
    return [left, right, crust, top];
  }
  return start > 270 || end <= 90 ? [left, crust, right, top] : [right, crust, left, top];
}
