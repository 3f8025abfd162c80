import { KEYBOARD_TIME } from '../../core/base/times.data';
import { listen } from '../../platform/dom';

let width = 0;
let orientation: 'portrait' | 'landscape';
/** Runs from when a field loses the focus until the keyboard has gone. */
let leaving: ReturnType<typeof setTimeout> | undefined;

/** That of the page. A keyboard makes it lower, and is no turn. */
export function getOrientation(): 'portrait' | 'landscape' {
  const { offsetWidth, offsetHeight } = document.body;
  const hasKeyboard = isField(document.activeElement) || leaving !== undefined;
  if (!hasKeyboard || offsetWidth !== width) {
    width = offsetWidth;
    orientation = offsetWidth < offsetHeight ? 'portrait' : 'landscape';
  }
  return orientation;
}

/** Calls back each time when the page may have turned. */
export function watchOrientation(look: () => void): void {
  // One listener for all splitters, also for the "resize" events that containers raise on what they show anew.
  listen(window, 'resize', look);
  listen(document, 'focusout', ({ target }) => {
    if (isField(target as Element)) {
      clearTimeout(leaving);
      leaving = setTimeout(() => {
        leaving = undefined;
        look();
      }, KEYBOARD_TIME);
    }
  });
  getOrientation();
}

function isField(element: Element | null): boolean {
  return element?.matches('input, textarea') ?? false;
}
