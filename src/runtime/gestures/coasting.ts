import { SCROLL_PAUSE } from '../../core/base/times.data';
import { changedPositionOf, distanceBetween, type Position, SLIP } from './input-events';

let start: Position = { pageX: 0, pageY: 0 };
/** When a finger was last seen to move the page, or the page to go on by itself. */
let moved = Number.NEGATIVE_INFINITY;
let area: Node | null = null;
/** The fingers that have stopped it and are still down. */
const stopping = new Set<number>();

/** A finger that stops a coasting page means nothing that it meets there: no component hears of it. */
export function followCoasting(): void {
  const options = { capture: true, passive: true };
  window.addEventListener('scroll', followScroll, options);
  for (const type of ['touchstart', 'touchmove', 'touchend', 'touchcancel'] as const) {
    window.addEventListener(type, followTouch, { capture: true });
  }
}

/** Scripts scroll as well. */
function followScroll({ target, timeStamp }: Event): void {
  if (timeStamp - moved <= SCROLL_PAUSE) {
    moved = timeStamp;
    area = target as Node;
  }
}

function followTouch(event: TouchEvent): void {
  const { type, target, timeStamp } = event;
  // Scripts may raise touches without any.
  const fingers = Array.from(event.changedTouches ?? [], ({ identifier }) => identifier);
  if (type === 'touchstart') {
    const isStopping = timeStamp - moved <= SCROLL_PAUSE && area?.contains(target as Node);
    for (const finger of fingers) {
      stopping.delete(finger);
      if (isStopping) {
        stopping.add(finger);
      }
    }
    start = changedPositionOf(event);
    area = null;
  } else if (distanceBetween(start, changedPositionOf(event)) > SLIP) {
    moved = timeStamp;
  }
  if (fingers.some((finger) => stopping.has(finger))) {
    event.stopImmediatePropagation();
    if (type === 'touchend') {
      // Not every web view knows that there is nothing to click.
      event.preventDefault();
    }
  }
}
