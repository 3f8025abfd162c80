import { HyvColorUtils, HyvRadialGradientFill } from '../../../toolkit';

export const DEFAULT_BACKGROUND_COLOR = '#7396C8';
const DEFAULT_LIGHT_COLOR = '#AECDEA';
const STOPS = [0, 45 / 255, 190 / 255, 1];
/** How much larger than the component the light is. */
const SPREAD = 1.7;
const TOP = -35;

/** Light that falls on the middle of a component and fades into its colour. */
export function createBackgroundGradient(
  color: string | null | undefined,
  width: number,
  height: number,
): HyvRadialGradientFill {
  const isDefault = !color || color === DEFAULT_BACKGROUND_COLOR;
  const colors = isDefault
    ? [DEFAULT_LIGHT_COLOR, DEFAULT_BACKGROUND_COLOR]
    : [lighten(color), HyvColorUtils.getRGB(color)];
  const alpha = isDefault ? 1 : HyvColorUtils.getAlpha(color);
  const w = SPREAD * SPREAD * width;
  const h = SPREAD * height;
  return new HyvRadialGradientFill(
    ['#FFFFFF', '#FFFFFF', ...colors],
    [alpha, alpha, alpha, alpha],
    STOPS,
    width / 2,
    TOP + h / 2,
    (1.5 * Math.min(w, h)) / 2,
    [(width - w) / 2, TOP, w, h],
  );
}

function getChannels(color: string): number[] {
  return [HyvColorUtils.getRed(color), HyvColorUtils.getGreen(color), HyvColorUtils.getBlue(color)];
}

/** As light beside its colour as the default's light is beside the default. */
function lighten(color: string): string {
  const base = getChannels(DEFAULT_BACKGROUND_COLOR);
  const light = getChannels(DEFAULT_LIGHT_COLOR);
  const channels = getChannels(color).map((value, i) => {
    const part = (light[i] - base[i]) / (255 - base[i]);
    return Math.round(value + part * (255 - value));
  });
  return `rgb(${channels.join()})`;
}
