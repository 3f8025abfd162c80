import { addBatchDataChangeListener, perf } from '../../core';
import { whenStyleSheetsSettled } from '../../core/base';
import { all, Deferred, ElementSet, type Result, resultOf } from '../../platform/dom';
import { nameDocument } from '../gestures/focus-place';
import { hideLoadingIndicatorOnlyIfFirstTime } from '../indicator/loading-indicator';
import { keepWaiting, NO_ANSWER, Wait } from '../indicator/wait';
import { renderAndStart } from '../render/queues';
import { restoreReadingPlace } from '../render/reading-place';
import { loadTagCode } from '../tags/includes';
import { checkPage } from '../tags/page-check';
import { CORE_NAMESPACE } from '../tags/tag-names';
import type { ZuxTag } from '../tags/zux-tag';
import { isTransitionAfterRender } from '../transitions/mode';
import type { ZuxNode } from '../tree/zux-node';
import { enterCriticalSection, leaveCriticalSection, runWhenFree } from '../update/critical-section';
import { handleBatchDataChangeListener } from '../update/data-change-listener';
import { isDesignTime } from '../util/design-time';
import { loadBundle } from '../util/el-values';
import { serialResolve } from '../util/serial-resolve';
import { switchContext } from './binding-context';
import { buildPage } from './build-page';
import { includeFeatureFiles } from './feature-includes';
import { _createViewContainerElement } from './layers';
import { loadMockModel } from './mock-model';
import { loadPage } from './page-files';
import { timed } from './timed';

let isFirstPage = true;

/**
 * Draws a page. Resolves with its container once the components have started: the first page is then "current",
 * a later one waits for its transition. When the page can't be drawn the result is rejected, and the page on the
 * screen stays.
 */
export function displayZuxPage(path: string): Result<ElementSet> {
  const displayed = new Deferred<ElementSet>();
  const wait = new Wait(() => displayed.reject(NO_ANSWER), 'covered', hideLoadingIndicatorOnlyIfFirstTime);
  runWhenFree(display, path, displayed, wait.signal);
  return displayed.always(() => wait.end());
}

async function display(path: string, displayed: Deferred<ElementSet>, signal: AbortSignal): Promise<void> {
  if (signal.aborted) {
    return;
  }
  enterCriticalSection();
  perf.start('zux.GetPagetInitContext', path);
  // Left when the page is built, or as soon as nobody waits for it any more.
  const section = new Deferred();
  section.done(() => {
    perf.stop('zux.GetPagetInitContext', path);
    leaveCriticalSection();
  });
  displayed.fail(() => section.resolve());
  try {
    const root = await preparePage(path, signal);
    if (!signal.aborted) {
      buildPage(root).done((node) => place(path, node, displayed));
    }
  } catch (error) {
    displayed.reject(error);
  }
  section.resolve();
}

async function preparePage(path: string, signal: AbortSignal): Promise<ZuxTag> {
  addBatchDataChangeListener(handleBatchDataChangeListener);
  const isInContext = all([
    loadMockModel().then(() => switchContext(path || 'nopage', signal)),
    includeFeatureFiles(),
  ]);
  const root = await loadPage(path);
  // While the model is asked, the page gets ready to use the answers.
  const answers = resultOf(isInContext.then(() => loadBundles(root, signal)));
  await all([
    answers,
    loadTagCode(root, answers),
    // Components measure themselves when they start.
    whenStyleSheetsSettled(),
  ]);
  checkPage(path, root);
  return root;
}

async function loadBundles(root: ZuxTag, signal: AbortSignal): Promise<void> {
  perf.start('zux.loadBundles');
  const tags = isDesignTime() ? [] : root.findTags(CORE_NAMESPACE, 'loadBundle');
  await serialResolve(tags, (tag) =>
    signal.aborted
      ? undefined
      : loadBundle(tag.getAttribute('basename') ?? '', tag.getAttribute('var') ?? '')?.done(keepWaiting),
  );
  perf.stop('zux.loadBundles');
}

function place(path: string, root: ZuxNode, displayed: Deferred<ElementSet>): void {
  if (displayed.state() !== 'pending') {
    return;
  }
  try {
    displayed.resolve(placePage(path, root));
  } catch (error) {
    displayed.reject(error);
  }
}

function placePage(path: string, root: ZuxNode): ElementSet {
  const container = renderAndStart(() => {
    const page = timed('zux.render', () => root.renderNode());
    const container = findContainer();
    container.setAttribute('data-pageName', path);
    container.replaceChildren(...(page ?? []));
    if (isFirstPage) {
      container.classList.replace('new', 'current');
      isFirstPage = false;
      nameDocument(true);
    }
    return container;
  });
  restoreReadingPlace();
  return new ElementSet(container);
}

function findContainer(): HTMLElement {
  if (isTransitionAfterRender(isFirstPage) || isFirstPage) {
    return _createViewContainerElement();
  }
  // The placeholder that is already coming in.
  const containers = document.querySelectorAll<HTMLElement>('.zux-view-container');
  return containers[containers.length - 1];
}
