import { make } from '../../platform/dom';
import { getTextValue, type ZuxNode } from '../../runtime';
import { readEnum } from './attributes';

const PLAIN_NUMBER = /^\d+(\.\d+)?$/;
const PERCENT = /^\d+(\.\d+)?%$/;
const PIXELS = /^\d+(\.\d+)?px$/;

export function createPanelFormLayout(node: ZuxNode): HTMLElement {
  const labelPosition = readEnum(
    node,
    'labelPosition',
    'start',
    'end',
    'center',
    'topStart',
    'topCenter',
    'topEnd',
  );
  const fieldHalign = readEnum(node, 'fieldHalign', 'end', 'start', 'center');
  const isOneRow = !labelPosition.startsWith('top');
  const classes = [
    'zux-panelFormLayout zux-scrollable',
    `zux-label-position-${labelPosition}`,
    `zux-field-halign-${fieldHalign}`,
    isOneRow ? 'zux-layout-one-row' : 'zux-layout-separate-rows',
  ];
  return make(
    'div',
    { role: 'form', class: classes.join(' ') },
    make(
      'div',
      { class: 'zux-panelFormLayout_body' },
      isOneRow ? createSizingRow(node) : null,
      ...node.renderSubNodes(),
    ),
  );
}

/** The body is a table of fixed layout: its first row gives all fields their column widths. */
function createSizingRow(node: ZuxNode): HTMLElement {
  const label = make('div', { class: 'field-label' });
  const value = make('div', { class: 'field-value' });
  const labelWidth = readWidth(node, 'labelWidth');
  const fieldWidth = readWidth(node, 'fieldWidth');
  if (PERCENT.test(labelWidth) && PERCENT.test(fieldWidth)) {
    const share = Number.parseFloat(labelWidth);
    const total = share + Number.parseFloat(fieldWidth);
    if (total > 0) {
      label.style.width = `${(100 * share) / total}%`;
      value.style.width = `${100 - (100 * share) / total}%`;
    }
  } else if (PIXELS.test(labelWidth)) {
    label.style.width = labelWidth;
  } else if (PIXELS.test(fieldWidth)) {
    value.style.width = fieldWidth;
    // In place of the skin's share, so that the label gets the rest.
    label.style.width = 'auto';
  }
  return make('div', { class: 'zux-panelFormLayout_sizing' }, label, value);
}

function readWidth(node: ZuxNode, name: string): string {
  const width = getTextValue(node.getAttribute(name));
  return PLAIN_NUMBER.test(width) ? `${width}px` : width;
}
