import { ElementSet } from '../../platform/dom';
import { agent } from '../display/agent';
import { uuid } from '../util/small-helpers';
import { bindAll, type Delegated, splitArguments } from './bind';
import { hasTouch, inputEvents, whenTouchEnds } from './input-events';
import { dropDrags, dropTapsAndHolds, pending } from './pending';

type HoldHandler = (event: Event, element: HTMLElement) => 'consumeTapHold' | void;

declare module '../../platform/dom/element-set' {
  interface ElementSet {
    /** The handler gets the start event; with "consumeTapHold" the press becomes nothing else. */
    tapHold(...args: Delegated<HoldHandler>): this;
  }
}

const HOLD_TIME = 800;

ElementSet.prototype.tapHold = function (this: ElementSet, ...args) {
  const { selector, handler } = splitArguments(args);
  let isTouched = false;
  bindAll(this, [inputEvents().start], selector, (event, element) => {
    const id = uuid();
    pending.holds.add(id);
    isTouched = hasTouch();
    whenTouchEnds(element, () => {
      isTouched = false;
      pending.holds.delete(id);
    });
    setTimeout(() => {
      if (pending.holds.has(id) && handler(event, element) === 'consumeTapHold') {
        if (agent.type === 'Android') {
          event.preventDefault();
        }
        dropTapsAndHolds();
        dropDrags();
        // Else the browser would press what has appeared under the finger meanwhile.
        whenTouchEnds(event.target as EventTarget, (end) => end.preventDefault());
      }
      pending.holds.delete(id);
    }, HOLD_TIME);
  });
  // What presses without a finger holds by this; of a finger's the web view sends one too.
  bindAll(this, ['contextmenu'], selector, (event, element) => {
    const isOpen = !isTouched && !event.defaultPrevented;
    if (isOpen && handler(event, element) === 'consumeTapHold') {
      event.preventDefault();
      dropTapsAndHolds();
      dropDrags();
    }
  });
  return this;
};
