import { listen } from '../../platform/dom';
import { getTextValue, type ZuxNode } from '../../runtime';
import type { Editor, InputTextNode } from './input-text';

/** The most characters the text may have; null when there is no limit. */
function readLimit(node: ZuxNode): number | null {
  const limit = Number.parseInt(getTextValue(node.getAttribute('maximumLength')), 10);
  return limit > 0 ? limit : null;
}

/** The browser's own limit, which also holds for text that a phone's keyboard composes. */
export function limitLength(node: ZuxNode, editor: Editor): void {
  const limit = readLimit(node);
  if (limit) editor.maxLength = limit;
  else editor.removeAttribute('maxlength');
}

/** Marks the node as changed when the user changes the text, and keeps the text within its length. */
export function watchTyping(node: InputTextNode, editor: Editor): void {
  let isComposing = false;
  const insert = (event: Event, text: string | null) => {
    const limit = readLimit(node);
    if (text && limit && !isComposing) {
      const room = limit - editor.value.length + selectedLength(editor);
      if (text.length > room) {
        event.preventDefault();
        // Half of a character that takes two units is none.
        if (room > 0) replaceSelection(text.slice(0, room).replace(/[\uD800-\uDBFF]$/, ''));
        return;
      }
    }
    node._dirty = true;
  };
  listen(editor, 'compositionstart', () => {
    isComposing = true;
  });
  listen(editor, 'compositionend', () => {
    isComposing = false;
  });
  listen(editor, 'keypress', (event) => insert(event, String.fromCharCode(event.charCode)));
  listen(editor, 'textInput', (event) => insert(event, (event as unknown as InputEvent).data));
  listen(editor, 'input', () => {
    node._dirty = true;
  });
}

function selectedLength(editor: Editor): number {
  const { selectionStart, selectionEnd } = editor;
  // Number and e-mail fields don't tell where their selection is.
  return selectionStart === null || selectionEnd === null
    ? String(document.getSelection()).length
    : selectionEnd - selectionStart;
}

/** Puts the text where the caret is, as if typed: the user can undo it. */
function replaceSelection(text: string): void {
  document.execCommand('insertText', false, text);
}
