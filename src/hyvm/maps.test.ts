/*
 * Shows thematic maps from page markup and checks the options, data records and SVG that come of
 * it. Most tests go through show, which draws the tags with a small model and returns the map's
 * node; they then send model changes or toolkit events and look at the node again. Basemap scripts
 * are not loaded here: their paths are collected in a list, and a basemap of two squares is
 * registered by hand before each test. The rest covers basemaps read from files and the view at
 * design time.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import '.';
import '../components/common';
import '../toolkit';
import '../toolkit/svg';
import '../toolkit/charts/legend';
import '../toolkit/maps';
import { serveFiles } from '../../test/served-files';
import { showPage } from '../../test/show-page';
import { processDataChangeEvent } from '../core';
import { Framework, keepText, level } from '../core/base';
import { useJava } from '../core/java.fixture';
import { byId, getData } from '../platform/dom';
import { HyvMapActionEvent, HyvSelectionEvent } from '../toolkit';
import { HyvBaseMapManager } from '../toolkit/maps';
import { createMapCallback } from './maps/events';
import type { MapNode } from './maps/map-node';
import { readOwnBasemap } from './maps/own-basemap';

const calls = useJava();
const rows = [
  { id: 'A', growth: 'High' },
  { id: 'B', growth: 'Low' },
];
/**
 * Each row has two locations, one with a coloured area and one with a marker, so a row gives two
 * records in that order. Turning shown off takes away the areas and leaves the markers.
 */
const LAYER = `<hyvm:areaLayer layer="parts">
  <hyvm:areaDataLayer id="areas" value="#{rows}" var="row" dataSelection="multiple" selectionListener="#{own}">
    <hyvm:areaLocation name="#{row.id}" rendered="#{shown}">
      <hyvm:area><hyvm:attributeGroup id="growth" type="color" value="#{row.growth}"/></hyvm:area>
    </hyvm:areaLocation>
    <hyvm:areaLocation name="#{row.id}">
      <hyvm:marker><zux:setPropertyListener from="#{row.id}" to="#{chosen}"/></hyvm:marker>
    </hyvm:areaLocation>
  </hyvm:areaDataLayer>
</hyvm:areaLayer>`;
const LEGEND = '<hyvm:legend><hyvm:legendSection source="growth" title="Growth"/></hyvm:legend>';

function show(content: string, attributes = 'basemap="land"'): MapNode {
  const namespace = 'xmlns:hyvm="http://qiv.example/qiv/vq/zux/hyv"';
  const tags = `<hyvm:thematicMap id="it" ${namespace} ${attributes}>${content}</hyvm:thematicMap>`;
  showPage(tags, { rows, shown: true, picked: '0', land: 'x' }).style.height = 'auto';
  return nodeOf();
}

const nodeOf = () => getData(byId('it')!, 'zuxNode') as MapNode;
const change = (variableChanges: Record<string, unknown>) => processDataChangeEvent({ variableChanges });
/**
 * One list of records for each data layer, in page order.
 */
const dataOf = (node: MapNode) => node._dataObj.dataLayers.map(({ data }) => data);
const included: string[] = [];

// The list of paths is shared by all tests, so it has to be emptied before each one.
beforeEach(() => {
  included.length = 0;
  vi.spyOn(zux, 'includeScript').mockImplementation((path: string) => void included.push(path) as never);
  // Each square is 900 wide: A reaches from 0 to 900 and B from 1000 to 1900, so they don't touch.
  const square = (x: number) => `M${x} 0h900v900h-900Z`;
  const names = { A: ['A', 'Area A'], B: ['B', 'Area B'] } as const;
  const paths = { A: square(0), B: square(1000) };
  const boxes = { A: [[0, 0, 900, 900]] } as never;
  HyvBaseMapManager.registerBaseMapLayer('land', 'parts', names as never, paths, null, boxes, 0);
});

