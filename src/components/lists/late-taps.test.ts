import { afterEach, expect, it, vi } from 'vitest';
import { showPage } from '../../../test/show-page';
import { touch } from '../../../test/touch';
import { processDataChangeEvent } from '../../core';
import { useJava } from '../../core/java.fixture';
import { byId, getData } from '../../platform/dom';
import { processZuxEvent } from '../../runtime';
import '../common';
import '.';

const calls = useJava();
const handleNavigation = vi.fn((_request, done) => done(null, { getVdlDocumentPath: () => null }));

afterEach(() => {
  vi.unstubAllGlobals();
  handleNavigation.mockClear();
});

type Keys = (string | number)[];
const toCollection = (keys: Keys) => ({
  '.type': 'TreeBindings',
  id: 'jobs',
  treeNodeBindings: { keys, providers: Object.fromEntries(keys.map((key) => [key, { name: `job ${key}` }])) },
});
const plain = (...names: string[]) => names.map((name) => ({ name }));
const rowPath = (key: string) => `#{jobs.collectionModel.treeNodeBindings.providers['${key}'].name}`;

/** What is asked for to bring the list up to date. */
const ROWS: Record<string, unknown> = { getKeys: [1, 2], fetchSetRelativeTo: { c: { name: 'job c' } } };

/** What the model hears of a tap on the third row, which the user has made while a search is still under way. */
async function tapThirdRow(jobs: object, change: object): Promise<unknown[]> {
  vi.stubGlobal('qivc', { NavigationHandler: { handleNavigation } });
  const view = { viewId: 'jobs' };
  qiv.vq.internal.controller.ViewHistory = {
    peek: () => view,
    settle: (done: () => void) => done(),
  } as never;
  const value = Array.isArray(jobs) ? 'jobs' : 'jobs.collectionModel';
  showPage(
    `<zux:inputText id="search" value="#{search}"/>
    <zux:listView id="list" value="#{${value}}" var="job" selectionListener="#{model.select}">
      <zux:listItem action="job">
        <zux:setPropertyListener from="#{job.name}" to="#{chosen}"/><zux:outputText value="#{job.name}"/>
      </zux:listItem>
    </zux:listView>`,
    { search: '', jobs: Array.isArray(jobs) ? jobs : { collectionModel: jobs } },
  );
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  processZuxEvent(getData(byId('search')!, 'zuxNode')!, 'valueChange', 'value', 'x');
  touch(byId('list')!.children[2]);
  processDataChangeEvent(change);
  const heard: unknown[] = [];
  for (const { method, params, succeed } of calls) {
    if (method in ROWS) {
      succeed(ROWS[method]);
      continue;
    }
    const requests = params[1] as { params: unknown[] }[];
    heard.push(...requests.map(({ params: [first, second] }) => second ?? first));
    succeed(requests.map(() => []));
  }
  await vi.waitFor(() => expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0));
  return heard.slice(1);
}

const chosen = (value: string) => [{ name: '#{chosen}', value, '.valueref': true }];
const selected = (...selectedRowKeys: unknown[]) => [expect.objectContaining({ selectedRowKeys })];

it.each([
  [
    'its row, which has numbers as keys',
    toCollection([1, 2, 3]),
    { variableChanges: { 'jobs.collectionModel': toCollection([3, 4]) } },
    [chosen(rowPath('3')), selected(3)],
  ],
  [
    'its row, of which only the key is known any more',
    toCollection(['a', 'b', 'c']),
    { providerChanges: { jobs: { providers: { dirty: { c: null } } } } },
    [chosen(rowPath('c')), selected('c')],
  ],
  [
    'its row, which has another place by then',
    plain('a', 'b', 'c'),
    { variableChanges: { jobs: plain('c', 'd') } },
    [chosen("#{jobs['0'].name}"), selected(0)],
  ],
  [
    'nothing when its row has gone',
    toCollection(['a', 'b', 'c']),
    { variableChanges: { 'jobs.collectionModel': toCollection(['a', 'b']) } },
    [],
  ],
  [
    'nothing when its row has been removed',
    toCollection([1, 2, 3]),
    { providerChanges: { jobs: { providers: { remove: { 3: null } } } } },
    [],
  ],
  [
    'nothing when another row is at its place',
    plain('a', 'b', 'c'),
    { variableChanges: { jobs: plain('a', 'b', 'd') } },
    [],
  ],
])('a tap that waits for its turn opens %s', async (_case, jobs, change, expected) => {
  expect(await tapThirdRow(jobs, change)).toEqual(expected);
  expect(handleNavigation).toHaveBeenCalledTimes(expected.length ? 1 : 0);
});
