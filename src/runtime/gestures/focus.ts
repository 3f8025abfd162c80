import { byId, type ElementLike, elementOf, listen, raise } from '../../platform/dom';
import { openInPause } from '../display/typing-pause';
import { getModelValue } from '../tree/converter';
import type { ZuxNode } from '../tree/zux-node';
import { isInsideCriticalSection } from '../update/critical-section';
import { findPlace, isOfFormerRecord, isOvertaken } from '../update/overtaken';
import { findComponent, followElement } from './follow-element';

type FocusCallback = (event: FocusEvent) => void;

let focused: HTMLElement | null = null;
/** The text of the focused field when the user last changed it. */
let typed: string | null = null;
/** Where it belonged when he began. It stays when his text gives way. */
let place: string | null = null;
/** Whether the model was still at work by then on what he had done before: what comes of that doesn't end his typing. */
let isAhead = false;
/** Lets the user go on in a field that hasn't come back yet; true once it has. */
let interrupted: (() => boolean) | null = null;
/** The field in an element that is being drawn anew. */
let redrawn: HTMLElement | null = null;

/** Keeps track of the field that has the focus; the callback runs afterwards. */
export function registerFocus(like: ElementLike, callback?: FocusCallback): void {
  const element = elementOf(like) as HTMLInputElement | null;
  if (element) {
    listen(element, 'focus', (event) => {
      focused = element;
      interrupted = null;
      typed = place = null;
      callback?.(event);
    });
    listen(element, 'input', () => {
      if (typed === null) {
        const node = findComponent(element);
        place = node && findPlace(node, 'value');
        isAhead = isInsideCriticalSection();
      }
      typed = element.value;
    });
  }
}

export function registerBlur(like: ElementLike, callback?: FocusCallback): void {
  const element = elementOf(like);
  if (element) {
    listen(element, 'blur', (event) => {
      if (focused === element) {
        focused = null;
      }
      // Not every web view tells of a field that is taken away, and this one may come back at once.
      if (redrawn !== element) {
        callback?.(event);
      }
    });
  }
}

/** Whether the user has typed something in there that isn't committed yet. */
export function isTypedIn(around: Element): boolean {
  return typed !== null && around.contains(focused);
}

/** The component whose field the user is typing in, with a text that isn't committed yet. */
export function findTypedNode(): ZuxNode | null {
  return typed === null || !focused ? null : findComponent(focused);
}

/** What is being typed there gives way when the model has come to hold something else than the former value. */
export function followModel(node: ZuxNode, formerValue: unknown): void {
  if (findTypedNode() === node && (givesWay(node, formerValue) || findPlace(node, 'value') !== place)) {
    typed = null;
  }
}

function givesWay(node: ZuxNode, formerValue: unknown): boolean {
  return isAhead ? isOfFormerRecord(node, 'value') : isOvertaken(node, formerValue);
}

/** Who has selected all of a text is about to type another one, whatever the field shows by then. */
export function isAllSelected({
  value,
  selectionStart,
  selectionEnd,
}: HTMLInputElement | HTMLTextAreaElement) {
  return value !== '' && selectionStart === 0 && selectionEnd === value.length;
}

/** A typed value is committed by this before the tapped component acts. */
export function blurFocused(): void {
  interrupted = null;
  focused?.blur();
}

/** For an element that is about to leave: what is being typed in there is committed. */
export function leaveTyping(around: HTMLElement): void {
  if (focused && focused !== redrawn && around.contains(focused)) {
    focused.blur();
  }
}

/**
 * For an element that is about to be drawn anew. What it answers, called afterwards, lets the user go on in the
 * field that he was in, with what he has typed, unless that has given way to the model. A field that isn't there any more
 * commits its text. It may come back with a later drawing.
 */
export function keepTyping(around: HTMLElement): () => void {
  const field = focused as HTMLInputElement | null;
  // Those without an id have committed their value when they are taken away.
  if (!field?.id || !around.contains(field)) {
    return () => {
      if (interrupted?.()) {
        interrupted = null;
      }
    };
  }
  const isText = !field.matches('select');
  if (isText) {
    redrawn = field;
  } else {
    // What is chosen is drawn from the node.
    field.blur();
  }
  const { value, selectionStart, selectionEnd } = field;
  const hasAll = isText && isAllSelected(field);
  let isTyped = isText && value === typed;
  const hasGivenWay = isText && (field.readOnly || (typed === null && place !== null));
  const node = findComponent(field);
  const modelValue = node && getModelValue(node);
  const findSuccessor = followElement(field) as () => HTMLInputElement | null;
  const resume = () => {
    const successor = findSuccessor();
    if (!successor || successor.disabled) {
      return successor !== null;
    }
    successor.focus({ preventScroll: true });
    const present = findComponent(successor);
    if (hasGivenWay || (isTyped && present && present !== node && givesWay(present, modelValue))) {
      takeInPause(successor);
      return true;
    }
    if (isTyped) {
      const wasAhead = isAhead;
      successor.value = value;
      raise(successor, 'input');
      isAhead = wasAhead;
    }
    if (hasAll) {
      successor.select();
    } else if (typeof selectionStart === 'number') {
      // Not every kind of field has a caret, or tells where it is.
      successor.setSelectionRange(selectionStart, selectionEnd);
    }
    return true;
  };
  return () => {
    redrawn = null;
    interrupted = resume() ? null : resume;
    if (interrupted && isText) {
      isTyped = false;
      raise(field, 'blur');
    }
  };
}

/** Whoever types on without looking up would add the rest of his text to another one. */
function takeInPause(field: HTMLInputElement): void {
  const take = () => {
    field.readOnly = false;
  };
  field.readOnly = true;
  openInPause(take);
  field.addEventListener('pointerdown', take);
}

/** The click that follows a touch at the latest after this time is what gives a field the focus. */
export const CLICK_DELAY = 350;

/** Lets the click that belongs to a touch on a field reach it, although the loading indicator covers the page. */
export function letClickThrough(touched: EventTarget | null): void {
  const cover = byId('zux-loading');
  if (!cover || !(touched as Element | null)?.closest?.('input, textarea, select')) {
    return;
  }
  cover.style.pointerEvents = 'none';
  const restore = () => {
    cover.style.pointerEvents = '';
  };
  window.addEventListener('click', restore, { capture: true, once: true });
  setTimeout(restore, CLICK_DELAY);
}
