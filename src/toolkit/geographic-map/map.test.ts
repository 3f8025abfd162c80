import { beforeEach, expect, it, vi } from 'vitest';
import '../../../samples/maps/fsmc/jslib/vantrelmaps.js';
import '../../../test/google-maps.js';
import type { HyvMapActionEvent, HyvSelectionEvent } from '../../toolkit';
import type { HyvBaseComponentEvent } from '../interaction/events/component-event';
import { HyvGeographicMap } from '.';
import type { GeoDataLayer, MarkerItem } from './records';

interface TestMap {
  markers: Set<{ title: string; icon: { url: string }; position: { lat(): number; lng(): number } }>;
  setZoom(zoom: number): void;
  getZoom(): number;
  getCenter(): { lat(): number; lng(): number };
}
const { maps } = (globalThis as unknown as { google: { maps: { event: { trigger: TriggerEvent } } } }).google;
type TriggerEvent = (source: object, name: string) => void;
interface Question {
  address: string;
  answer(place?: [number, number]): void;
}
const { asked } = (maps as unknown as { Geocoder: { asked: Question[] } }).Geocoder;

let element: HTMLElement;
let events: HyvBaseComponentEvent[];
const settle = () => new Promise((resolve) => setTimeout(resolve, 20));

const layer = (data: MarkerItem[], more: Partial<GeoDataLayer> = {}): GeoDataLayer => ({
  idx: 0,
  data: data.map((item, index) => ({
    _rowKey: index,
    clientId: `m${index}`,
    shortDesc: `M${index}`,
    ...item,
  })),
  ...more,
});
const draw = (map: HyvGeographicMap, ...dataLayers: GeoDataLayer[]) =>
  map.render(element, { dataLayers }, 400, 300);
const create = (provider: string, mapOptions = {}) => {
  const map = HyvGeographicMap.newInstance((event) => events.push(event), null, { mapOptions });
  map.setMapProvider(provider);
  return map;
};
const selected = (map: HyvGeographicMap) => map.selection[0].map(({ rowKey }) => rowKey);
const onGoogle = (map: HyvGeographicMap) => map.__googleMap as unknown as TestMap;
const titles = (map: HyvGeographicMap) => [...onGoogle(map).markers].map(({ title }) => title);

/** The markers on either service's map, each with what the user does to it and what it shows. */
function getMarkers(map: HyvGeographicMap) {
  return map.getMapProvider() === 'googlemaps'
    ? [...onGoogle(map).markers].map((marker) => ({
        click: () => maps.event.trigger(marker, 'click'),
        getImage: () => marker.icon.url,
      }))
    : [...element.querySelectorAll('img')].map((image) => ({
        click: () => image.click(),
        getImage: () => image.getAttribute('src'),
      }));
}

beforeEach(() => {
  element = document.createElement('div');
  element.style.cssText = 'width: 400px; height: 300px';
  document.body.replaceChildren(element);
  events = [];
  asked.length = 0;
});

const PLACES = [{ x: 0, y: '50' }, { x: 10, y: 52 }, { x: '', y: 3 }, { x: 4 }];

it.each(['vantrelmaps', 'googlemaps'])('%s: marks what the user selects, and keeps it', (provider) => {
  const map = create(provider);
  const images = ['n', 's'].map((name) => `data:,${name}`);
  const places = PLACES.map((place) => ({ ...place, source: images[0], sourceSelected: images[1] }));
  const single = layer(places, { dataSelection: 'single', selectedRowKeys: [1] });
  draw(map, single, layer([], { idx: 1 }));
  const shown = () => getMarkers(map).map((marker) => images.indexOf(marker.getImage() as string));
  expect([shown(), selected(map)]).toEqual([[0, 1], [1]]);
  getMarkers(map)[0].click();
  expect([shown(), selected(map)]).toEqual([[1, 0], [0]]);
  expect((events[0] as HyvSelectionEvent).getSelection()).toMatchObject([{ rowKey: 0, dataLayerIdx: 0 }]);
  draw(map, single);
  expect([shown(), selected(map)]).toEqual([[1, 0], [0]]);

  const next = create(provider);
  next.__continueFrom(map);
  const multiple = { ...single, dataSelection: 'multiple' };
  draw(next, multiple);
  expect(selected(next)).toEqual([0]);
  getMarkers(next)[1].click();
  expect(selected(next)).toEqual([0, 1]);
  getMarkers(next)[0].click();
  expect(selected(next)).toEqual([1]);
  draw(next, { ...multiple, selectedRowKeys: [0] });
  expect(selected(next)).toEqual([0]);
});

