import { byId, make } from '../../platform/dom';
import {
  agent,
  applyRequiredMarker,
  findEntered,
  forgetFault,
  getSeenText,
  getTextValue,
  hasDraft,
  hasTyped,
  isAllSelected,
  isOfFormerRecord,
  isValueTrue,
  type Renderer,
  registerFocus,
  registerInputValue,
  registerWriter,
  takeDraft,
  ValueChangeEvent,
  type ZuxAttributeChange,
  type ZuxNode,
  ZuxNodeChangeResult,
} from '../../runtime';
import { commitValue } from './commit-value';
import { createField, labelIdOf } from './field';
import { leaveByEnter, limitLength, watchTyping } from './typing';

export type Editor = HTMLInputElement | HTMLTextAreaElement;

const INPUT_TYPES = ['number', 'email', 'url', 'tel'];
const HIDDEN_TEXT = '••••••••';

/** The text that the page has last put into an editor, and those that it has taken from there since. Scripts may have put others there. */
const knownTexts = new WeakMap<Editor, string[]>();

export const inputText: Renderer<HTMLElement> = {
  createChildrenNodes(node) {
    registerInputValue(node, 'value');
    return false;
  },

  updateChildren(node, change) {
    const { NONE, REFRESH, RERENDER } = ZuxNodeChangeResult;
    const isLocked = ['readOnly', 'disabled'].some(
      (name) => change.hasChanged(name) && isValueTrue(node.getAttribute(name)),
    );
    if (isLocked && !change.hasChanged('value')) {
      // What the user has typed by then can't be committed any more afterwards.
      findEditor(node)?.blur();
    }
    const changed = ['value', 'maximumLength', 'label'].filter((name) => change.hasChanged(name));
    if (isValueTrue(node.getAttribute('readOnly')) || change.getSize() !== changed.length) return RERENDER;
    if (changed.every((name) => name === 'label')) return REFRESH;
    const isOnlyValue = changed.join() === 'value';
    const value = getTextValue(node.getAttribute('value'));
    if (keepsEditor(node, change)) return isOnlyValue ? NONE : REFRESH;
    // Such a web view goes on showing the old text of an editor that has the focus.
    const keepsText = agent.subtype === 'Generic' && document.activeElement?.id === editorId(node);
    return keepsText && !(isOnlyValue && value === findEditor(node)?.value) ? RERENDER : REFRESH;
  },

  refresh(node, change) {
    const editor = findEditor(node);
    if (editor && keepsEditor(node, change)) limitLength(node, editor);
    else if (change.hasChanged('value') || change.hasChanged('maximumLength')) setValue(node, editor);
    if (change.hasChanged('label')) setLabel(node);
  },

  create(node) {
    const field = createField(node);
    field.fieldLabel.id = `${node.getId()}__fieldLabel`;
    const editor = field.isReadOnly ? createReadOnlyText(node) : createEditor(node);
    editor.setAttribute('role', 'textbox');
    editor.setAttribute('aria-labelledby', labelIdOf(node));
    const name = field.fieldLabel.getAttribute('aria-label');
    if (name) editor.setAttribute('aria-label', name);
    if (isValueTrue(node.getAttribute('required'))) editor.setAttribute('aria-required', 'true');
    if (field.isDisable) {
      editor.setAttribute('disabled', 'true');
      editor.setAttribute('aria-disabled', 'true');
    }
    field.fieldValue.append(make('div', { class: 'wrap' }, editor));
    applyRequiredMarker(node, field);
    return field.fieldRoot;
  },
};

function createEditor(node: ZuxNode): Editor {
  const editor = chooseEditor(node);
  editor.id = editorId(node);
  editor.name = getTextValue(node.getAttribute('name'));
  editor.placeholder = getTextValue(node.getAttribute('hintText'));
  if (node.converterTag?.name === 'convertNumber') editor.classList.add('zux-number');
  watchTyping(node, editor);
  setValue(node, editor);
  registerWriter(editor, () => commit(node, editor));
  registerFocus(editor);
  if (editor.matches('input')) leaveByEnter(node, editor);
  return editor;
}

