import { DOUBLE_PRESS } from '../../core/base/times.data';
import { changedPositionOf, distanceBetween, inputEvents, type Position, SLIP } from './input-events';

/** So far from the first one, in pixels, a finger may land. */
const REACH = 20;

interface Press extends Position {
  /** A key, or how else it was done: by pointing, or by a click alone, as screen readers do. */
  way: string;
  /** What it was on, and all around that. A page that has been left isn't kept for it. */
  within: WeakSet<EventTarget>;
  time: number;
}

let last: Press = { way: '', within: new WeakSet(), pageX: 0, pageY: 0, time: Number.NEGATIVE_INFINITY };
/** What has come, with the press before. */
let arrivals: { elements: WeakSet<EventTarget>; press: Press }[] = [];
/** Whether the finger has come down for a second tap, which nobody is to hear of. */
let isIgnored = false;

const isRecent = ({ time }: Press) => performance.now() - time < DOUBLE_PRESS;

/**
 * For what comes to where the user has pressed: a page, rows, or a layer, and what was below that. The second of two quick
 * presses in the same place, or by the same key, isn't meant for it. Any other one counts at once.
 */
export function noteArrival(elements: readonly Element[]): void {
  arrivals = arrivals.filter(({ press }) => isRecent(press));
  arrivals.push({ elements: new WeakSet(elements), press: last });
}

/** The same for a message, however late it comes: a finger that taps on would close it unread. */
export function noteMessage(box: Element): void {
  if (last.way === 'point') {
    last.time = performance.now();
    noteArrival([box]);
  }
}

/** The same for rows that stand where others did. What he has pressed is still meant in its new place. */
export function noteMoved(list: () => readonly Element[]): void {
  if (isRecent(last) && last.way === 'point') {
    noteArrival(list().filter((element) => !last.within.has(element)));
  }
}

/** Notes the press, and tells whether it is such a second one. */
export function isSecondPress(event: Event, way: string): boolean {
  const path = event.composedPath();
  const press = { way, within: new WeakSet(path), ...changedPositionOf(event), time: performance.now() };
  const isSame = (other: Press) =>
    way === other.way && (way !== 'point' || distanceBetween(press, other) <= REACH);
  const isRepeated = isSame(last);
  last = press;
  return (
    isRepeated &&
    arrivals.some(
      ({ elements, press: first }) =>
        isRecent(first) && isSame(first) && path.some((element) => elements.has(element)),
    )
  );
}

/** The time of a tap counts from its end. A swipe is none: who swipes row after row away means each of them. */
export function noteLifted(event: Event): void {
  last.time =
    distanceBetween(last, changedPositionOf(event)) > SLIP ? Number.NEGATIVE_INFINITY : performance.now();
}

/** To be called before anybody else listens for presses. */
export function ignoreSecondTaps(): void {
  const { start, end } = inputEvents();
  const listen = (type: string, handle: (event: Event) => void) =>
    window.addEventListener(type, handle, true);
  listen(start, (event) => {
    isIgnored = isSecondPress(event, 'point');
  });
  for (const type of [start, end, 'click']) {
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
