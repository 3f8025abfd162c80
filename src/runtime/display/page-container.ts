import { make } from '../../platform/dom';
import { bodyPage, shareInput } from './layers';

/** A container that the user doesn't see yet. */
export function _createViewContainerElement(): HTMLElement {
  const container = make('div', { class: 'zux-view-container new' });
  bodyPage().append(container);
  shareInput();
  return container;
}

export function getCurrentContainer(): HTMLElement | null {
  return document.querySelector<HTMLElement>('.zux-view-container.current');
}

/** The path of the page that the user sees. */
export function getCurrentPageName(): string | undefined {
  return getCurrentContainer()?.getAttribute('data-pageName') ?? undefined;
}
