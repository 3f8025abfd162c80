/*
 * Draws a shadow as a coloured, blurred and moved copy of the object's shape. An outer shadow is
 * pushed to the layers below the object and asks for more room; an inner one is made from the
 * surroundings, cut to the outline and pushed to the layers above. The reckoning of the offset
 * also serves the bevel.
 */
import { HyvMath, type HyvShadow } from '../../../toolkit';
import type { HyvSvgDisplayable } from '../displayable';
import type { HyvSvgShape } from '../shapes/shape';
import { addPrimitive, addStep, flood, type HyvSvgFilterContext, tint } from './filter-context';

export function createFilterPrimitives(
  filter: SVGFilterElement,
  shadow: HyvShadow,
  peer: HyvSvgDisplayable | null | undefined,
  context: HyvSvgFilterContext,
): void {
  if (shadow._bInner) {
    addInner(filter, shadow, context);
  } else {
    addOuter(filter, shadow, context);
    makeRoom(shadow, peer, context);
  }
}

/** How far a shadow or a bevel's edge lies from what casts it; y grows downwards. */
export function getOffset({ _distance, _angle }: { _distance: number; _angle: number }) {
  // A distance of 4 at 45 degrees gives about 2.83 to the right and 2.83 down.
  const radians = HyvMath.degreesToRads(_angle);
  return { dx: _distance * Math.cos(radians), dy: _distance * Math.sin(radians) };
}

function addOuter(filter: SVGFilterElement, shadow: HyvShadow, context: HyvSvgFilterContext): void {
  // Any blur above zero spreads by at least 1: a blur of 2 gives 1, a blur of 6 gives 2, and 0
  // stays sharp.
  const spread = (blur: number) => (blur > 0 ? Math.max(blur / 3, 1) : 0);
  const values = tint(shadow._rgba, shadow._strength);
  const stdDeviation = writeDeviation(spread(shadow._blurX), spread(shadow._blurY));
  // The blur that follows names no input and takes this result, so the two must stay next to each
  // other.
  addPrimitive(filter, 'feColorMatrix', { in: 'SourceGraphic', type: 'matrix', values });
  const blur = addStep(filter, context, 'blur', 'feGaussianBlur', { stdDeviation });
  context.__under.push(addStep(filter, context, 'offset', 'feOffset', { ...getOffset(shadow), in: blur }));
}

function addInner(filter: SVGFilterElement, shadow: HyvShadow, context: HyvSvgFilterContext): void {
  const spread = (blur: number) => Math.max(blur / 2, 1);
  const source = 'SourceGraphic';
  const paint = { in: source, ...flood(shadow._rgba, (alpha) => alpha) };
  const color = addStep(filter, context, 'flood', 'feFlood', paint);
  // Leaves the colour only around the object; as above, the blur reads it merely by coming next.
  addPrimitive(filter, 'feComposite', { operator: 'out', in: color, in2: source });
  const stdDeviation = writeDeviation(spread(shadow._blurX), spread(shadow._blurY));
  const blur = addStep(filter, context, 'blur', 'feGaussianBlur', { stdDeviation });
  // Keeps the colours and multiplies alpha by the strength.
  const values = `1 0 0 0 0 0 1 0 0 0 0 0 1 0 0 0 0 0 ${shadow._strength} 0`;
  const matrix = addStep(filter, context, 'colMat', 'feColorMatrix', { in: blur, type: 'matrix', values });
  const offset = addStep(filter, context, 'offset', 'feOffset', { ...getOffset(shadow), in: matrix });
  const inside = { operator: 'in', in: offset, in2: source };
  context.__over.push(addStep(filter, context, 'comp', 'feComposite', inside));
}

function writeDeviation(x: number, y: number): string {
  return x === y ? `${x}` : `${x} ${y}`;
}

function makeRoom(
  { _blurX, _blurY, _distance }: HyvShadow,
  peer: HyvSvgDisplayable | null | undefined,
  context: HyvSvgFilterContext,
): void {
  // The distance adds room to the right and below and takes it away on the other sides, but never
  // below zero. Blur and distance of 4 give 4 and 12; on a box 50 high that is 8% and 24%.
  const side = (blur: number, distance: number) => Math.max(2 * blur + distance, 0);
  context.__widen(peer, {
    left: side(_blurX, -_distance),
    top: side(_blurY, -_distance),
    right: side(_blurX, _distance),
    bottom: side(_blurY, _distance),
  });
  // The box of a nearly level line is too low to give its width any room.
  if (peer?.getElem().localName === 'polyline') {
    // A stroke of 4 moves a y of -10 to -14 and a height of 120 to 124, so the lower end stays
    // where it was.
    const width = (peer as HyvSvgShape).getStroke()?.getWidth() ?? 0;
    if (width > 1) {
      context.__region.y -= width;
      context.__region.height += width;
    }
  }
}
