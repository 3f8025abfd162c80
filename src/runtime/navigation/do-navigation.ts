import { perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { Deferred } from '../../platform/dom';
import { blurFocused } from '../gestures/focus';
import { NO_ANSWER, Wait } from '../indicator/wait';
import { changePage, isPageLeft, showViewOnTop } from './change-page';
import { type Direction, findDirection } from './find-direction';

let isUnderWay = false;

/**
 * Goes where a component's action leads: an outcome, or a method expression that gives one. When the next page
 * can't be shown the user stays where he was and is told why.
 */
export function doNavigation(action: string): void {
  navigateTo(action);
}

/** The older name. */
export function deprecatedDoNavigation(action: string): void {
  const names = ['zux.doNavigation', 'qiv.vq.api.zux.doNavigation'];
  logInfoResource('ZUXInfoBundle', level.WARNING, 'doNavigation', 'MSG_DEPRECATED', ...names);
  doNavigation(action);
}

/** Does the same, and resolves when the page has changed or stays. */
export async function navigateTo(action: string): Promise<void> {
  const { ViewHistory } = qiv.vq.internal.controller;
  const from = ViewHistory.peek();
  // One at a time: a long wait uncovers the old page, whose buttons no longer count.
  if (isUnderWay || !from) {
    return;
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
      perf.stop('zux.doNavigation');
    });
  /** The way to the next page may have led out of the flow that the page belongs to: then nothing on it counts. */
  const stay = async () => {
    if (ViewHistory.peek() !== from || isPageLeft()) {
      zux.transitioning = true;
      await showViewOnTop().catch(report);
    }
    end();
  };
  // What is being typed belongs to this page; where to go may depend on it.
  blurFocused();
  perf.start('zux.doNavigation', String(action));
  findDirection(action, from.viewId, () => direction.state() === 'pending').then(
    (found) => void direction.resolve(found),
    (error) => void direction.reject(error),
  );
  let staying: Promise<void> | undefined;
  // Within the tap that has given it up: that may lead to another page.
  direction.fail(() => {
    staying = stay();
  });
  try {
    const found = await direction;
    if (!found) {
      await stay();
      return;
    }
    await changePage(found);
    end();
  } catch (error) {
    report(error);
    await (staying ?? stay());
  }
}

function report(error: unknown): void {
  if (error !== NO_ANSWER) {
    qiv.vq.internal.zux.errorHandlerImpl(null, error);
  }
}
