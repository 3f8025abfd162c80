import { listen, make } from '../../platform/dom';
import {
  getClientState,
  getCurrentContainer,
  type Renderer,
  setClientState,
  type ZuxNode,
} from '../../runtime';
import { keepState, readState } from '../common';

export const panelPage: Renderer<HTMLElement> = {
  create(node) {
    const content = make('div', { class: 'zux-panelPage-content zux-scrollable' }, ...node.renderSubNodes());
    return make('div', null, createHeader(node), content, createFooter(node));
  },

  findScroller: contentOf,
  laysSideBySide: true,

  postDisplay(page, node) {
    Object.assign(contentOf(page), readState(getClientState, node.getId()));
  },

  preDestroy([page], node) {
    const { scrollLeft, scrollTop } = contentOf(page);
    keepState(setClientState, node.getId(), { scrollLeft, scrollTop });
  },
};

function createHeader(node: ZuxNode): HTMLElement | null {
  const title = node.renderSubNodes('header');
  const primary = node.renderSubNodes('primary');
  const secondary = node.renderSubNodes('secondary');
  if (title.length + primary.length + secondary.length === 0) return null;
  const isBack = primary.length === 1 && primary[0].classList.contains('zux-commandButton-back');
  return make(
    'div',
    { class: `zux-panelPage-header${isBack ? ' zux-panelPage-header-primaryIsBack' : ''}` },
    make('section', { class: 'zux-panelPage-header-appIcon' }),
    title.length
      ? make('div', { role: 'heading', 'aria-level': '1', class: 'zux-panelPage-facet-header' }, ...title)
      : null,
    primary.length ? make('section', { class: 'zux-panelPage-facet-primary' }, ...primary) : null,
    secondary.length ? make('section', { class: 'zux-panelPage-facet-secondary' }, ...secondary) : null,
  );
}

function createFooter(node: ZuxNode): HTMLElement | null {
  const footer = node.renderSubNodes('footer');
  if (!footer.length) return null;
  return make(
    'footer',
    { class: 'zux-panelPage-footer' },
    make('div', { class: 'zux-panelPage-facet-footer' }, ...footer),
  );
}

function contentOf(page: HTMLElement): HTMLElement {
  return page.querySelector<HTMLElement>(':scope > .zux-panelPage-content')!;
}

/** How far a key scrolls what has this height, in pixels. */
const STEPS: Record<string, (height: number) => number> = {
  ArrowDown: () => 40,
  ArrowUp: () => -40,
  PageDown: (height) => height * 0.875,
  PageUp: (height) => height * -0.875,
  End: () => Number.MAX_SAFE_INTEGER,
  Home: () => Number.MIN_SAFE_INTEGER,
};

/** The browser itself scrolls only what the focus is in, and a new page begins at its heading. */
function scrollByKey(event: KeyboardEvent): void {
  const { key, shiftKey, ctrlKey, altKey, metaKey, defaultPrevented } = event;
  const page = getCurrentContainer();
  const content = page?.querySelector<HTMLElement>('.zux-panelPage-content');
  const step = STEPS[key === ' ' ? (shiftKey ? 'PageUp' : 'PageDown') : key];
  const target = event.target as Element;
  const isTaken = defaultPrevented || target.matches('input, textarea, select, button, [contenteditable]');
  if (
    !step ||
    !content ||
    page?.inert ||
    isTaken ||
    ctrlKey ||
    altKey ||
    metaKey ||
    content.contains(target)
  ) {
    return;
  }
  event.preventDefault();
  content.scrollBy({ top: step(content.clientHeight) });
}

// Whoever else wants the key has had it by then.
listen(window, 'keydown', scrollByKey);
