/*
 * Builds a pattern whose tile is one picture: the pattern takes its place and size from the fill's
 * bound, in the drawing's units, and the image covers that tile.
 */
import type { HyvImageFill } from '../../../toolkit';
import { createElement, setAttributes, setHref } from '../elements';

export function createElem(fill: HyvImageFill, id: string): SVGPatternElement {
  const pattern = createElement('pattern', id);
  const image = createElement('image', id);
  const bound = fill.getBound();
  if (bound) {
    const size = { width: bound.w, height: bound.h };
    setAttributes(pattern, { x: bound.x, y: bound.y, ...size, patternUnits: 'userSpaceOnUse' });
    // Its place is told from the corner of the tile.
    setAttributes(image, { x: 0, y: 0, ...size });
    setHref(image, fill.getSrc());
  }
  pattern.append(image);
  return pattern;
}
