/*
 * Checks what happens to text still being typed when a push redraws, locks, moves or removes its
 * field. typeInto() draws a page and leaves the cursor in the field, push() plays the model, and
 * written() lists the setValue operations found in the recorded calls. Depending on the case, the
 * text is written without the user leaving the field, carried on in a new element, or dropped with
 * its row of a plain list.
 */
import { beforeAll, expect, it } from 'vitest';
import { userEvent } from 'vitest/browser';
import { showPage } from '../../../test/show-page';
import { processDataChangeEvent } from '../../core';
import { useJava } from '../../core/java.fixture';
import { loadTestLocales } from '../../platform/formatting/locales.fixture';
import { setCollection } from '../lists/collection.fixture';
import '.';
import '../converters';
import '../lists';
import '../panels';
import '../splitter';

const calls = useJava();
const push = (variableChanges: object) => processDataChangeEvent({ variableChanges } as never);
/**
 * Ids within rows have the row's key in front, so the field is found by the end of its id. The
 * result is null while no editor is drawn.
 */
const editor = (id = 'note') => document.querySelector<HTMLInputElement>(`[id$="${id}__inputElement"]`);

/** What has been written: where to, and the value. */
const written = () =>
  calls
    .flatMap(
      ({ params }) => (params[1] ?? []) as { method: string; params: [{ name: string; value: unknown }[]] }[],
    )
    .filter(({ method }) => method === 'setValue')
    .map(({ params: [[{ name, value }]] }) => [name, value]);

beforeAll(loadTestLocales);

/**
 * The focus is still in the field on return, so the text is not yet handed over.
 */
async function typeInto(tags: string, variables: Record<string, unknown>, field = 'note'): Promise<void> {
  showPage(tags, variables);
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  editor(field)!.focus();
  await userEvent.keyboard('typed');
}

const NOTE = '<zux:inputText id="note" value="#{job.note}"/>';

// The push takes the editor away, and that alone writes the text. When the field comes back it
// shows typed again, and written() still has one entry: the return writes nothing more.
it.each([
  [
    'its group vanishes',
    `<zux:panelGroupLayout rendered="#{job.more}">${NOTE}</zux:panelGroupLayout>`,
    'job.more',
    false,
    true,
  ],
  [
    'another panel comes',
    `<zux:panelSplitter selectedItem="#{job.panel}"><zux:panelItem id="a">${NOTE}</zux:panelItem><zux:panelItem id="b"/></zux:panelSplitter>`,
    'job.panel',
    'b',
    'a',
  ],
  [
    'its field is locked',
    '<zux:inputText id="note" value="#{job.note}" readOnly="#{job.locked}"/>',
    'job.locked',
    true,
    false,
  ],
])('is written when %s', async (_case, tags, term, other, former) => {
  await typeInto(tags, { job: { note: '', more: true, panel: 'a', locked: false } });
  push({ [term]: other });
  expect([editor(), written()]).toEqual([null, [['#{job.note}', 'typed']]]);
  push({ [term]: former });
  calls[0].succeed([[]]);
  expect(editor()!.value).toBe('typed');
  expect(written()).toHaveLength(1);
});

// The converter still applies when the field goes: 1,250 is written as the number 1250, and the
// new field formats it back.
it('is written as the number that it stands for when its own field vanishes', async () => {
  const tags =
    '<zux:inputText id="note" value="#{job.pieces}" rendered="#{job.more}"><zux:convertNumber/></zux:inputText>';
  showPage(tags, { job: { pieces: null, more: true } });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  editor()!.focus();
  await userEvent.keyboard('1,250');
  push({ 'job.more': false });
  expect(written()).toEqual([['#{job.pieces}', 1250]]);
  calls[0].succeed([[]]);
  push({ 'job.more': true });
  expect(editor()!.value).toBe('1,250');
});

// Nothing has been typed when b arrives, so the field takes it, and c makes it bc. The new look
// then replaces the element, and bc has to move along though the model has only b.
it('goes on from what the model has filled in under the cursor', async () => {
  const tags = `<zux:panelGroupLayout styleClass="#{job.look}">${NOTE}</zux:panelGroupLayout>`;
  showPage(tags, { job: { note: 'a', look: 'plain' } });
  editor()!.focus();
  push({ 'job.note': 'b' });
  await userEvent.keyboard('{End}c');
  const former = editor();
  push({ 'job.look': 'bright' });
  expect(editor()).not.toBe(former);
  expect(editor()!.value).toBe('bc');
  editor()!.blur();
  calls[0].succeed([[]]);
});

