import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { showPage } from '../../../test/show-page';
import { send, touch } from '../../../test/touch';
import { PartialRecord, processDataChangeEvent } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { byId, raise } from '../../platform/dom';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';
import { agent } from '../../runtime';
import '.';
import '../converters';
import '../date';
import '../selects';
import '../slider';

const calls = useJava();
const push = (customer: unknown) =>
  processDataChangeEvent({ variableChanges: { 's.customer': structuredClone(customer) } } as never);
const editor = () => byId<HTMLInputElement>('note__inputElement')!;
const written = () => JSON.stringify(calls.map(({ params }) => params)).match(/"value":[^,}]+/g) ?? [];

const ann = {
  name: 'Ann',
  note: '',
  isNew: false,
  stars: 3,
  kind: 'a',
  kinds: ['a'],
  day: '2026-03-05',
};
const ITEMS = '<zux:selectItem label="A" value="a"/><zux:selectItem label="B" value="b"/>';
const bob = { ...ann, name: 'Bob' };
const [first, second] = [
  { ...ann, id: 1 },
  { ...bob, id: 2 },
];

let passed = 0;
const now = performance.now.bind(performance);
vi.spyOn(performance, 'now').mockImplementation(() => now() + passed);
beforeAll(loadTestLocales);
afterEach(async () => {
  await vi.waitFor(() => {
    endInput();
    expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0);
  });
  // The next test comes long after this one.
  passed += 1000;
});

function endInput(): void {
  (document.activeElement as HTMLElement).blur();
  while (calls.length > 0) {
    calls.shift()!.succeed([[]]);
  }
}

function showCustomer(tags: string, customer: object = first): void {
  // As it is when the page has asked for some members.
  const known = Object.assign(new PartialRecord(), customer);
  showPage(tags, { s: { customer: known, title: '' } });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
}

it.each([
  ['another one of the same name', { id: 1, ...ann }, { id: 2, ...ann }, ''],
  ["another one, whose id the page hasn't read", { note: '' }, { id: 2, ...bob }, ''],
  ["the same, whose id the page hasn't read", { note: '' }, { id: 1, ...ann, state: 'told' }, 'VIP'],
  ['none', ann, { '.null': true }, ''],
  ['the same with another state', { id: 1, ...ann, state: 'new' }, { id: 1, ...ann, state: 'told' }, 'VIP'],
  ['the same under another name', { id: 1, ...ann }, { id: 1, ...bob }, 'VIP'],
  ['the same, stored by now', { id: null, ...ann }, { id: 1, ...ann }, 'VIP'],
  ['the same with another note', { id: 1, ...ann }, { id: 1, ...ann, note: 'pays late' }, 'pays late'],
  ['somebody without an id', ann, bob, 'VIP'],
])('what is typed for a customer, when the model sends %s', async (_case, former, now, shown) => {
  showCustomer('<zux:inputText id="note" value="#{s.customer.note}"/>', former);
  editor().focus();
  await userEvent.keyboard('VIP');
  // Only with the first key, and only where it isn't known.
  const asked = calls.map(({ params }) => new Set(params[0] as string[]));
  expect(asked).toEqual('id' in former ? [] : [new Set(['#{s.customer.id}'])]);
  calls.pop()?.succeed(pairs({ '#{s.customer.id}': 1 }));
  push(now);
  calls.pop()?.succeed(pairs({ '#{s.customer.note}': { '.null': true } }));
  expect([editor().value, document.activeElement]).toEqual([shown, editor()]);
  // Who types on hasn't seen it yet.
  await userEvent.keyboard('!');
  editor().blur();
  expect(written()).toEqual(shown === 'VIP' ? ['"value":"VIP!"'] : []);
});

