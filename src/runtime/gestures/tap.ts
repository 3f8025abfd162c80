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
  let current: { id: string; element: HTMLElement } | null = null;

  bindAll(this, [start], selector, (_event, element) => {
    blurFocused();
    current = { id: uuid(), element };
    pending.taps.add(current.id);
  });
  bindAll(this, [end], selector, (event, element) => {
    const isTap = current?.element === element && pending.taps.delete(current.id);
    current = null;
    if (isTap) {
      runTap(handler, event, element);
    }
  });
  bindAll(this, ['touchcancel'], selector, () => {
    if (current) {
      pending.taps.delete(current.id);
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
