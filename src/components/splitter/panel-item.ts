import { make } from '../../platform/dom';
import { getTextValue, type ZuxNode } from '../../runtime';

export function createPanelItem(node: ZuxNode): HTMLElement {
  const title = getTextValue(node.getAttribute('shortDesc'));
  return make('div', { class: 'current', title }, ...node.renderSubNodes());
}
