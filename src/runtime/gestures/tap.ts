import { listen } from '../../platform/dom';
import { leaveFocused } from '../drafts/field';
import { hideLoadingIndicator, showLoadingIndicator } from '../indicator/loading-indicator';
import { holdPage } from '../update/critical-section';
import { type Delegated, type GestureHandler, splitArguments } from './bind';
import { isPressItself, letClickThrough } from './clicks';
import { focusPressed } from './focus-place';
import { changedPositionOf, distanceBetween, inputEvents, SLIP, whenTouchEnds } from './input-events';
import { pending } from './pending';

/**
 * The handler gets the end event of a press that has become no other gesture, or the click of what presses without a
 * finger or a mouse.
 */
export function onTap(element: HTMLElement, ...args: Delegated<GestureHandler>): void {
  const { selector, handler } = splitArguments(args);
  let press: { event?: Event } = {};

  listen(element, inputEvents().start, selector, (event, tapped) => {
    // Of elements inside one another the innermost is tapped; it comes first.
    if (press.event === event || (event as MouseEvent).button > 0) {
      return;
    }
    pending.taps.delete(press);
    leaveFocused();
    const tap = { event };
    press = tap;
    pending.taps.add(tap);
    whenTouchEnds(tapped, (end) => {
      const isTap = pending.taps.delete(tap) && end.type === inputEvents().end;
      // Not every web view tells that it has scrolled the page meanwhile.
      if (isTap && !(distanceBetween(changedPositionOf(event), changedPositionOf(end)) > SLIP)) {
        // The handler may keep the event from those around it that wait for a hold.
        pending.holds.clear();
        runTap(handler, end, tapped);
      }
    });
  });
  listen(element, 'click', selector, (event, tapped) => {
    if (press.event !== event && isPressItself(event)) {
      press = { event };
      leaveFocused();
      runTap(handler, event, tapped);
    }
  });
}

/** The page takes no other touch while the handler runs, and takes touches again however it ends. */
function runTap(handler: GestureHandler, event: Event, element: HTMLElement): void {
  letClickThrough(event.target);
  focusPressed(event);
  showLoadingIndicator();
  try {
    holdPage(() => handler(event, element));
  } catch (error) {
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
  } finally {
    hideLoadingIndicator();
  }
}
