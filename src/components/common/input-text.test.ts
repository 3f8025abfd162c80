/*
 * Types into a text field as a user would and compares three things: what the editor shows, what
 * the model holds and what listeners are told. Commits are noted by a spy on the event processing
 * and pass through it, so the model really changes. Keys and insertions come from the browser
 * itself, and they reach the field only while it has the focus, which `showInput` gives it.
 * Variables changed in between play the part of a model that moves on by itself.
 */
import { afterEach, beforeAll, beforeEach, expect, it, vi } from 'vitest';
import { cdp, page, userEvent } from 'vitest/browser';
import { getLocalValue, setVariable } from '../../core';
import { byId } from '../../platform/dom';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';
import type { ValueChangeEvent } from '../../runtime';
import '.';
import '../converters';
import '../../css/common-tags.css';
import { showPage } from '../../../test/show-page';
import type { Editor } from './input-text';

const editor = () => byId<Editor>('it__inputElement')!;
const model = (name = 'title') => getLocalValue(`#{${name}}`);

/**
 * Label, value and limit are bound to variables, so that a test can change them later. "Boiler"
 * has 6 characters, which leaves room for 2 under the limit of 8. Where the value is read only
 * there is no editor to focus.
 */
function showInput(attributes = '', variables: Record<string, unknown> = {}): void {
  const tag = `<zux:inputText id="it" label="#{label}" value="#{title}" maximumLength="#{limit}" ${attributes}/>`;
  showPage(tag, { title: 'Boiler', label: 'Title', limit: 8, ...variables });
  editor()?.focus();
}

/** As a clipboard or a phone's keyboard does it: in one piece. */
const insert = (text: string) => cdp().send('Input.insertText', { text });

const events: unknown[] = [];
beforeAll(loadTestLocales);
beforeEach(() => {
  events.length = 0;
  const runtime = qiv.vq.internal.zux;
  const process = runtime.processZuxEventImplSerial;
  // A commit that listeners hear of is noted as "old > new", one without an event as the bare
  // value. The tests tell the two apart by this form.
  vi.spyOn(runtime, 'processZuxEventImplSerial').mockImplementation((...args) => {
    const event = args[4] as ValueChangeEvent | undefined;
    events.push(event ? `${event.oldValue} > ${event.newValue}` : args[3]);
    process(...args);
  });
});
afterEach(() => {
  vi.restoreAllMocks();
});

// Leaving the field without having typed commits nothing. After "s" the model keeps "Boiler" until
// the field is left.
it('commits a changed text when the field is left', async () => {
  showInput();
  editor().blur();
  await userEvent.keyboard('{Tab}{Shift}');
  editor().blur();
  expect(events).toEqual([]);

  editor().focus();
  await userEvent.keyboard('s');
  expect(model()).toBe('Boiler');
  editor().blur();
  expect([model(), events]).toEqual(['Boilers', ['Boiler > Boilers']]);

  // Cutting by the touch menu is no key press. What comes back to the old text is no change to listeners.
  editor().select();
  document.execCommand('delete');
  await userEvent.keyboard('Boilers');
  editor().blur();
  expect(events.slice(1)).toEqual(['Boilers']);
  editor().select();
  document.execCommand('delete');
  editor().blur();
  expect([model(), events.slice(2)]).toEqual(['', ['Boilers > ']]);
});

// The same function is registered twice and must run twice, not four times, and each run must
// already find "Boilers" in the model.
it('writes its text also when scripts want to hear that it is left, and tells each of them once', async () => {
  showInput();
  const heard = vi.fn(() => model());
  qiv.vq.internal.zux.registerBlur(editor(), heard);
  qiv.vq.internal.zux.registerBlur(editor(), heard);
  await userEvent.keyboard('s');
  editor().blur();
  expect(heard.mock.results.map(({ value }) => value)).toEqual(['Boilers', 'Boilers']);
});

// The script acts on one key of Enter, Escape, Enter. "Boilers" is told first in every case, and
// the last column is what follows: an empty text set at Enter is noted without an event, but one
// set at Escape counts as a change.
it.each([
  ['tells of a text that a script has put there at Enter', 'Enter', 'Pump', 'Boilers > Pump'],
  ['tells of nothing where a script has only emptied it for the next code', 'Enter', '', ''],
  ['tells that a script has emptied it later on', 'Escape', '', 'Boilers > '],
])('%s', async (_case, expected, text, told) => {
  showInput();
  const replace = (event: KeyboardEvent) => {
    event.preventDefault();
    if (event.key === expected) editor().value = text;
  };
  await userEvent.keyboard('s');
  document.addEventListener('keydown', replace);
  await userEvent.keyboard('{Enter}{Escape}{Enter}');
  document.removeEventListener('keydown', replace);
  editor().blur();
  expect([model(), events]).toEqual([text, ['Boiler > Boilers', told]]);
});