// The push falls between 1250 and .75, so formatting the field anew at that point would disturb
// the rest of the typing. Neither JPY nor the repeated 80 may do so: 1250.75 is written with its
// decimals.
it.each([
  ['', 'another currency', { 'job.currency': 'JPY' }],
  [
    'styleClass="#{job.look}"',
    'another currency, and the group is drawn anew',
    { 'job.currency': 'JPY', 'job.look': 'bright' },
  ],
  ['', 'its value again, and other digits', { 'job.price': 80, 'job.digits': 3 }],
])(
  'is an amount that only another value ends (%s): the model sends %s',
  async (attributes, _sent, values) => {
    const tags = `<zux:panelGroupLayout ${attributes}><zux:inputText id="note" value="#{job.price}">
    <zux:convertNumber type="currency" currencyCode="#{job.currency}" maxFractionDigits="#{job.digits}"/>
    </zux:inputText></zux:panelGroupLayout>`;
    showPage(tags, { job: { price: 80, currency: 'EUR', digits: 2, look: 'plain' } });
    qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
    editor()!.select();
    push({ 'job.currency': 'CHF', 'job.look': 'dark' });
    await userEvent.keyboard('1250');
    push(values);
    await userEvent.keyboard('.75');
    editor()!.blur();
    expect(written()).toEqual([['#{job.price}', 1250.75]]);
    calls[0].succeed([[]]);
  },
);

it('goes on when the model makes something else of what was entered there before', async () => {
  await typeInto(NOTE, { job: { note: '' } });
  editor()!.blur();
  editor()!.focus();
  await userEvent.keyboard('{End} on');
  // shift() takes the answered call out, so that written() below lists only the second value.
  calls.shift()!.succeed([[]]);
  push({ 'job.note': 'TYPED' });
  expect(editor()!.value).toBe('typed on');
  editor()!.blur();
  expect(written()).toEqual([['#{job.note}', 'typed on']]);
  calls[0].succeed([[]]);
});

// The new order puts K0 third while maxRows is 2, so its row goes. The text is written under the
// key K0 and not under a position, which now belongs to another row.
it('is written when its row moves beyond those that have been fetched', async () => {
  const names = ['a', 'b', 'c'];
  setCollection(
    'jobs',
    names.map((name) => ({ name, note: '' })),
  );
  await typeInto(
    '<zux:listView value="#{jobs.collectionModel}" var="job" maxRows="#{size}"><zux:listItem><zux:inputText id="note" value="#{job.note}"/></zux:listItem></zux:listView>',
    { size: 2 },
  );
  expect(document.activeElement!.id).toContain('K0');
  const keys = ['K1', 'K2', 'K0'];
  const providers = { K1: { name: 'b', note: '' }, K2: { name: 'c', note: '' } };
  push({
    'jobs.collectionModel': {
      '.type': 'TreeBindings',
      id: 'jobs',
      treeNodeBindings: { keys, providers, columnBindings: {} },
    },
  });
  expect(written()).toEqual([['#{jobs.collectionModel.treeNodeBindings.providers["K0"].note}', 'typed']]);
  calls[0].succeed([[]]);
  // Of the row only that is known, which is too little to show it.
  push({ size: 3 });
  expect(document.querySelectorAll('.zux-inputText')).toHaveLength(2);
});

// First b moves from index 1 to 0 and takes focus and text along. Then the list holds a and c: b
// is gone, nothing is written for it, and neither of the remaining fields may show its text.
it('goes on in its own row of a plain list, or is dropped with it', async () => {
  const jobs = ['a', 'b', 'c'].map((name) => ({ name, note: '' }));
  await typeInto(
    '<zux:iterator value="#{jobs}" var="job"><zux:outputText value="#{job.name}"/><zux:inputText id="note" value="#{job.note}"/></zux:iterator>',
    { jobs },
    '1:note',
  );
  push({ 'jobs[1].name': 'B' });
  push({ jobs: jobs.slice(1) });
  expect([document.activeElement, editor('0:note')!.value]).toEqual([editor('0:note'), 'typed']);
  push({ jobs: [jobs[0], jobs[2]] });
  expect([written(), editor('0:note')!.value, editor('1:note')!.value]).toEqual([[], '', '']);
});

// Only the outer index changes, so the field goes from 1:parts:1 to 0:parts:1. The path written on
// leaving must follow and name jobs["0"], where b stands now.
it('goes on in a plain list that stands in a row of another one', async () => {
  const jobs = ['a', 'b', 'c'].map((name) => ({
    name,
    parts: [1, 2].map((n) => ({ name: name + n, note: '' })),
  }));
  await typeInto(
    '<zux:iterator value="#{jobs}" var="job"><zux:iterator id="parts" value="#{job.parts}" var="part"><zux:inputText id="note" value="#{part.note}"/></zux:iterator></zux:iterator>',
    { jobs },
    '1:parts:1:note',
  );
  push({ jobs: jobs.slice(1) });
  expect(document.activeElement).toBe(editor('0:parts:1:note'));
  editor('0:parts:1:note')!.blur();
  expect(written()).toEqual([['#{jobs["0"].parts["1"].note}', 'typed']]);
  calls[0].succeed([[]]);
});
