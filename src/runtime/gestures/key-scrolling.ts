import { listen } from '../../platform/dom';
import { getCurrentContainer } from '../display/page-container';

/** How far a key scrolls what has this height, in pixels. */
const STEPS: Record<string, (height: number) => number> = {
  ArrowDown: () => 40,
  ArrowUp: () => -40,
  PageDown: (height) => height * 0.875,
  PageUp: (height) => height * -0.875,
  End: () => Number.MAX_SAFE_INTEGER,
  Home: () => Number.MIN_SAFE_INTEGER,
};

const USES_KEYS = 'input, textarea, select, button, summary, audio, video, [contenteditable]';

/** The browser itself scrolls only what the focus is in, and a new page begins at its heading. */
function scrollByKey(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, altKey, metaKey, defaultPrevented } = event;
  const step = STEPS[key === ' ' ? (shiftKey ? 'PageUp' : 'PageDown') : key];
  const page = getCurrentContainer();
  if (!step || !page || page.inert || defaultPrevented || ctrlKey || altKey || metaKey) {
    return;
  }
  // A script may send its keys to the document.
  const focused = event.target instanceof Element ? event.target : document.body;
  if (focused.matches(USES_KEYS) || isInScroller(focused)) {
    return;
  }
  const holder = focused.closest('.zux-panelPage') ?? page;
  const content = holder.querySelector('.zux-panelPage-content') ?? page.querySelector('.zux-view');
  if (content) {
    event.preventDefault();
    content.scrollBy({ top: step(content.clientHeight) });
  }
}

/** What overflows by less than a step only has letters that stand out. */
function isInScroller(focused: Element): boolean {
  const around = focused.closest('.zux-scrollable, .zux-view');
  const isScroller = around !== null && around.scrollHeight > around.clientHeight + 40;
  return isScroller || (around?.parentElement ? isInScroller(around.parentElement) : false);
}

// Whoever else wants the key has had it by then.
listen(window, 'keydown', scrollByKey);
