import type { HyvXmlNode } from '../../xml/xml-node';
import { createElement, setAttribute, setAttributes } from '../elements';

/** The tags that mean something. */
export const tags = {
  BOLD: 'b',
  BREAK: 'br',
  ITALIC: 'i',
  LIST_ITEM: 'li',
  ORDERED_LIST: 'ol',
  PARAGRAPH: 'p',
  UNORDERED_LIST: 'ul',
};
const { BOLD, BREAK, ITALIC, LIST_ITEM, ORDERED_LIST, PARAGRAPH, UNORDERED_LIST } = tags;
const LISTS = [ORDERED_LIST, UNORDERED_LIST];
const BLOCKS = [PARAGRAPH, ...LISTS];

/** Only the names of tags count, never their attributes. */
export function drawMarkup(root: HyvXmlNode, text: Element): void {
  // Whether something stands above that the next block keeps a distance from.
  let isBelowText = false;

  drawNodes(root.getAllChildNodes(), text, 0, false, false);

  function drawNodes(
    nodes: HyvXmlNode[],
    into: Element,
    depth: number,
    isListStart: boolean,
    isItem: boolean,
  ): void {
    let parent = into;
    let isFirst = isListStart;
    let isBreakDue = false;
    for (const node of nodes) {
      const name = node.getName() ?? '';
      if (isBreakDue && !BLOCKS.includes(name)) {
        parent = drawTag(PARAGRAPH, parent, depth, isFirst);
      }
      isBreakDue = false;
      if (name === '#text') {
        parent.append((isItem ? '- ' : '') + node.getNodeValue());
        isBelowText = true;
        continue;
      }
      const isList = LISTS.includes(name);
      const span = drawTag(name, parent, depth, isFirst);
      drawNodes(
        node.getAllChildNodes(),
        span,
        isList ? depth + 1 : depth,
        isList && depth === 0,
        name === LIST_ITEM,
      );
      if (name === BREAK) {
        parent = span;
      } else if (name === PARAGRAPH || (isList && depth === 0)) {
        isBreakDue = true;
      } else if (name === LIST_ITEM) {
        isFirst = false;
      }
    }
  }

  function drawTag(name: string, parent: Element, depth: number, isFirst: boolean): Element {
    const span = createElement('tspan');
    for (const shared of ['dominant-baseline', 'text-anchor']) {
      setAttribute(span, shared, text.getAttribute(shared));
    }
    if (name === BOLD) {
      span.setAttribute('font-weight', 'bold');
    } else if (name === ITALIC) {
      span.setAttribute('font-style', 'italic');
    } else if (name === BREAK) {
      setAttributes(span, { x: 0, dy: '1em' });
    } else if (name === PARAGRAPH) {
      setAttributes(span, isBelowText ? { x: 0, dy: '2em' } : {});
      isBelowText = true;
    } else if (name === LIST_ITEM) {
      setAttributes(span, { x: `${depth}em`, dy: isBelowText ? (isFirst ? '2em' : '1em') : null });
      isBelowText = true;
    }
    parent.append(span);
    return span;
  }
}
