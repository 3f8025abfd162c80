import { byId, type ElementLike, elementOf, listen } from '../../platform/dom';

type FocusCallback = (event: FocusEvent) => void;

let focused: HTMLElement | null = null;

/** Keeps track of the field that has the focus; the callback runs afterwards. */
export function registerFocus(like: ElementLike, callback?: FocusCallback): void {
  const element = elementOf(like);
  if (element) {
    listen(element, 'focus', (event) => {
      focused = element;
      callback?.(event);
    });
  }
}

export function registerBlur(like: ElementLike, callback?: FocusCallback): void {
  const element = elementOf(like);
  if (element) {
    listen(element, 'blur', (event) => {
      if (focused === element) {
        focused = null;
      }
      callback?.(event);
    });
  }
}

/** A typed value is committed by this before the tapped component acts. */
export function blurFocused(): void {
  focused?.blur();
}

/** The click that follows a touch at the latest after this time is what gives a field the focus. */
const CLICK_DELAY = 350;

/** Lets the click that belongs to a touch on a field reach it, although the loading indicator covers the page. */
export function letClickThrough(touched: EventTarget | null): void {
  const cover = byId('zux-loading');
  if (!cover || !(touched as Element | null)?.closest?.('input, textarea, select')) {
    return;
  }
  cover.style.pointerEvents = 'none';
  const restore = () => {
    cover.style.pointerEvents = '';
  };
  window.addEventListener('click', restore, { capture: true, once: true });
  setTimeout(restore, CLICK_DELAY);
}