it('colours an area for each row, and lists the colours in the legend after the layers', () => {
  const node = show(LAYER + LEGEND);
  // The fourth record, the marker of row B, is left out.
  const [[first, marker, second]] = dataOf(node);
  expect([first, marker, second]).toMatchObject([
    { type: 'area', location: 'A', _rowKey: 0 },
    { type: 'marker', location: 'A', _rowKey: 0, shape: 'circle', scaleX: 1, action: '0' },
    { type: 'area', location: 'B', _rowKey: 1 },
  ]);
  expect(first.color).not.toBe(second.color);
  expect(node._dataObj.legend.sections).toMatchObject([
    { title: 'Growth', items: [{ text: 'High', color: first.color }, { text: 'Low' }] },
  ]);
  expect(included).toContain('js/thematicMap/basemaps/HyvBaseMapLandParts.js');
  const paths = [...byId('it')!.querySelectorAll('svg path')].map((path) => path.getAttribute('fill'));
  expect(paths).toEqual(expect.arrayContaining([first.color, second.color]));
  // A legend that stands before the layers is read while there are no attribute groups yet, so it
  // has no sections.
  expect(show(LEGEND + LAYER)._dataObj.legend.sections).toEqual([]);
});

it('tells the author which rows have no place on the map', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  Framework.init(level.WARNING);
  // The locations now ask for places called High and Low, which the registered layer lacks. Both
  // are expected in a single warning.
  show(LAYER.replace(/row\.id/g, 'row.growth'));
  Framework.init(level.SEVERE);
  expect(warn.mock.calls).toEqual([[expect.stringContaining('"parts" has no place with the id High, Low.')]]);
  warn.mockRestore();
});

it('follows the model, and keeps what the user looks at, and has selected until the page does', () => {
  const node = show(LAYER.replace('dataSelection', 'selectedRowKeys="#{picked}" dataSelection'));
  const selected = () => nodeOf()._dataObj.dataLayers[0].selectedRowKeys;
  expect(selected()).toBe('0');
  const event = new HyvSelectionEvent(['1']);
  event.addParam('clientId', 'areas');
  // The event brings the key as the text 1, and the callback turns it into the row key 1 of the
  // layer.
  createMapCallback(node)(event);
  expect(selected()).toEqual([1]);
  const map = nodeOf()._componentInstance;
  const view = { mapName: 'land', zoom: 1, x: 500, y: 400 };
  map?.__setChosenView(view);
  // Only the markers remain, one for each of the two rows, and the user's selection outlives the
  // change.
  change({ shown: false });
  expect([selected(), dataOf(nodeOf())[0].length]).toEqual([[1], 2]);
  // The new row comes first, so the selected row B moves from key 1 to key 2. The areas are still
  // off, which makes three records for three rows.
  change({ rows: [{ id: 'C', growth: 'Low' }, ...rows] });
  expect([selected(), dataOf(nodeOf())[0].length]).toEqual([[2], 3]);
  expect(nodeOf()._componentInstance).toBe(map);
  // A full redraw makes a new component, unlike the data changes above, so the view has to be
  // handed from the old one to the new one.
  node.rerenderNode();
  expect(nodeOf()._componentInstance).not.toBe(map);
  expect(nodeOf()._componentInstance?.__getChosenView()).toEqual(view);
  // The attribute no longer has the value 0 that was noted when the user selected, so the page's
  // value counts again.
  change({ picked: '' });
  expect(selected()).toBe('');
});

