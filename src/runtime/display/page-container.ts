import { byId } from '../../platform/dom';

/** Holds the pages, and above them the layers. A host page without one may still have to show a message. */
export function bodyPage(): HTMLElement {
  return byId('bodyPage') ?? document.body;
}

export function getCurrentContainer(): HTMLElement | null {
  return document.querySelector<HTMLElement>('.zux-view-container.current');
}

/** The path of the page that the user sees. */
export function getCurrentPageName(): string | undefined {
  return getCurrentContainer()?.getAttribute('data-pageName') ?? undefined;
}
