import { Framework, level } from '../../core/base';
import { listen } from '../../platform/dom';
import type { Renderer, ZuxNode } from '../../runtime';
import type { DrawnNode } from '../component-node';
import { renderChart } from '../draw/draw';
import { drawNow } from '../draw/turns';
import { removeResizeCallback } from '../frame/resize';
import { forgetSize, getContentSize, getStandardSize } from '../frame/size';

/** Draws at the size that the element has by itself, and again when the element hears that it has a new one. */
export function withOwnSize(renderer: Renderer<HTMLElement>): Renderer<HTMLElement> {
  const own: Renderer<HTMLElement> = {
    init(element, node) {
      const { height } = element.style;
      renderer.init?.(element, node);
      // It shares no room with its neighbours, so that a new size of the window doesn't concern it.
      removeResizeCallback(node.getId());
      element.style.height = height;
      const name = (node as DrawnNode)._kind.logName ?? 'chart';
      listen(element, 'resize', () => {
        const message = `Re-rendering ${name} due to a resize event.`;
        Framework.logp(level.INFO, `hyvm.${name}`, `_${name}HandleResize`, message);
        drawAtOwnSize(element, node, () => renderChart(element, node as DrawnNode));
      });
    },

    postDisplay(element, node) {
      drawAtOwnSize(element, node, () => renderer.postDisplay?.(element, node));
    },

    refresh(node, ...changes) {
      const element = node.getElement();
      if (element) {
        drawAtOwnSize(element, node, () => renderer.refresh?.(node, ...changes));
      }
    },
  };
  return Object.assign(Object.create(renderer), own);
}

function drawAtOwnSize(element: HTMLElement, node: ZuxNode, draw: () => void): void {
  const standard = getStandardSize(node);
  const parent = element.parentElement;
  forgetSize(element);
  for (const side of ['width', 'height'] as const) {
    let size = getContentSize(element)[side];
    if (size <= 1) {
      const room = parent ? getContentSize(parent)[side] : 0;
      size = room > 1 ? room : standard[side];
      element.style[side] = `${size}px`;
    }
    element.setAttribute(`_computed${side}`, String(size));
  }
  const { height } = element.style;
  draw();
  // This size counts now only. The drawing fixes the height, which is to go on following the page.
  drawNow(node as DrawnNode);
  element.style.height = height;
}
