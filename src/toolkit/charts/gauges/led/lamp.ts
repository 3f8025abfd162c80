import {
  HyvCircle,
  type HyvContainer,
  HyvGeomUtils,
  HyvPath,
  HyvPolygon,
  HyvRect,
  type HyvRectangle,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../../toolkit';
import type { HyvContext } from '../../../context/context';
import type { HyvShape } from '../../../shapes/shape';
import { drawGloss } from './gloss';
import { fitOutline, type OutlineName, outlines } from './outlines';

export interface LampLook {
  /** What isn't known is a circle. */
  shape?: string | null;
  color: string;
  borderColor?: string | null;
  isGlossy: boolean;
}

/** Draws a coloured shape into its bounds; the quarter turns go clockwise. */
export function drawLamp(
  container: HyvContainer,
  { shape: name, color, borderColor, isGlossy }: LampLook,
  bounds: HyvRectangle,
  turns: number,
): HyvShape {
  const shape = createShape(container.getContext(), name, outlines, bounds, turns);
  shape.setFill(new HyvSolidFill(color));
  if (borderColor) {
    shape.setStroke(new HyvSolidStroke(borderColor));
  }
  container.addChild(shape);
  if (isGlossy) {
    drawGloss(container, name, color, bounds, turns);
  }
  return shape;
}

export function createShape(
  context: HyvContext,
  name: string | null | undefined,
  paths: typeof outlines,
  bounds: HyvRectangle,
  turns: number,
): HyvShape {
  const { x: cx, y: cy } = HyvGeomUtils.getCenterPoint(bounds);
  const radius = Math.max(Math.min(bounds.w, bounds.h) / 2, 0);
  switch (name) {
    case 'rectangle':
      return new HyvRect(context, bounds.x, bounds.y, Math.max(bounds.w, 0), Math.max(bounds.h, 0));
    case 'diamond':
      return new HyvPolygon(context, [cx - radius, cy, cx, cy - radius, cx + radius, cy, cx, cy + radius]);
    case 'triangle':
    case 'star':
    case 'arrow':
      return new HyvPath(context, fitOutline(paths[name satisfies OutlineName], turns, bounds));
    default:
      return new HyvCircle(context, cx, cy, radius);
  }
}