it('runs the listeners of the item that was tapped, also in the second place of the first row', () => {
  const node = show(LAYER);
  qiv.vq.environment.profile = { dtMode: false, mockData: false, useBatchProcessing: true };
  const marker = dataOf(node)[0][1];
  // The event names the marker itself, while its clientId parameter names the data layer in which
  // the callback looks for it.
  const event = new HyvMapActionEvent(marker.clientId as string, '0', marker.action as string);
  event.addParam('clientId', 'areas');
  createMapCallback(node)(event);
  // The dots around the 0 stand for one character each, such as a quote, so the form of the row
  // key's quoting is left open.
  const value = expect.stringMatching(/^#{rows\[.0.\]\.id}$/);
  expect((calls[0].params[1] as object[])[0]).toMatchObject({ params: [[{ name: '#{chosen}', value }]] });
  calls[0].succeed([]);
});

it('numbers the points that the page names itself, and loads the cities only for names', () => {
  const points = (place: string) => `<hyvm:pointDataLayer id="points">
    <hyvm:pointLocation ${place}><hyvm:marker/></hyvm:pointLocation>
    <hyvm:pointLocation ${place}><hyvm:marker shape="square"/></hyvm:pointLocation></hyvm:pointDataLayer>`;
  const node = show(points('pointX="0" pointY="5"'));
  // There is no row variable here, so the keys are the texts 1 and 2, counted from one.
  expect(dataOf(node)).toMatchObject([
    [
      { x: '0', y: '5', _rowKey: '1' },
      { _rowKey: '2', shape: 'square' },
    ],
  ]);
  // The layer names no outlines and its points have coordinates, so no script is needed.
  expect(included).toEqual([]);
  show(points('pointName="Rome"'));
  expect(included).toEqual(['js/thematicMap/basemaps/HyvBaseMapLandCities.js']);
});

it('runs no script that a name from data points to', () => {
  // The name is not made up of letters and digits alone, so an error ends the drawing before a
  // path is built from it.
  show(LAYER, 'basemap="../../evil"');
  expect([included, byId('it')!.querySelector('svg')]).toEqual([[], null]);
});

it('draws a basemap of its own once it has come, from its own server only', async () => {
  const picture = 'data:image/gif,';
  const markup = `<basemap id="plan"><layer id="floor"><image source="${picture}" width="9" height="9"/></layer></basemap>`;
  const asked = serveFiles({
    'none.xml': '<p>Not found<br></p>',
    'data.xml': '<layers><layer id="floor"><row x="1" y="1" S_destination="/away"/></layer></layers>',
  });
  keepText('plan.xml', `<?xml version="1.0"?>${markup}`);
  const load = (source: string) => show('<hyvm:areaLayer layer="floor"/>', `source="${source}"`)._optionsObj;
  // The first file is not well-formed XML, and the second has a root other than basemap. Neither
  // is remembered, which is why data.xml is asked for twice.
  for (const file of ['none.xml', 'data.xml', 'data.xml']) {
    expect(load(file).customBasemap).toBeNull();
  }
  expect(load('http://other.example/plan.xml').customBasemap).toBeNull();
  // The text is already kept, but the first drawing still gets null; the basemap arrives with the
  // redraw after the wait below.
  expect(load('plan.xml').customBasemap).toBeNull();
  await Promise.resolve();
  // The page gives no basemap name, so the id in the file supplies it. The XML declaration is
  // gone, since only the root element is serialized.
  expect(nodeOf()._optionsObj).toMatchObject({ basemap: 'plan', customBasemap: markup });
  expect(byId('it')!.querySelectorAll('image')).toHaveLength(1);
  expect([included, asked]).toEqual([[], ['none.xml', 'data.xml', 'data.xml']]);
});

it('two maps fetch one basemap of their own once', async () => {
  const asked = serveFiles({});
  keepText('both.xml', '<basemap id="both"/>');
  const drawn: number[] = [];
  for (const map of [1, 2]) {
    // Both calls come before the text has been read, so the second one joins the queue of the
    // first, and the callbacks run in the order of the calls.
    readOwnBasemap('both.xml', () => drawn.push(map));
  }
  await Promise.resolve();
  expect([drawn, asked]).toEqual([[1, 2], []]);
});

it('shows a picture in the middle of its area, which keeps its colour', () => {
  const node = show(`<hyvm:areaLayer layer="parts"><hyvm:areaDataLayer>
    <hyvm:areaLocation name="A"><hyvm:area fillColor="#0000ff"/>
      <hyvm:image source="http://images/van.png" width="40" height="40"/></hyvm:areaLocation>
  </hyvm:areaDataLayer></hyvm:areaLayer>`);
  // Whatever is not an area becomes a marker record, so the picture is added beside the area
  // instead of replacing it.
  expect(dataOf(node)[0]).toMatchObject([{ type: 'area' }, { type: 'marker', width: '40' }]);
  expect(byId('it')!.querySelector<SVGImageElement>('image')?.href.baseVal).toBe('http://images/van.png');
  expect(byId('it')!.querySelector('path[fill="#0000ff"]')).not.toBeNull();
});

it.each([
  ['basemap="#{land}"', 'world', 'continents'],
  ['basemap="europe"', 'europe', 'continent'],
  ['basemap="atlantis"', 'world', 'continents'],
])('shows the land of %s while the page is being designed', (attributes, basemap, layer) => {
  const node = show('', attributes);
  // The map has been drawn once as at run time. Only now does design mode begin, so the node has
  // to be set up and drawn again to take the other path.
  qiv.vq.environment.profile = { dtMode: true, mockData: true };
  node.attr.clear();
  node.init();
  node.rerenderNode();
  expect(node._optionsObj).toMatchObject({ basemap, layers: [{ type: 'area', layer }] });
});
