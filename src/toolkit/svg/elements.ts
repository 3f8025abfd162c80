import type { HyvDisplayable } from '../display/displayable';
import type { HyvMatrix } from '../geometry/matrix';
import type { HyvSvgContainer } from './container';
import type { HyvSvgDisplayable } from './displayable';

export const SVG_NS = 'http://www.w3.org/2000/svg';
export const XLINK_NS = 'http://www.w3.org/1999/xlink';

export type ElementName = keyof SVGElementTagNameMap;

export function createElement<Name extends ElementName>(
  name: Name,
  id?: string | null,
): SVGElementTagNameMap[Name] {
  const element = document.createElementNS(SVG_NS, name);
  if (id) {
    element.setAttribute('id', id);
  }
  return element;
}

type Value = string | number | null | undefined;

/** Writes the attributes that have a value and takes away the others. */
export function setAttributes<Target extends Element>(
  element: Target,
  values: Record<string, Value>,
): Target {
  for (const [name, value] of Object.entries(values)) {
    setAttribute(element, name, value);
  }
  return element;
}

export function setAttribute(element: Element, name: string, value: Value): void {
  if (value === null || value === undefined) {
    element.removeAttribute(name);
  } else {
    element.setAttribute(name, String(value));
  }
}

export function setHref(element: Element, address?: string | null): void {
  element.setAttributeNS(XLINK_NS, 'xlink:href', address ?? '');
}

let lastNumber = -1;

/** Every prefix takes its numbers from one counter. */
export function getUniqueId(prefix = '$'): string {
  lastNumber += 1;
  return prefix + lastNumber;
}

export function swapElements(first: Element, second: Element): void {
  const place = document.createComment('');
  first.replaceWith(place);
  second.replaceWith(first);
  place.replaceWith(second);
}

/** The form of a `points` attribute. */
export function convertPointsArray(points: readonly number[]): string {
  return points.join(' ');
}

/** The toolkit names a matrix by rows, SVG lists it by columns. */
export function matrixText(matrix: HyvMatrix): string {
  const { _a, _b, _c, _d, _tx, _ty } = matrix;
  return `matrix(${_a},${_c},${_b},${_d},${_tx},${_ty})`;
}

/** What draws a display object of an SVG context. */
export function getPeer(object: HyvDisplayable): HyvSvgContainer {
  return object.getImpl() as HyvSvgContainer;
}

/** How an event's element leads back to what has drawn it. */
const peers = new WeakMap<Node, HyvSvgDisplayable>();

export function setPeer(element: Element, peer: HyvSvgDisplayable): void {
  peers.set(element, peer);
}

/** The innermost display object around a node; lines of text and the like have a peer but no object of their own. */
export function findDisplayable(node?: Node | null): HyvDisplayable | null {
  for (let at = node; at; at = at.parentNode) {
    const object = peers.get(at)?.getObj();
    if (object) {
      return object;
    }
  }
  return null;
}