function setValue(node: ZuxNode, editor: Editor | null): void {
  if (!editor) return;
  limitLength(node, editor);
  const value = node.getAttribute('value');
  // What the web view couldn't read as a number is only there.
  if (!Number.isNaN(value)) {
    const hasAll = document.activeElement === editor && isAllSelected(editor);
    editor.value = getTextValue(value);
    if (hasAll) editor.select();
    knownTexts.set(editor, [editor.value]);
  }
  if (editor.inputMode && agent.type !== 'Android') {
    // The number pad of iPhones has no minus.
    editor.inputMode = /[-−]/.test(editor.value) ? 'text' : 'decimal';
  }
}

function setLabel(node: ZuxNode): void {
  const text = getTextValue(node.getAttribute('label'));
  const label = byId(labelIdOf(node));
  if (label) label.textContent = text;
  else findEditor(node)?.setAttribute('aria-label', text);
}

function editorId(node: ZuxNode): string {
  return `${node.getId()}__inputElement`;
}

function findEditor(node: ZuxNode): Editor | null {
  return byId<Editor>(editorId(node));
}

/** What is being typed stays, and what a script has put there gives way only to another record or a text that was never there. */
function keepsEditor(node: ZuxNode, change: ZuxAttributeChange): boolean {
  const editor = findEditor(node);
  const texts = (editor && knownTexts.get(editor)) ?? [];
  const isNews = () =>
    change.hasChanged('value') &&
    (isOfFormerRecord(node) || !texts.includes(getTextValue(node.getAttribute('value'))));
  return hasDraft(node) || (editor !== null && editor.value !== texts.at(-1) && !isNews());
}

function createReadOnlyText(node: ZuxNode): HTMLElement {
  const value = getTextValue(node.getAttribute('value'));
  const text = value && isValueTrue(node.getAttribute('secret')) ? HIDDEN_TEXT : value;
  return make('div', { class: 'readOnlyLabel', 'aria-readonly': 'true' }, text);
}

function chooseEditor(node: ZuxNode): Editor {
  const rows = getTextValue(node.getAttribute('rows'));
  const isSecret = isValueTrue(node.getAttribute('secret'));
  if (Number.parseInt(rows, 10) > 1) {
    const area = make('textarea', { rows, 'aria-multiline': 'true' });
    if (isSecret) area.style.setProperty('-webkit-text-security', 'disc');
    return area;
  }
  const inputType = getTextValue(node.getAttribute('inputType'));
  if (inputType === 'number' && node.converter) {
    // A number field would refuse what the converter writes, such as "1,234.5".
    return make('input', { type: 'text', inputmode: 'decimal' });
  }
  return make('input', {
    type: isSecret ? 'password' : INPUT_TYPES.includes(inputType) ? inputType : 'text',
  });
}

function commit(node: ZuxNode, editor: Editor): void {
  const texts = knownTexts.get(editor) ?? [];
  const present = node.getAttribute('value');
  const seen = getSeenText(node);
  // Of what was no number nobody has heard.
  const known = Number.isNaN(present) ? findEntered(node, 'value')?.former : present;
  const former = seen ?? getTextValue(known);
  // When the user has pressed Enter before, a script may have put another text there since.
  const isReplaced = hasTyped(node) && editor.value !== texts.at(-1);
  if (!takeDraft(node) && !isReplaced) return;
  if (seen === null && Number.isNaN(present)) forgetFault(node, [present]);
  const text = editor.validity.badInput ? Number.NaN : editor.value;
  knownTexts.set(editor, [...texts, editor.value]);
  commitValue(node, text, former === text ? undefined : new ValueChangeEvent(former, text));
}
