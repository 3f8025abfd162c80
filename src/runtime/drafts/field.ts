import { type ElementLike, elementOf, listen } from '../../platform/dom';
import { isOfPress } from '../gestures/clicks';
import { findComponent } from '../gestures/follow-element';
import { getModelValue } from '../tree/converter';
import { readPresent } from '../tree/present-attributes';
import type { ZuxNode } from '../tree/zux-node';
import { isInsideCriticalSection } from '../update/critical-section';
import { isSameValue } from '../util/same-value';
import { getObjectValue, getTextValue } from '../util/values';
import { type Around, findAround, findWithin, isAdded } from './around-typed';
import { findEntered } from './entered-values';
import { RecordPlace } from './records';
import { lockUntilPause } from './typing-pause';

type FocusCallback = (event: Event) => void;

/** The field that the user is in, even while a message or a picker has the focus before he goes on. */
interface Field {
  element: HTMLElement;
  node: ZuxNode | null;
  /** The record for which he types. */
  place: RecordPlace | null;
  /** Whether he has typed something that isn't written yet. */
  isDraft: boolean;
  /** The text that he saw there when he began, maybe from a script; null when a script has begun for him. */
  seen: string | null;
  /** What stands before and after what he types, where a command of his that is at work may take that away. */
  around?: Around | null;
  /** What the model had there then; undefined while it was still at work on what he had done earlier. */
  former?: unknown;
}

let field: Field | null = null;
/** The one that he is just leaving, until its value is written. */
let left: Field | null = null;
/** Whether the field loses the focus only for now. */
let isHeld = false;
/** What writes the values of fields. */
const writers = new WeakMap<Element, () => void>();

/** Where Enter is still down. */
let atEnter: HTMLElement | null = null;

/** What the user has pressed last, unless he has gone on with keys. */
let pressed: Pick<Field, 'node' | 'place'> | null = null;

/** Keeps track of the field that has the focus; the callback runs afterwards. */
export function registerFocus(like: ElementLike, callback?: FocusCallback): void {
  const element = elementOf(like);
  if (element) {
    listen(element, 'focus', (event) => {
      look(element);
      callback?.(event);
    });
    listen(element, 'beforeinput', (event) => look(element, event as InputEvent));
    listen(element, 'input', (event) => begin(element, event as InputEvent));
  }
}

/** The callback runs when the user has left the field. */
export function registerBlur(like: ElementLike, callback?: FocusCallback): void {
  const element = elementOf(like);
  if (element) {
    listen(element, 'blur', (event) => {
      if (!isHeld) {
        leave(element, () => callback?.(event));
      }
    });
  }
}

/** The callback writes the field's value: when the user leaves it, presses Enter in it or gives a command. */
export function registerWriter(like: ElementLike, write = () => {}): void {
  const element = elementOf(like);
  if (element) {
    writers.set(element, write);
    registerBlur(element, write);
  }
}

function enter(element: HTMLElement): Field {
  if (field?.element !== element) {
    leaveField();
    const node = findComponent(element);
    field = { element, node, place: null, isDraft: false, seen: null };
  }
  return field;
}

function look(element: HTMLElement, event?: InputEvent): void {
  const entered = enter(element);
  if (!entered.isDraft) {
    entered.seen = textOf(element);
    entered.around = event && entered.node && findAround(element as HTMLInputElement, entered.node, event);
  }
}

function begin(element: HTMLElement, event: InputEvent): void {
  const entered = enter(element);
  const typed = findWithin(textOf(element), entered.around);
  if (typed === null || !(entered.isDraft || isAdded(typed, event))) {
    entered.around = null;
  }
  if (!entered.isDraft) {
    const { node } = entered;
    entered.isDraft = true;
    entered.place = node && new RecordPlace(node);
    entered.former = undefined;
    if (node && !isInsideCriticalSection()) {
      entered.former = getModelValue(node) ?? null;
      // Later is too late: the text is written at once, since a script may call the model at the same key.
      readPresent(entered.place?.listIds() ?? []);
    }
  }
}

/** A script that has emptied the field by now has taken the text, as from a scanner. */
function endEnter(): void {
  const element = atEnter;
  atEnter = null;
  if (element && !textOf(element)) {
    look(element);
  }
}

function leave(element: HTMLElement, write: () => void): void {
  if (field?.element === element) {
    endEnter();
    left = field;
    field = null;
  }
  try {
    write();
  } finally {
    left = null;
  }
}

/** Before anybody acts on what the user does next. He may go on in the field. */
export function writeDraft(): void {
  const written = field;
  const write = written?.isDraft && writers.get(written.element);
  if (write) {
    write();
    written.isDraft = false;
  }
}

/** For a tap, which may be meant for what lies above the field: then the user goes on there afterwards. */
export function leaveFocused(): void {
  if (field && document.activeElement === field.element) {
    field.element.blur();
  }
}

