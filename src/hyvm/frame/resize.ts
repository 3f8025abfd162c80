import { Framework, level } from '../../core/base';
import { byId, listen, make } from '../../platform/dom';
import type { ZuxNode } from '../../runtime';
import { logError } from './errors';
import { noteHeight } from './known-heights';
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

function resizeAll(event: Event): void {
  const { target } = event;
  resize(event, ({ id }) => !(target instanceof Element) || target.contains(byId(id)));
}

/** All components that are concerned give up their room before the first one is measured. The page is shorter then. */
function resize(event: Event, isConcerned: (entry: ResizeEntry) => boolean): void {
  const scrolled = [...document.querySelectorAll('.zux-scrollable')]
    .filter(({ scrollTop }) => scrollTop > 0)
    .map((element) => ({ element, top: element.scrollTop }));
  const records = new Map<ResizeEntry, ResizeRecord>();
  for (const entry of RESIZE_CALLBACKS.filter(isConcerned)) {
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
    // Setting it may end the page's coasting.
    if (element.scrollTop !== top) {
      element.scrollTop = top;
    }
  }
}

/** A drawing without a height has what its neighbours leave, who may come, go or get another height. */
const neighbours = new MutationObserver((records) => {
  for (const { addedNodes } of records) {
    addedNodes.forEach(watch);
  }
  shareAnew(records.map(({ target }) => target));
});
const sizes = new ResizeObserver((entries) => {
  const heights = new Map(entries.map(({ target }) => [target, target.getBoundingClientRect().height]));
  const changed = [...heights.keys()].filter((element) => hasNewWidth(element) || noteHeight(element));
  shareAnew(changed.flatMap((element) => [element, element.parentNode]));
  for (const [element, height] of heights) {
    if (element.getBoundingClientRect().height !== height) {
      // Some panels grow with their drawings. To hear of that within the same frame would be an error.
      sizes.unobserve(element);
      requestAnimationFrame(() => sizes.observe(element));
    }
  }
});

/** Those that share the room would only hear of themselves. */
function watch(neighbour: Node): void {
  if (neighbour instanceof Element && !neighbour.hasAttribute('_relativeheight')) {
    sizes.observe(neighbour);
  }
}

/** For the ruler in a drawing. */
function hasNewWidth({ parentElement: drawing }: Element): boolean {
  const drawn = Number(drawing?.getAttribute('_computedwidth'));
  return drawn > 0 && getContentSize(drawing as HTMLElement).width !== drawn;
}

/** Measures the drawings among the elements and their children. In closed panels there is no room. */
function shareAnew(elements: (Node | null)[]): void {
  resize(new Event('resize'), ({ id }) => {
    const drawing = byId(id);
    return !!drawing?.offsetWidth && (elements.includes(drawing) || elements.includes(drawing.parentElement));
  });
}

/**
 * Notes what size the page's author has asked for, and draws the component again when its room changes. Containers
 * that lay out their children anew tell it by an event that reaches the window, as a turn of the phone does.
 */
export function initHyvmComponent(element: HTMLElement, node: ZuxNode, rerender: () => void): void {
  const { style, parentElement } = element;
  const [width, height] = [_parseStyleSize(style.width), _parseStyleSize(style.height)];
  const isFixed = height > 0;
  if (isFixed) {
    element.setAttribute('_userheight', String(height));
  } else {
    element.setAttribute('_relativeheight', String(_parseStyleSize(style.height, true)));
    style.height = '0';
  }
  if (width > 0 && isFixed) {
    return;
  }
  // A ruler: an empty block is as wide as the drawing, but doesn't change with its height.
  sizes.observe(element.appendChild(make('div')));
  if (!isFixed && parentElement) {
    sizes.unobserve(element);
    neighbours.observe(parentElement, { childList: true });
    [parentElement, ...parentElement.children].forEach(watch);
  }
  const collapse = () => {
    const former = {
      width: Number(element.getAttribute('_computedwidth')),
      height: Number(element.getAttribute('_computedheight')),
    };
    element.removeAttribute('_computedwidth');
    element.removeAttribute('_computedheight');
    if (!isFixed) {
      style.height = '0';
    }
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
