/*
 * Draws an inner bevel as two edges, a highlight and a shadow, that lie on top of the object. Both
 * come from one blurred copy of the object's alpha, moved one way for the highlight and the
 * opposite way for the shadow. Each finished edge goes to the context's upper layers, which the
 * caller merges later.
 */
import { HyvBevel } from '../../../toolkit';
import type { HyvSvgDisplayable } from '../displayable';
import { addStep, flood, type HyvSvgFilterContext } from './filter-context';
import { getOffset } from './shadow';

/** Only the edge inside the outline is drawn. */
export function createFilterPrimitives(
  filter: SVGFilterElement,
  bevel: HyvBevel,
  peer: HyvSvgDisplayable | null | undefined,
  context: HyvSvgFilterContext,
): void {
  if (bevel._type !== HyvBevel.TYPE_INNER) {
    return;
  }
  // For a box of 100 by 50 and blurs of 4 this asks for 4% and 8%, which the usual 10% already
  // covers.
  context.__widen(peer, { left: bevel._blurX, top: bevel._blurY, right: bevel._blurX, bottom: bevel._blurY });
  const stdDeviation = `${bevel._blurX / 2} ${bevel._blurY / 2}`;
  const blur = addStep(filter, context, 'blur', 'feGaussianBlur', { in: 'SourceAlpha', stdDeviation });
  const { dx, dy } = getOffset(bevel);
  addEdge(
    filter,
    context,
    { dx, dy, in: blur },
    flood(bevel._hilightRgba, (alpha) => alpha / 3),
  );
  // Doubling can go past 1, as 0.6 gives 1.2, and SVG then takes the opacity as 1.
  addEdge(
    filter,
    context,
    { dx: -dx, dy: -dy, in: blur },
    flood(bevel._shadowRgba, (alpha) => 2 * alpha),
  );
}

/** The colour stands inside the outline where the moved shape doesn't cover it. */
function addEdge(
  filter: SVGFilterElement,
  context: HyvSvgFilterContext,
  move: { dx: number; dy: number; in: string },
  color: ReturnType<typeof flood>,
): void {
  const offset = addStep(filter, context, 'offset', 'feOffset', move);
  const light = addStep(filter, context, 'flood', 'feFlood', { in: 'SourceAlpha', ...color });
  // First cuts the moved shape out of the colour, then cuts off what lies outside the object.
  const edge = addStep(filter, context, 'comp', 'feComposite', { operator: 'out', in: light, in2: offset });
  const inside = { operator: 'in', in: edge, in2: 'SourceGraphic' };
  context.__over.push(addStep(filter, context, 'comp', 'feComposite', inside));
}
