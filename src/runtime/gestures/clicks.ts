import { CLICK_DELAY, TYPING_PAUSE } from '../../core/base/times.data';
import { byId, listen } from '../../platform/dom';
import { isPageCovered } from '../indicator/loading-indicator';
import { isFocusLost, keepFocus, rememberFocus, setPointing } from './focus-place';
import { inputEvents } from './input-events';
import { ignoreSecondTaps, isSecondPress, noteLifted } from './second-tap';

/** When the last press ended, and what was pressed: known without holding on to a page that is left. */
let released = Number.NEGATIVE_INFINITY;
let pressed = new WeakSet<EventTarget>();

/** Whether it is the click that browsers make of each press. What that has brought into its place gets it, too. */
export function isOfPress({ target, timeStamp, isTrusted }: Event): boolean {
  return timeStamp - released <= CLICK_DELAY && (isTrusted || pressed.has(target as Element));
}

/** Screen readers, switches and voices press by a click alone. Fields take their clicks themselves. */
export function isPressItself(event: Event): boolean {
  return !isOfPress(event) && !(event.target as Element).closest('input, textarea, select');
}

export function followPresses(): void {
  ignoreSecondTaps();
  const { start, end } = inputEvents();
  const release = (event: Event) => {
    released = event.timeStamp;
    noteLifted(event);
  };
  const press = ({ target }: Event) => {
    pressed = new WeakSet([target as EventTarget]);
    setPointing(true);
    // Where the pressed element leaves the page, only that hears of the end.
    target?.addEventListener(end, release, { once: true });
  };
  window.addEventListener(start, press, true);
  window.addEventListener(end, release, true);
  window.addEventListener('click', ignoreClick, true);
  window.addEventListener('click', keepFocusInDrawing, true);
  // What a tap begins covers the page before the browser looks for what is to get the focus, and may uncover it before that.
  for (const type of ['mousedown', 'touchend']) {
    listen(document, type, '#zux-loading', (event) => event.cancelable && event.preventDefault());
  }
  listen(document, 'keydown', pressByKey);
  // A container sends keys of its own for the phone's back key.
  window.addEventListener('keydown', (event) => event.isTrusted && setPointing(false, isTyping(event)), true);
  window.addEventListener('keydown', keepFromCovered, true);
}

/** A phone's own keyboard sends keys as well. Who writes by it needs no frame where he goes on. */
function isTyping({ target, key }: KeyboardEvent): boolean {
  return (target as Element).matches?.('input, textarea') && key !== 'Tab' && key !== 'Escape';
}

/** Whether the click stands for a key, which has been noted. */
let isOfKey = false;

/** A screen reader's click isn't meant for what is covered, nor the second of two quick ones for what the first has brought. */
function ignoreClick(event: Event): void {
  if (!isPressItself(event)) {
    return;
  }
  const isSecond = !isOfKey && isSecondPress(event, 'click');
  if (isSecond || (event.isTrusted && isPageCovered())) {
    event.preventDefault();
    event.stopImmediatePropagation();
  }
}

/**
 * What is covered takes no keys. Who types there goes on, and so do the feature's scripts, which hear the keys as though
 * nothing had the focus: a scanner types what it reads.
 */
function keepFromCovered(event: KeyboardEvent): void {
  const { target, key, ctrlKey, metaKey, altKey } = event;
  const isTyped = (target as Element).matches?.('input, textarea');
  if (ctrlKey || metaKey || altKey || isTyped || !isPageCovered()) {
    return;
  }
  if (target !== document.body) {
    event.preventDefault();
    event.stopImmediatePropagation();
    document.body.dispatchEvent(new KeyboardEvent('keydown', event));
  } else if (key.length > 1 && key !== 'Enter') {
    event.preventDefault();
  }
}

/** A row takes taps also where it leads nowhere. */
const PRESSED_BY_KEY = '[role~=button], [role=listitem], [role=option], [role=checkbox], [role=radio]';

/** When a letter was last typed where no field takes it. */
let lastLetter = Number.NEGATIVE_INFINITY;

/** The keys press these as they do real buttons, but not amid or after a text that a scanner, or who doesn't look, types. */
function pressByKey(event: KeyboardEvent): void {
  const target = event.target as Element;
  const isPress = event.key === 'Enter' || event.key === ' ';
  const isField = target.matches?.('input, textarea, select');
  if (!isPress) {
    // Any other key, such as Tab, leads to what is to be pressed.
    const isLetter = event.key.length === 1 && !isField;
    lastLetter = isLetter ? event.timeStamp : Number.NEGATIVE_INFINITY;
  }
  const isSecond = !event.repeat && isSecondPress(event, event.key);
  if (!isPress || event.defaultPrevented || isField || !(isSecond || target.matches?.(PRESSED_BY_KEY))) {
    return;
  }
  // Else the page would scroll.
  event.preventDefault();
  if (!isSecond && !event.repeat && event.timeStamp - lastLetter > TYPING_PAUSE) {
    released = Number.NEGATIVE_INFINITY;
    const { x, y, width, height } = target.getBoundingClientRect();
    const middle = { clientX: x + width / 2, clientY: y + height / 2 };
    const click = new MouseEvent('click', { bubbles: true, cancelable: true, ...middle });
    // Drawings bring what is selected to the front, which takes it out for a moment.
    keepFocus(() => {
      isOfKey = true;
      target.dispatchEvent(click);
      isOfKey = false;
    });
  }
}

/** A click may draw anew what it presses. Those of keys are followed from their start to their end. */
function keepFocusInDrawing({ isTrusted, target }: Event): void {
  if (isTrusted && (target as Element).closest('svg')) {
    const giveBack = rememberFocus();
    // What listens to the click goes first.
    setTimeout(() => {
      if (isFocusLost()) {
        giveBack();
      }
    });
  }
}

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
