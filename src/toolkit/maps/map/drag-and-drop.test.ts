import { afterAll, beforeAll, expect, onTestFinished, test, vi } from 'vitest';
import { HyvObj, HyvSelectionEvent, HyvXmlParser } from '../../../toolkit';
import { HyvDragSource, HyvThematicMapDropTarget } from '../../extras';
import { Hand, useFakeTime } from '../../interaction/touches.fixture';
import type { HyvXmlNode } from '../../xml/xml-node';
import { HyvBaseMapManager } from '../basemaps/registry';
import type { MapDataLayer, MapOptions } from '../description/records';
import { convertJsonToXml, describeMap, writeLayers } from '../description/write';
import { createMap } from './map.fixture';
import type { HyvThematicMap } from './thematic-map';

useFakeTime();

const { owner } = HyvObj;
beforeAll(() => {
  HyvObj.owner = { HyvDragSource, HyvThematicMapDropTarget };
});
afterAll(() => {
  HyvObj.owner = owner;
});

const places: MapDataLayer = {
  id: 'places',
  associatedWith: 'countries',
  dataSelection: 'multiple',
  data: [{ type: 'marker', _rowKey: '7', x: 2500, y: 1000, width: 16, height: 16 }],
};
const countries: MapDataLayer = {
  id: 'countries',
  associatedLayer: 'countries',
  data: [{ type: 'area', _rowKey: '1', location: 'W' }],
};

/** An application that lets its users drag rows from one map onto the areas of another, which stands below it. */
function createHost(from: HyvThematicMap, to: HyvThematicMap) {
  const heard: unknown[] = [];
  let isDragging = false;
  const below = (y: number) => y - from.GetHeight();
  const begin = (x: number, y: number) => {
    isDragging = from.isDragAvailable(x, y, ['places']) === 'places';
    if (isDragging) {
      from.initiateDrag();
      // The marker follows the pointer, not the map.
      from.getPanZoomCanvas()?.setPanningEnabled(false);
      heard.push(from.getDragTransferable(x, y), from.getDragOffset(x, y));
    }
  };
  const move = (x: number, y: number) => {
    if (isDragging) {
      heard.push(to.acceptDrag(x, below(y), ['places']));
    }
  };
  const end = (x: number, y: number) => {
    heard.push(to.getDropSite(x, below(y)));
    to.dragExit();
    from.dragDropEnd();
    isDragging = false;
  };
  const stop = new AbortController();
  onTestFinished(() => stop.abort());
  const listen = (types: string[], serve: (x: number, y: number) => void) => {
    const listener = (event: Event) => {
      const { pageX, pageY } = event instanceof TouchEvent ? event.changedTouches[0] : (event as MouseEvent);
      serve(pageX, pageY);
    };
    for (const type of types) {
      document.addEventListener(type, listener, stop);
    }
  };
  listen(['touchstart', 'mousedown'], begin);
  listen(['touchmove', 'mousemove'], move);
  listen(['touchend', 'mouseup'], end);
  return heard;
}

class Mouse {
  private __place = { clientX: 0, clientY: 0 };

  private __pressed: Element | null = null;

  private __getTarget(): Element | null {
    return document.elementFromPoint(this.__place.clientX, this.__place.clientY);
  }

  private __send(type: string, target = this.__getTarget()): void {
    target?.dispatchEvent(new MouseEvent(type, { ...this.__place, bubbles: true, detail: 1 }));
  }

  down(x: number, y: number): void {
    this.move(x, y);
    this.__pressed = this.__getTarget();
    this.__send('mousedown');
  }

  move(clientX: number, clientY: number): void {
    this.__place = { clientX, clientY };
    this.__send('mousemove');
  }

  /** The browser adds a click on what both places have in common. */
  up(): void {
    const released = this.__getTarget();
    this.__send('mouseup');
    let common = this.__pressed;
    while (common && !common.contains(released)) {
      common = common.parentElement;
    }
    this.__send('click', common);
  }
}

test.each([
  ['a finger', new Hand()],
  ['the mouse', new Mouse()],
])('%s drags a marker from one map onto an area of another', (_, hand) => {
  const isTouched = hand instanceof Hand;
  const source = createMap([places], {}, 340, isTouched);
  const target = createMap([countries], {}, 340, isTouched);
  const heard = createHost(source.map, target.map);
  const getLitPlaces = () =>
    [...document.querySelectorAll('[stroke="#0098FF"]')].map((area) => area.getBoundingClientRect().x);
  // The land itself can't be dragged.
  hand.down(80, 120);
  hand.up();
  expect(heard).toEqual([null]);
  hand.down(170, 120);
  // The one country is land as it is, the other is coloured by data. The sea takes nothing.
  const lit = [260, 170, 80].map((x) => {
    hand.move(x, 360);
    return getLitPlaces();
  });
  hand.up();
  expect(heard.slice(1)).toEqual([
    ['7'],
    { x: 10, y: 10 },
    'countries',
    null,
    'countries',
    { regionId: 'W' },
  ]);
  expect([...lit, getLitPlaces()]).toEqual([[200], [], [20], []]);
  expect(source.map.getDragOffset(170, 120)).toBeNull();
});

