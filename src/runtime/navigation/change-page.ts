import { getValue, perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { ElementSet, listen, resultOf } from '../../platform/dom';
import { displayZuxPage } from '../display/display-page';
import { _createViewContainerElement, setClosedPage } from '../display/layers';
import { log } from '../display/log';
import { getCurrentContainer } from '../display/page-container';
import { loadPage } from '../display/page-files';
import { leaveField } from '../drafts/field';
import { enterByFocus, isFocusLost, nameDocument, rememberFocus } from '../gestures/focus-place';
import { inputEvents } from '../gestures/input-events';
import { noteArrival } from '../gestures/second-tap';
import { endOverdue, NO_ANSWER, type Wait } from '../indicator/wait';
import { processDestroy, separateComponents } from '../render/removal';
import { isTransitionAfterRender } from '../transitions/mode';
import { getTransitionHandler } from '../transitions/registry';
import { getTermsWithin, toExpression } from '../tree/data-change-index';
import { followAgain, stopFollowing } from '../update/data-change-listener';
import type { Direction } from './find-direction';

let closed: AbortController | null = null;
let leftPage: HTMLElement | null = null;
let giveFocusBack = () => {};

/** Shows the page that an action leads to. When that can't be, its view is no longer on top. */
export async function changePage({ page, result }: Direction): Promise<void> {
  try {
    await loadPage(page);
    await replacePage(page, result.getTransitionType(), result.isBackNavigation());
  } catch (error) {
    if (result.isNewViewId()) {
      await new Promise<void>(qiv.vq.internal.controller.ViewHistory.takeBack);
    }
    throw error;
  }
}

/** Without any page the user would be lost, so it is tried again as long as there is no answer. */
export async function showViewOnTop(): Promise<void> {
  const { ViewHistory } = qiv.vq.internal.controller;
  await new Promise<void>((resolve) => ViewHistory.settle(resolve, () => resolve()));
  const view = ViewHistory.peek();
  try {
    if (view) {
      await replacePage(view.zuxPage, '', true);
    }
  } catch (error) {
    if (error !== NO_ANSWER) {
      throw error;
    }
    await showViewOnTop();
  }
}

/** Whether there is no page on the screen, or one that is only there until another one comes in. */
export function isPageLeft(): boolean {
  return getCurrentContainer() === leftPage;
}

async function replacePage(path: string, transition: string, isBack: boolean): Promise<void> {
  closePage();
  if (!isPageLeft()) {
    leavePage();
  }
  await enterPage(path, transition, isBack);
  noteArrival([getCurrentContainer()!]);
  nameDocument(true);
  giveFocusBack = enterByFocus;
}

/** The model is about to leave the page on the screen, which takes no more input and no more values. */
export function closePage(): void {
  if (closed) {
    return;
  }
  closed = new AbortController();
  // Typed while the answer was awaited: it goes out before the model turns to the next page.
  leaveField();
  giveFocusBack = rememberFocus();
  setClosedPage(getCurrentContainer());
  stopFollowing();
  // A touch still tells that the user waits no longer.
  listen(document, inputEvents().end, endOverdue, closed.signal);
}

export function isPageClosed(): boolean {
  return closed !== null;
}

/**
 * For a page that the model has come back to from another flow, with whose scope all values of the page's own went. They
 * are there before the page shows anything new, unless nobody waits for that.
 */
export function regainFlowScope({ signal }: Wait): Promise<void> {
  const [, ...terms] = getTermsWithin('pageFlowScope');
  return new Promise((resolve) => {
    const goOn = () => resolve();
    signal.addEventListener('abort', goOn);
    getValue(terms.map(toExpression), goOn, goOn, true);
  });
}

/** Ends that, unless the components of the page are gone. */
export function reopenPage(): void {
  closed?.abort();
  closed = null;
  setClosedPage(leftPage);
  followAgain(false);
  if (isFocusLost()) {
    giveFocusBack();
  }
  giveFocusBack = () => {};
}

/** The page on the screen has served its time; it stays visible until the next one comes in. */
function leavePage(): void {
  // Published by the popup's script, when a page has used one.
  qiv.vq.internal.zux.closePopups?.();
  const page = getCurrentContainer()!;
  leftPage = page;
  processDestroy(page);
  // The next page may use the same ids. Those of gradients and clips are unique, and drawings need them to the end.
  for (const element of page.querySelectorAll('[id]')) {
    if (!element.closest('defs')) {
      element.removeAttribute('id');
    }
  }
}

async function enterPage(path: string, transition: string, isBack: boolean): Promise<void> {
  if (!getCurrentContainer()) {
    // The first page couldn't be shown.
    await displayZuxPage(path);
    return;
  }
  if (isTransitionAfterRender(false)) {
    const [entering] = await displayZuxPage(path);
    await move(entering, path, transition, isBack);
    return;
  }
  const entering = _createViewContainerElement();
  const displayed = displayZuxPage(path);
  await move(entering, path, transition, isBack);
  await displayed;
}

async function move(entering: HTMLElement, path: string, transition: string, isBack: boolean): Promise<void> {
  const leaving = getCurrentContainer()!;
  const handler = getTransitionHandler(transition);
  zux.transitioning = true;
  perf.start('zux.transitionPage', path);
  if (handler) {
    try {
      await resultOf(handler(new ElementSet(leaving), new ElementSet(entering), isBack));
    } catch (error) {
      log.error(`transition "${transition}" failed: ${error}`);
    }
  } else {
    logInfoResource('ZUXInfoBundle', level.WARNING, 'doNavigation', 'MSG_NOT_TRANSITIONING');
  }
  // Whatever became of the transition, the user sees the new page.
  leaving.remove();
  separateComponents(leaving);
  leftPage = null;
  entering.classList.remove('new', 'showing');
  entering.classList.add('current');
  perf.stop('zux.transitionPage', handler ? 'with transition' : 'no transition');
}
