/*
 * Draws a glow as a blurred, coloured copy of the object's shape. An outer glow goes to the layers
 * below the object and widens the filter's region; an inner one goes above it and is cut off at
 * the outline, so that it needs no more room.
 */
import type { HyvGlow } from '../../../toolkit';
import type { HyvSvgDisplayable } from '../displayable';
import { createElement, setAttributes } from '../elements';
import { addPrimitive, addStep, flood, type HyvSvgFilterContext, tint } from './filter-context';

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
    // Two standard deviations of the blur: a blur of 6 gives a deviation of 2 and a room of 4.
    const x = (2 * glow._blurX) / 3;
    const y = (2 * glow._blurY) / 3;
    context.__widen(peer, { left: x, top: y, right: x, bottom: y });
  }
}

function addOuter(filter: SVGFilterElement, glow: HyvGlow, context: HyvSvgFilterContext): void {
  const values = tint(glow._rgba, 1);
  // Has no named result: the blur after it names no input and so takes the result of the primitive
  // just before. Nothing may be put between the two.
  addPrimitive(filter, 'feColorMatrix', { in: 'SourceGraphic', type: 'matrix', values });
  const stdDeviation = `${glow._blurX / 3} ${glow._blurY / 3}`;
  const blur = addStep(filter, context, 'blur', 'feGaussianBlur', { stdDeviation });
  context.__under.push(strengthen(filter, glow, blur, context));
}

function addInner(filter: SVGFilterElement, glow: HyvGlow, context: HyvSvgFilterContext): void {
  const source = 'SourceGraphic';
  const paint = { in: source, ...flood(glow._rgba, (alpha) => alpha) };
  const color = addStep(filter, context, 'flood', 'feFlood', paint);
  // Fills everything but the object, so that the blur lets the colour seep inwards over the
  // outline.
  const around = { operator: 'out', in: color, in2: source };
  const outside = addStep(filter, context, 'comp', 'feComposite', around);
  const stdDeviation = `${glow._blurX / 2} ${glow._blurY / 2}`;
  const blur = addStep(filter, context, 'blur', 'feGaussianBlur', { in: outside, stdDeviation });
  const inside = { operator: 'in', in: strengthen(filter, glow, blur, context), in2: source };
  context.__over.push(addStep(filter, context, 'comp', 'feComposite', inside));
}

/**
 * Answers the name of the result to go on with. A strength of 1 needs no primitive; otherwise
 * alpha is multiplied, so that 0.3 becomes 0.6 at a strength of 2, and SVG stops at 1.
 */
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
