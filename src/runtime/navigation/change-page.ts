import { perf } from '../../core';
import { level, logInfoResource } from '../../core/base';
import { ElementSet, resultOf } from '../../platform/dom';
import { displayZuxPage } from '../display/display-page';
import { log } from '../display/log';
import { _createViewContainerElement, getCurrentContainer } from '../display/page-container';
import { processDestroy } from '../render/removal';
import { isTransitionAfterRender } from '../transitions/mode';
import { getTransitionHandler } from '../transitions/registry';

/** The page on the screen has served its time; it stays visible until the next one comes in. */
export function leavePage(): void {
  // Published by the popup's script, when a page has used one.
  const { closePopups } = qiv.vq.internal.zux as { closePopups?(): void };
  closePopups?.();
  const page = getCurrentContainer()!;
  processDestroy(page);
  // The next page may use the same ids.
  for (const element of page.querySelectorAll('[id]')) {
    element.removeAttribute('id');
  }
}

export async function enterPage(path: string, transition: string, isBack: boolean): Promise<void> {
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
  entering.classList.remove('new', 'showing');
  entering.classList.add('current');
  perf.stop('zux.transitionPage', handler ? 'with transition' : 'no transition');
}
