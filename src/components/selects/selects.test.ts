import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../css/core.css';
import '../../css/selects.css';
import { showPage } from '../../../test/show-page';
import { send, touch } from '../../../test/touch';
import { addVariable, getLocalValue, notifyDataChangeListeners } from '../../core';
import { byId, getData } from '../../platform/dom';
import texts from '../../resource/ZUXInfoBundle.json';
import {
  agent,
  onTap,
  pauseUIChanges,
  removeZuxDomNode,
  resumeUIChanges,
  type ValueChangeEvent,
} from '../../runtime';
import '../common';
import '.';

const platform = agent.type;
const events: string[] = [];

beforeEach(() => {
  Object.assign(qiv.vq.resource, { ZUXInfoBundle: texts });
  // A list that has the focus tells its value as it goes.
  document.body.replaceChildren();
  events.length = 0;
  const runtime = qiv.vq.internal.zux;
  const process = runtime.processZuxEventImplSerial;
  vi.spyOn(runtime, 'processZuxEventImplSerial').mockImplementation((...args) => {
    const { oldValue, newValue } = args[4] as ValueChangeEvent;
    events.push(`${JSON.stringify(oldValue)} > ${JSON.stringify(newValue)}`);
    process(...args);
  });
});
afterEach(() => {
  vi.restoreAllMocks();
  agent.type = platform;
});

const colors = [
  { label: 'Red', value: 1 },
  { label: 'Green', value: 2 },
  { label: 'Blue', value: 3 },
];

/** Draws a select over the three colours; what it shows is read anew each time. */
function showSelect(tag: string, v: unknown, attributes = '', items: unknown = colors) {
  showPage(
    `<zux:${tag} id="it" label="Colour" value="#{v}" ${attributes}><zux:selectItems value="#{items}"/></zux:${tag}>`,
    { v, items, style: '' },
  );
  const find = (selector: string) => [...byId('it')!.querySelectorAll<HTMLElement>(selector)];
  return {
    tap: (label: string) => touch(find('.zux-selectItem').find((item) => item.textContent === label)!),
    chosen: () => find('.zux-selected').map((item) => item.textContent),
    text: () => find('.field-value')[0].textContent,
    labels: () => find('.zux-selectItem').map((item) => item.textContent),
    select: () => find('select')[0] as HTMLSelectElement,
  };
}

function change(variable: string, value: unknown) {
  addVariable(variable, value);
  notifyDataChangeListeners(variable);
}

it.each([
  ['a list', [{ label: 'Red', value: 1 }, { label: '', value: 2 }, null, { value: 3 }], ['Red']],
  ['a map', { '.type': 'java.util.TreeMap', Red: 1, Blue: 3 }, ['Red', 'Blue']],
  ['null', null, []],
])('offers the items of %s', (_kind, items, labels) => {
  expect(showSelect('selectOneRadio', 1, '', items).labels()).toEqual(labels);
});

it.each(['selectBooleanCheckbox', 'selectBooleanSwitch'])('leaves nothing to scroll to below a %s', (tag) => {
  showPage(`<zux:${tag} id="it" inlineStyle="overflow: auto"/>`);
  const { scrollHeight, clientHeight } = byId('it')!;
  expect(scrollHeight).toBe(clientHeight);
});

it('offers records that are no texts', () => {
  const items = [{ label: 'Red', value: { toString: 'x' } }, ...colors.slice(1)];
  for (const tag of ['selectOneChoice', 'selectOneButton']) {
    expect(showSelect(tag, 2, '', items).labels()).toEqual(['Red', 'Green', 'Blue']);
  }
});

it('tells the author of items without a label', () => {
  const { Framework, level } = qiv.vq.log;
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  Framework.init(level.WARNING);
  showSelect('selectOneRadio', 1);
  expect(warn).not.toHaveBeenCalled();
  showSelect('selectOneRadio', 1, '', ['Red', 'Green']);
  Framework.init(level.SEVERE);
  expect(warn.mock.calls.flat()).toEqual([expect.stringContaining('#{items}: Items without a "label"')]);
});

it('offers single items that are there, and shows new ones', () => {
  showPage(
    `<zux:selectOneButton id="it" value="b"><zux:selectItem label="A" value="a" rendered="#{hasA}"/>
      <zux:selectItem label="#{b}" value="b"/></zux:selectOneButton>`,
    { hasA: false, b: 'B' },
  );
  expect(byId('it')!.textContent).toBe('B');
  change('hasA', true);
  change('b', 'Bee');
  expect(byId('it')!.textContent).toBe('ABee');
});

