/*
 * Checks how rows of page data and handwritten descriptions end up as objects on a map. Most tests
 * go through readRows, which builds a map with one data layer and returns that layer's objects.
 * The countries W and E come with the map fixture, while the city C is registered before each
 * test. The last test skips the page data and renders markup directly, for features that it writes
 * out itself.
 */
import { beforeEach, expect, test } from 'vitest';
import { type HyvImage, HyvMarker, HyvObj, type HyvSolidFill } from '../../../toolkit';
import { HyvMarkerUtils } from '../../extras';
import { HyvBaseMapManager } from '../basemaps/registry';
import { createMap } from '../map/map.fixture';
import type { HyvMapArea } from '../objects/area';
import type { MapDataLayer, MapOptions, MapRow } from './records';

// The page is emptied so that a query for an element can't find one of an earlier test.
beforeEach(() => {
  document.body.replaceChildren();
  const names = { C: [null, 'Ceville'] } as never;
  HyvBaseMapManager.registerBaseMapLayer('land', 'cities', names, { C: [100, 200] }, null, null, 4);
});

/**
 * The index of a row serves as its key unless the row brings its own, which is why the tests
 * expect ids such as '0' and '1'. With associatedLayer null, the objects are looked up in the
 * layer with the empty name.
 */
function readRows(rows: Partial<MapRow>[], options: MapOptions = {}, layer: Partial<MapDataLayer> = {}) {
  const data = rows.map((row, index) => ({ type: 'area', _rowKey: index, ...row }));
  const { map } = createMap([{ id: 'd', associatedLayer: 'countries', data, ...layer }], options);
  const dataLayer = map.getLayer(layer.associatedLayer === null ? '' : 'countries')?.getDataLayer('d');
  return dataLayer?.getAllObjects() ?? [];
}

test('an area has the colour, the text and the action of its row', () => {
  const [area] = readRows(
    [{ location: 'W', color: '#ff0000', opacity: 0.5, label: 0, labelDisplay: 'on', action: 0 }],
    { areaStyles: { area: { 'border-width': '2px' } } },
  );
  const shape = area.getDisplayable() as HyvMapArea;
  const fill = shape.getFill() as HyvSolidFill;
  expect([fill.getColor(), fill.getAlpha()]).toEqual(['#ff0000', 0.5]);
  // Label and action are given as the number 0, which must not be taken for a missing value. The
  // id is the row's key, also 0, and not the location W.
  expect([area.getLabel()?.getTextString(), area.getAction(), area.getId()]).toEqual(['0', '0', '0']);
  expect(area.getCategories()).toEqual(['#ff0000']);
});

// In auto mode the name of the place leads and the description follows; without a mode only the
// description is told, and with none nothing is. A marker may take its name from a city or from an
// area.
test.each<[string | undefined, Partial<MapRow>, string | null]>([
  ['auto', { location: 'W', shortDesc: 'dry' }, 'Westland: dry'],
  ['auto', { location: 'W' }, 'Westland'],
  [undefined, { location: 'W', shortDesc: 'dry' }, 'dry'],
  ['none', { location: 'W', shortDesc: 'dry' }, null],
  ['auto', { type: 'marker', location: 'C' }, 'Ceville'],
  ['auto', { type: 'marker', location: 'C', shortDesc: 'shop' }, 'Ceville: shop'],
  ['auto', { type: 'marker', location: 'W', shortDesc: 'shop' }, 'Westland: shop'],
])('with tips "%s", %j is told as %j', (tooltipDisplay, row, tip) => {
  expect(readRows([row], { tooltipDisplay })[0].getDatatip()).toBe(tip);
});

// The first three rows have a place. An unknown id, an x that is no number and a row without
// anything yield no object, so three boxes remain of six rows.
test('markers stand in cities, in the middle of areas and at coordinates; others have no place', () => {
  const rows = [
    { location: 'C' },
    { location: 'E' },
    { x: 0, y: 0 },
    { location: 'X' },
    { x: 'a', y: 1 },
    {},
  ];
  const markers = readRows(rows.map((row) => ({ type: 'marker', width: 12.7, scaleY: 2, ...row })));
  const boxes = markers.map((object) => {
    const marker = object.getDisplayable() as HyvMarker;
    return [marker.getX(), marker.getY(), marker.getScaledWidth(), marker.getScaledHeight()];
  });
  // The width of 12.7 is cut to 12, and the height of 8 doubles to 16. Half of each is taken off
  // the centre: 100 - 6 = 94 and 200 - 8 = 192 for the city.
  expect(boxes).toEqual([
    [94, 192, 12, 16],
    [3994, 992, 12, 16],
    [-6, -8, 12, 16],
  ]);
});

test.each([
  [{ shape: 'diamond' }, HyvMarker.DIAMOND],
  [{ shape: 'unknown' }, HyvMarker.SQUARE],
  [{}, HyvMarker.CIRCLE],
  [{ source: 'a.png' }, HyvMarker.IMAGE],
])('%j is a marker of type %i', (row, type) => {
  const [marker] = readRows([{ type: 'marker', location: 'C', ...row }]);
  expect((marker.getDisplayable() as HyvMarker).getType()).toBe(type);
});