type Bring = (map: HyvThematicMap, dataLayers: MapDataLayer[]) => void;
test.each<[string, Bring]>([
  [
    'new rows',
    (map, dataLayers) => {
      const { layers } = describeMap({ dataLayers }, {}, false);
      map.updateLayer(new HyvXmlParser(map.getContext()).parse(writeLayers(layers)) as HyvXmlNode);
    },
  ],
  [
    'a new drawing',
    (map, dataLayers) => {
      const options: MapOptions = { basemap: 'land', layers: [{ type: 'area', layer: 'countries' }] };
      map.render(convertJsonToXml({ dataLayers }, options, false), 340, 240);
    },
  ],
])('%s below a drag change neither what it carries nor what would take it', (_, bring) => {
  const { map, heard, hand, canvas } = createMap([places, countries]);
  const getLitPlaces = () =>
    [...document.querySelectorAll('[stroke="#0098FF"]')].map((area) => area.getBoundingClientRect().x);
  const [row] = places.data ?? [];
  const east: MapDataLayer = { ...countries, data: [{ type: 'area', _rowKey: '2', location: 'E' }] };
  hand.down(170, 120);
  expect(map.isDragAvailable(170, 120, ['places'])).toBe('places');
  canvas?.setPanningEnabled(false);
  map.acceptDrag(80, 120);
  bring(map, [
    {
      ...places,
      data: [
        { ...row, _rowKey: '6' },
        { ...row, x: 3500 },
      ],
    },
    east,
  ]);
  expect(getLitPlaces()).toEqual([20]);
  expect(map.getDragTransferable(170, 120)).toEqual(['7']);
  const selection = heard.find((event) => event instanceof HyvSelectionEvent);
  expect(selection?.getSelection()).toEqual(['7']);
  expect(map.getDragOffset(230, 120)).toEqual({ x: 10, y: 10 });
  hand.move(80, 120);
  expect(canvas?.getPanX()).toBe(20);
  bring(map, [{ ...places, data: [] }, countries]);
  expect(map.isDragAvailable(170, 120, ['places'])).toBeNull();
  expect(getLitPlaces()).toEqual([20]);
  map.dragExit();
  expect(getLitPlaces()).toEqual([]);
  map.acceptDrag(80, 120);
  map.getDropSite(80, 120);
  bring(map, [countries]);
  expect(getLitPlaces()).toEqual([]);
  hand.up();
});

test('what the mouse has dropped on its own map stays selected', () => {
  const { map, heard, canvas } = createMap([places, countries], {}, 340, false);
  canvas?.setPanningEnabled(false);
  const mouse = new Mouse();
  mouse.down(170, 120);
  mouse.up();
  mouse.down(170, 120);
  map.getDragTransferable(170, 120);
  mouse.move(80, 120);
  mouse.up();
  const getSelections = () => heard.filter((event) => event instanceof HyvSelectionEvent);
  expect(getSelections().map((event) => event.getSelection())).toEqual([['7']]);
  mouse.down(170, 30);
  mouse.up();
  expect(getSelections().at(-1)?.getSelection()).toEqual([]);
});

test('the mouse moves the map, and selects only what it clicks on', () => {
  const { heard, canvas } = createMap([{ ...countries, dataSelection: 'multiple' }], {}, 340, false);
  const mouse = new Mouse();
  const look = () => [
    canvas?.getPanX(),
    ...heard
      .filter((event) => event instanceof HyvSelectionEvent)
      .map((event) => event.getSelection().length),
  ];
  const drag = (from: number, to: number) => {
    mouse.down(from, 120);
    mouse.move(to, 120);
    mouse.up();
    return look();
  };
  const page = vi.fn();
  document.body.addEventListener('click', page, { once: true });
  expect(drag(80, 130)).toEqual([70]);
  expect(page).toHaveBeenCalled();
  // A screen reader clicks without the mouse.
  document.elementFromPoint(130, 120)?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
  expect(look()).toEqual([70, 1]);
  expect(drag(220, 216)).toEqual([66, 1, 0]);
});

test('the mouse goes on moving a map below which new rows are drawn, and ends beside it', () => {
  const { map, canvas } = createMap([countries], {}, 340, false);
  const mouse = new Mouse();
  mouse.down(80, 120);
  mouse.move(90, 120);
  const { layers } = describeMap({ dataLayers: [countries] }, {}, false);
  const former = document.elementFromPoint(90, 120)?.parentElement;
  map.updateLayer(new HyvXmlParser(map.getContext()).parse(writeLayers(layers)) as HyvXmlNode);
  const leave = (type: string, relatedTarget?: Element | null) =>
    document.elementFromPoint(90, 120)?.dispatchEvent(new MouseEvent(type, { bubbles: true, relatedTarget }));
  // So a browser tells that what was below the mouse has gone.
  leave('mouseover', former);
  mouse.move(100, 120);
  expect(canvas?.getPanX()).toBe(40);
  leave('mouseout', document.body);
  mouse.move(110, 120);
  expect(canvas?.getPanX()).toBe(40);
});

test('an event manager that a map hands out in place of its own knows what is dragged', () => {
  const { map, hand } = createMap([places]);
  const other = createMap([places]).map;
  other.getEventHandler = () => map.getEventHandler();
  hand.down(170, 120);
  expect(other.isDragAvailable(170, 120, ['places'])).toBe('places');
  hand.up();
});

test('what is dropped on a border country goes there, not to its neighbour in the same box', () => {
  const paths = { A: 'M0,0L0,2000L2000,2000Z', B: 'M0,0L2000,0L2000,2000Z' };
  HyvBaseMapManager.registerBaseMapLayer('corners', 'countries', {}, paths, null, null, 0);
  const { map } = createMap([], { basemap: 'corners' });
  const sites = [130, 210].map((x) => {
    map.acceptDrag(x, 120);
    return map.getDropSite(x, 120);
  });
  expect(sites).toEqual([{ regionId: 'A' }, { regionId: 'B' }]);
});
