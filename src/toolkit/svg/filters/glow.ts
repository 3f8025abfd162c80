import type { HyvGlow } from '../../../toolkit';
import type { HyvSvgDisplayable } from '../displayable';
import { createElement, setAttributes } from '../elements';
import { addPrimitive, flood, type HyvSvgFilterContext, tint } from './filter-context';

export function createFilterPrimitives(
  filter: SVGFilterElement,
  glow: HyvGlow,
  peer: HyvSvgDisplayable | null | undefined,
  context: HyvSvgFilterContext,
): void {
  if (glow._bInner) {
    addInner(filter, glow, context);
  } else {
    addOuter(filter, glow, context);
    const x = (2 * glow._blurX) / 3;
    const y = (2 * glow._blurY) / 3;
    context.widen(peer, { left: x, top: y, right: x, bottom: y });
  }
}

function addOuter(filter: SVGFilterElement, glow: HyvGlow, context: HyvSvgFilterContext): void {
  const blur = context.createResultId('blur');
  const values = tint(glow._rgba, 1);
  addPrimitive(filter, 'feColorMatrix', { in: 'SourceGraphic', type: 'matrix', values });
  const stdDeviation = `${glow._blurX / 3} ${glow._blurY / 3}`;
  addPrimitive(filter, 'feGaussianBlur', { stdDeviation, result: blur });
  context.under.push(strengthen(filter, glow, blur, context));
}

function addInner(filter: SVGFilterElement, glow: HyvGlow, context: HyvSvgFilterContext): void {
  const color = context.createResultId('flood');
  const outside = context.createResultId('comp');
  const blur = context.createResultId('blur');
  const source = 'SourceGraphic';
  addPrimitive(filter, 'feFlood', { in: source, ...flood(glow._rgba, (alpha) => alpha), result: color });
  addPrimitive(filter, 'feComposite', { operator: 'out', in: color, in2: source, result: outside });
  const stdDeviation = `${glow._blurX / 2} ${glow._blurY / 2}`;
  addPrimitive(filter, 'feGaussianBlur', { in: outside, stdDeviation, result: blur });
  const light = strengthen(filter, glow, blur, context);
  const result = context.createResultId('comp');
  addPrimitive(filter, 'feComposite', { operator: 'in', in: light, in2: source, result });
  context.over.push(result);
}

function strengthen(
  filter: SVGFilterElement,
  glow: HyvGlow,
  light: string,
  context: HyvSvgFilterContext,
): string {
  if (glow._strength === 1) {
    return light;
  }
  const result = context.createResultId('compTran');
  const slope = setAttributes(createElement('feFuncA'), { type: 'linear', slope: glow._strength });
  addPrimitive(filter, 'feComponentTransfer', { in: light, result }).append(slope);
  return result;
}
