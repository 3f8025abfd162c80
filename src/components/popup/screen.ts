/*
 * Builds the layer behind a popup, with a fresh id by which the popup refers to it. Closing by a
 * tap isn't wired here but in the popup's show().
 */
import { getInfoString } from '../../core/base';
import { listen, make } from '../../platform/dom';
import { uuid } from '../../runtime';

const SWALLOWED = ['click', 'mousedown', 'mousemove', 'mouseup', 'touchstart', 'touchmove', 'touchend'];

/** Dims the page behind a popup and keeps every touch from it. */
export function createScreen(isDismissable: boolean): HTMLElement {
  const screen = make('div', {
    id: uuid(),
    class: 'popupTransparentScreen',
    ...(isDismissable && buttonRole()),
  });
  for (const type of SWALLOWED) {
    listen(screen, type, (event) => {
      // Also prevents the clicks that a browser derives from touches. Other listeners on the
      // screen itself still run.
      event.preventDefault();
      event.stopPropagation();
    });
  }
  return screen;
}

function buttonRole(): Record<string, string | null> {
  const label = getInfoString('ZUXInfoBundle', 'zux_popup_DISMISS_BUTTON_LABEL');
  return { role: 'button', tabindex: '0', 'aria-label': label };
}
