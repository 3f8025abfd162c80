import { expect, it, vi } from 'vitest';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { processDataChangeEvent } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { byId, getData } from '../../platform/dom';
import { ActionEvent, processZuxEvent } from '../../runtime';
import { setCollection } from '../lists/collection.fixture';
import '.';
import '../lists';
import '../panels';
import '../selects';

interface Request {
  method: string;
  params: [unknown, unknown];
}

let job: Record<string, boolean | string>;
/** The model tells what it is asked for as it is then; the job is also a row of a collection. */
const calls = useJava(({ method, params }) => {
  const names = method === 'getValue' ? (params[0] as string[]) : [];
  const read = (name: string) => job[/\.(\w+)\}$/.exec(name)?.[1] ?? ''] ?? job;
  return names.length > 0 ? pairs(Object.fromEntries(names.map((name) => [name, read(name)]))) : undefined;
});

/** What the model hears of what the user does while a command is at work that changes the job. */
async function doWhileBusy(
  tags: string,
  act: () => void,
  change: Record<string, boolean>,
  told: 'values' | 'a dirty row' | 'nothing',
): Promise<unknown[]> {
  job = { isLocked: false, isOpen: true, isUrgent: false, note: '' };
  setCollection('jobs', [{ ...job }]);
  showPage(`<zux:commandButton id="lock" actionListener="#{m.lock}"/>${tags}`, { job: { ...job } });
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  processZuxEvent(getData(byId('lock')!, 'zuxNode')!, 'action', null, null, new ActionEvent());
  act();
  Object.assign(job, change);
  if (told === 'a dirty row') {
    processDataChangeEvent({ providerChanges: { jobs: { providers: { dirty: { K0: {} } } } } });
  } else if (told === 'values') {
    const names = Object.entries(change).map(([name, value]) => [`job.${name}`, value]);
    processDataChangeEvent({ variableChanges: Object.fromEntries(names) });
  }
  const heard: unknown[] = [];
  let fetchRow = () => {};
  for (const [turn, { method, params, succeed }] of calls.entries()) {
    if (method === 'fetchSetRelativeTo') {
      fetchRow = () => succeed({ K0: { ...job } });
      continue;
    }
    const requests = (params[1] as Request[]).filter(({ method }) => method !== 'getValue');
    heard.push(
      ...(turn === 0 ? [] : requests).map(({ method, params: [first] }) =>
        method === 'setValue' ? first : method,
      ),
    );
    succeed(requests.map(() => []));
  }
  fetchRow();
  await vi.waitFor(() => expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0));
  calls.length = 0;
  return heard;
}

const locked = { isLocked: true };
const gone = { isOpen: false };
const tap = () => touch(byId('it')!);
const swipe = () => touch(byId('it')!, [90, 50], [70, 50], [50, 50]);
const tick = () => touch(byId('it')!.querySelector('.checkbox')!);
const type = () => {
  const editor = byId<HTMLInputElement>('it__inputElement')!;
  editor.focus();
  editor.value = 'Key at No. 5';
  editor.dispatchEvent(new Event('input', { bubbles: true }));
  editor.blur();
};

const button =
  '<zux:commandButton id="it" actionListener="#{m.go}" disabled="#{job.isLocked}" rendered="#{job.isOpen}"/>';
const link = `<zux:panelGroupLayout rendered="#{job.isOpen}"><zux:commandLink id="it" text="Go" readOnly="#{job.isLocked}">
  <zux:actionListener binding="#{m.go}"/><zux:actionListener type="swipeLeft" binding="#{m.go}"/>
</zux:commandLink></zux:panelGroupLayout>`;
const checkbox = '<zux:selectBooleanCheckbox id="it" value="#{job.isUrgent}" readOnly="#{job.isLocked}"/>';
const text =
  '<zux:inputText id="it" value="#{job.note}" disabled="#{job.isLocked}" rendered="#{job.isOpen}"/>';
const called = ['evaluateMethodExpression'];
const ticked = [[{ name: '#{job.isUrgent}', value: true }]];
const typed = [[{ name: '#{job.note}', value: 'Key at No. 5' }], ...called];

it.each<[string, string, () => void, Record<string, boolean>, unknown[]]>([
  ['a button', button, tap, {}, called],
  ['a button that is locked by then', button, tap, locked, []],
  ['a button that has gone by then', button, tap, gone, []],
  ['a link that is locked by then', link, tap, locked, []],
  ['a link whose group has gone', link, tap, gone, []],
  ['a swipe on it', link, swipe, {}, called],
  ['a swipe on one whose group has gone', link, swipe, gone, []],
  ['a choice', checkbox, tick, {}, ticked],
  ['a choice that is locked by then', checkbox, tick, locked, []],
  ['a text whose field is locked by then', text, type, locked, typed.slice(0, 1)],
  ['a text whose field has gone by then', text, type, gone, typed.slice(0, 1)],
])(
  '%s counts as the model is when its turn comes, whether it tells or is asked',
  async (_case, tags, act, change, expected) => {
    for (const told of ['values', 'nothing'] as const) {
      expect(await doWhileBusy(tags, act, change, told)).toEqual(expected);
      expect(byId('it')?.querySelector('[aria-checked=true]') != null).toBe(expected === ticked);
    }
  },
);

it.each([
  ['is locked by then', locked, []],
  ['is free', {}, called],
])('a button in a row that Java has told of as dirty, and that %s', async (_case, change, expected) => {
  const button = '<zux:commandButton id="go" actionListener="#{m.go}" disabled="#{row.isLocked}"/>';
  const rows = `<zux:iterator value="#{jobs.collectionModel}" var="row">${button}</zux:iterator>`;
  const tapInRow = () => touch(document.querySelector('[id$=":go"]')!);
  expect(await doWhileBusy(rows, tapInRow, change, 'a dirty row')).toEqual(expected);
});
