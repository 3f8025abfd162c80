import { make } from '../../platform/dom';
import { arrangeChildren, getTextValue, type Renderer, withUpkeep, type ZuxNode } from '../../runtime';
import { readEnum } from './attributes';

const PLAIN_NUMBER = /^\d+(\.\d+)?$/;
const BODY = 'zux-panelFormLayout_body';
const PERCENT = /^\d+(\.\d+)?%$/;
const PIXELS = /^\d+(\.\d+)?px$/;

export const panelFormLayout: Renderer<HTMLElement> = {
  create: withUpkeep(createPanelFormLayout, {
    arrange: (form, node) => arrangeChildren(form.querySelector(`:scope > .${BODY}`)!, node),
  }),
};

function createPanelFormLayout(node: ZuxNode): HTMLElement {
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
  const body = make('div', { class: BODY });
  if (isOneRow) {
    const [label, value] = readWidths(node);
    body.style.setProperty('--zux-label-width', label || (value && `calc(100% - ${value})`));
    body.append(createSizingRow(label, value));
  }
  body.append(...node.renderSubNodes());
  return make('div', { role: 'form', class: classes.join(' ') }, body);
}

/** Those of the labels and of the fields; empty where the page leaves them to the skin. */
function readWidths(node: ZuxNode): [label: string, value: string] {
  const labelWidth = readWidth(node, 'labelWidth');
  const fieldWidth = readWidth(node, 'fieldWidth');
  if (PERCENT.test(labelWidth) && PERCENT.test(fieldWidth)) {
    const share = Number.parseFloat(labelWidth);
    const total = share + Number.parseFloat(fieldWidth);
    return total > 0 ? [`${(100 * share) / total}%`, `${100 - (100 * share) / total}%`] : ['', ''];
  }
  if (PIXELS.test(labelWidth)) return [labelWidth, ''];
  return ['', PIXELS.test(fieldWidth) ? fieldWidth : ''];
}

/** For skins that lay the body out as a table of fixed layout: its first row gives all fields their column widths. */
function createSizingRow(label: string, value: string): HTMLElement {
  const cell = (part: string, width: string) =>
    make('div', { class: part, style: width ? `width: ${width}` : null });
  const cells = [cell('field-label', label), cell('field-value', value)];
  return make('div', { class: 'zux-panelFormLayout_sizing' }, ...cells);
}

function readWidth(node: ZuxNode, name: string): string {
  const width = getTextValue(node.getAttribute(name));
  return PLAIN_NUMBER.test(width) ? `${width}px` : width;
}
