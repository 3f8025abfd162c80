import { make } from '../../platform/dom';
import { addCSSClassName, getCSSClassNameIndex, getTextValue, type ZuxNode } from '../../runtime';

const SHORTEST_LIMIT = 15;
const ELLIPSIS = '...';

export function createOutputText(node: ZuxNode): HTMLElement {
  const value = node.getAttribute('value');
  const text = getTextValue(value);
  const truncateAt = Number.parseInt(getTextValue(node.getAttribute('truncateAt')), 10);
  const isLimited = truncateAt > 0 && value !== undefined;
  const span = make('span', null, isLimited ? truncate(text, Math.max(truncateAt, SHORTEST_LIMIT)) : text);
  if (isLimited) {
    span.setAttribute('zux-data-value', text);
    addCSSClassName(span, 'zux-outputText-truncateAt');
  }
  const styleClass = getTextValue(node.getAttribute('styleClass'));
  if (getCSSClassNameIndex(styleClass, 'zux-text-sectiontitle') >= 0) {
    span.setAttribute('role', 'heading');
    span.setAttribute('aria-level', '2');
  }
  return span;
}

function truncate(text: string, limit: number): string {
  return text.length > limit ? text.slice(0, limit - ELLIPSIS.length) + ELLIPSIS : text;
}
