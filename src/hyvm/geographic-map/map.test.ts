import { expect, it, onTestFinished, vi } from 'vitest';
import '..';
import '../../components/common';
import '../../components/lists';
import '../../toolkit';
import '../../toolkit/geographic-map';
import '../../../test/google-maps.js';
import { showPage } from '../../../test/show-page';
import { processDataChangeEvent } from '../../core';
import { pairs, useJava } from '../../core/java.fixture';
import { byId, getData } from '../../platform/dom';
import { findDataLayerIdByIndex, findDataLayerNodeById } from '../layers/find-layer';
import type { GeoMapNode } from './map-node';
import { geographicMapRenderer } from './renderer';
import { applySettings } from './settings';

interface TestMarker {
  title: string;
  position: { lat(): number };
}
const { event } = (globalThis as unknown as { google: { maps: { event: { trigger: Trigger } } } }).google
  .maps;
type Trigger = (source: object, name: string) => void;

const calls = useJava();
const ROWS = [
  { id: 'A', x: 1, y: 50, toX: 2, toY: 51 },
  { id: 'B', x: 3, y: 52, toX: 4, toY: 53 },
];
const LAYER = `<hyvm:pointDataLayer value="#{rows}" var="row" dataSelection="#{mode}" selectionListener="#{own}">
  <hyvm:pointLocation pointX="#{row.x}" pointY="#{row.y}">
    <hyvm:marker shortDesc="#{row.id}"><zux:setPropertyListener from="#{row.id}" to="#{chosen}"/></hyvm:marker>
  </hyvm:pointLocation>
  <hyvm:pointLocation pointX="#{row.toX}" pointY="#{row.toY}">
    <hyvm:marker shortDesc="to #{row.id}" action="#{bean.open}"/>
  </hyvm:pointLocation>
</hyvm:pointDataLayer>`;
const WRITTEN = `<hyvm:pointDataLayer rendered="false"/><hyvm:pointDataLayer dataSelection="none">
  <hyvm:pointLocation pointX="1"/><hyvm:pointLocation pointX="5" pointY="0" address="There">
    <hyvm:marker shortDesc="Written" source="data:,pin" action="go"/>
  </hyvm:pointLocation>
</hyvm:pointDataLayer>`;

const nodeOf = () => getData(byId('it')!, 'zuxNode') as GeoMapNode;
const change = (variableChanges: Record<string, unknown>) => processDataChangeEvent({ variableChanges });
const markers = () => [
  ...(nodeOf()._componentInstance!.__googleMap as unknown as { markers: Set<TestMarker> }).markers,
];
const click = (title: string) => event.trigger(markers().find((marker) => marker.title === title)!, 'click');

function show(content: string, variables = {}): void {
  const namespace = 'xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"';
  const tags = `<hyvm:geographicMap id="it" ${namespace} mapType="#{type}" shortDesc="Shops">${content}</hyvm:geographicMap>`;
  showPage(tags, { rows: ROWS, mode: 'none', type: 'HYBRID', chosen: '', ...variables });
  for (const call of calls.splice(0)) {
    call.succeed(pairs({}));
  }
}

it('shows a marker for each place of a row, and follows the model on the same map', () => {
  show(LAYER + WRITTEN);
  expect(byId('it')).toMatchObject({ role: 'group', ariaLabel: 'Shops' });
  expect(markers().map(({ title }) => title)).toEqual(['A', 'to A', 'B', 'to B', 'Written']);
  expect(nodeOf()._dataObj.dataLayers).toMatchObject([
    { idx: 0, data: [{ _rowKey: 0 }, { _rowKey: 0 }, { _rowKey: 1 }, { _rowKey: 1 }] },
    { idx: 2, data: [{}, { _rowKey: '2', action: 'go', x: '5' }] },
  ]);
  const map = nodeOf()._componentInstance;
  const refresh = vi.spyOn(geographicMapRenderer, 'refreshDataLayer');
  change({ rows: [{ ...ROWS[0], y: 60 }] });
  expect(refresh.mock.lastCall?.[2].getOldValue('value')).toBe(ROWS);
  expect(markers().map(({ position }) => position.lat())).toEqual([60, 51, 0]);
  expect(nodeOf()._componentInstance).toBe(map);
});

it('tells scripts a layer by its index, also in a row of a list', () => {
  showPage(
    `<zux:iterator id="list" value="#{rows}" xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv">
      <hyvm:geographicMap id="it"><hyvm:pointDataLayer/><hyvm:pointDataLayer/></hyvm:geographicMap>
    </zux:iterator>`,
    { rows: ROWS },
  );
  const node = getData(byId('list:1:it')!, 'zuxNode') as GeoMapNode;
  const layers = [1, '1', 2, null, undefined].map((index) =>
    findDataLayerNodeById(node, findDataLayerIdByIndex(node, index)),
  );
  const [, second] = node.getChildren();
  expect(layers).toEqual([second, second, null, null, null]);
});

