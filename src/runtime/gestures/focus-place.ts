import { _getClientStateMap } from '../display/client-state';
import { getCurrentContainer } from '../display/page-container';
import { lockUntilPause } from '../drafts/typing-pause';
import { copyPlace, findAt } from '../tree/successor';
import { type ElementPlace, elementAt, findElementPlace, followElement } from './follow-element';
import { noteArrival } from './second-tap';

const STOPS = 'a[href], input, textarea, select, [tabindex="0"]';
const FIELDS = 'input, textarea, select';
const HEADING = '[role=heading][aria-level="1"], h1';

/** Its name among what the components keep, which goes by their ids. */
const STATE = '::focus';

/** What may yet come back, and what has the focus until then. */
let awaited: { find(): HTMLElement | null; instead: Element | null } | null = null;
let isKept = false;
/** Whether the user acts by fingers or a mouse. A screen reader may send what a finger would. */
let isPointing = false;
/** Whether he did when he came to the field in which he types. */
let isPointed = false;
/** The page's heading, or else the panel that may yet get one. */
let headed: HTMLElement | null = null;
/** What the feature calls itself. */
let featureTitle: string | undefined;

export function setPointing(is: boolean, isTyping = false): void {
  isPointing = is;
  isPointed = is || (isTyping && isPointed);
  awaited = null;
  markFocused(document.activeElement);
}

/**
 * Who points needs no frame around what has got the focus back. The web view would reckon all styles of a long page
 * again if the page had the mark.
 */
function markFocused(element: EventTarget | null): void {
  if (element instanceof Element) {
    element.toggleAttribute('data-zux-pointed', isPointed);
  }
}

window.addEventListener('focus', ({ target }) => markFocused(target), true);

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
  const before = page ? findBefore(element, page) : [];
  const findNext = element.matches(HEADING) ? findHeading : followElement(element);
  const find = () => (element.isConnected ? element : findNext());
  return () => {
    if (!focus(find()) && page) {
      focusNext(page.isConnected ? page : document, before);
      awaited = { find, instead: document.activeElement };
    }
  };
}

/** What stands right before the element, and before what is around it, from the inside out. */
function findBefore(element: Element, page: Element): Element[] {
  const { parentElement, previousElementSibling: previous } = element;
  const around = element === page || !parentElement ? [] : findBefore(parentElement, page);
  return previous && element !== page ? [previous, ...around] : around;
}

/** Goes on behind the first one of these that is still there. */
function focusNext(page: ParentNode, before: Element[]): void {
  const stops = [...page.querySelectorAll<HTMLElement>(STOPS)];
  let last: Element | null = null;
  for (const former of before) {
    last ??= former.isConnected ? former : findSuccessor(former);
  }
  const isNext = (stop: Element) =>
    !last || last.compareDocumentPosition(stop) === Node.DOCUMENT_POSITION_FOLLOWING;
  const next = stops.findIndex(isNext);
  const former = next < 0 ? stops : stops.slice(0, next);
  const found = [...stops.slice(former.length), ...former.reverse()].find(focusStop);
  if (found && !isPointing) {
    // The second of two presses of a key is meant for the one that has gone as well.
    noteArrival([found]);
  }
  if (found?.matches('input, textarea')) {
    // What is typed on is meant for the one that has gone.
    lockUntilPause(found as HTMLInputElement);
  }
}

/** What has taken the place of a component, or of what is only there to lay one out. */
function findSuccessor(former: Element): HTMLElement | null {
  const component = former.matches('.zux-node') ? former : former.querySelector('.zux-node');
  return component && followElement(component as HTMLElement)();
}

/** Whether it has got the focus. A keyboard that opens by itself would cover what the user looks at. */
export function focusStop(stop: HTMLElement | null): boolean {
  const opensKeyboard = isPointing && stop?.matches(FIELDS);
  return !opensKeyboard && focus(stop, isPointing);
}

/** Goes to the element or the first stop in it, if it is seen. */
export function focusInto(element: HTMLElement): boolean {
  const stops = [element, ...element.querySelectorAll<HTMLElement>(STOPS)];
  return stops.some((stop) => stop.matches(STOPS) && focusStop(stop));
}

/** What is pressed has the focus, also where the web view doesn't give it that. */
export function focusPressed({ target }: Event): void {
  const stop = (target as Element).closest<HTMLElement>(STOPS);
  if (stop && !stop.matches(FIELDS) && !stop.contains(document.activeElement)) {
    focus(stop);
  }
}

/** For when the user comes back to the page that he is about to leave. */
export function storeFocus(element: Element | null): void {
  const state = _getClientStateMap();
  const place = element && findElementPlace(element as HTMLElement);
  if (state) {
    state[STATE] = place && { ...place, node: copyPlace(place.node) };
  }
}

/** On a page that has come in: where the user was when he left it, or else at its heading. */
export function enterByFocus(): void {
  const place = _getClientStateMap()?.[STATE] as ElementPlace | null | undefined;
  if (!place || !focus(elementAt(place, findAt(place.node)))) {
    focus(findHeading() ?? getCurrentContainer());
  }
}

/** The page's heading is the document's title, if it has one. That may change with the model. */
export function nameDocument(isNewPage = false): void {
  featureTitle ??= document.title;
  // To look for one on a long page that has none takes its time.
  if (isNewPage || headed?.isConnected === false) {
    headed = findHeading();
  }
  headed ??= getCurrentContainer()?.querySelector<HTMLElement>('.zux-panelPage') ?? null;
  if (headed?.firstElementChild?.matches('.zux-panelPage-header')) {
    headed = headed.firstElementChild.querySelector<HTMLElement>(HEADING) ?? headed;
  }
  const title = (headed?.matches(HEADING) && headed.textContent?.trim()) || featureTitle;
  if (document.title !== title) {
    document.title = title;
  }
}

function findHeading(): HTMLElement | null {
  return getCurrentContainer()?.querySelector<HTMLElement>(HEADING) ?? null;
}

export function isFocusLost(element = document.activeElement): boolean {
  return !element || element === document.body || element.closest('[inert]') !== null;
}

/** Gives the focus also to what keys don't reach. Answers whether it has it now. */
export function focus(element: HTMLElement | null, preventScroll = true): boolean {
  if (element && element.tabIndex < 0) {
    element.tabIndex = -1;
  }
  element?.focus({ preventScroll });
  return element !== null && document.activeElement === element;
}
