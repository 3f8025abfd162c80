import {
  fontText,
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
import type { HyvCanvasDisplayable, Pen } from './displayable';

/** The canvas doesn't know "none", whose alpha is 0. */
function thin(color: string, alpha: number): string {
  const own = HyvColorUtils.getAlpha(color);
  return alpha && alpha === own ? pageColor(color) : HyvColorUtils.setAlpha(color, alpha * own);
}

/** What there is to do with an outline, in bits. */
export const NOACTION = 0;
export const FILL = 1;
export const STROKE = 2;

interface Painted extends Pick<HyvCanvasDisplayable, 'getDimensions' | '__shadow'> {
  getFill?(): HyvFill | null | undefined;
  getStroke?(): HyvStroke | null | undefined;
}

/** Makes the pen ready for what the object is painted with; without any paint it keeps its own. */
export function applyDrawAttrs(pen: Pen, object: Painted): number {
  const [fill, stroke] = [object.getFill?.(), object.getStroke?.()];
  const action = fill || stroke ? applyFill(pen, fill, object) | applyStroke(pen, stroke) : NOACTION;
  applyShadow(pen, object.__shadow);
  return action;
}

/** Pictures and patterns aren't painted. */
export function applyFill(
  pen: Pen,
  fill: HyvFill | null | undefined,
  shape: { getDimensions(): HyvRectangle },
): number {
  if (fill instanceof HyvGradientFill) {
    pen.fillStyle = createGradient(pen, fill, shape);
  } else if (fill instanceof HyvSolidFill && fill.getColor() !== 'none') {
    pen.fillStyle = thin(fill.getColor(), fill.getAlpha());
  } else {
    pen.fillStyle = 'transparent';
    return fill && !(fill instanceof HyvSolidFill) ? FILL : NOACTION;
  }
  return FILL;
}

/** Strokes with gradients aren't painted. */
export function applyStroke(pen: Pen, stroke?: HyvStroke | null): number {
  const color = stroke instanceof HyvSolidStroke && stroke.getColor();
  if (!stroke || !color || color === 'none' || !stroke.getWidth()) {
    return NOACTION;
  }
  pen.lineWidth = stroke.getWidth();
  pen.strokeStyle = thin(color, (stroke as HyvSolidStroke).getAlpha());
  pen.lineCap = (stroke.getLineEnd() || HyvStroke.SQUARE) as CanvasLineCap;
  // The canvas keeps its own join instead of one that it doesn't know.
  pen.lineJoin = stroke.getLineJoin() as CanvasLineJoin;
  return STROKE;
}

/** Makes the lines that are drawn next dashed; what isn't a list of lengths leaves them solid. */
export function applyDash(pen: Pen, stroke?: HyvStroke | null): void {
  const dash = stroke?.getDash();
  pen.setLineDash(dash ? dash.split(',').map(Number) : []);
}

function applyShadow(pen: Pen, shadow?: HyvShadow): void {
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

export function drawText(
  pen: Pen,
  text: string,
  x: number,
  y: number,
  angle: number,
  rotateX: number,
  rotateY: number,
  family: string,
  size?: string | number | null,
  style?: string | null,
  weight?: string | null,
  baseline?: CanvasTextBaseline | null,
  anchor?: CanvasTextAlign | null,
): void {
  pen.font = fontText(family, size ?? 11, style, weight);
  pen.textBaseline = baseline ?? 'alphabetic';
  if (anchor) {
    pen.textAlign = anchor;
  }
  if (angle) {
    pen.translate(rotateX, rotateY);
    pen.rotate(HyvMath.degreesToRads(angle));
    pen.translate(-rotateX, -rotateY);
  }
  pen.fillText(text, x || 0, y || 0);
}
