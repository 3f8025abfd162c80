import { describeError, forgetAllAnswers, getValue, perf, setContext } from '../../core';
import { type LogLevel, level, logInfoResource } from '../../core/base';
import { type Result, replyTo, run, type Work } from '../../platform/dom';
import { keepWaiting } from '../indicator/wait';

/**
 * Switches the model to the page's bindings. When that fails the page is drawn with what there is; when the page isn't
 * wanted any more, the model stays with another one.
 */
export function switchContext(path: string, signal: AbortSignal): Result {
  return run(switchTo(path, signal));
}

function* switchTo(path: string, signal: AbortSignal): Work<void> {
  if (qiv.vq.environment.profile.mockData) {
    // As a switch does: a page that lacks the same value as the one before would wait for it for ever.
    forgetAllAnswers();
    return;
  }
  yield* set('', 'Blank Page', level.SEVERE, 'MSG_SET_CONTEXT_EMPTY_STRING_FAILED');
  // Also after a refusal: the page would write to the bindings of the one before.
  if (!signal.aborted) {
    // Navigation reads it locally.
    const nothing = () => {};
    getValue('#{applicationScope.configuration.zuxTransitionMode}', nothing, nothing, true);
    yield* set(path, 'New Page', level.WARNING, 'MSG_SET_CONTEXT_FAILED', path);
  }
}

function* set(path: string, label: string, at: LogLevel, key: string, ...names: string[]): Work<void> {
  perf.start(`initContext: ${label}`);
  try {
    yield* replyTo((...callbacks) => setContext(path, ...callbacks));
    keepWaiting();
  } catch (error) {
    logInfoResource('ZUXInfoBundle', at, 'initContext', key, ...names, describeError(error));
  } finally {
    perf.stop(`initContext: ${label}`);
  }
}
