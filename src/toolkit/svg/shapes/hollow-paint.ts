import { HyvColorUtils, HyvSolidFill, HyvSolidStroke } from '../../../toolkit';
import type { HyvFill } from '../../paint/fill';

/** An outline in the colour given or in that of the fill. The inside stays there for the finger, but can't be seen. */
export function makeHollowPaint(
  fill?: HyvFill | null,
  color?: string | null,
  strokeWidth?: number,
): { fill: HyvSolidFill; stroke: HyvSolidStroke } {
  const [outline, alpha] = color
    ? [HyvColorUtils.getRGB(color), HyvColorUtils.getAlpha(color)]
    : fill instanceof HyvSolidFill
      ? [fill.getColor(), fill.getAlpha()]
      : [];
  return {
    fill: new HyvSolidFill('#ffffff', 0.001),
    stroke: new HyvSolidStroke(outline, alpha, strokeWidth),
  };
}
