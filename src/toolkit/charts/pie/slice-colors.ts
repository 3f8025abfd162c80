import { HyvColorUtils, HyvPoint } from '../../../toolkit';

export const TWOD = '2D';
export const THREED = '3D';
export const CRUST = 'CRUST';
export const SIDE = 'SIDE';
export const OVERLAY = 'OVERLAY';
export const BORDER = 'BORDER';
export type SurfaceKind = '2D' | '3D' | 'CRUST' | 'SIDE' | 'OVERLAY' | 'BORDER';

const { getDarker, getPastel, getRGB } = HyvColorUtils;

const WHITE = 'rgb(255,255,255)';
const BLACK = 'rgb(0,0,0)';

/** Where the ray at an angle meets an ellipse; degrees run counter-clockwise from the right. */
export function reflectAngleOverYAxis(
  angle: number,
  cx: number,
  cy: number,
  rx: number,
  ry: number,
): HyvPoint {
  const radians = ((360 - angle) * Math.PI) / 180;
  return new HyvPoint(cx + rx * Math.cos(radians), cy + ry * Math.sin(radians));
}

/** Black or white, whichever stands out more. */
export function getLetterColor(background: string): string {
  const [red, green, blue] = HyvColorUtils.readChannels(background).map((channel) => (channel / 255) ** 2.2);
  return 0.2126 * red + 0.7152 * green + 0.0722 * blue > 0.179 ? BLACK : WHITE;
}

export function getGradientColors(color: string, kind: SurfaceKind): string[] {
  const pastel = (factor: number) => getRGB(getPastel(color, factor));
  const dark = getRGB(getDarker(color, 0.88));
  switch (kind) {
    case TWOD:
      return [pastel(0.1), pastel(0.1), getRGB(getDarker(color, 0.9))];
    case THREED:
      return [pastel(0.35), pastel(0.15), dark, pastel(0.05), pastel(0.35)];
    case CRUST:
      return [dark, pastel(0.15), pastel(0.35), dark];
    case SIDE:
      return [dark, pastel(0.35)];
    case OVERLAY:
      return [WHITE, WHITE, 'rgb(108,118,128)'];
    case BORDER:
      return [WHITE, BLACK, BLACK];
  }
}

export function getGradientAlphas(alpha: number | null | undefined, kind: SurfaceKind): number[] {
  const whole = alpha ?? 1;
  if (kind === BORDER) {
    return [whole / 1.59375, whole / 5.3125, whole / 2.65625];
  }
  if (kind === OVERLAY) {
    return [whole / 2.55, whole / 3.1875, 0];
  }
  return getGradientRatios(kind).map(() => whole);
}

export function getGradientRatios(kind: SurfaceKind): number[] {
  const stops = {
    [TWOD]: [0.2, 0.5, 1],
    [THREED]: [0, 0.29, 0.55, 0.84, 1],
    [CRUST]: [0, 0.43, 0.91, 1],
    [SIDE]: [0, 1],
    [OVERLAY]: [0, 0.18, 1],
    [BORDER]: [0, 0.5, 1],
  };
  return stops[kind];
}
