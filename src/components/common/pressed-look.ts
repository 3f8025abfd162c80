import { getData, listen, setData } from '../../platform/dom';
import { hasTouch } from '../../runtime';

declare module '../../platform/dom/element-data' {
  interface ElementData {
    isActing: boolean;
  }
}

/** Makes the element look pressed while the finger is on it. */
export function followFinger(element: HTMLElement): void {
  const isButton = element.getAttribute('role') === 'button';
  const show = (isPressed: boolean) => () =>
    setPressed(element, isPressed || !!getData(element, 'isActing'), isButton);
  listen(element, hasTouch() ? 'touchstart' : 'mousedown', show(true));
  for (const type of [hasTouch() ? 'touchend' : 'mouseup', 'touchcancel', 'pointercancel', 'mouseout']) {
    listen(element, type, show(false));
  }
}

/** Shows that a tap was taken, until the answer is called. */
export function keepPressed(element: HTMLElement): () => void {
  const show = (isActing: boolean) => {
    setData(element, 'isActing', isActing);
    setPressed(element, isActing);
  };
  show(true);
  return () => show(false);
}

/** A screen reader takes a button with this state for a switch, so that only fingers give it one. */
function setPressed(
  element: HTMLElement,
  isPressed: boolean,
  isTold = element.hasAttribute('aria-pressed'),
): void {
  element.classList.toggle('zux-selected', isPressed);
  if (isTold) {
    element.setAttribute('aria-pressed', String(isPressed));
  }
}
