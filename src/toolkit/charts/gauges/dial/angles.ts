import { HyvMath } from '../../../../toolkit';

/** In degrees: counter-clockwise from 3 o'clock to the minimum, and clockwise from there to the maximum. */
export interface Sweep {
  startAngle: number;
  angleExtent: number;
}

/** How far the needle turns clockwise from 12 o'clock, in radians, for a part of the scale from 0 to 1. */
export function getTurn({ startAngle, angleExtent }: Sweep, part: number, isMirrored: boolean): number {
  const turn = 90 - startAngle + part * angleExtent;
  return HyvMath.degreesToRads(isMirrored ? -turn : turn);
}

/** The part of the scale that lies in a direction from the pivot; beside the scale, its nearer end. */
export function getPartAt(
  { startAngle, angleExtent }: Sweep,
  dx: number,
  dy: number,
  isMirrored: boolean,
): number {
  const angle = HyvMath.radsToDegrees(Math.atan2(dy, isMirrored ? -dx : dx));
  const fromStart = (((angle + startAngle) % 360) + 360) % 360;
  if (fromStart <= angleExtent) {
    return fromStart / angleExtent;
  }
  return fromStart - angleExtent <= 360 - fromStart ? 1 : 0;
}
