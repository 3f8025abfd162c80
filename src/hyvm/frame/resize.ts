import { Framework, level } from '../../core/base';
import { byId, listen, make } from '../../platform/dom';
import type { ZuxNode } from '../../runtime';
import { logError } from './errors';
import { findRooms, hasOther, isOther, noteRooms } from './room';
import { _parseStyleSize, forgetSize, getComponentHeight, getComponentWidth, noteSize } from './size';

type ResizeRecord = Record<string, unknown>;

interface ResizeEntry {
  id: string;
  callback?: ((event: Event) => unknown) | null;
  postCallback?: ((record: ResizeRecord) => void) | null;
  /** Only drawings have it. It runs for all of them in between: who measures here, and changes nothing yet, costs no layout. */
  measure?: () => void;
}

/** In the order in which the components came to the page. */
export const RESIZE_CALLBACKS: ResizeEntry[] = [];

/** Whether drawings have come that weren't measured with the others yet. */
let hasNew = false;

export function addResizeCallback(
  id: string,
  callback?: ResizeEntry['callback'],
  postCallback?: ResizeEntry['postCallback'],
): void {
  addEntry({ id, callback, postCallback });
}

function addEntry(entry: ResizeEntry): void {
  removeResizeCallback(entry.id);
  RESIZE_CALLBACKS.push(entry);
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

// After the containers, which may lay themselves out anew.
listen(window, 'resize', resizeAll);
// What a script raises on an element may not bubble.
const hearQuiet = (event: Event) => event.bubbles || event.target === window || resizeAll(event);
window.addEventListener('resize', hearQuiet, true);

/** All components that are concerned give up their room before the first one is measured. The page is shorter then. */
function resize(event: Event, isConcerned: (entry: ResizeEntry) => boolean): void {
  const concerned = RESIZE_CALLBACKS.filter(isConcerned);
  const rooms = findRooms(RESIZE_CALLBACKS.map(({ id }) => id));
  const places = Array.from(rooms, (room) => ({ room, top: room.scrollTop, left: room.scrollLeft }));
  const records = new Map<ResizeEntry, ResizeRecord>();
  for (const entry of concerned) {
    guard('resize.callback', () => {
      records.set(entry, Object.assign(Object(entry.callback?.(event)), { event }));
    });
  }
  for (const entries of splitByRoom([...records.keys()])) {
    for (const { measure } of entries) {
      guard('resize.callback', () => measure?.());
    }
    for (const entry of entries) {
      guard('resize.postCallback', () => entry.postCallback?.(records.get(entry) as ResizeRecord));
    }
  }
  for (const { room, top, left } of places) {
    // Setting it may end the page's coasting.
    if (room.scrollTop !== top || room.scrollLeft !== left) {
      room.scrollTo(left, top);
    }
  }
  // Others may share the room of those that a container has told.
  if (!(event.target instanceof Element)) {
    noteRooms(rooms);
  }
}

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
    const room = byId(entry.id)?.parentElement ?? null;
    if (room !== last && room?.contains(last)) {
      parts.push([]);
    }
    parts.at(-1)?.push(entry);
    last = room;
  }
  return parts;
}

/**
 * A drawing without a height has what the rest of the page leaves, and is measured anew when that may have changed. Who draws
 * in the middle of such a change asks for it before: then it is drawn once, at its new size.
 */
export function heedChanges(changed: readonly { target: unknown }[] = changes.takeRecords()): void {
  if (!hasNew && !hasOther(changed)) {
    return;
  }
  hasNew = false;
  resize(new Event('resize'), ({ id, measure }) => {
    const element = measure && byId(id);
    // There is no room in closed panels, nor in a page that the user has scrolled.
    if (!element?.offsetWidth) {
      return false;
    }
    return element.hasAttribute('_userheight') ? isOther(element) : !element.parentElement?.scrollTop;
  });
}

const changes: MutationObserver = new MutationObserver(heedChanges);

/** By rulers in the drawings: an empty block is as wide as the drawing, but doesn't change with its height. */
const widths = new ResizeObserver(heedChanges);

// An image has its size from when it is loaded, and a page that was scrolled may be back at its top. Only who captures hears of it.
for (const type of ['load', 'scroll']) {
  document.addEventListener(type, (event) => heedChanges([event]), true);
}

/**
 * Notes what size the page's author has asked for, and draws the component again when its room changes. Containers
 * that lay out their children anew tell it by an event that reaches the window, as a turn of the phone does.
 */
export function initHyvmComponent(
  element: HTMLElement,
  node: ZuxNode,
  rerender: (element: HTMLElement, node: ZuxNode) => void,
): void {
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
    forgetSize(element);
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
      rerender(element, node);
    }
  };
  hasNew = true;
  addEntry({
    id: node.getId(),
    callback: collapse,
    postCallback: show,
    measure: () => noteSize(element, node),
  });
}
