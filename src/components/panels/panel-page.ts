import { make } from '../../platform/dom';
import {
  arrangeChildren,
  getClientState,
  type Renderer,
  setClientState,
  withUpkeep,
  type ZuxNode,
} from '../../runtime';
import { keepState, readState } from '../common';

export const panelPage: Renderer<HTMLElement> = {
  create: withUpkeep(
    (node: ZuxNode) => {
      const content = make(
        'div',
        { class: 'zux-panelPage-content zux-scrollable' },
        ...node.renderSubNodes(),
      );
      return make('div', null, createHeader(node), content, createFooter(node));
    },
    { findScroller: contentOf, arrange: (page, node) => arrangeChildren(contentOf(page), node) },
  ),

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
  return page.querySelector<HTMLElement>('.zux-panelPage-content') ?? page;
}
