import { byId, listen } from '../../platform/dom';
import { getTextValue, type ZuxNode } from '../../runtime';
import type { Editor } from './input-text';

/** The code of all keys that a composed word takes. */
const COMPOSING = 229;

/** The most characters the text may have; null when there is no limit. */
function readLimit(node: ZuxNode): number | null {
  const limit = Number.parseInt(getTextValue(node.getAttribute('maximumLength')), 10);
  return limit > 0 ? limit : null;
}

/** How much of the limit the text takes. What a converter adds doesn't count: signs, and zeros at both ends. */
function measure({ converter }: ZuxNode, text: string): number {
  if (!converter) return text.length;
  const end = String(converter.getAsString(0)).replace(/^\D*0+/, '');
  const typed = text.endsWith(end) ? text.slice(0, text.length - end.length) : text;
  return typed.replace(/\P{Nd}/gu, '').replace(/^0+/, '').length;
}

/** The browser's own limit, which also holds for text that a phone's keyboard composes. */
export function limitLength(node: ZuxNode, editor: Editor): void {
  const limit = readLimit(node);
  if (limit && !node.converter) editor.maxLength = limit;
  else editor.removeAttribute('maxlength');
}

/** Keeps what the user types within the text's length. */
export function watchTyping(node: ZuxNode, editor: Editor): void {
  let isComposing = false;
  const insert = (event: Event, text: string | null) => {
    const limit = readLimit(node);
    if (text && limit && !isComposing) {
      const room = limit - measure(node, editor.value) + measure(node, selectedText(editor));
      if (measure(node, text) > room) {
        event.preventDefault();
        // Half of a character that takes two units is none.
        if (room > 0) replaceSelection(takeStart(node, text, room).replace(/[\uD800-\uDBFF]$/, ''));
      }
    }
  };
  listen(editor, 'compositionstart', () => {
    isComposing = true;
  });
  listen(editor, 'compositionend', () => {
    isComposing = false;
  });
  listen(editor, 'keypress', (event) => insert(event, String.fromCharCode(event.charCode)));
  listen(editor, 'textInput', (event) => insert(event, (event as unknown as InputEvent).data));
}

function takeStart({ converter }: ZuxNode, text: string, room: number): string {
  const digits = new RegExp(String.raw`^(?:\P{Nd}*\p{Nd}){0,${room}}`, 'u');
  return converter ? digits.exec(text)![0] : text.slice(0, room);
}

function selectedText({ value, selectionStart, selectionEnd }: Editor): string {
  // Number and e-mail fields don't tell where their selection is.
  return selectionStart === null || selectionEnd === null
    ? String(document.getSelection())
    : value.slice(selectionStart, selectionEnd);
}

/** Puts the text where the caret is, as if typed: the user can undo it. */
function replaceSelection(text: string): void {
  document.execCommand('insertText', false, text);
}

/** Enter while it is held, and where it was pressed. */
let pressed: { node: ZuxNode; event: KeyboardEvent } | null = null;

/**
 * The key of a phone's keyboard that says "Done" would do nothing by itself, and the keyboard would stay. The field keeps
 * the focus until all others have heard of the key, and when one of them has taken it. One that ends a composed word, or was
 * pressed elsewhere, isn't meant.
 */
export function leaveByEnter(node: ZuxNode, editor: Editor): void {
  listen(editor, 'keydown', (event) => {
    const { key, keyCode, repeat } = event;
    if (!repeat) pressed = key === 'Enter' && keyCode !== COMPOSING ? { node, event } : null;
  });
  listen(editor, 'keyup', ({ key }) => {
    const isMeant = pressed?.node === node && !pressed.event.defaultPrevented;
    if (key === 'Enter' && isMeant) setTimeout(() => byId(editor.id)?.blur());
    pressed = null;
  });
}
