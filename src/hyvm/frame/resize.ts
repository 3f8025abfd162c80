import { Framework, level } from '../../core/base';
import { byId, listen } from '../../platform/dom';
import type { ZuxNode } from '../../runtime';
import { logError } from './errors';
import { _parseStyleSize, getComponentHeight, getComponentWidth, getContentSize } from './size';

type Callback<Argument, Answer> = (argument: Argument) => Answer;
type ResizeRecord = Record<string, unknown>;

interface ResizeEntry {
  id: string;
  callback: Callback<Event, ResizeRecord>;
  postCallback: Callback<ResizeRecord, void>;
}

/** In the order in which the components came to the page. */
export const RESIZE_CALLBACKS: ResizeEntry[] = [];

let isListening = false;

export function addResizeCallback(
  id: string,
  callback: ResizeEntry['callback'],
  postCallback: ResizeEntry['postCallback'],
): void {
  removeResizeCallback(id);
  RESIZE_CALLBACKS.push({ id, callback, postCallback });
  if (!isListening) {
    isListening = true;
    listen(window, 'resize', resizeAll);
  }
}

export function removeResizeCallback(id: string): void {
  const index = RESIZE_CALLBACKS.findIndex((entry) => entry.id === id);
  if (index >= 0) {
    RESIZE_CALLBACKS.splice(index, 1);
  }
}

/** All components that are concerned give up their room before the first one is measured. The page is shorter then. */
function resizeAll(event: Event): void {
  const scrolled = [...document.querySelectorAll('.zux-scrollable')]
    .filter(({ scrollTop }) => scrollTop > 0)
    .map((element) => ({ element, top: element.scrollTop }));
  const records = new Map<ResizeEntry, ResizeRecord>();
  const { target } = event;
  const isInside = ({ id }: ResizeEntry) => !(target instanceof Element) || target.contains(byId(id));
  for (const entry of RESIZE_CALLBACKS.filter(isInside)) {
    try {
      records.set(entry, { ...entry.callback(event), event });
    } catch (error) {
      logError('hyvm.component', 'resize.callback', error);
    }
  }
  for (const [entry, record] of records) {
    try {
      entry.postCallback(record);
    } catch (error) {
      logError('hyvm.component', 'resize.postCallback', error);
    }
  }
  for (const { element, top } of scrolled) {
    element.scrollTop = top;
  }
}

/** What to do when the element has become wider or narrower, whatever the cause. */
const watched = new WeakMap<Element, () => void>();
const observer = new ResizeObserver((entries) => {
  for (const { target } of entries) {
    watched.get(target)?.();
  }
});

/**
 * Notes what size the page's author has asked for, and draws the component again when its room changes. Containers
 * that lay out their children anew tell it by an event that reaches the window, as a turn of the phone does: the
 * component may then get another height, which it never has by itself.
 */
export function initHyvmComponent(element: HTMLElement, node: ZuxNode, rerender: () => void): void {
  const { style } = element;
  const [width, height] = [_parseStyleSize(style.width), _parseStyleSize(style.height)];
  if (height > 0) {
    element.setAttribute('_userheight', String(height));
  } else {
    element.setAttribute('_relativeheight', String(_parseStyleSize(style.height, true)));
    style.height = '0';
  }
  if (width > 0 && height > 0) {
    return;
  }
  watched.set(element, () => {
    const { width } = getContentSize(element);
    const drawn = Number(element.getAttribute('_computedwidth'));
    // In a closed panel there is no width, and before the first drawing none to compare it with.
    if (drawn && width >= 1 && width !== drawn) {
      element.removeAttribute('_computedwidth');
      rerender();
    }
  });
  observer.observe(element);
  const collapse = () => {
    const former = {
      width: Number(element.getAttribute('_computedwidth')),
      height: Number(element.getAttribute('_computedheight')),
    };
    element.removeAttribute('_computedwidth');
    element.removeAttribute('_computedheight');
    style.height = '0';
    return former;
  };
  addResizeCallback(node.getId(), collapse, (former) => {
    const isTaller = getComponentHeight(element, node) !== former.height;
    if (getComponentWidth(element, node) !== former.width || isTaller) {
      const message = 'Re-rendering component due to a window resize event.';
      Framework.logp(level.INFO, 'hyvm.component', 'postResizeCallback', message);
      rerender();
    }
  });
}
