import { make } from '../../platform/dom';
import {
  addCSSClassName,
  getCSSClassNameIndex,
  getTextValue,
  type Renderer,
  refreshInPlace,
  withUpkeep,
  type ZuxNode,
  ZuxNodeChangeResult,
} from '../../runtime';

const SHORTEST_LIMIT = 15;
const ELLIPSIS = '...';
/** As long as "1,234,567.89 USD". What is longer may break, or it would leave the screen. */
const LONGEST_FIGURE = 16;

export const outputText: Renderer = {
  create: withUpkeep(createOutputText, { refresh: refreshText }),

  updateChildren(node, change) {
    const isOnlyText = change.getSize() === 1 && change.hasChanged('value');
    return isOnlyText && !node.isAttributeDefined('truncateAt')
      ? ZuxNodeChangeResult.REFRESH
      : ZuxNodeChangeResult.RERENDER;
  },

  refresh: refreshInPlace,
};

function refreshText(span: HTMLElement, node: ZuxNode): void {
  const text = span.firstChild as Text;
  const before = figureClass(node, text.data);
  text.data = getTextValue(node.getAttribute('value'));
  const now = figureClass(node, text.data);
  // Rows change too often to touch the class each time.
  if (now !== before) {
    if (before) span.classList.remove(before);
    if (now) span.classList.add(now);
  }
}

/** Copying it takes less time than making each text's element anew. */
const PATTERN = make('span');

function createOutputText(node: ZuxNode): HTMLElement {
  const value = node.getAttribute('value');
  const text = getTextValue(value);
  const truncateAt = Number.parseInt(getTextValue(node.getAttribute('truncateAt')), 10);
  const isLimited = truncateAt > 0 && value !== undefined;
  const shown = isLimited ? truncate(text, Math.max(truncateAt, SHORTEST_LIMIT)) : text;
  const span = PATTERN.cloneNode() as HTMLElement;
  span.appendChild(document.createTextNode(shown));
  const figure = figureClass(node, shown);
  if (figure) {
    span.classList.add(figure);
  }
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

/**
 * Numbers, amounts and short dates stay in one piece in a table's narrow column. With large letters those of several
 * words may break, too.
 */
function figureClass(node: ZuxNode, text: string): 'zux-number' | 'zux-figure' | null {
  const isFigure =
    text.length <= LONGEST_FIGURE &&
    (node.getConverter() !== null || (/^\P{L}*$/u.test(text) && /\d/.test(text)));
  if (!isFigure) return null;
  return text.includes(' ') ? 'zux-figure' : 'zux-number';
}

function truncate(text: string, limit: number): string {
  return text.length > limit ? text.slice(0, limit - ELLIPSIS.length) + ELLIPSIS : text;
}
