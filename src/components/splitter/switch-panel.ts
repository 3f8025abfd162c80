import { ElementSet, raise } from '../../platform/dom';
import {
  type Direction,
  flip,
  getTextValue,
  pauseUIChanges,
  processDestroy,
  processPreDestroy,
  renderAndStart,
  resumeUIChanges,
  slide,
  type ZuxNode,
} from '../../runtime';
import { disclose } from './navigator';
import { partsOf } from './parts';

/** Brings the selected panel in, in place of the one that is shown. */
export function switchPanel(splitter: HTMLElement, node: ZuxNode): void {
  const [panel] = node.getRenderedChildren();
  if (!panel) return;
  const { content } = partsOf(splitter);
  const outgoing = content.firstElementChild as HTMLElement | null;
  const incoming = attach(panel, content);
  if (!incoming) return;
  disclose(splitter, false);
  if (outgoing) {
    processPreDestroy(outgoing);
    processDestroy(outgoing);
    // The new panel begins at its top, while the old one stays where the user has scrolled it.
    outgoing.style.top = `${-content.scrollTop}px`;
    content.scrollTop = 0;
  }

  const animation = getTextValue(panel.getAttribute('animation') ?? node.getAttribute('animation'));
  const [, type, direction] =
    /^(slide|flip)(up|down|left|right|start|end)$/.exec(animation.toLowerCase()) ?? [];
  if (!outgoing || !type) {
    outgoing?.remove();
    incoming.classList.replace('new', 'current');
    return;
  }
  const style = incoming.getAttribute('style');
  splitter.classList.add('changingSelectedItem');
  const move = type === 'slide' ? slide : flip;
  const moved = move(new ElementSet(outgoing), new ElementSet(incoming), false, direction as Direction);
  pauseUIChanges();
  moved.always(() => {
    if (style) incoming.setAttribute('style', style);
    splitter.classList.remove('changingSelectedItem');
    resumeUIChanges();
  });
}

/** Its components start once it has its place, or they would measure nothing. */
function attach(panel: ZuxNode, content: HTMLElement): HTMLElement | null {
  const incoming = renderAndStart(() => {
    const [element] = panel.renderNode() ?? [];
    if (element) {
      // An application's frame has no state of its own.
      if (!element.classList.replace('current', 'new')) element.classList.add('new');
      content.append(element);
    }
    return element;
  });
  if (incoming?.childNodes.length === 1) raise(incoming.childNodes[0], 'resize');
  return incoming ?? null;
}