it('is kept when what he has just done may have the model send the same record with another state', async () => {
  const save = '<zux:commandButton id="save" text="Save" actionListener="#{s.save}"/>';
  showCustomer(`${save}<zux:inputText id="note" value="#{s.customer.note}"/>`, {
    id: 1,
    state: 'new',
    note: '',
  });
  touch(byId('save')!);
  editor().focus();
  await userEvent.keyboard('VIP');
  calls.shift()!.succeed([[]]);
  push({ ...first, state: 'saved' });
  expect(editor().value).toBe('VIP');
  editor().blur();
  await vi.waitFor(() => expect(written()).toEqual(['"value":"VIP"']));
});

it('is stored for who has just got another id by the user', async () => {
  const field = (name: string) => `<zux:inputText id="${name}" value="#{s.customer.${name}}"/>`;
  showCustomer(field('id') + field('note'));
  byId('id__inputElement')!.focus();
  await userEvent.keyboard('2');
  editor().focus();
  await userEvent.keyboard('VIP');
  editor().blur();
  calls.shift()!.succeed([[]]);
  await vi.waitFor(() => expect(written()).toEqual(['"value":"VIP"']));
});

it.each(['bindings.city.inputValue', 'desk.city', 'pageFlowScope.desk.city'])(
  'is no reason to ask whose value #{%s} is: no other record comes there',
  async (path) => {
    const { ManagedBeanDefinition, setBeanDefinitions } = qiv.vq.internal.mb;
    setBeanDefinitions([new ManagedBeanDefinition('desk', 'x.Desk', 'pageFlow', [])]);
    calls.length = 0;
    const known = (members: object) => Object.assign(new PartialRecord(), members);
    const city = { bindings: { city: known({ inputValue: '' }) }, desk: known({ city: '' }) };
    const save = '<zux:commandButton text="Save" actionListener="#{desk.save}"/>';
    showPage(`<zux:inputText id="note" value="#{${path}}"/>${save}`, {
      ...city,
      pageFlowScope: known({ desk: known({ city: '' }) }),
    });
    editor().focus();
    await userEvent.keyboard('K');
    expect(calls).toEqual([]);
  },
);

it('does not go to another one who is a variable himself, unless the page calls its methods', async () => {
  showPage('<zux:inputText id="note" value="#{customer.note}"/>', {
    customer: Object.assign(new PartialRecord(), ann),
  });
  editor().focus();
  await userEvent.keyboard('VIP');
  calls.pop()!.succeed(pairs({ '#{customer.id}': 1 }));
  processDataChangeEvent({ variableChanges: { customer: { ...second } } } as never);
  expect(editor().value).toBe('');
});

it('is stored for who has moved to where the index leads now', async () => {
  const [former, others] = structuredClone([
    [first, second],
    [second, first],
  ]);
  showPage('<zux:inputText id="note" value="#{s.customers[s.at].note}"/>', {
    s: { customers: former, at: 0 },
  });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  editor().focus();
  await userEvent.keyboard('VIP');
  processDataChangeEvent({ variableChanges: { 's.customers': others, 's.at': 1 } } as never);
  expect(editor().value).toBe('VIP');
});

it('is shown when another index leads to him', async () => {
  showPage('<zux:inputText id="note" value="#{s.customers[s.at].note}"/>', {
    s: { customers: [first, second], at: 0 },
  });
  editor().focus();
  for (const [at, shown] of [
    [0, 'VIP'],
    [1, ''],
  ]) {
    await userEvent.keyboard('VIP');
    processDataChangeEvent({ variableChanges: { 's.at': at } } as never);
    expect(editor().value).toBe(shown);
  }
});

it('nothing is looked for in a text with several values when it is touched', () => {
  const value = 'value="[#{s.customer.name} #{s.title}]"';
  showCustomer(`<zux:outputText id="it" ${value}/><zux:inputText id="note" ${value}/>`);
  touch(byId('it')!);
  touch(editor());
  expect(calls).toEqual([]);
});

