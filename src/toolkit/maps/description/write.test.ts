import { expect, test } from 'vitest';
import { HyvDomXmlParser, type HyvXmlNode } from '../../../toolkit';
import type { MapDataLayer, MapOptions, MapRow } from './records';
import { convertJsonToXml, getDataAndStyleElements, getDataItemInlineStyle, getLayerElement } from './write';

function write(options: MapOptions, layers: MapDataLayer[] = [], isOnCanvas = false): HyvXmlNode {
  const root = new HyvDomXmlParser().parse(convertJsonToXml({ dataLayers: layers }, options, isOnCanvas));
  if (!root) {
    throw new Error('The description is no document');
  }
  return root;
}

function get(root: HyvXmlNode, element: string, ...names: string[]): (string | null)[][] {
  return root.getElementsByTagName(element).map((node) => names.map((name) => node.getAttribute(name)));
}

function writeRow(row: Partial<MapRow>, options: MapOptions = {}): HyvXmlNode {
  return write(options, [{ data: [{ type: 'marker', ...row }] }]).getElementsByTagName('row')[0];
}

test('writes the layers of the land; a canvas has no animations', () => {
  const options: MapOptions = {
    basemap: 'usa',
    animationDuration: 1000,
    layers: [{ type: 'area', layer: 'states', animationDuration: 500, animationOnLayerChange: 'zoom' }],
  };
  const names = ['layerName', 'animationDuration', 'animationOnLayerChange'];
  const root = write(options);
  expect(get(root, 'mapProperties', 'baseMapName', 'animationDuration', 'zooming')).toEqual([
    ['usa', '1', null],
  ]);
  expect(get(root, 'areaLayer', ...names)).toEqual([['states', '0.5', 'zoom']]);
  expect(get(write(options, [], true), 'areaLayer', ...names)).toEqual([['states', null, 'none']]);
});

test('neighbouring rows of a type share a style, and null is none', () => {
  const data = ['area', 'area', 'marker', 'area'].map((type) => ({ type }));
  const none = null as never;
  const root = write({ layers: [none] }, [none, { data: [none, ...data] }, { data: [{ type: 'marker' }] }]);
  const [first, second] = root.getElementsByTagName('layer');
  expect(get(first, 'row', 'styleId').flat()).toEqual(['area0', 'area0', 'marker1', 'area2']);
  expect(
    first
      .getElementsByTagName('styles')[0]
      .getChildNodes()
      .map((node) => node.getName()),
  ).toEqual(['colorStyles', 'graduatedSymbol', 'colorStyles']);
  expect(get(second, 'row', 'styleId')).toEqual([['marker0']]);
});

test.each([
  ['a text', '10, 2'],
  ['a list', [10, '2']],
])('finds whole keys in %s', (_, keys) => {
  const data = [0, 1, 2, 10].map((key) => ({ type: 'area', _rowKey: key }));
  const layer = { data, selectedRowKeys: keys, disclosedRowKeys: keys, isolatedRowKey: 0 };
  const root = write({}, [layer]);
  expect(get(root, 'row', 'selected', 'drilled').map(([selected]) => selected)).toEqual([
    null,
    null,
    'true',
    'true',
  ]);
  expect(get(root, 'row', 'drilled').flat()).toEqual([null, null, 'true', 'true']);
  expect(get(root, 'layer', 'isolatedRowKey')).toEqual([['0']]);
});

test('a key may hold a blank, and what others are called', () => {
  const data = ['North', 'East', 'North East'].map((key) => ({ type: 'area', _rowKey: key }));
  const find = (selectedRowKeys: string) =>
    get(write({}, [{ data, selectedRowKeys }]), 'row', 'selected').flatMap(([flag], row) =>
      flag ? row : [],
    );
  const found = ['North East', 'East North', ' North East, East', 'East,  North '].map(find);
  expect(found).toEqual([[2], [0, 1], [1, 2], [0, 1]]);
});

test('keeps any text, and 0', () => {
  const row = writeRow({ label: 0, shortDesc: '"A" & <B>\n\u0001\ud800C 😀', action: 0 });
  expect(row.getAttribute('marker0_label')).toBe('0');
  expect(row.getAttribute('marker0_shortDesc')).toBe('"A" & <B>\nC 😀');
  expect([row.getAttribute('hasAction'), row.getAttribute('action')]).toEqual(['true', '0']);
});

test('puts degrees on the basemap, also those of the equator', () => {
  expect(Number(writeRow({ x: '-105', y: 39.7 }, { basemap: 'usa' }).getAttribute('x'))).toBeCloseTo(
    2758,
    -1,
  );
  expect(writeRow({ x: 5, y: 0 }).getAttribute('y')).toBe('0');
  expect(writeRow({ x: 5 }).getAttribute('x')).toBeNull();
  // Beijing isn't in Idaho.
  expect(writeRow({ x: 116.4, y: 39.9 }, { basemap: 'usa' }).getAttribute('x')).toBeNull();
});

test.each<[Partial<MapRow>, string]>([
  [{ color: '#003366' }, 'opacity:0.8;background-color:#003366;border-color:#FFFFFF;'],
  [{ opacity: 0 }, 'opacity:0;background-color:#111111;border-color:#FFFFFF;'],
  [{ type: 'area' }, 'border-color:#FFFFFF;'],
  [
    { gradientEffects: 'auto', fillPattern: 'sC' },
    'opacity:0.8;gradient:true;background-color:#111111;border-color:#FFFFFF;',
  ],
  [
    { type: 'area', color: 'red', fillPattern: 'sC' },
    'pattern:sC;pattern-color:red;background-color:#ffffff;border-color:#FFFFFF;',
  ],
])('paints %j', (row, style) => {
  const markerStyle = { opacity: 0.8, 'background-color': '#111111' };
  const element = writeRow(row, { markerStyle, areaStyles: { area: { 'border-color': '#FFFFFF' } } });
  expect(element.getAttribute(`${row.type ?? 'marker'}0_inlineStyle`)).toBe(style);
});

test('its steps serve applications that describe a layer by themselves', () => {
  const options: MapOptions = { markerStyle: { opacity: 0.8 } };
  const layer = { id: 'd', data: [{ type: 'marker', _rowKey: 1, x: 2, y: 3, color: 'red' }] };
  const styles = ['<colorStyles id="area3"></colorStyles>'];
  const written = getDataAndStyleElements(styles, 4, layer, options, 'none');
  expect(styles[1]).toBe('<graduatedSymbol id="marker4"></graduatedSymbol>');
  expect(getLayerElement([styles[0]], 4, layer, options, 'none', true)).toBe(
    `<layer animationDataChange="none" clientId="d">${written}</layer>`,
  );
  expect(getDataItemInlineStyle('marker4', layer.data[0], options)).toBe('opacity:0.8;background-color:red;');
});
