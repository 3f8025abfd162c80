import { HOLD_TIME } from '../../core/base/times.data';
import { listen } from '../../platform/dom';
import { agent } from '../display/agent';
import { type Delegated, splitArguments } from './bind';
import { hasTouch, inputEvents, whenTouchEnds } from './input-events';
import { dropDrags, dropTapsAndHolds, pending } from './pending';

type HoldHandler = (event: Event, element: HTMLElement) => 'consumeTapHold' | void;

/** The handler gets the start event; with "consumeTapHold" the press becomes nothing else. */
export function onTapHold(element: HTMLElement, ...args: Delegated<HoldHandler>): void {
  const { selector, handler } = splitArguments(args);
  let isTouched = false;
  listen(element, inputEvents().start, selector, (event, held) => {
    const hold = {};
    pending.holds.add(hold);
    isTouched = hasTouch();
    whenTouchEnds(held, () => {
      isTouched = false;
      pending.holds.delete(hold);
    });
    setTimeout(() => {
      if (pending.holds.has(hold) && handler(event, held) === 'consumeTapHold') {
        if (agent.type === 'Android') {
          event.preventDefault();
        }
        dropTapsAndHolds();
        dropDrags();
        // Else the browser would press what has appeared under the finger meanwhile.
        whenTouchEnds(event.target as EventTarget, (end) => end.preventDefault());
      }
    }, HOLD_TIME);
  });
  // What presses without a finger holds by this; of a finger's the web view sends one too.
  listen(element, 'contextmenu', selector, (event, held) => {
    const isOpen = !isTouched && !event.defaultPrevented;
    if (isOpen && handler(event, held) === 'consumeTapHold') {
      event.preventDefault();
      dropTapsAndHolds();
      dropDrags();
    }
  });
}