it('has three items to look at in a design tool', () => {
  showSelect('selectOneButton', 1);
  qiv.vq.environment.profile = { dtMode: true, mockData: true };
  getData(byId('it')!, 'zuxNode')!.rerenderNode();
  const items = [...byId('it')!.querySelectorAll<HTMLElement>('.zux-selectItem')];
  expect(items.map((item) => [item.textContent, item.style.width])).toEqual([
    ['Item 1', '33%'],
    ['Item 2', '33%'],
    ['Item 3', '33%'],
  ]);
});

it.each([
  ['selectBooleanCheckbox', '.checkbox'],
  ['selectBooleanCheckbox', '.checkbox-text'],
  ['selectBooleanSwitch', '.switch'],
])('switches a %s by its %s', (tag, control) => {
  const select = (attributes: string) => `<zux:${tag} text="Yes" value="#{v}" ${attributes}/>`;
  showPage(`${select('id="it"')}${select('id="no" disabled="true"')}`, { v: 'true' });
  const state = () => [byId('it')!.classList.contains('on'), byId('it')!.classList.contains('off')];
  expect(state()).toEqual([true, false]);
  touch(byId('no')!.querySelector(control)!);
  touch(byId('it')!.querySelector(control)!);
  expect([state(), getLocalValue('#{v}')]).toEqual([[false, true], false]);
  touch(byId('it')!.querySelector(control)!);
  expect([state(), events]).toEqual([
    [true, false],
    ['true > false', 'false > true'],
  ]);
});

it.each(['selectOneButton', 'selectOneRadio'])('chooses one value by a %s', (tag) => {
  const { tap, chosen } = showSelect(tag, '2');
  expect(chosen()).toEqual(['Green']);
  tap('Blue');
  expect([chosen(), getLocalValue('#{v}')]).toEqual([['Blue'], 3]);
  // The row that the select may stand in isn't tapped.
  const tapRow = vi.fn();
  onTap(byId('it')!.parentElement!, tapRow);
  tap('Blue');
  expect([events, tapRow.mock.calls]).toEqual([['2 > 3', '3 > 3'], []]);
});

it('chooses several values by checkboxes, in the order of the items', () => {
  const { tap, chosen } = showSelect('selectManyCheckbox', [3, '2']);
  expect(chosen()).toEqual(['Blue']);
  tap('Red');
  tap('Blue');
  expect([chosen(), getLocalValue('#{v}')]).toEqual([['Red'], [1]]);
  expect(events).toEqual(['[3] > [1,3]', '[1,3] > [1]']);
});

it.each([
  ['selectBooleanSwitch', 1, 'yes'],
  ['selectBooleanSwitch', null, 'OFF'],
  ['selectOneButton', '2', 'Green'],
  ['selectOneRadio', 7, ''],
  ['selectOneChoice', 2, 'Green'],
  ['selectManyCheckbox', [3, 1], 'Red, Blue'],
  ['selectManyChoice', [3, 1], 'Red, Blue'],
  ['selectManyChoice', 2, 'Green'],
])('shows a read-only %s of %j as «%s»', (tag, value, text) => {
  expect(showSelect(tag, value, 'readOnly="true" onLabel="yes" offLabel=""').text()).toBe(text);
});

function pick(select: HTMLSelectElement, ...indexes: number[]) {
  select.focus();
  [...select.options].forEach((option, index) => {
    option.selected = indexes.includes(index);
  });
  for (const type of ['input', 'change']) {
    select.dispatchEvent(new Event(type, { bubbles: true }));
  }
}

it('shows what is chosen although it is drawn anew under the finger', () => {
  const { chosen } = showSelect('selectManyCheckbox', [2], 'styleClass="#{style}"');
  const blue = byId('it')!.querySelector('.zux-selectItem:last-child')!;
  send(blue, 'touchstart', [0, 0]);
  change('style', 'wide');
  send(blue, 'touchend', [0, 0]);
  expect([blue.isConnected, getLocalValue('#{v}'), chosen()]).toEqual([false, [2, 3], ['Green', 'Blue']]);
});

it("chooses one value in the web view's list, also the first one where none was chosen", () => {
  const { select } = showSelect('selectOneChoice', '2');
  expect(select().selectedIndex).toBe(1);
  pick(select(), 0);
  expect([events, getLocalValue('#{v}')]).toEqual([['2 > 1'], 1]);
  change('v', null);
  expect(select().selectedIndex).toBe(-1);
  pick(select(), 0);
  expect(events.slice(1)).toEqual(['undefined > 1']);
});

