import { perf } from '../../core';
import { Deferred, type ElementSet, listen, type Result } from '../../platform/dom';
import { displayZuxPage } from '../display/display-page';
import { leaveField } from '../drafts/field';
import { inputEvents } from '../gestures/input-events';
import { NO_ANSWER, Wait } from '../indicator/wait';
import { isDesignTime } from '../util/design-time';
import {
  changePage,
  closePage,
  isPageClosed,
  isPageLeft,
  regainFlowScope,
  reopenPage,
  showViewOnTop,
} from './change-page';
import { type Direction, findDirection } from './find-direction';

let isUnderWay = false;
let hasBegun = false;

/** Where Java and scripts lead on. They don't see whether a page is just changing, so theirs waits for its turn. */
const leads: string[] = [];

/**
 * Goes where a component's action leads: an outcome, or a method expression that gives one. When the next page
 * can't be shown the user stays where he was and is told why.
 */
export function doNavigation(action: string): void {
  leads.push(action);
  followLead();
}

/** Shows the page with which the user begins. Once it is there, or can't be shown, it may be left. */
export function beginWith(path: string): Result<ElementSet> {
  return displayZuxPage(path).always(() => {
    hasBegun = true;
    followLead();
  });
}

function followLead(): void {
  if (hasBegun && !isUnderWay && leads.length > 0) {
    navigateTo(leads.shift() as string);
  }
}

/** Does the same for a tap, which counts only for a page that stands. Resolves when the page has changed or stays. */
export function navigateTo(action: string): Result {
  return navigate(action, (viewId, signal) => findDirection(action, viewId, signal));
}

function navigate(
  label: string,
  find: (viewId: string, signal: AbortSignal) => Promise<Direction | null>,
): Result {
  const over = new Deferred();
  const { ViewHistory } = qiv.vq.internal.controller;
  // A design tool shows a page outside of any flow.
  const from = isDesignTime() ? null : ViewHistory.peek();
  // One at a time: a long wait uncovers the old page, whose buttons no longer count.
  if (isUnderWay || !from) {
    return over.resolve();
  }
  isUnderWay = true;
  const direction = new Deferred<Direction | null>();
  const wait = new Wait(() => {
    ViewHistory.giveUp();
    direction.reject(NO_ANSWER);
  });
  const end = () =>
    wait.end(() => {
      isUnderWay = zux.transitioning = false;
      reopenPage();
      perf.stop('zux.doNavigation');
      over.resolve();
      followLead();
    });
  const stay = async (reason?: unknown) => {
    report(reason);
    // The way may have led out of the flow that the page belongs to: then nothing on it counts any more.
    if (ViewHistory.peek() !== from || isPageLeft()) {
      zux.transitioning = true;
      await showViewOnTop().catch((error) => String(error) !== String(reason) && report(error));
    } else if (isPageClosed() && !wait.signal.aborted) {
      await regainFlowScope(wait);
    }
    end();
    if (isPageLeft()) {
      tryAgainOnTouch();
    }
  };
  // What is being typed belongs to this page; where to go may depend on it.
  leaveField();
  perf.start('zux.doNavigation', String(label));
  find(from.viewId, wait.signal).then(
    (found) => void direction.resolve(found),
    (error) => void direction.reject(error),
  );
  // Within the tap that has given it up: that may lead to another page.
  direction.fail(stay).done((found) => (found ? changePage(found).then(end, stay) : stay()));
  return over;
}

/** Called by the navigation controller before the model turns to the scope of another page flow. */
export function leavePageFlow(): void {
  if (isUnderWay) {
    closePage();
  }
}

/** What is still on the screen is over, and leads nowhere: the user would be lost there. */
function tryAgainOnTouch(): void {
  const touched = new AbortController();
  const again = () => {
    touched.abort();
    if (isPageLeft()) {
      navigate('again', () => Promise.resolve(null));
    }
  };
  listen(document, inputEvents().end, again, touched.signal);
}

function report(error: unknown): void {
  if (error && error !== NO_ANSWER) {
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
  }
}