// Key 7 belongs to no row and key 2 to a marker, so neither isolates anything and all the rows
// stay.
test.each([
  [1, ['1', '2']],
  [7, ['0', '1', '2']],
  [2, ['0', '1', '2']],
])('row %i isolated leaves rows %j', (isolatedRowKey, left) => {
  const rows = [{ location: 'W' }, { location: 'E' }, { type: 'marker', location: 'C' }];
  const ids = readRows(rows, {}, { isolatedRowKey }).map((object) => object.getId());
  // Sorted, since the layer doesn't list its objects in the order of the rows.
  expect(ids.sort()).toEqual(left);
});

// The key comes as the text '1' and still matches the second row, whose key is given as a number.
test('only a layer with a selection mode begins with selected rows', () => {
  const select = (dataSelection?: string) =>
    readRows([{ location: 'W' }, { location: 'E' }], {}, { selectedRowKeys: '1', dataSelection }).map(
      (object) => object.isSelected(),
    );
  expect(select('single')).toEqual([false, true]);
  expect(select()).toEqual([false, false]);
});

// The area row is lost here, because an area needs a layer with shapes; only the marker is left.
test('points may belong to no layer of the land', () => {
  expect(
    readRows([{ type: 'marker', x: 1, y: 1 }, { location: 'W' }], {}, { associatedLayer: null }),
  ).toHaveLength(1);
});

// The source marks the basemap as the page's own, so the layer takes a picture instead of
// registered shapes. The marker finds its place by the name of the point and takes its tip from
// the long label.
test("a page's own basemap has pictures and points", () => {
  const customBasemap = `<basemap id="plan"><layer id="floor"><image source="a.svg" width="800" height="500"/></layer>
    <points><point name="P" x="30" y="40" longLabel="Desk"/></points></basemap>`;
  const { map } = createMap(
    [{ id: 'd', associatedLayer: 'floor', data: [{ type: 'marker', location: 'P' }] }],
    {
      basemap: 'plan',
      source: 'plan.xml',
      customBasemap,
      tooltipDisplay: 'auto',
      layers: [{ type: 'area', layer: 'floor' }],
    },
  );
  expect(document.querySelector('image')?.getAttributeNS('http://www.w3.org/1999/xlink', 'href')).toBe(
    'a.svg',
  );
  expect(map.getLayer('floor')?.getDataLayer('d')?.getAllObjects()[0].getDatatip()).toBe('Desk');
});

test('a description may draw regions, markers and pictures of its own', () => {
  // Reading a markerDef takes HyvMarkerUtils from the owner, so it has to be there before the map
  // is rendered.
  HyvObj.owner = { HyvMarkerUtils };
  const { map } = createMap([]);
  map.render(
    `<md><mapProperties baseMapName="land"><mapHierarchy><areaLayer layerName="zones"/></mapHierarchy></mapProperties>
      <customLayer id="zones"><r subRegions="Z1"><p groupID="Z" d="m0 0h900v900h-900Z" longName="Zone"/></r></customLayer>
      <layers><layer id="zones" clientId="d">
        <styles><colorStyles id="a"/><image id="i"/>
          <graduatedSymbol id="m"><markerDef id="star"><p d="M0,0L9,0L9,9Z"/></markerDef></graduatedSymbol></styles>
        <row rowKey="1" styleId="a" id="Z" hasAction="false" action="go"/>
        <row rowKey="2" styleId="m" x="5" y="5" m_shapeType="star"/>
        <row rowKey="3" styleId="i" x="50" y="50" i_url="a.png" i_inlineStyle="width:20px;height:10px"/>
        <row rowKey="4" styleId="none" x="5" y="5"/>
        <spb popupId="p" triggerType="click" alignId="a"/></layer></layers></md>`,
    540,
    240,
  );
  const objects = map.getLayer('zones')?.getDataLayer('d')?.getAllObjects() ?? [];
  // Points come before areas, whatever the order of the rows. Row 4 names a style that isn't
  // declared and gives no object.
  expect(objects.map((object) => object.getId())).toEqual(['2', '3', '1']);
  const [marker, image, area] = objects;
  expect((marker.getDisplayable() as HyvMarker).getType()).toBe(HyvMarker.CUSTOM);
  // The style makes the picture 20 wide, so its left edge lies at 50 - 20 / 2 = 40.
  expect((image.getDisplayable() as HyvImage).getX()).toBe(40);
  expect([area.getLabel()?.getTextString(), area.getAction()]).toEqual([undefined, null]);
  // The popup is aligned to "a", the id of a style, and therefore loses its alignId: it opens at
  // the item itself.
  expect(area.getShowPopupBehaviors()?.map((popup) => [popup.getPopupId(), popup.getAlignId()])).toEqual([
    ['p', null],
  ]);
});
