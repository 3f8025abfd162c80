import { make } from '../../platform/dom';
import { buildRelativePath, getTextValue, type ZuxNode } from '../../runtime';

export function createImage(node: ZuxNode): HTMLElement {
  const description = getTextValue(node.getAttribute('shortDesc'));
  return make('img', {
    src: buildRelativePath(getTextValue(node.getAttribute('source'))),
    alt: description,
    role: description ? 'image' : 'presentation',
    'aria-hidden': description ? null : 'true',
  });
}
