import type { HyvPoint } from '../../geometry/values';

/** A mouse event at a place of the page, which may be scrolled. */
export function createMouseEvent(type: string, { x, y }: HyvPoint, keys: EventModifierInit = {}): MouseEvent {
  const clientX = x - window.scrollX;
  const clientY = y - window.scrollY;
  return new MouseEvent(type, {
    ...keys,
    bubbles: true,
    cancelable: true,
    view: window,
    detail: 1,
    clientX,
    clientY,
    screenX: clientX,
    screenY: clientY,
  });
}
