import type { HyvXmlNode } from '../../xml/xml-node';
import { createElement, setAttribute, setAttributes } from '../elements';

const LISTS = ['ol', 'ul'];
const BLOCKS = ['p', ...LISTS];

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
        parent = drawTag('p', parent, depth, isFirst);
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
        name === 'li',
      );
      if (name === 'br') {
        parent = span;
      } else if (name === 'p' || (isList && depth === 0)) {
        isBreakDue = true;
      } else if (name === 'li') {
        isFirst = false;
      }
    }
  }

  function drawTag(name: string, parent: Element, depth: number, isFirst: boolean): Element {
    const span = createElement('tspan');
    for (const shared of ['dominant-baseline', 'text-anchor']) {
      setAttribute(span, shared, text.getAttribute(shared));
    }
    if (name === 'b') {
      span.setAttribute('font-weight', 'bold');
    } else if (name === 'i') {
      span.setAttribute('font-style', 'italic');
    } else if (name === 'br') {
      setAttributes(span, { x: 0, dy: '1em' });
    } else if (name === 'p') {
      setAttributes(span, isBelowText ? { x: 0, dy: '2em' } : {});
      isBelowText = true;
    } else if (name === 'li') {
      setAttributes(span, { x: `${depth}em`, dy: isBelowText ? (isFirst ? '2em' : '1em') : null });
      isBelowText = true;
    }
    parent.append(span);
    return span;
  }
}
