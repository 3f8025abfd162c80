/*
 * Turns a gradient paint into an SVG gradient element with one stop for each colour. The direction
 * comes from a table of vectors, from a rotation, or, where the paint has bounds, from a transform
 * in the drawing's own units. A radial gradient takes its centre and radius only when bounds are
 * given.
 */
import {
  type HyvGradientFill,
  type HyvGradientStroke,
  HyvLinearGradientFill,
  HyvLinearGradientStroke,
  HyvRadialGradientFill,
} from '../../../toolkit';
import { createElement, setAttributes } from '../elements';
import { writeColor } from './color';

/** Where a gradient begins and ends in the shape's box; all other angles turn it about the middle. */
const VECTORS = new Map([
  [0, ['0%', '0%', '100%', '0%']],
  [45, ['0%', '100%', '100%', '0%']],
  [90, ['0%', '100%', '0%', '0%']],
  [135, ['100%', '100%', '0%', '0%']],
  [270, ['0%', '0%', '0%', '100%']],
]);

export function createElem(gradient: HyvGradientFill | HyvGradientStroke, id: string): SVGGradientElement {
  // Bounds that are all zero count as none, and the gradient then follows the box of the shape it
  // paints.
  const bounds = gradient.getBounds()?.some((value) => value !== 0) ? gradient.getBounds() : null;
  const element =
    gradient instanceof HyvLinearGradientFill || gradient instanceof HyvLinearGradientStroke
      ? createLinear(gradient.getAngle(), bounds, id)
      : createRadial(gradient, bounds, id);
  element.append(...gradient.getColors().map((color, index) => createStop(gradient, color, index)));
  return element;
}

function createLinear(angle: number, bounds: number[] | null, id: string): SVGGradientElement {
  const element = createElement('linearGradient', id);
  // SVG turns clockwise for positive angles, so the minus makes the paint's angle run
  // anticlockwise, about the middle of a unit square.
  const rotation = `rotate(${-angle} .5 .5)`;
  if (bounds) {
    const [x, y, w, h] = bounds;
    // Transforms apply from right to left: turn, scale, then move. With bounds 10, 20, 100, 50 and
    // angle 0, the start at (0, 0.5) goes to (0, 25) and then to (10, 45).
    const translation = x || y ? `translate(${x} ${y}) ` : '';
    return setAttributes(element, {
      gradientUnits: 'userSpaceOnUse',
      x1: 0,
      y1: 0.5,
      x2: 1,
      y2: 0.5,
      gradientTransform: `${translation}scale(${w} ${h}) ${rotation}`,
    });
  }
  const vector = VECTORS.get(angle);
  if (!vector) {
    return setAttributes(element, { gradientTransform: rotation });
  }
  const [x1, y1, x2, y2] = vector;
  return setAttributes(element, { x1, y1, x2, y2 });
}

function createRadial(
  gradient: HyvGradientFill | HyvGradientStroke,
  bounds: number[] | null,
  id: string,
): SVGGradientElement {
  const element = createElement('radialGradient', id);
  // In all other cases the element keeps SVG's defaults, a circle about the middle of the shape's
  // box.
  if (bounds && gradient instanceof HyvRadialGradientFill) {
    const [cx, cy] = [gradient.getCx(), gradient.getCy()];
    const r = gradient.getRadius();
    setAttributes(element, { gradientUnits: 'userSpaceOnUse', cx, cy, fx: cx, fy: cy, r });
  }
  return element;
}

function createStop(gradient: HyvGradientFill | HyvGradientStroke, color: string, index: number): Element {
  const stop = createElement('stop');
  // Stops and alphas are read at the colour's index, so the lists must run in step. A stop of 0.5
  // becomes 50%.
  stop.setAttribute('offset', `${100 * gradient.getStops()[index]}%`);
  writeColor(stop, 'stop-color', color, gradient.getAlphas()[index]);
  return stop;
}
