import { HyvColorUtils, HyvObj } from '../../../toolkit';
import type { HyvSvgDisplayable } from '../displayable';
import { createElement, type ElementName, setAttributes } from '../elements';

/** What the effects of one filter share while it is built. */
export class HyvSvgFilterContext extends HyvObj {
  /** What the filter may paint on, in percent of the object's box. */
  readonly __region = { x: -10, y: -10, width: 120, height: 120 };
  /** The results that lie below the object, and those above it. */
  readonly __under: string[] = [];
  readonly __over: string[] = [];
  private __results = 0;

  createResultId(prefix = 'filtRes'): string {
    this.__results += 1;
    return prefix + (this.__results - 1);
  }

  /** Makes room for as many pixels on each side. */
  __widen(
    peer: HyvSvgDisplayable | null | undefined,
    sides: Record<'left' | 'top' | 'right' | 'bottom', number>,
  ): void {
    const box = peer?.getDimensions();
    if (box?.w && box.h) {
      const region = this.__region;
      const left = (100 * sides.left) / box.w;
      const top = (100 * sides.top) / box.h;
      region.x = Math.min(region.x, -left);
      region.y = Math.min(region.y, -top);
      region.width = Math.max(region.width, 100 + left + (100 * sides.right) / box.w);
      region.height = Math.max(region.height, 100 + top + (100 * sides.bottom) / box.h);
    }
  }
}

export function addPrimitive(
  filter: SVGFilterElement,
  name: ElementName,
  attributes: Record<string, string | number | undefined>,
): SVGElement {
  const primitive = setAttributes(createElement(name), attributes);
  filter.append(primitive);
  return primitive;
}

/** Adds a primitive for others to build on, and answers the name of its result. */
export function addStep(
  filter: SVGFilterElement,
  context: HyvSvgFilterContext,
  prefix: string,
  name: ElementName,
  attributes: Record<string, string | number | undefined>,
): string {
  const result = context.createResultId(prefix);
  addPrimitive(filter, name, { ...attributes, result });
  return result;
}

/** Paints all that isn't clear in one colour. */
export function tint(color: string, strength: number): string {
  const [red, green, blue, alpha] = HyvColorUtils.readChannels(color);
  const rows = [red / 255, green / 255, blue / 255].map((channel) => `0 0 0 ${channel} 0`);
  return [...rows, `0 0 0 ${alpha * strength} 0`].join(' ');
}

/** One colour over the whole region. */
export function flood(color: string, opacity: (alpha: number) => number) {
  const [red, green, blue, alpha] = HyvColorUtils.readChannels(color);
  return { 'flood-opacity': opacity(alpha), 'flood-color': HyvColorUtils.makeRGB(red, green, blue) };
}
