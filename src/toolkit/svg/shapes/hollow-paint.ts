import { HyvColorUtils, HyvSolidFill, HyvSolidStroke } from '../../../toolkit';
import type { ShapePeer } from '../../context/peers';
import type { HyvFill } from '../../paint/fill';
import type { HyvStroke } from '../../paint/stroke';

/** What a hollow shape is painted with again afterwards. */
export interface SavedPaint {
  fill?: HyvFill | null;
  stroke?: HyvStroke | null;
}

/** Makes a shape hollow, and answers its paint; a hollow one gets that back. */
export function toggleHollow(
  shape: ShapePeer,
  saved?: SavedPaint,
  color?: string | null,
  strokeWidth?: number,
): SavedPaint | undefined {
  const own = { fill: shape.getFill(), stroke: shape.getStroke() };
  const paint = saved ?? makeHollowPaint(own.fill, color, strokeWidth);
  shape.setFill(paint.fill);
  shape.setStroke(paint.stroke);
  return saved ? undefined : own;
}

/** An outline in the colour given or in that of the fill. The inside stays there for the finger, but can't be seen. */
function makeHollowPaint(fill?: HyvFill | null, color?: string | null, strokeWidth?: number): SavedPaint {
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
