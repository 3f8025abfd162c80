import { type HyvContainer, type HyvRectangle, HyvSolidFill, HyvSolidStroke } from '../../../../toolkit';
import type { HyvShape } from '../../../shapes/shape';
import { drawGloss } from './gloss';
import { createShape, outlines } from './outlines';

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