// Null stands for no press in the field at all, only the release.
it.each<[string, KeyboardEventInit | null, boolean]>([
  ['pressed in it', {}, true],
  ['pressed elsewhere', null, false],
  ['held since it was pressed elsewhere', { repeat: true }, false],
  ['pressed to end a composed word', { keyCode: 229 }, false],
  ['taken by a script', { cancelable: true }, false],
])('is left by an Enter that is %s, once all others have heard of it', async (_case, pressed, isLeft) => {
  showInput();
  const press = (type: string, init: KeyboardEventInit) =>
    editor().dispatchEvent(new KeyboardEvent(type, { key: 'Enter', bubbles: true, ...init }));
  const heard = vi.fn(() => document.activeElement);
  document.addEventListener('keyup', heard, { once: true });
  if (pressed) {
    // Events made by hand can't be cancelled unless they say so, so this listener takes effect in
    // the last case only.
    document.addEventListener('keydown', (event) => event.preventDefault(), { once: true });
    press('keydown', pressed);
  }
  press('keyup', {});
  // When the release reaches the document the field still has the focus. It is left afterwards,
  // hence the wait before the next check.
  expect(heard).toHaveReturnedWith(editor());
  await new Promise((done) => setTimeout(done));
  expect(document.activeElement !== editor()).toBe(isLeft);
});

it.each([
  ['commits a single line', '', 'Boilers'],
  ['goes on in a text of several lines', 'rows="3"', 'Boiler'],
])('%s when the user ends the line', async (_case, attributes, expected) => {
  showInput(attributes);
  await userEvent.keyboard('s{Enter}');
  await new Promise((done) => setTimeout(done));
  // Read before the field is left, since leaving commits in both cases and would hide the
  // difference.
  const committed = model();
  editor().blur();
  expect(committed).toBe(expected);
});

// "Boil" leaves room for 4 of the 6 letters, so XYZX goes in after "Bo". A selection of 4 in a
// full field frees as many. The flame takes two units of a string's length where just one is left,
// so it is dropped whole. A limit of 0 is no limit.
it.each([
  ['puts what fits where the caret is', 'text', 8, 'Boil', [2, 2], 'XYZXYZ', 'BoXYZXil'],
  ['counts the selection as room', 'text', 8, 'Boilers!', [0, 4], 'XYZXYZ', 'XYZXers!'],
  ['takes whole characters only', 'text', 8, 'Boiler!', [7, 7], '🔥', 'Boiler!'],
  ['takes nothing when it is full', 'text', 8, 'Boilers!', [3, 3], 'X', 'Boilers!'],
  ['has room in a selected address', 'email', 8, 'a@b.city', null, 'XYZ', 'XYZ'],
  ['has no limit', 'text', 0, 'Boilers!', [8, 8], 'XYZ', 'Boilers!XYZ'],
])('%s', async (_case, type, limit, title, selection, text, expected) => {
  showInput(`inputType="${type}"`, { title, limit });
  // Browsers refuse to set a selection range in an email field, so there the whole text is
  // selected instead.
  if (selection) editor().setSelectionRange(selection[0], selection[1]);
  else editor().select();
  await insert(text);
  expect(editor().value).toBe(expected);
  editor().blur();
  expect(events).toEqual(title === expected ? [] : [`${title} > ${expected}`]);
});

// The limit is 4, yet "1,234.00" is allowed, as the comma and the decimals come from the
// converter. In the first case the 5 finds no room, Backspace takes the 4 away, and the next 5
// makes 1235.
it.each([
  ['1234', '1,234', '{End}5{Backspace}5', 1235],
  ['', '', '12345', 1234],
  ['12', '12', '{End}345', 1234],
])('counts what the user enters, not what a converter adds: %s', async (price, shown, keys, expected) => {
  showPage(
    '<zux:inputText id="it" value="#{price}" maximumLength="4"><zux:convertNumber minFractionDigits="2"/></zux:inputText>',
    { price },
  );
  expect(editor().value).toBe(shown && `${shown}.00`);
  editor().focus();
  editor().setSelectionRange(shown.length, shown.length);
  // "{End}" only marks where the keys go. The caret already stands behind the whole digits, while
  // a real End key would put it after ".00".
  await userEvent.keyboard(keys.replace('{End}', ''));
  editor().blur();
  expect(getLocalValue('#{price}')).toBe(expected);
});

