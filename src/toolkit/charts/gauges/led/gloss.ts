import {
  HyvColorUtils,
  type HyvContainer,
  HyvGeomUtils,
  HyvLinearGradientFill,
  HyvOval,
  HyvRadialGradientFill,
  HyvRectangle,
} from '../../../../toolkit';
import type { HyvFill } from '../../../paint/fill';
import type { HyvShape } from '../../../shapes/shape';
import { createShape, innerOutlines } from './outlines';

const DOWNWARDS = 270;
const INSET = 0.05;

/** Lays light over a lamp. */
export function drawGloss(
  container: HyvContainer,
  name: string | null | undefined,
  color: string,
  { x, y, w, h }: HyvRectangle,
  turns: number,
): void {
  const bounds = new HyvRectangle(x + INSET * w, y + INSET * h, (1 - 2 * INSET) * w, (1 - 2 * INSET) * h);
  const shape = createShape(container.getContext(), name, innerOutlines, bounds, turns);
  const add = (part: HyvShape, fill: HyvFill) => {
    part.setFill(fill);
    part.setMouseEnabled(false);
    container.addChild(part);
  };
  switch (name) {
    case 'rectangle':
    case 'diamond':
      add(shape, createSheen([0.75, 0.5, 0.15, 0, 0.2, 0.4, 0.2], [0, 0.05, 0.4, 0.6, 0.8, 0.9, 1]));
      break;
    case 'triangle':
    case 'arrow':
      add(shape, createSheen([0.3, 0.55, 0, 0.25, 0.1], [0, 0.05, 0.4, 0.9, 1]));
      break;
    case 'star':
      add(shape, createShades(color, [0.1, 0.4, 0.8]));
      break;
    default: {
      const { x: cx, y: cy } = HyvGeomUtils.getCenterPoint(bounds);
      const r = Math.max(Math.min(bounds.w, bounds.h) / 2, 0);
      const box = [bounds.x, bounds.y, bounds.w, bounds.h];
      const glow = (alphas: number[], stops: number[], centerY: number, radius: number) =>
        new HyvRadialGradientFill(whites(alphas), alphas, stops, cx, centerY, radius, box);
      add(shape, glow([0, 0.25, 0.5], [0.15, 0.7, 0.95], cy - 0.6 * r, 1.5 * r));
      const highlight = new HyvOval(container.getContext(), cx, cy - 0.52 * r, 0.6 * r, 0.4 * r);
      add(highlight, glow([0.6, 0.8, 1], [0, 0.2, 0.5], cy - 0.12 * r, 0.6 * r));
    }
  }
}

/** White light of different strength from top to bottom. */
export function createSheen(alphas: number[], stops: number[]): HyvLinearGradientFill {
  return new HyvLinearGradientFill(DOWNWARDS, whites(alphas), alphas, stops);
}

/** Darker than the colour at the top, and brighter at the bottom. */
export function createShades(color: string, stops: number[]): HyvLinearGradientFill {
  const { getDarker, getBrighter } = HyvColorUtils;
  const colors = [getDarker(color, 0.9), color, getBrighter(color, 0.7)];
  return new HyvLinearGradientFill(DOWNWARDS, colors, [1, 1, 1], stops);
}

function whites(alphas: number[]): string[] {
  return alphas.map(() => '#FFFFFF');
}