/** For who leads the user elsewhere, or takes away what the field stands in; not while that only moves or draws it anew. */
export function leaveField(around: Element = document.documentElement): void {
  if (field && !isHeld && (around.contains(field.element) || !field.element.isConnected)) {
    leaveFocused();
    // One that has left the page doesn't lose the focus by itself.
    field?.element.dispatchEvent(new Event('blur'));
  }
}

/** With the page it is over. */
export function clearField(): void {
  field = null;
}

/** Runs a step that takes the focus from the field only for now. */
export function holdField<T>(step: () => T): T {
  const wasHeld = isHeld;
  isHeld = true;
  try {
    return step();
  } finally {
    isHeld = wasHeld;
  }
}

export function getField(): Readonly<Field> | null {
  return field;
}

/** For a field that has been drawn anew: he goes on in it, with what he has typed unless that gives way to the model. */
export function goOnIn(element: HTMLInputElement, value: string): void {
  if (field) {
    field.element = element;
    field.node = findComponent(element);
    if (field.node) {
      giveWay(field.node);
    }
    if (field.isDraft) {
      element.value = value;
    }
  }
}

/** Whether the user has typed something there that isn't written yet. */
export function hasDraft(node: ZuxNode): boolean {
  return field?.node === node && field.isDraft;
}

/** The same, or has since he came there. */
export function hasTyped(node: ZuxNode): boolean {
  return findField(node)?.place != null;
}

/** The record for which the user has entered the value, as he saw it there. */
export function placeOf(node: ZuxNode, name: string): RecordPlace {
  const entered = findField(node)?.place ?? (pressed?.node === node ? pressed.place : null);
  return (name === 'value' && entered) || new RecordPlace(node, name);
}

/** Whether the model has another record by now than the user saw when he began. What he enters isn't meant for that. */
export function isOfFormerRecord(node: ZuxNode): boolean {
  return placeOf(node, 'value').hasAnother();
}

/** What stands around what he has just typed there. What is sent again has lost that before. */
export function takeAround(node: ZuxNode): Around | null | undefined {
  const entered = findField(node);
  if (!entered || entered.isDraft) {
    return null;
  }
  const { around } = entered;
  entered.around = null;
  return around;
}

/** For a text that the model hasn't taken, and so won't take away. */
export function keepAround(node: ZuxNode): void {
  for (const later of [findEntered(node, 'value'), findField(node)]) {
    if (later) {
      later.around = null;
    }
  }
}

/** What the user enters there, or has just entered. */
function findField(node: ZuxNode): Field | undefined {
  return [left, field].find((each) => each?.node === node) ?? undefined;
}

/** What the user saw there before he typed. */
export function getSeenText(node: ZuxNode): string | null {
  return findField(node)?.seen ?? null;
}

/** For who writes what was typed: whether there is anything. From then on it is the model's. */
export function takeDraft(node: ZuxNode): boolean {
  const entered = findField(node);
  if (!entered?.isDraft) {
    return false;
  }
  entered.isDraft = false;
  entered.seen = textOf(entered.element);
  return true;
}

/** For a component whose values have been read anew: a draft gives way to another value there, or another record. */
export function giveWay(node: ZuxNode): void {
  if (!field || !hasDraft(node)) {
    return;
  }
  const { former, seen, place, element } = field;
  const isKnown = [former, seen ?? former].some((value) => isSameText(value, getModelValue(node)));
  const isNews = former !== undefined && !findEntered(node, 'value') && !isKnown;
  if (isNews || place?.hasAnother()) {
    field.isDraft = false;
    (element as HTMLInputElement).value = getTextValue(node.getAttribute('value'));
    lockUntilPause(element as HTMLInputElement);
  }
}

/** Null for what the web view can't read as a number. */
const textOf = (element: HTMLElement) =>
  (element as HTMLInputElement).validity?.badInput ? null : (element as HTMLInputElement).value;

/** A date that has been entered here comes back as the model's record. An empty text is no value there. */
function isSameText(...values: [unknown, unknown]): boolean {
  const [former, present] = values.map((value) =>
    value instanceof Date ? { time: value.getTime() } : (getObjectValue(value) ?? ''),
  );
  return isSameValue(former, present);
}

/** Before any script hears of it, which may look for what was typed. */
const watch = (type: string, handle: (event: Event) => void) => window.addEventListener(type, handle, true);

watch('keydown', (event) => {
  const { key, isComposing, target } = event as KeyboardEvent;
  pressed = null;
  if (key === 'Enter' && !isComposing && target === field?.element && field.element.matches('input')) {
    const { element, isDraft } = field;
    writeDraft();
    if (isDraft) {
      atEnter = element;
      element.addEventListener('keyup', endEnter, { once: true });
    }
  }
});
const press = ({ target }: Event) => {
  const node = target instanceof Element ? findComponent(target) : null;
  pressed = node?.modifiableEl ? { node, place: new RecordPlace(node) } : null;
};
watch('pointerdown', press);
watch('click', (event) => isOfPress(event) || press(event));
