import { listen, make } from '../../platform/dom';
import { buildRelativePath, getTextValue, type ZuxNode } from '../../runtime';

export function createImage(node: ZuxNode): HTMLElement {
  const source = getTextValue(node.getAttribute('source'));
  // Where there is no picture there is nothing to tell of it either.
  const description = source && getTextValue(node.getAttribute('shortDesc'));
  const image = make('img', {
    src: source ? buildRelativePath(source) : null,
    alt: description,
    role: description ? 'image' : 'presentation',
    'aria-hidden': description ? null : 'true',
  });
  // On iPhones one that fails before it is laid out stays as high as its place is wide, until it is put in anew.
  listen(image, 'error', () => image.replaceWith(image));
  return image;
}
