import { getBlue, getGreen, getRed, makeRGB, setAlpha } from '../colors/channels';
import { getBrighter, getDarker } from '../colors/derived-colors';
import { hsv2rgb, rgb2hsv } from '../colors/hsv';
import type { HyvContext } from '../context/context';
import { HyvLinearGradientFill, HyvRadialGradientFill } from '../paint/gradient-fills';
import { HyvSolidStroke } from '../paint/solid-stroke';
import { type HyvBaseDrawEffect, HyvGlow, HyvShadow } from './draw-effects';

/** The full colour of the same hue, darker where the data's colour is bright; black for greys. */
export function getSelectingBorderColor(color: string): string {
  const { h, v } = rgb2hsv(getRed(color), getGreen(color), getBlue(color));
  const { r, g, b } = hsv2rgb(h, 100, ModBrightness(v));
  return makeRGB(r, g, b);
}

export function ModBrightness(value: number): number {
  return value < 95 ? 100 : value - 25;
}

export function createSelectingStroke(color: string): HyvSolidStroke {
  const stroke = new HyvSolidStroke(getSelectingBorderColor(color), 1, 1.5);
  stroke.setMiterLimit(1);
  return stroke;
}

export function createSelectionEffects(color: string): HyvBaseDrawEffect[] {
  return [
    new HyvGlow(setAlpha(getSelectingBorderColor(color), 1), 4, 4, 10, 3, true),
    new HyvGlow(setAlpha('#000000', 1), 2, 2, 12, 3, true),
    new HyvShadow(setAlpha('#05283f', 0.7), 2, 10, 7, 35, 1),
  ];
}

/** Only the SVG back-end draws each glow over those before it, so there the widest one comes first. */
export function createMarkerSelectionEffects(context: HyvContext, color: string): HyvBaseDrawEffect[] {
  const white = setAlpha('#ffffff', 0.8);
  const dark = setAlpha(getDarker(color, 0.8), 0.8);
  const bright = setAlpha(getBrighter(color, 0.5), 0.5);
  return context.__backend === 'svg'
    ? [new HyvGlow(bright, 16, 16, 6, 3), new HyvGlow(dark, 6, 6, 12, 3), new HyvGlow(white, 3, 3, 10, 3)]
    : [new HyvGlow(white, 2, 2, 10, 3), new HyvGlow(dark, 2, 2, 12, 3), new HyvGlow(bright, 7, 7, 3, 3)];
}

/** From a highlight over the colour to its border colour; either end may be left out. */
export function createSelectionFill(
  color: string,
  endsInBorder: boolean,
  startsInHighlight: boolean,
): HyvLinearGradientFill {
  const stops: [stop: number, color: string][] = [];
  if (startsInHighlight) {
    stops.push([0, '#ffff00']);
  }
  if (startsInHighlight || endsInBorder) {
    stops.push([0.5, color]);
  }
  if (endsInBorder) {
    stops.push([1, getSelectingBorderColor(color)]);
  }
  return new HyvLinearGradientFill(
    -65,
    stops.map(([, stopColor]) => stopColor),
    null,
    stops.map(([stop]) => stop),
  );
}

export function createSelectedRadialGradientFill(color: string): HyvRadialGradientFill {
  return new HyvRadialGradientFill([color, '#ffffff'], [1, 1], [0, 1]);
}