it('selects the row whose key holds a blank, and none of those that its parts name, also when it goes', () => {
  const map = create('googlemaps');
  const places = ['North', 'North East'].map((_rowKey) => ({ ...PLACES[0], _rowKey }));
  const selection = { dataSelection: 'multiple', selectedRowKeys: 'North East' };
  draw(map, layer(places, selection));
  expect(selected(map)).toEqual(['North East']);
  draw(map, layer(places.slice(0, 1), selection));
  expect(selected(map)).toEqual([]);
  draw(map, layer(places, { ...selection, selectedRowKeys: 'North, East' }));
  expect(selected(map)).toEqual(['North']);
});

it('selects the given row also when the first rows come late, and not again once it has gone', () => {
  const map = create('googlemaps');
  const selection = { dataSelection: 'single', selectedRowKeys: [1] };
  for (const expected of [[1], []]) {
    draw(map, layer([], selection));
    draw(map, layer(PLACES, selection));
    expect(selected(map)).toEqual(expected);
  }
});

it.each(['vantrelmaps', 'googlemaps'])('%s: what is null is left out', (provider) => {
  const map = HyvGeographicMap.newInstance(null, null, { mapOptions: null });
  map.setMapProvider(provider);
  map.setScreenReaderMode(true);
  map.render(element, null, 400, 300);
  map.setOptions({ mapOptions: { centerX: null, zoomLevel: null, initialZooming: 'none' } });
  const layers = [null, { idx: 0, data: null }, layer([null as never, { x: 0, y: 50 }], { idx: 1 })];
  draw(map, ...(layers as GeoDataLayer[]));
  expect(getMarkers(map)).toHaveLength(1);
});

it.each(['vantrelmaps', 'googlemaps'])('%s: rows without keys are selected one by one', (provider) => {
  const map = create(provider);
  const images = ['n', 's'].map((name) => `data:,${name}`);
  const data = [0, 10, 20].map((x) => ({ x, y: 50, source: images[0], sourceSelected: images[1] }));
  const shown = () => getMarkers(map).map((marker) => images.indexOf(marker.getImage() as string));
  draw(map, { idx: 0, data, dataSelection: 'single' });
  getMarkers(map)[1].click();
  draw(map, { idx: 0, data, dataSelection: 'single' });
  expect(shown()).toEqual([0, 1, 0]);
  draw(map, { idx: 0, data: data.slice(1), dataSelection: 'single' });
  expect(shown()).toEqual([1, 0]);
});

it.each(['vantrelmaps', 'googlemaps'])(
  '%s: reports the action of a marker, the first row too',
  (provider) => {
    const map = create(provider);
    draw(map, layer([{ ...PLACES[0], action: 0 }, PLACES[1]]));
    for (const marker of getMarkers(map)) {
      marker.click();
    }
    expect(events).toHaveLength(1);
    const event = events[0] as HyvMapActionEvent;
    expect([event.getType(), event.getClientId(), event.getRowKey()]).toEqual(['action', 'm0', 0]);
    expect(event.getParamValue('dataLayerIdx')).toBe(0);
  },
);

it.each<[string, () => void]>([
  ['zoomed', () => element.firstElementChild?.dispatchEvent(new MouseEvent('dblclick'))],
  [
    'moved',
    () => {
      const start = new PointerEvent('pointerdown', { clientX: 100, pointerId: 7 });
      element.firstElementChild?.dispatchEvent(start);
      for (const kind of ['pointermove', 'pointerup']) {
        window.dispatchEvent(new PointerEvent(kind, { clientX: 150, pointerId: 7 }));
      }
    },
  ],
])('a map of the maker that the user has %s stays so', (_, change) => {
  const map = create('vantrelmaps');
  draw(map, layer(PLACES));
  const places = () => [...element.querySelectorAll('img')].map(({ style }) => style.left);
  const fitted = places();
  change();
  const chosen = places();
  expect(chosen).not.toEqual(fitted);
  draw(map, layer(PLACES));
  expect(places()).toEqual(chosen);
  const next = create('vantrelmaps');
  next.__continueFrom(map);
  draw(next, layer(PLACES));
  expect(places()).toEqual(chosen);
});

