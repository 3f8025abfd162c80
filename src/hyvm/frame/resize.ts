import { Framework, level } from '../../core/base';
import { byId, listen, make } from '../../platform/dom';
import type { ZuxNode } from '../../runtime';
import { logError } from './errors';
import { _parseStyleSize, getComponentHeight, getComponentWidth, noteSize } from './size';

type Callback<Argument, Answer> = (argument: Argument) => Answer;
type ResizeRecord = Record<string, unknown>;

interface ResizeEntry {
  id: string;
  callback: Callback<Event, ResizeRecord>;
  postCallback: Callback<ResizeRecord, void>;
  /** Runs for all of them in between. Who measures here, and changes nothing yet, costs no layout of his own. */
  measure?: () => void;
}

/** In the order in which the components came to the page. */
export const RESIZE_CALLBACKS: ResizeEntry[] = [];

let isListening = false;

export function addResizeCallback(
  id: string,
  callback: ResizeEntry['callback'],
  postCallback: ResizeEntry['postCallback'],
  measure?: ResizeEntry['measure'],
): void {
  removeResizeCallback(id);
  RESIZE_CALLBACKS.push({ id, callback, postCallback, measure });
  if (!isListening) {
    isListening = true;
    listen(window, 'resize', resizeAll);
    // An image has its size from then on. Only who captures hears of it.
    document.addEventListener(
      'load',
      ({ target }) => target instanceof HTMLImageElement && shareRoom(),
      true,
    );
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
  const concerned = RESIZE_CALLBACKS.filter(isConcerned);
  const scrolled = new Map<Element, { top: number; left: number }>();
  const records = new Map<ResizeEntry, ResizeRecord>();
  for (const entry of concerned) {
    for (let around = findRoom(entry); around; around = around.parentElement) {
      const { scrollTop: top, scrollLeft: left } = around;
      if (top || left) {
        scrolled.set(around, { top, left });
      }
    }
  }
  for (const entry of concerned) {
    guard('resize.callback', () => records.set(entry, { ...entry.callback(event), event }));
  }
  for (const entries of splitByRoom([...records.keys()])) {
    for (const { measure } of entries) {
      guard('resize.callback', () => measure?.());
    }
    for (const entry of entries) {
      guard('resize.postCallback', () => entry.postCallback(records.get(entry) as ResizeRecord));
    }
  }
  for (const [element, { top, left }] of scrolled) {
    // Setting it may end the page's coasting.
    if (element.scrollTop !== top || element.scrollLeft !== left) {
      element.scrollTo(left, top);
    }
  }
}

const findRoom = ({ id }: ResizeEntry) => byId(id)?.parentElement ?? null;

function guard(name: string, step: () => void): void {
  try {
    step();
  } catch (error) {
    logError('hyvm.component', name, error);
  }
}

/** Who stands beside a group of drawings has what these leave, once they have their room. */
function splitByRoom(entries: readonly ResizeEntry[]): ResizeEntry[][] {
  const parts: ResizeEntry[][] = [[]];
  let last: Element | null = null;
  for (const entry of entries) {
    const room = findRoom(entry);
    if (room !== last && room?.contains(last)) {
      parts.push([]);
    }
    parts.at(-1)?.push(entry);
    last = room;
  }
  return parts;
}

/**
 * A drawing without a height has what the rest of the page leaves. There is no room in closed panels, nor in a page that the
 * user has scrolled, and who goes on scrolling isn't to be held up.
 */
function shareRoom(): void {
  resize(new Event('resize'), (entry) => Boolean(byId(entry.id)?.offsetWidth && !findRoom(entry)?.scrollTop));
}

/** Components come, go and get other texts; what drawings and the layers above the page do takes no room. */
const changes = new MutationObserver((records) => heedChanges(records));

/** For who draws in the middle of such a change: then it is drawn once, at its new size. */
export function heedChanges(records = changes.takeRecords()): void {
  const isOfPage = ({ target }: MutationRecord) => {
    const element = target instanceof Element ? target : target.parentElement;
    return element?.closest('[_computedheight], .zux-node')?.hasAttribute('_computedheight') === false;
  };
  if (records.some(isOfPage)) {
    shareRoom();
  }
}

/** By rulers in the drawings: an empty block is as wide as the drawing, but doesn't change with its height. */
const widths = new ResizeObserver(shareRoom);

/**
 * Notes what size the page's author has asked for, and draws the component again when its room changes. Containers
 * that lay out their children anew tell it by an event that reaches the window, as a turn of the phone does.
 */
export function initHyvmComponent(element: HTMLElement, node: ZuxNode, rerender: () => void): void {
  const { style } = element;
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
  widths.observe(element.appendChild(make('div')));
  changes.observe(document.body, { childList: true, characterData: true, subtree: true });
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
  const show = (former: ResizeRecord) => {
    const isTaller = getComponentHeight(element, node) !== former.height;
    const isWider = getComponentWidth(element, node) !== former.width;
    // What has had no width yet is still to be drawn.
    if (former.width && (isWider || isTaller)) {
      const message = 'Re-rendering component due to a window resize event.';
      Framework.logp(level.INFO, 'hyvm.component', 'postResizeCallback', message);
      rerender();
    }
  };
  addResizeCallback(node.getId(), collapse, show, () => noteSize(element, node));
}
