import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '.';
import '../components/common';
import '../components/lists';
import '../toolkit';
import '../toolkit/svg';
import '../toolkit/axis';
import '../toolkit/charts/legend';
import '../toolkit/charts';
import '../toolkit/charts/pie';
import '../toolkit/maps';
import { showPage } from '../../test/show-page';
import { collectionModel, setCollection, toProviders } from '../components/lists/collection.fixture';
import { processDataChangeEvent } from '../core';
import { useJava } from '../core/java.fixture';
import { byId, getData } from '../platform/dom';
import { HyvBaseMapManager } from '../toolkit/maps';
import type { DrawnNode } from './component-node';

const calls = useJava();
const ROWS = 'value="#{jobs.collectionModel}" var="job"';
const PIE = `<hyvm:pieChart id="it" ${ROWS}><zux:facet name="dataStamp">
  <hyvm:dataItem label="#{job.name}" value="1"/></zux:facet></hyvm:pieChart>`;
const MAP = `<hyvm:thematicMap id="it" basemap="land"><hyvm:areaLayer layer="parts"><hyvm:areaDataLayer ${ROWS}>
  <hyvm:areaLocation name="#{job.name}"><hyvm:area fillColor="#123456"/></hyvm:areaLocation>
</hyvm:areaDataLayer></hyvm:areaLayer></hyvm:thematicMap>`;

const makeRows = (...names: string[]) => names.map((name) => ({ name }));
const nodeOf = () => getData(byId('it')!, 'zuxNode') as DrawnNode;
/** The slices or areas that the reader finds. */
const count = () => byId('it')?.querySelectorAll('svg [role=img]').length ?? 0;

function show(tags: string): void {
  showPage(tags.replace(/<hyvm:\w+/, '$& xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"')).style.height =
    'auto';
}

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const names = Object.fromEntries(['A', 'B', 'C'].map((name) => [name, [name, name]]));
  const paths = Object.fromEntries(['A', 'B', 'C'].map((name, i) => [name, `M${i * 1000} 0h900v900h-900Z`]));
  HyvBaseMapManager.registerBaseMapLayer('land', 'parts', names as never, paths, null, {} as never, 0);
});
afterEach(() => void vi.useRealTimers());

it.each([
  ['pie', PIE],
  ['map', MAP],
])('a %s waits for all rows, also when the first attempt is refused', (_kind, tags) => {
  setCollection('jobs', makeRows('A', 'B', 'C'), 2);
  show(tags);
  calls.splice(0)[0].fail(new Error('no connection'));
  expect(count()).toBe(0);
  vi.advanceTimersByTime(60_000);
  calls[0].succeed(toProviders(makeRows('C'), 2));
  expect(count()).toBe(3);
});

it('all that show one collection get the rows that were refused first', () => {
  setCollection('jobs', makeRows('A', 'B', 'C'), 2);
  const list = `<zux:iterator ${ROWS}><zux:outputText id="name" value="#{job.name}"/></zux:iterator>`;
  show(PIE + list + list);
  const listed = () =>
    [...document.querySelectorAll('[id$=":name"]')].map((name) => name.textContent).join('');
  for (const call of calls.splice(0)) call.fail(new Error('no connection'));
  expect([count(), listed()]).toEqual([0, 'ABAB']);
  vi.advanceTimersByTime(60_000);
  for (const call of calls) call.succeed(toProviders(makeRows('C'), 2));
  expect([count(), listed()]).toEqual([3, 'ABCABC']);
});

it.each([
  ['pie', PIE, 'path', 0],
  ['map', MAP, 'g', 1],
])('a %s that stands keeps its former rows until all new ones are there', (_kind, tags, shape, most) => {
  setCollection('jobs', makeRows('A', 'B'));
  show(tags);
  const render = vi.spyOn(nodeOf()._componentInstance!, 'render');
  const names = () =>
    [...byId('it')!.querySelectorAll(`${shape}[role=img]`)]
      .map((item) => item.ariaLabel!.match(/\b[ABC]\b/))
      .join('');
  const rows = makeRows('C', 'B', 'A');
  processDataChangeEvent({ variableChanges: { 'jobs.collectionModel': collectionModel('jobs', rows, 1) } });
  expect(names()).toBe('AB');
  expect(render.mock.calls.length).toBeLessThanOrEqual(most);
  render.mockClear();
  calls[0].succeed(toProviders(rows.slice(1), 1));
  expect([render.mock.calls.length, names()]).toEqual([1, 'CBA']);
});
