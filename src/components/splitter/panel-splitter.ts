import { make } from '../../platform/dom';
import {
  getClientState,
  getTextValue,
  type Renderer,
  refreshInPlace,
  setClientState,
  withUpkeep,
  type ZuxNode,
  ZuxNodeChangeResult,
} from '../../runtime';
import { keepState, readState } from '../common';
import { createNavigator, layOut } from './navigator';
import { getOrientation } from './orientation';
import { partsOf } from './parts';
import { isWaitingForSelection, selectPanel } from './select-panel';
import { switchPanel } from './switch-panel';

type ScrollPosition = Pick<Element, 'scrollLeft' | 'scrollTop'>;
const SCROLLING = ['navLandscape', 'navPortrait', 'content'] as const;
type ScrollPositions = Record<(typeof SCROLLING)[number], ScrollPosition | null>;

/** Shows one of its panels at a time, with what leads to them beside it or, on narrow pages, behind a button. */
export const panelSplitter: Renderer<HTMLElement> = {
  createChildrenNodes(node) {
    if (isWaitingForSelection(node)) return true;
    selectPanel(node);
    node.createStampedChildren(null, ['navigator']);
    return true;
  },

  create: withUpkeep(createSplitter, { refresh: switchPanel }),

  postDisplay(splitter, node) {
    const parts = partsOf(splitter);
    const positions = readState<ScrollPositions>(getClientState, node.getId());
    for (const name of SCROLLING) Object.assign(parts[name] ?? {}, positions[name]);
  },

  preDestroy([splitter], node) {
    const parts = partsOf(splitter);
    const read = (area?: HTMLElement) =>
      area ? { scrollLeft: area.scrollLeft, scrollTop: area.scrollTop } : null;
    const positions: ScrollPositions = {
      navLandscape: read(parts.navLandscape),
      navPortrait: read(parts.navPortrait),
      content: read(parts.content),
    };
    keepState(setClientState, node.getId(), positions);
  },

  updateChildren(node, change) {
    const isSwitched = change.hasChanged('selectedItem') && selectPanel(node);
    if (!change.hasChanged('selectedItem') || change.getSize() > 1) return ZuxNodeChangeResult.RERENDER;
    return isSwitched ? ZuxNodeChangeResult.REFRESH : ZuxNodeChangeResult.NONE;
  },

  refresh: refreshInPlace,
};

function createSplitter(node: ZuxNode): HTMLElement {
  const [panel] = node.renderSubNodes();
  const navigator = node.renderSubNodes('navigator');
  const content = make(
    'div',
    { class: 'zux-panelSplitter_contentContainer zux-scrollable', role: 'contentinfo' },
    panel,
  );
  const inner = make('div', { class: 'zux-panelSplitter_inner' }, content);
  const title = getTextValue(node.getAttribute('shortDesc'));
  const splitter = make('div', { title, 'data-orientation': getOrientation() }, inner);
  if (navigator.length) {
    inner.append(...createNavigator(node, navigator));
    layOut(splitter, node);
  } else {
    content.classList.add('zux-noNavigation');
  }
  return splitter;
}
