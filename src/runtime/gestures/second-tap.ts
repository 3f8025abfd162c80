import { DOUBLE_PRESS } from '../../core/base/times.data';
import { inputEvents } from './input-events';

/** So far from the first one, in pixels, a finger may land. */
const REACH = 20;

interface Press {
  /** A key, or how else it was done: by pointing, or by a click alone, as screen readers do. */
  way: string;
  x: number;
  y: number;
  time: number;
}

let last: Press = { way: '', x: 0, y: 0, time: Number.NEGATIVE_INFINITY };
/** What has come, with the press before. */
let arrivals: { elements: readonly Element[]; press: Press }[] = [];
/** Whether the finger has come down for a second tap, which nobody is to hear of. */
let isIgnored = false;

const isRecent = ({ time }: Press) => performance.now() - time < DOUBLE_PRESS;

/**
 * For what comes to where the user has pressed: a page, rows, or a layer, and what was below that. The second of two quick
 * presses in the same place, or by the same key, isn't meant for it. Any other one counts at once.
 */
export function noteArrival(elements: readonly Element[]): void {
  arrivals = arrivals.filter(({ press }) => isRecent(press));
  arrivals.push({ elements, press: last });
}

/** Notes the press, and tells whether it is such a second one. */
export function isSecondPress(event: Event, way: string): boolean {
  const { clientX, clientY } = (event as TouchEvent).changedTouches?.[0] ?? (event as MouseEvent);
  const press = { way, x: clientX, y: clientY, time: performance.now() };
  const isSame = (other: Press) =>
    way === other.way &&
    (way !== 'point' || Math.max(Math.abs(press.x - other.x), Math.abs(press.y - other.y)) <= REACH);
  const isRepeated = isSame(last);
  last = press;
  return (
    isRepeated &&
    arrivals.some(
      ({ elements, press: first }) =>
        isRecent(first) &&
        isSame(first) &&
        elements.some((element) => element.contains(event.target as Node)),
    )
  );
}

/** The time of a tap counts from its end. */
export function noteLifted(): void {
  last.time = performance.now();
}

/** To be called before anybody else listens for presses. */
export function ignoreSecondTaps(): void {
  const { start, end } = inputEvents();
  const listen = (type: string, handle: (event: Event) => void) =>
    window.addEventListener(type, handle, true);
  listen(start, (event) => {
    isIgnored = isSecondPress(event, 'point');
  });
  for (const type of new Set([start, end, 'click'])) {
    listen(type, (event) => {
      if (!isIgnored || (type === 'click' && !event.isTrusted)) {
        return;
      }
      event.stopImmediatePropagation();
      if (type !== 'touchstart' && event.cancelable) {
        // Of a touch, that also keeps the browser from making a click.
        event.preventDefault();
      }
      isIgnored = type !== 'touchend' && type !== 'click';
    });
  }
}
