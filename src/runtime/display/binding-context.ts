import { describeError, forgetAllAnswers, getValue, perf, setContext } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { Deferred, type Result } from '../../platform/dom';

/**
 * Switches the model to the page's bindings. When that fails the page is drawn with what there is; when the page isn't
 * wanted any more, the model stays with another one.
 */
export function switchContext(path: string, signal: AbortSignal): Result {
  const over = new Deferred();
  if (qiv.vq.environment.profile.mockData) {
    // As a switch does: a page that lacks the same value as the one before would wait for it for ever.
    forgetAllAnswers();
    return over.resolve();
  }
  const finish = (label: string) => {
    perf.stop(label);
    over.resolve();
  };
  const report = (at: typeof level.SEVERE | typeof level.WARNING, key: string, ...args: unknown[]) =>
    logInfoResource('ZUXInfoBundle', at, 'initContext', key, ...args);

  const toPage = () => {
    perf.stop('initContext: Blank Page');
    if (signal.aborted) {
      return;
    }
    perf.start('initContext: New Page');
    // Navigation reads it locally.
    const nothing = () => {};
    getValue('#{applicationScope.configuration.zuxTransitionMode}', nothing, nothing, true);
    setContext(
      path,
      () => finish('initContext: New Page'),
      (_request, error) => {
        report(level.WARNING, 'MSG_SET_CONTEXT_FAILED', path, describeError(error));
        finish('initContext: New Page');
      },
    );
  };
  perf.start('initContext: Blank Page');
  setContext('', toPage, (_request, error) => {
    report(level.SEVERE, 'MSG_SET_CONTEXT_EMPTY_STRING_FAILED', describeError(error));
    finish('initContext: Blank Page');
  });
  return over;
}