it('is shown without what was refused for the former one', async () => {
  showCustomer('<zux:inputText id="note" value="#{s.customer.stars}"><zux:convertNumber/></zux:inputText>');
  editor().select();
  await userEvent.keyboard('many');
  editor().blur();
  expect(editor().matches('[aria-invalid]')).toBe(true);
  push(second);
  expect([editor().value, editor().matches('[aria-invalid]')]).toEqual(['3', false]);
});

it('is shown where a script has emptied the field of the former one, also with an equal text', async () => {
  showCustomer('<zux:inputText id="note" value="#{s.customer.note}"/>', { ...first, note: 'VIP' });
  editor().value = '';
  push({ ...second, note: 'VIP' });
  expect(editor().value).toBe('VIP');
});

/** Begins to enter something for Ann; what it answers ends that. */
const beginnings: [string, string, (field: HTMLElement) => () => void][] = [
  [
    'a slider is dragged',
    '<zux:inputNumberSlider id="it" value="#{s.customer.stars}"/>',
    () => {
      const knob = byId('it::valveBg')!;
      const { left } = knob.getBoundingClientRect();
      send(knob, 'touchstart', [left, 9]);
      send(knob, 'touchmove', [left + 40, 9]);
      return () => send(knob, 'touchend', [left + 40, 9]);
    },
  ],
  [
    'a list is open',
    `<zux:selectOneChoice id="it" value="#{s.customer.kind}">${ITEMS}</zux:selectOneChoice>`,
    (field) => {
      const select = field.querySelector('select')!;
      select.focus();
      raise(select, 'mousedown');
      return () => {
        select.value = 'b';
        raise(select, 'change');
      };
    },
  ],
  [
    'several things are chosen',
    `<zux:selectManyChoice id="it" value="#{s.customer.kinds}">${ITEMS}</zux:selectManyChoice>`,
    (field) => {
      const select = field.querySelector('select')!;
      select.focus();
      select.options[1].selected = true;
      return () => select.blur();
    },
  ],
  [
    'a date is typed',
    '<zux:inputDate id="it" value="#{s.customer.day}"/>',
    (field) => {
      const control = field.querySelector('input')!;
      control.focus();
      control.value = '2026-04-05';
      raise(control, 'input');
      return () => (document.activeElement as HTMLElement).blur();
    },
  ],
  [
    'a date is picked',
    '<zux:inputDate id="it" value="#{s.customer.day}"/>',
    () => {
      touch(byId('it__trigger')!);
      touch(document.querySelector('.zux-inputDate-incrementButton')!);
      return () => {
        const set = document.querySelector('[class*=setButton]');
        if (set) {
          touch(set);
        }
      };
    },
  ],
  [
    'a text waits for its turn',
    `<zux:inputText id="it" value="#{s.customer.note}"/><zux:inputText id="other" value="#{s.title}"/>`,
    () => {
      for (const id of ['other', 'it']) {
        byId(`${id}__inputElement`)!.focus();
        document.execCommand('insertText', false, 'VIP');
      }
      byId('it__inputElement')!.blur();
      return () => calls.shift()!.succeed([[]]);
    },
  ],
];

it.each(beginnings)('is left as it is when it comes while %s', (name, tags, begin) => {
  agent.type = name.includes('picked') ? 'Android' : 'iOS';
  for (const [customer, count] of [
    [{ ...first, visits: 4 }, 1],
    [second, 0],
  ] as const) {
    showCustomer(tags);
    const end = begin(byId('it')!);
    push(customer);
    end();
    expect(written()).toHaveLength(count);
    endInput();
  }
});

it('a choice that the model locks while the finger is on it stays as it was', () => {
  showCustomer('<zux:selectBooleanCheckbox id="it" value="#{s.customer.isNew}" readOnly="#{s.title}"/>');
  const box = byId('it')!.querySelector('.checkbox')!;
  send(box, 'touchstart', [0, 0]);
  processDataChangeEvent({ variableChanges: { 's.title': true } } as never);
  send(box, 'touchend', [0, 0]);
  expect([written(), byId('it')!.querySelector('[aria-checked=true]')]).toEqual([[], null]);
});
