import { HyvMath, type HyvShadow } from '../../../toolkit';
import type { HyvSvgDisplayable } from '../displayable';
import type { HyvSvgShape } from '../shapes/shape';
import { addPrimitive, flood, type HyvSvgFilterContext, tint } from './filter-context';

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
  const radians = HyvMath.degreesToRads(_angle);
  return { dx: _distance * Math.cos(radians), dy: _distance * Math.sin(radians) };
}

function addOuter(filter: SVGFilterElement, shadow: HyvShadow, context: HyvSvgFilterContext): void {
  const spread = (blur: number) => (blur > 0 ? Math.max(blur / 3, 1) : 0);
  const blur = context.createResultId('blur');
  const offset = context.createResultId('offset');
  addPrimitive(filter, 'feColorMatrix', {
    in: 'SourceGraphic',
    type: 'matrix',
    values: tint(shadow._rgba, shadow._strength),
  });
  addPrimitive(filter, 'feGaussianBlur', {
    stdDeviation: writeDeviation(spread(shadow._blurX), spread(shadow._blurY)),
    result: blur,
  });
  addPrimitive(filter, 'feOffset', { ...getOffset(shadow), in: blur, result: offset });
  context.under.push(offset);
}

function addInner(filter: SVGFilterElement, shadow: HyvShadow, context: HyvSvgFilterContext): void {
  const spread = (blur: number) => Math.max(blur / 2, 1);
  const color = context.createResultId('flood');
  const blur = context.createResultId('blur');
  const matrix = context.createResultId('colMat');
  const offset = context.createResultId('offset');
  const result = context.createResultId('comp');
  const source = 'SourceGraphic';
  addPrimitive(filter, 'feFlood', { in: source, ...flood(shadow._rgba, (alpha) => alpha), result: color });
  addPrimitive(filter, 'feComposite', { operator: 'out', in: color, in2: source });
  addPrimitive(filter, 'feGaussianBlur', {
    stdDeviation: writeDeviation(spread(shadow._blurX), spread(shadow._blurY)),
    result: blur,
  });
  addPrimitive(filter, 'feColorMatrix', {
    in: blur,
    type: 'matrix',
    values: `1 0 0 0 0 0 1 0 0 0 0 0 1 0 0 0 0 0 ${shadow._strength} 0`,
    result: matrix,
  });
  addPrimitive(filter, 'feOffset', { ...getOffset(shadow), in: matrix, result: offset });
  addPrimitive(filter, 'feComposite', { operator: 'in', in: offset, in2: source, result });
  context.over.push(result);
}

function writeDeviation(x: number, y: number): string {
  return x === y ? `${x}` : `${x} ${y}`;
}

function makeRoom(
  { _blurX, _blurY, _distance }: HyvShadow,
  peer: HyvSvgDisplayable | null | undefined,
  context: HyvSvgFilterContext,
): void {
  const side = (blur: number, distance: number) => Math.max(2 * blur + distance, 0);
  context.widen(peer, {
    left: side(_blurX, -_distance),
    top: side(_blurY, -_distance),
    right: side(_blurX, _distance),
    bottom: side(_blurY, _distance),
  });
  // The box of a nearly level line is too low to give its width any room.
  if (peer?.getElem().localName === 'polyline') {
    const width = (peer as HyvSvgShape).getStroke()?.getWidth() ?? 0;
    if (width > 1) {
      context.region.y -= width;
      context.region.height += width;
    }
  }
}