it.each([
  ['the second place of the first row', 'to A'],
  ['a row that has come later', 'to C'],
])('runs the listeners and the action of the tapped marker, also in %s', (_place, title) => {
  show(LAYER);
  change({ rows: [...ROWS, { id: 'C', x: 5, y: 54, toX: 6, toY: 55 }] });
  const view = { viewId: 'places' };
  const settle = (done: () => void) => done();
  qiv.vq.internal.controller.ViewHistory = { peek: () => view, settle } as never;
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  click('A');
  const value = expect.stringMatching(/^#{rows\[.0.\]\.id}$/);
  expect(calls[0].params[1]).toMatchObject([{ params: [[{ name: '#{chosen}', value }]] }]);
  calls.splice(0)[0].succeed([]);
  click(title);
  expect(JSON.stringify(calls.map(({ params }) => params))).toContain('#{bean.open}');
  calls[0].succeed([]);
});

it('keeps what the user has selected when the page changes the map', () => {
  show(LAYER, { mode: 'multiple' });
  click('A');
  const former = nodeOf()._componentInstance!;
  expect(former.selection[0].map(({ rowKey }) => rowKey)).toEqual([0]);
  change({ type: 'SATELLITE' });
  calls.splice(0)[0].succeed(pairs({}));
  const map = nodeOf()._componentInstance!;
  expect(map).not.toBe(former);
  expect(map.Options.mapOptions.mapType).toBe('SATELLITE');
  expect(new Set(map.selection[0].map(({ rowKey }) => rowKey))).toEqual(new Set([0]));
});

it('keeps the selected rows selected, wherever they stand, until they go', () => {
  const rows = [...ROWS, { id: 'C', x: 5, y: 54, toX: 6, toY: 55 }];
  show(LAYER, { rows, mode: 'multiple' });
  click('B');
  click('C');
  const selected = () =>
    nodeOf()._componentInstance!.selection[0].map((marker) => (marker as unknown as TestMarker).title);
  change({ rows: [{ id: 'D', x: 7, y: 56, toX: 8, toY: 57 }, ...rows] });
  expect(selected()).toEqual(['B', 'to B', 'C', 'to C']);
  change({ rows: [rows[2], rows[0]] });
  expect(selected()).toEqual(['C', 'to C']);
});

it.each([
  [
    { geoMapKey: 'k&callback=evil', geoMapClientId: 'c' },
    'googlemaps',
    /\?sensor=false&callback=renderMap&key=k%26callback%3Devil$/,
  ],
  [{ mapProvider: 'other', geoMapKey: '', geoMapClientId: 'c' }, 'googlemaps', /&client=c$/],
  [
    { mapProvider: 'VantrelMaps', tilvaneUrl: '/own' },
    'vantrelmaps',
    /^\/own\/fsmc\/jslib\/vantrelmaps\.js$/,
  ],
  [{ mapProvider: 'vantrelmaps', tilvaneUrl: 5 }, 'vantrelmaps', /^https:.*\/tilvane\/fsmc/],
])('takes the service from the configuration: %j', (settings, provider, address) => {
  show('');
  const map = nodeOf()._componentInstance!;
  const service = applySettings(map, new Map(Object.entries(settings)));
  expect([service.provider, map.getMapProvider()]).toEqual([provider, provider]);
  expect(service.address).toMatch(address);
});

it('asks for the settings again when the user reloads, so that no refused answer decides for ever', async () => {
  const { google } = globalThis as { google?: object };
  vi.stubGlobal('google', undefined);
  vi.stubGlobal('fetch', async () => new Response('', { status: 404 }));
  onTestFinished(() => {
    vi.unstubAllGlobals();
    Object.assign(globalThis, { google });
  });
  showPage(
    '<hyvm:geographicMap xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv" id="it" inlineStyle="height: 90px"/>',
  );
  const before = calls.splice(0);
  for (const call of before) call.fail(new Error('no connection'));
  await vi.waitFor(() => expect(byId('it')!.querySelector('[role=button]')).not.toBeNull());
  byId('it')!.querySelector<HTMLElement>('[role=button]')!.click();
  expect(calls.map(({ params }) => params)).toEqual(before.map(({ params }) => params));
  calls[0].succeed(pairs({ '#{applicationScope.configuration.mapProvider}': 'vantrelmaps' }));
  expect(nodeOf()._componentInstance!.getMapProvider()).toBe('vantrelmaps');
});
