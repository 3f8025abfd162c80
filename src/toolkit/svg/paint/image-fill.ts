import type { HyvImageFill } from '../../../toolkit';
import { createElement, setAttributes, setHref } from '../elements';

export function createElem(fill: HyvImageFill, id: string): SVGPatternElement {
  const pattern = createElement('pattern', id);
  const image = createElement('image', id);
  const bound = fill.getBound();
  if (bound) {
    const box = { x: bound.x, y: bound.y, width: bound.w, height: bound.h };
    setAttributes(pattern, { ...box, patternUnits: 'userSpaceOnUse' });
    setAttributes(image, box);
    setHref(image, fill.getSrc());
  }
  pattern.append(image);
  return pattern;
}
