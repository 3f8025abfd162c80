import type { HyvSvgDisplayable } from './displayable';
import { getPageRelativePosition } from './document-utils';
import { createMouseEvent } from './events/synthetic';
import { getListener } from './html/keyboard-listeners';
import { getComponentElement } from './listeners';

const CONTROL = 17;
const SHIFT = 16;
/** The control and shift keys that test automation holds down on an object. */
const heldKeys = new WeakMap<HyvSvgDisplayable, Set<number>>();

/** Lets test automation use a display object: a mouse event goes to its corner, a key to the whole component. */
export function dispatchTestEvent(peer: HyvSvgDisplayable, type: string, parameters?: string | number): void {
  switch (type) {
    case 'click':
    case 'mouseover':
    case 'mouseout':
    case 'mousemove':
      dispatchMouse(peer, type);
      break;
    case 'keydown':
    case 'keyup':
      dispatchKey(peer, type, Number.parseInt(String(parameters), 10));
      break;
  }
}

function dispatchMouse(peer: HyvSvgDisplayable, type: string): void {
  const object = peer.getObj();
  const box = object?.getDimensions();
  if (object && box) {
    const { x, y } = object.localToStage(box);
    const place = getPageRelativePosition(object.getContext().getStage(), x, y);
    peer.getElem().dispatchEvent(createMouseEvent(type, place));
  }
}

function dispatchKey(peer: HyvSvgDisplayable, type: 'keydown' | 'keyup', keyCode: number): void {
  const held = heldKeys.get(peer) ?? new Set();
  heldKeys.set(peer, held);
  if (keyCode === CONTROL || keyCode === SHIFT) {
    held[type === 'keydown' ? 'add' : 'delete'](keyCode);
  }
  const component = getComponentElement(peer);
  if (component) {
    const keys = { ctrlKey: held.has(CONTROL), shiftKey: held.has(SHIFT) };
    const event = new KeyboardEvent(type, {
      keyCode,
      ...keys,
      bubbles: true,
      cancelable: true,
      view: window,
    });
    getListener(false).call(component, event);
  }
}