it.each([
  ['selectBooleanCheckbox', true, '.checkbox'],
  ['selectBooleanSwitch', true, '.switch'],
  ['selectOneButton', 1, '.zux-selectItem'],
  ['selectOneRadio', 1, '.zux-selectItem'],
  ['selectManyCheckbox', [1], '.zux-selectItem'],
])('tells a screen reader at once what a %s shows', (tag, value, control) => {
  showSelect(tag, value);
  const states = () =>
    [...byId('it')!.querySelectorAll('[aria-checked], [aria-selected]')].map(
      (element) => element.ariaChecked ?? element.ariaSelected,
    );
  expect(states()[0]).toBe('true');
  // The model hasn't answered yet.
  pauseUIChanges();
  const [first, second = first] = byId('it')!.querySelectorAll(control);
  touch(tag.startsWith('selectOne') ? second : first);
  expect(states()[0]).toBe('false');
  resumeUIChanges();
});

it.each([
  ['selectBooleanCheckbox', false, true],
  ['selectBooleanSwitch', false, true],
  ['selectOneButton', 2, 1],
  ['selectOneRadio', 2, 1],
  ['selectManyCheckbox', [2], [1, 2]],
])('lets the keys use a %s', async (tag, before, after) => {
  showSelect(tag, before);
  await userEvent.keyboard('{Tab} ');
  expect(getLocalValue('#{v}')).toEqual(after);
  showSelect(tag, before, 'disabled="true"');
  expect(byId('it')!.querySelector('[tabindex]')).toBeNull();
});

it.each(['selectOneButton', 'selectOneChoice', 'selectManyCheckbox', 'selectManyChoice'])(
  'finds the chosen records of a %s again when the model brings them anew',
  (tag) => {
    agent.type = 'iOS';
    const isMany = tag.startsWith('selectMany');
    const record = (id: number) => ({ shade: 'light', '.type': 'Colour', id });
    const bring = (id: number) => (isMany ? [record(id)] : record(id));
    const items = [1, 2].map((id) => ({ label: `No. ${id}`, value: { id, shade: 'light' } }));
    showSelect(tag, bring(1), '', items);
    change('v', { ...bring(2) });
    change('v', bring(2));
    expect(byId('it')!.querySelector('.zux-selected, option:checked')?.textContent).toBe('No. 2');
  },
);

it('shows the record that has been chosen of several', () => {
  const items = [1, 2, 3].map((id) => ({ label: `No. ${id}`, value: { id } }));
  const { select } = showSelect('selectOneChoice', { id: 1 }, '', items);
  pick(select(), 2);
  expect(select().selectedOptions[0].label).toBe('No. 3');
});

it('keeps a list open while the user chooses, and the focus when it is drawn anew', () => {
  const { select, labels } = showSelect('selectOneChoice', 1, 'styleClass="#{style}"');
  const shown = select();
  shown.focus();
  shown.dispatchEvent(new MouseEvent('mousedown', { bubbles: true }));
  change('items', colors.slice(1));
  change('style', 'wide');
  expect([select(), labels().length]).toEqual([shown, 3]);
  pick(shown, 2);
  expect([getLocalValue('#{v}'), labels()]).toEqual([3, ['Green', 'Blue']]);
  expect([document.activeElement, select().selectedOptions[0].label]).toEqual([select(), 'Blue']);
  const redrawn = select();
  change('v', 3);
  expect(select()).toBe(redrawn);
});

it('stays as it is when the same items are brought again', () => {
  const { select, labels } = showSelect('selectOneChoice', 2);
  const shown = select();
  change('items', [...colors]);
  expect(select()).toBe(shown);
  change('items', colors.slice(1));
  expect(labels()).toEqual(['Green', 'Blue']);
});

it("commits several values of the web view's list when it is left", () => {
  agent.type = 'iOS';
  const { select } = showSelect('selectManyChoice', [3, 2, 99]);
  const leave = () => select().blur();
  select().focus();
  leave();
  pick(select());
  expect(events).toEqual(['[3,2,99] > [3,2,99]']);
  pick(select(), 0, 2);
  leave();
  select().focus();
  leave();
  expect([events.slice(1), getLocalValue('#{v}')]).toEqual([
    ['[3,2,99] > [1,3]', '[1,3] > [1,3]'],
    [1, 3],
  ]);
});

it('shows what is chosen in a list that has the focus in another colour than the white of browsers', () => {
  agent.type = 'iOS';
  const { select } = showSelect('selectManyChoice', [2]);
  select().focus();
  const { webkitTextFillColor } = getComputedStyle(select().selectedOptions[0]);
  expect(webkitTextFillColor).toBe('rgb(11, 95, 174)');
});

it('neither takes back what the model brings while a list has the focus, nor loses what is chosen', () => {
  agent.type = 'iOS';
  const { select } = showSelect('selectManyChoice', [2], 'styleClass="#{style}"');
  select().focus();
  change('v', [1, 2]);
  expect([getLocalValue('#{v}'), select().selectedOptions.length]).toEqual([[1, 2], 2]);
  pick(select(), 2);
  change('style', 'wide');
  expect([getLocalValue('#{v}'), select().value]).toEqual([[3], '3']);
});

