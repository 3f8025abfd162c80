import { _getClientStateMap } from '../display/client-state';
import { getPageRootNode } from '../tree/page-root';
import { copyPlace, findIn } from '../tree/successor';
import { type ElementPlace, elementAt, findElementPlace, followElement } from './follow-element';

const STOPS = 'a[href], input, textarea, select, [tabindex="0"]';
const FIELDS = 'input, textarea, select';
const HEADING = '[role=heading][aria-level="1"], h1';

/** Its name among what the components keep, which goes by their ids. */
const STATE = '::focus';

/** What may yet come back, and what has the focus until then. */
let awaited: { find(): HTMLElement | null; instead: Element | null } | null = null;
let isKept = false;
/** What the feature calls itself. */
let featureTitle: string | undefined;

/** Whether the user acts by fingers or a mouse. A screen reader may send what a finger would. */
export function isPointing(): boolean {
  return document.documentElement.classList.contains('zux-pointing');
}

/** Who points needs no frame around what has got the focus back. */
export function setPointing(is: boolean): void {
  document.documentElement.classList.toggle('zux-pointing', is);
  awaited = null;
}

/** The user goes on where he is, whatever the change draws anew or takes away. */
export function keepFocus(change: () => void): void {
  if (isKept) {
    change();
    return;
  }
  isKept = true;
  const { activeElement } = document;
  const waiting = awaited?.instead === activeElement ? awaited : null;
  const giveBack = rememberFocus();
  try {
    change();
  } finally {
    isKept = false;
  }
  if (waiting && focus(waiting.find())) {
    awaited = null;
  } else if (isFocusLost()) {
    giveBack();
  }
  if (waiting && awaited === waiting) {
    waiting.instead = document.activeElement;
  }
}

/**
 * What it answers gives the focus back to the element, or to what stands there by then. When that has gone, the user goes
 * on at what comes next.
 */
export function rememberFocus(element = document.activeElement as HTMLElement | null): () => void {
  if (!element || isFocusLost(element)) {
    return () => {};
  }
  const page = element.closest('.zux-view-container, .zux-popup');
  const stops = page?.querySelectorAll<HTMLElement>(STOPS) ?? [];
  const findNext = element.matches(HEADING) ? findHeading : followElement(element);
  const find = () => (element.isConnected ? element : findNext());
  return () => {
    if (!focus(find()) && page) {
      focusNext(page, [...stops].slice(0, [...stops].indexOf(element)));
      awaited = { find, instead: document.activeElement };
    }
  };
}

/** Goes on behind the last one of these that is still there. */
function focusNext(page: Element, before: HTMLElement[]): void {
  const stops = [...(page.isConnected ? page : document).querySelectorAll<HTMLElement>(STOPS)];
  let last = -1;
  while (last < 0 && before.length > 0) {
    const former = before.pop() as HTMLElement;
    last = stops.indexOf((former.isConnected ? former : followElement(former)()) as HTMLElement);
  }
  const next = [...stops.slice(last + 1), ...stops.slice(0, last + 1).reverse()];
  next.some(focusStop);
}

/** Whether it has got the focus. A keyboard that opens by itself would cover what the user looks at. */
export function focusStop(stop: HTMLElement | null): boolean {
  const opensKeyboard = isPointing() && stop?.matches(FIELDS);
  return !opensKeyboard && focus(stop, isPointing());
}

/** What is pressed has the focus, also where the web view doesn't give it that. */
export function focusPressed({ target }: Event): void {
  const stop = (target as Element).closest<HTMLElement>(STOPS);
  if (stop && !stop.matches(FIELDS) && !stop.contains(document.activeElement)) {
    focus(stop);
  }
}

/** For when the user comes back to the page that he is about to leave. */
export function storeFocus(): void {
  const state = _getClientStateMap();
  const place = document.activeElement && findElementPlace(document.activeElement as HTMLElement);
  if (state) {
    state[STATE] = place && { ...place, node: copyPlace(place.node) };
  }
}

/** On a page that has come in: where the user was when he left it, or else at its heading. */
export function enterByFocus(): void {
  const place = _getClientStateMap()?.[STATE] as ElementPlace | null | undefined;
  if (!place || !focus(elementAt(place, findIn(getPageRootNode(), place.node)))) {
    focus(findHeading() ?? findPage());
  }
}

/** The page's heading is the document's title, if it has one. */
export function nameDocument(): void {
  featureTitle ??= document.title;
  const title = findHeading()?.textContent?.trim() || featureTitle;
  if (document.title !== title) {
    document.title = title;
  }
}

function findPage(): HTMLElement | null {
  return document.querySelector('.zux-view-container.current');
}

function findHeading(): HTMLElement | null {
  return findPage()?.querySelector<HTMLElement>(HEADING) ?? null;
}

export function isFocusLost(element = document.activeElement): boolean {
  return !element || element === document.body || element.closest('[inert]') !== null;
}

/** Whether it has it now. */
function focus(element: HTMLElement | null, preventScroll = true): boolean {
  if (element && element.tabIndex < 0) {
    element.tabIndex = -1;
  }
  element?.focus({ preventScroll });
  return element !== null && document.activeElement === element;
}
