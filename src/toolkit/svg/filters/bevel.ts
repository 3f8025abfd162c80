import { HyvBevel } from '../../../toolkit';
import type { HyvSvgDisplayable } from '../displayable';
import { addPrimitive, flood, type HyvSvgFilterContext } from './filter-context';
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
  context.widen(peer, { left: bevel._blurX, top: bevel._blurY, right: bevel._blurX, bottom: bevel._blurY });
  const blur = context.createResultId('blur');
  const stdDeviation = `${bevel._blurX / 2} ${bevel._blurY / 2}`;
  addPrimitive(filter, 'feGaussianBlur', { in: 'SourceAlpha', stdDeviation, result: blur });
  const { dx, dy } = getOffset(bevel);
  addEdge(
    filter,
    context,
    { dx, dy, in: blur },
    flood(bevel._hilightRgba, (alpha) => alpha / 3),
  );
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
  const offset = context.createResultId('offset');
  const light = context.createResultId('flood');
  const edge = context.createResultId('comp');
  const result = context.createResultId('comp');
  addPrimitive(filter, 'feOffset', { ...move, result: offset });
  addPrimitive(filter, 'feFlood', { in: 'SourceAlpha', ...color, result: light });
  addPrimitive(filter, 'feComposite', { operator: 'out', in: light, in2: offset, result: edge });
  addPrimitive(filter, 'feComposite', { operator: 'in', in: edge, in2: 'SourceGraphic', result });
  context.over.push(result);
}
