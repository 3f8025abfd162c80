import { make } from '../../platform/dom';
import type { ZuxNode } from '../../runtime';
import { alignTo, readEnum } from './attributes';

export function createPanelGroupLayout(node: ZuxNode): HTMLElement {
  const children = node.renderSubNodes();
  const halign = readEnum(node, 'halign', 'start', 'center', 'end');
  switch (node.getAttribute('layout')) {
    case 'horizontal':
      return createRow(children, halign, readEnum(node, 'valign', '', 'top', 'middle', 'bottom'));
    case 'wrap':
      return make('span', { class: 'zux-scrollable zux-wrap' }, ...children);
    default:
      return make(
        'div',
        { class: 'zux-scrollable', align: halign === 'start' ? null : alignTo(halign) },
        ...Array.from(children, (child) => make('div', null, child)),
      );
  }
}

function createRow(children: HTMLElement[], halign: string, valign: string): HTMLElement {
  const cells = Array.from(children, (child) => make('td', { valign: valign || null }, child));
  // Pushes the others to the end side in either text direction.
  if (halign === 'end') cells.unshift(make('td', { width: '100%' }));
  const table = make('table', { align: halign === 'center' ? halign : null }, make('tr', null, ...cells));
  return make('div', { class: 'zux-scrollable' }, table);
}