/** The picker that a tap on the field opens. */
function openPicker() {
  touch(byId('it')!.querySelector('[class*=selectManyChoice-root]')!);
  const find = (part: string) => [...document.querySelectorAll(`.zux-selectManyChoice-picker-${part}`)];
  return {
    isOpen: () => find('wrapper').length + find('modalOverlay').length === 2,
    tap: (text: string) =>
      touch(
        [...find('item'), ...find('button-set'), ...find('button-cancel')].find(
          (e) => e.textContent === text,
        )!,
      ),
    ticked: () =>
      find('item')
        .filter((item) => item.lastElementChild!.checkVisibility())
        .map((e) => e.textContent),
  };
}

it('opens no picker on a page that is being left', () => {
  agent.type = 'Android';
  showSelect('selectManyChoice', [3]);
  zux.transitioning = true;
  const { isOpen } = openPicker();
  zux.transitioning = false;
  expect(isOpen()).toBe(false);
});

it('chooses several values by a picker on Android', () => {
  agent.type = 'Android';
  const { text } = showSelect('selectManyChoice', [3], 'required="true"');
  expect(byId('it')!.classList).toContain('required');
  expect(text()).toBe('Blue...');
  const { tap, ticked, isOpen } = openPicker();
  expect(ticked()).toEqual(['Blue']);
  tap('Red');
  // What is drawn anew behind the picker doesn't close it.
  change('items', [...colors, { label: 'Grey', value: 4 }]);
  tap('Set');
  expect([isOpen(), text(), getLocalValue('#{v}'), events]).toEqual([
    false,
    '2 Items...',
    [1, 3],
    ['[3] > [1,3]'],
  ]);

  const second = openPicker();
  second.tap('Grey');
  second.tap('Cancel');
  expect([isOpen(), openPicker().ticked(), events.length]).toEqual([false, ['Red', 'Blue'], 1]);
  removeZuxDomNode(byId('it')!);
  expect(isOpen()).toBe(false);
});

it('is opened, filled in and left by keys, and nothing else can be reached meanwhile', async () => {
  agent.type = 'Android';
  showSelect('selectManyChoice', [3]);
  const trigger = () => byId('it')!.querySelector<HTMLElement>('[role=button]')!;
  trigger().focus();
  await userEvent.keyboard('{Enter}');
  expect(document.activeElement).toHaveProperty('role', 'dialog');
  await userEvent.keyboard('{Tab}{Enter}{Tab}{Tab}{Tab}{Enter}');
  expect(getLocalValue('#{v}')).toEqual([1, 3]);
  expect(document.activeElement).toBe(trigger());
  await userEvent.keyboard('{Enter}{Escape}');
  expect([document.querySelector('[role=dialog]'), document.activeElement]).toEqual([null, trigger()]);
});

it.each(['Android', 'iOS'] as const)('disables a choice without items on %s', (type) => {
  agent.type = type;
  showSelect('selectManyChoice', [], '', null);
  expect(byId('it')!.matches('[aria-disabled], :has(select[aria-disabled]:disabled)')).toBe(true);
  touch(byId('it')!.querySelector('.field-value')!.firstElementChild!);
  expect(document.querySelector('[class*=picker]')).toBeNull();
});

it('offers no items that the page leaves out', () => {
  showPage(
    `<zux:selectOneRadio id="it"><zux:selectItem label="A" rendered="false"/><zux:selectItem label="B"/>
      <zux:selectItems value="#{colors}" rendered="false"/></zux:selectOneRadio>`,
    { colors },
  );
  expect(byId('it')!.textContent).toBe('B');
});

it('shows sample items while the page is being designed', () => {
  showPage('<zux:selectOneRadio id="it"><zux:selectItems value="#{colors}"/></zux:selectOneRadio>', {
    colors,
  });
  qiv.vq.environment.profile = { dtMode: true, mockData: true };
  getData(byId('it')!, 'zuxNode')!.rerenderNode();
  expect(byId('it')!.textContent).toBe('Item 1Item 2Item 3');
});

it('shows which button is chosen also where the skin has a track that is lighter than its surface', () => {
  const item = (label: string) => `<zux:selectItem label="${label}" value="${label}"/>`;
  const page = showPage(
    `<zux:selectOneButton id="it" value="A">${item('A')}${item('B')}</zux:selectOneButton>`,
  );
  page.setAttribute(
    'style',
    '--zux-pressed: #333; --zux-surface: #000; --zux-accent: #fd0; --zux-on-accent: #111',
  );
  const { backgroundColor, color } = getComputedStyle(byId('it')!.querySelector('.zux-selected')!);
  expect([backgroundColor, color]).toEqual(['rgb(255, 221, 0)', 'rgb(17, 17, 17)']);
});
