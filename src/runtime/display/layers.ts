import { listen, make } from '../../platform/dom';
import { holdField } from '../drafts/field';
import { enterByFocus, focus, isFocusLost, rememberFocus } from '../gestures/focus-place';
import { noteArrival } from '../gestures/second-tap';
import { bodyPage, getCurrentContainer } from './page-container';

/** Something that the user has to do with before he goes on with the page: a popup, a picker or messages. */
export interface Layer {
  /** Keeps him from what lies below. */
  screen: HTMLElement;
  box: HTMLElement;
  /** What has the focus first, if it isn't the box. */
  dialog?: HTMLElement;
  /** What gets the focus afterwards, if it can have it; else what has it now. */
  opener?: HTMLElement | null;
  /** What Escape does. */
  dismiss(): void;
}

interface OpenLayer extends Layer {
  /** Where the user was when it opened. */
  left: Element | null;
  giveFocusBack(): void;
}

/** In the order in which they lie above one another. */
let layers: OpenLayer[] = [];
/** The page whose time is over. */
let closedPage: Element | null = null;
/** Whether the user might get below the top layer without a finger. */
let isByKeys = false;

/** Puts the layer on top, also when it is open already. It takes all input and the focus. */
export function openLayer(layer: Layer): void {
  const { screen, box, opener } = layer;
  if (findTop()?.box === box) {
    return;
  }
  takeOut(box);
  // It may stand in a popup that has just been closed.
  const isUsable = opener && opener.tabIndex >= 0 && !opener.closest('[inert], [aria-hidden=true]');
  const left = isUsable ? opener : (document.activeElement as HTMLElement | null);
  layers.push({ ...layer, left, giveFocusBack: rememberFocus(left) });
  bodyPage().append(screen, box);
  noteArrival([box]);
  // Who is typing goes on afterwards.
  holdField(() => {
    shareInput();
    enter(layer);
  });
}

/** Its elements may stay until they have faded out. */
export function closeLayer(box: HTMLElement): void {
  const isTop = findTop()?.box === box;
  const layer = takeOut(box);
  shareInput();
  box.inert = true;
  if (!isTop) {
    return;
  }
  const below = findTop();
  noteArrival([below?.box ?? getCurrentContainer() ?? bodyPage()]);
  layer?.giveFocusBack();
  if (below && !below.box.contains(document.activeElement)) {
    enter(below);
  } else if (isFocusLost()) {
    // It has opened while another page came in.
    enterByFocus();
  }
}

function enter({ box, dialog = box }: Layer): void {
  focus(dialog);
}

/** What lay above it gives the focus to what lies below it. */
function takeOut(box: HTMLElement): OpenLayer | undefined {
  const index = layers.findIndex((layer) => layer.box === box);
  const [layer] = index < 0 ? [] : layers.splice(index, 1);
  if (layer && layers[index]) {
    const { left, giveFocusBack } = layer;
    Object.assign(layers[index], { left, giveFocusBack });
  }
  return layer;
}

/** Where the user is on the page, whatever lies above it. */
export function findPlaceOnPage(): Element | null {
  return findTop() ? layers[0].left : document.activeElement;
}

function findTop(): OpenLayer | undefined {
  // Scripts may have taken one away.
  layers = layers.filter(({ box }) => box.isConnected);
  return layers.at(-1);
}

/** A container for a page that the user doesn't see yet. */
export function _createViewContainerElement(): HTMLElement {
  const container = make('div', { class: 'zux-view-container new' });
  bodyPage().append(container);
  shareInput();
  return container;
}

/** A page whose time is over takes no input, whatever lies above it. */
export function setClosedPage(page: Element | null): void {
  closedPage = page;
  shareInput();
}

/** Only what is on top takes input. */
function shareInput(): void {
  const top = findTop();
  isByKeys &&= top !== undefined;
  for (const page of document.querySelectorAll<HTMLElement>('.zux-view-container')) {
    page.inert = isByKeys || page === closedPage;
    page.setAttribute('aria-hidden', String(top !== undefined));
  }
  for (const layer of layers) {
    layer.screen.inert = layer.box.inert = layer !== top;
  }
}

/**
 * Fingers meet the screens, and screen readers pass over what is hidden. For keys, the phone's way from one field to the
 * next and scripts that give the focus away the pages are inert, but only from then on: of a long one the web view
 * reckons all styles again.
 */
function keepFocusAbove(): void {
  const top = findTop();
  if (!top || isByKeys) {
    return;
  }
  isByKeys = true;
  holdField(() => {
    shareInput();
    if (isFocusLost()) {
      enter(top);
    }
  });
}

window.addEventListener('keydown', keepFocusAbove, true);
listen(document, 'focusin', 'input, textarea, select, .zux-view-container', keepFocusAbove);

listen(document, 'keydown', (event) => {
  if (event.key === 'Escape' && !event.defaultPrevented) {
    findTop()?.dismiss();
  }
});