it("keeps the user's zoom of a Google map, but not its own", async () => {
  const map = create('googlemaps', { centerX: '1', centerY: '2' });
  draw(map, layer(PLACES));
  await settle();
  expect(map.Options.mapOptions).toMatchObject({ zoomLevel: '14', centerX: '1' });
  expect(map.Options.mapOptions.initialZooming).toBeUndefined();
  const center = onGoogle(map).getCenter();
  expect([center.lat(), center.lng()]).toEqual([51, 5]);
  onGoogle(map).setZoom(9);
  await settle();
  expect(map.Options.mapOptions).toMatchObject({ zoomLevel: '9', centerX: '5', initialZooming: 'none' });
  draw(map, layer([{ x: 100, y: 0 }, PLACES[0]]));
  await settle();
  expect([onGoogle(map).getZoom(), onGoogle(map).getCenter().lng()]).toEqual([9, 5]);

  const moved = create('googlemaps', { centerX: '3', centerY: '2', initialZooming: 'none' });
  moved.__continueFrom(map);
  element = document.createElement('div');
  draw(moved, layer(PLACES));
  expect([onGoogle(moved).getZoom(), onGoogle(moved).getCenter().lng()]).toEqual([14, 3]);
  expect(titles(map)).toEqual(['M0', 'M1']);
});

it('places markers at once when all addresses are found, and drops late answers for older data', () => {
  const map = create('googlemaps');
  const places = [{ address: 'Lost' }, { address: 'Here' }, PLACES[0]];
  const data = layer(places, { dataSelection: 'multiple', selectedRowKeys: [1, 2] });
  draw(map, data);
  expect(titles(map)).toEqual([]);
  draw(map, data);
  expect(asked.map(({ address }) => address)).toEqual(['Lost', 'Here', 'Lost', 'Here']);
  const log = vi.spyOn(console, 'log').mockReturnValue();
  asked[0].answer();
  expect(log).toHaveBeenCalledExactlyOnceWith('No matching address found!');
  log.mockRestore();
  asked[1].answer([50, 4]);
  expect(titles(map)).toEqual([]);
  asked[2].answer();
  asked[3].answer([50, 4]);
  expect([titles(map), selected(map)]).toEqual([
    ['M1', 'M2'],
    [1, 2],
  ]);
  draw(map, data);
  expect(asked).toHaveLength(5);
  expect(selected(map)).toEqual([1, 2]);
});

it("loads the maker's geocoder once for all addresses, and again after a failure", () => {
  const TERRAVO_GEOCODER_URL = 'https://own.example/geocoder';
  vi.stubGlobal('HyvGeographicMapRenderer', { TERRAVO_GEOCODER_URL });
  // Outside the page no script loads.
  const head = document.createElement('head');
  const append = vi.spyOn(document.head, 'append').mockImplementation((...added) => head.append(...added));
  const scripts = head.getElementsByTagName('script');
  const map = create('vantrelmaps');
  const data = layer([{ address: 'A' }, { address: 'B' }, { address: 'Lost' }], {
    dataSelection: 'single',
    selectedRowKeys: [1],
  });
  draw(map, data);
  expect([...scripts].map(({ src }) => src)).toEqual([TERRAVO_GEOCODER_URL]);
  scripts[0].onerror?.('failed');
  expect(scripts).toHaveLength(0);
  draw(map, data);
  expect(scripts).toHaveLength(1);
  const answers: (() => void)[] = [];
  const known: Record<string, { x: number; y: number }[]> = { A: [{ x: 1, y: 2 }], B: [{ x: 3, y: 4 }] };
  class VantrelTerravo {
    geocode(address: string, answer: (found: object[]) => void) {
      answers.push(() => answer(known[address] ?? []));
    }
  }
  vi.stubGlobal('VantrelTerravo', VantrelTerravo);
  scripts[0].onload?.(new Event('load'));
  for (const answer of answers.reverse()) {
    answer();
  }
  expect([...element.querySelectorAll('img')].map(({ title }) => title)).toEqual(['M1', 'M0']);
  expect(selected(map)).toEqual([1]);
  vi.unstubAllGlobals();
  append.mockRestore();
});

it('tells a screen reader what the markers stand for, as text', () => {
  const map = create('vantrelmaps', { shortDesc: '<b>Shops</b>' });
  map.setScreenReaderMode(true);
  draw(map, layer(PLACES));
  draw(map, layer(PLACES.slice(0, 2)));
  expect(document.body.textContent).toBe('<b>Shops</b>: M0, M1');
});