// Only a number is turned: with no value the field shows its hint, which follows the direction of
// the page.
it('writes numbers from left to right everywhere, or narrow fields would cut their first digits', () => {
  document.dir = 'rtl';
  showPage('<zux:inputText hintText="?" value="#{price}"><zux:convertNumber/></zux:inputText>', { price: 5 });
  const directions = [5, null].map((price) => {
    setVariable('price', price);
    return getComputedStyle(document.querySelector('input')!).direction;
  });
  // Set back before the check, so that a failure doesn't leave the page turned for the tests after
  // it.
  document.dir = '';
  expect(directions).toEqual(['ltr', 'rtl']);
});

it('offers a minus as long as the number has one: the number pad of iPhones lacks it', () => {
  const tag =
    '<zux:inputText id="it" inputType="number" value="#{stock}"><zux:convertNumber/></zux:inputText>';
  showPage(tag, { stock: 5 });
  const keyboards = [5, -3, 4].map((stock) => {
    setVariable('stock', stock);
    return editor().inputMode;
  });
  expect(keyboards).toEqual(['decimal', 'text', 'decimal']);
});

// "A " leaves 6 places, which "boiler" fills exactly. The text inserted after a composition ends
// it, and "room" then finds no space.
it('holds a word that is being composed to the limit', async () => {
  showInput('', { title: 'A ' });
  const compose = (text: string) =>
    cdp().send('Input.imeSetComposition', { text, selectionStart: text.length, selectionEnd: text.length });
  await compose('boil');
  await compose('boiler');
  await insert('boiler');
  expect(editor().value).toBe('A boiler');
  await compose('room');
  await insert('room');
  editor().blur();
  expect(model()).toBe('A boiler');
});

// New values, labels and limits go into the same editor element. The typed "s" is lost when
// "Valve" arrives, and no event tells of it.
it('follows the model, and drops typing that the model overtakes', async () => {
  showInput();
  const first = editor();
  setVariable('title', 'Pump');
  setVariable('label', 'Part');
  setVariable('limit', 5);
  expect([editor(), first.value, first.maxLength]).toEqual([first, 'Pump', 5]);
  expect(byId('it::lbl')!.textContent).toBe('Part');

  await userEvent.keyboard('s');
  setVariable('title', 'Valve');
  expect([editor(), first.value, model(), events]).toEqual([first, 'Valve', 'Valve', []]);
});

// "Boiler" is what the model had already, so the typing stays. A change of "required" does build a
// new editor, but text and focus must move over to it: the "!" lands behind "Boilers", and a
// single change is told at the end.
it('lets the user type on while the model repeats its value, or changes something else', async () => {
  showInput('required="#{must}"', { must: false });
  const first = editor();
  await userEvent.keyboard('s');
  setVariable('title', 'Boiler');
  expect([editor(), first.value]).toEqual([first, 'Boilers']);
  setVariable('must', true);
  expect(editor()).not.toBe(first);
  await userEvent.keyboard('!');
  expect(events).toEqual([]);
  editor().blur();
  expect([model(), events]).toEqual(['Boilers!', ['Boiler > Boilers!']]);
});

// Several rows win over the input type. A text area has no password type, so there the style has
// to hide the letters. An unknown type reads back as "text".
it.each([
  ['rows="3"', 'TEXTAREA textarea none'],
  ['rows="3" secret="true"', 'TEXTAREA textarea disc'],
  ['secret="true" inputType="email"', 'INPUT password disc'],
  ['rows="1" inputType="tel"', 'INPUT tel none'],
  ['inputType="colour"', 'INPUT text none'],
])('edits %s with the right control', (attributes, expected) => {
  showInput(attributes);
  const { tagName, type } = editor();
  const security = getComputedStyle(editor()).getPropertyValue('-webkit-text-security');
  expect(`${tagName} ${type} ${security}`).toBe(expected);
});

// The secret "Boiler" has 6 letters but shows 8 dots, so its length isn't given away.
it.each([
  ['', 'Boiler'],
  ['secret="true"', '••••••••'],
])('shows a value that is read only as text %s', (attributes, text) => {
  showInput(`readOnly="true" ${attributes}`);
  expect(document.querySelector('.readOnlyLabel')!.textContent).toBe(text);
});

// The name has to follow the label variable even though no label element shows it.
it('has a name, but no label, where it is simple', () => {
  showInput('simple="true"');
  setVariable('label', 'Part');
  expect(page.getByRole('textbox', { name: 'Part' }).elements()).toEqual([editor()]);
  expect(byId('it')!.querySelector('label')).toBeNull();
});
