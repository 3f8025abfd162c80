import {
  HyvClipPath,
  HyvColorUtils,
  HyvGradientFill,
  HyvLinearGradientFill,
  HyvMath,
  type HyvRadialGradientFill,
  HyvRectangle,
  type HyvShadow,
  HyvSolidFill,
  HyvSolidStroke,
  HyvStroke,
  pageColor,
} from '../../toolkit';
import type { HyvFill } from '../paint/fill';
import type { Pen } from './displayable';

/** The canvas doesn't know "none", whose alpha is 0. */
function thin(color: string, alpha: number): string {
  const own = HyvColorUtils.getAlpha(color);
  return alpha && alpha === own ? pageColor(color) : HyvColorUtils.setAlpha(color, alpha * own);
}

/** Answers whether there is anything to fill with; pictures and patterns aren't painted. */
export function applyFill(
  pen: Pen,
  fill: HyvFill | null | undefined,
  shape: { getDimensions(): HyvRectangle },
): boolean {
  if (fill instanceof HyvGradientFill) {
    pen.fillStyle = createGradient(pen, fill, shape);
    return true;
  }
  if (fill instanceof HyvSolidFill && fill.getColor() !== 'none') {
    pen.fillStyle = thin(fill.getColor(), fill.getAlpha());
    return true;
  }
  return false;
}

/** Answers whether there is a stroke; those with gradients aren't painted. */
export function applyStroke(pen: Pen, stroke?: HyvStroke | null): boolean {
  const color = stroke instanceof HyvSolidStroke && stroke.getColor();
  if (!stroke || !color || color === 'none' || !stroke.getWidth()) {
    return false;
  }
  pen.lineWidth = stroke.getWidth();
  pen.strokeStyle = thin(color, (stroke as HyvSolidStroke).getAlpha());
  pen.lineCap = (stroke.getLineEnd() || HyvStroke.SQUARE) as CanvasLineCap;
  // The canvas keeps its own join instead of one that it doesn't know.
  pen.lineJoin = stroke.getLineJoin() as CanvasLineJoin;
  return true;
}

/** Makes the lines that are drawn next dashed; what isn't a list of lengths leaves them solid. */
export function applyDash(pen: Pen, stroke?: HyvStroke | null): void {
  const dash = stroke?.getDash();
  pen.setLineDash(dash ? dash.split(',').map(Number) : []);
}

export function applyShadow(pen: Pen, shadow?: HyvShadow): void {
  if (shadow) {
    pen.shadowOffsetX = 0.7 * shadow._distance;
    pen.shadowOffsetY = pen.shadowOffsetX;
    pen.shadowBlur = 1.2 * shadow._blurX;
    pen.shadowColor = pageColor(shadow._rgba);
  }
}

/** Only rectangles clip. */
export function applyClipRegion(pen: Pen, clipPath: HyvClipPath): void {
  const region = clipPath.getRegions().find(({ type }) => type === HyvClipPath.RECT);
  if (region?.type === HyvClipPath.RECT) {
    pen.beginPath();
    pen.rect(Number(region.x), Number(region.y), Number(region.w), Number(region.h));
    pen.clip();
  }
}

/** The box that a gradient names; four zeros name none. */
export function getGradientBox(fill: HyvGradientFill): HyvRectangle | null {
  const bounds = fill.getBounds();
  return bounds?.some(Boolean) ? HyvRectangle.create(bounds) : null;
}

function createGradient(
  pen: Pen,
  fill: HyvGradientFill,
  shape: { getDimensions(): HyvRectangle },
): CanvasGradient {
  const box = getGradientBox(fill) ?? shape.getDimensions();
  const gradient =
    fill instanceof HyvLinearGradientFill
      ? createLinear(pen, fill.getAngle(), box)
      : createRadial(pen, fill as HyvRadialGradientFill, box);
  const [colors, alphas] = [fill.getColors(), fill.getAlphas()];
  for (const [i, stop] of fill.getStops().entries()) {
    gradient.addColorStop(stop, thin(colors[i], alphas[i] ?? 1));
  }
  return gradient;
}

/** Runs through the middle, as far as the corners that it meets first and last. */
function createLinear(pen: Pen, degrees: number, box: HyvRectangle): CanvasGradient {
  const angle = HyvMath.degreesToRads(degrees);
  const [cos, sin] = [Math.cos(angle), Math.sin(angle)];
  const half = (Math.abs(box.w * cos) + Math.abs(box.h * sin)) / 2;
  const { x, y } = box.getCenter();
  return pen.createLinearGradient(x - half * cos, y + half * sin, x + half * cos, y - half * sin);
}

function createRadial(pen: Pen, fill: HyvRadialGradientFill, box: HyvRectangle): CanvasGradient {
  const cx = fill.getCx();
  const center = box.getCenter();
  const [x, y, radius] = cx
    ? [cx, fill.getCy() ?? 0, fill.getRadius() ?? 0]
    : [center.x, center.y, Math.max(box.w, box.h) / 2];
  return pen.createRadialGradient(x, y, 0, x, y, radius);
}
