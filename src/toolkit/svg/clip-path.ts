/*
 * Draws a clip path's regions as SVG shapes inside one clipPath element and has the context store
 * it under the clip path's id. The result tells whether there is a region to clip by; without an
 * id nothing is stored and the answer is false.
 */
import { HyvClipPath } from '../../toolkit';
import type { ClipRegion } from '../paint/clip-path';
import type { HyvSvgContext } from './context';
import { createElement, setAttributes } from './elements';

/** Defines a clip path for the whole drawing; another one of the same id takes the place of the first everywhere. */
export function addClipPath(clipPath: HyvClipPath, context: HyvSvgContext): boolean {
  const id = clipPath.getId();
  if (!id) {
    return false;
  }
  const regions = clipPath.getRegions();
  // The same object under the same id is drawn once; another object replaces it.
  if (!context.hasClipPath(id, clipPath)) {
    // Asked before storing, because the name is taken from the element about to be replaced.
    // References to it thereby lead to the new one.
    const name = context.__getClipName(id);
    const element = createElement('clipPath', name);
    element.append(...regions.map((region) => createRegion(region, name)));
    context.storeClipPath(id, clipPath, element);
  }
  return regions.length > 0;
}

function createRegion(region: ClipRegion, id: string): SVGElement {
  switch (region.type) {
    case HyvClipPath.RECT: {
      const { x, y, w, h, rx, ry } = region;
      // A radius of 0 is passed on as null, like a missing one.
      const values = { x, y, width: w, height: h, rx: rx || null, ry: ry || null };
      return setAttributes(createElement('rect', id), values);
    }
    case HyvClipPath.PATH:
      return setAttributes(createElement('path', id), { d: region.d });
    case HyvClipPath.POLYGON:
      return setAttributes(createElement('polygon', id), { points: region.points });
    case HyvClipPath.ELLIPSE: {
      const { cx, cy, rx, ry } = region;
      return setAttributes(createElement('ellipse', id), { cx, cy, rx, ry });
    }
    case HyvClipPath.CIRCLE: {
      const { cx, cy, r } = region;
      return setAttributes(createElement('circle', id), { cx, cy, r });
    }
  }
}
