import { ElementSet } from '../../platform/dom';
import { hideLoadingIndicator, showLoadingIndicator } from '../indicator/loading-indicator';
import { uuid } from '../util/small-helpers';
import { bindAll, type Delegated, type GestureHandler, splitArguments } from './bind';
import { blurFocused, letClickThrough } from './focus';
import { hasTouch, inputEvents } from './input-events';
import { pending } from './pending';

declare module '../../platform/dom/element-set' {
  interface ElementSet {
    /** The handler gets the end event of a press that has become no other gesture. */
    tap(...args: Delegated<GestureHandler>): this;
  }
}

ElementSet.prototype.tap = function (this: ElementSet, ...args) {
  const { selector, handler } = splitArguments(args);
  const { start, end } = inputEvents();
  let press: { event: Event; id: string; element: HTMLElement } | null = null;

  bindAll(this, [start], selector, (event, element) => {
    // Of elements inside one another the innermost is tapped; it comes first.
    if (press?.event !== event) {
      blurFocused();
      press = { event, id: uuid(), element };
      pending.taps.add(press.id);
    }
  });
  bindAll(this, [end], selector, (event, element) => {
    if (press?.element === element && pending.taps.delete(press.id)) {
      // The handler may keep the event from those around it that wait for a hold.
      pending.holds.clear();
      runTap(handler, event, element);
    }
  });
  // Web views that go on sending touch events while they scroll the page cancel only the pointer.
  bindAll(this, ['touchcancel', 'pointercancel'], selector, () => {
    if (press) {
      pending.taps.delete(press.id);
    }
  });
  return this;
};

/** The page takes no other touch while the handler runs, and takes touches again however it ends. */
function runTap(handler: GestureHandler, event: Event, element: HTMLElement): void {
  if (hasTouch()) {
    letClickThrough(event.target);
  }
  showLoadingIndicator();
  try {
    handler(event, element);
  } catch (error) {
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
  } finally {
    hideLoadingIndicator();
  }
}
