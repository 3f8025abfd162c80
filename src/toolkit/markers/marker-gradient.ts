import { getPound } from '../colors/channels';
import { getDarker, getPastel } from '../colors/derived-colors';
import { type HyvGradientFill, HyvLinearGradientFill, HyvRadialGradientFill } from '../paint/gradient-fills';
import { HUMAN_BOX } from './human-figure';
import type { HyvMarker } from './marker';
import { HUMAN } from './marker-types';

/** Gives a built-in marker the look of something round. */
export function createMarkerGradient(color: string, marker: HyvMarker, alpha: number): HyvGradientFill {
  const isHuman = marker.getType() === HUMAN;
  const width = marker.getScaledWidth();
  const height = marker.getScaledHeight();
  // The figure is much narrower than its marker's box.
  const size = Math.min(isHuman ? (width * HUMAN_BOX.w) / HUMAN_BOX.h : width, height);
  const cx = marker.getX() + width / 2;
  const cy = marker.getY() + height / 2;
  const bounds = [cx - size / 2, cy - size / 2, size, size];
  const alphas = [alpha, alpha, alpha, alpha];
  const pastel = (factor: number) => getPound(getPastel(color, factor));
  const darker = (factor: number) => getPound(getDarker(color, factor));
  if (isHuman) {
    const colors = [pastel(0.2), darker(0.9), color, darker(0.8)];
    return new HyvLinearGradientFill(135, colors, alphas, [0, 0.3, 0.7, 1], bounds);
  }
  const colors = [pastel(0.2), pastel(0.1), color, darker(0.8)];
  return new HyvRadialGradientFill(colors, alphas, [0, 0.5, 0.75, 1], cx, cy, size / 2, bounds);
}
