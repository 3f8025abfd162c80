import { expect, test, vi } from 'vitest';
import {
  type HyvContainer,
  HyvDomXmlParser,
  HyvMapActionEvent,
  HyvRectangle,
  HyvSelectionEvent,
} from '../../../toolkit';
import { createCanvasDrawing } from '../../canvas/drawing.fixture';
import type { HyvBaseComponentEvent } from '../../interaction/events/component-event';
import { getVisibleTip, useFakeTime } from '../../interaction/touches.fixture';
import { HyvBaseMapManager } from '../basemaps/registry';
import type { MapDataLayer, MapOptions } from '../description/records';
import { convertJsonToXml } from '../description/write';
import type { HyvMapArea } from '../objects/area';
import { HyvMapDrillEvent } from './drill-event';
import { createMap } from './map.fixture';
import { HyvThematicMap } from './thematic-map';

useFakeTime();

const countries: MapDataLayer = {
  id: 'countries',
  associatedLayer: 'countries',
  dataSelection: 'multiple',
  data: [
    { type: 'area', _rowKey: '1', clientId: 'west', location: 'W' },
    { type: 'area', _rowKey: '2', clientId: 'east', location: 'E' },
  ],
};

const places: MapDataLayer = {
  id: 'places',
  associatedWith: 'countries',
  dataSelection: 'single',
  data: [{ type: 'marker', _rowKey: '7', clientId: 'town', x: 2500, y: 1000, action: 'go' }],
};

const counties: MapOptions['layers'] = [
  { type: 'area', layer: 'counties' },
  { type: 'area', layer: 'countries' },
];

function getSelections(heard: HyvBaseComponentEvent[]): string[] {
  return heard
    .filter((event) => event instanceof HyvSelectionEvent)
    .map((event) => `${event.getParamValue('clientId')}: ${event.getSelection().join()}`);
}

/** The middle of the only marker, in pixels. */
function getMarkerPlace(map: HyvThematicMap): number[] {
  const [layer] = map.getDataLayers();
  const center = layer.getDataObjects()[0].getKeyboardBoundingBox().getCenter();
  return [center.x, center.y].map(Math.round);
}

/** How wide the areas' borders are on the screen. */
function getBorders(map: HyvThematicMap): number[] {
  const zoom = map.getPanZoomCanvas()?.getZoom() ?? 0;
  return map.getNavigableAreas().map((object) => {
    const area = object.getDisplayable() as HyvMapArea;
    return Number(((area.getStroke()?.getWidth() ?? 0) * zoom).toFixed(3));
  });
}

test('on a canvas the land stays where it is, whichever layers have rows', () => {
  const path = 'M3000,1000L4000,1000L4000,2000Z';
  HyvBaseMapManager.registerBaseMapLayer('isle', 'countries', {}, { A: path }, null, null, 0);
  const context = createCanvasDrawing();
  const map = new HyvThematicMap(context);
  context.getStage().addChild(map);
  const options: MapOptions = { basemap: 'isle', layers: [{ type: 'area', layer: 'countries' }] };
  const isle: MapDataLayer = { ...countries, data: [{ type: 'area', _rowKey: '1', location: 'A' }] };
  const views = [[], [isle], [isle, places], [{ ...isle, data: [] }, places]].map((dataLayers) => {
    map.render(convertJsonToXml({ dataLayers }, options, true), 400, 300);
    return map.getPanZoomCanvas()?.getPanX();
  });
  expect(views).toEqual(Array(4).fill(views[0]));
});

test('shows all of the land, whose names stay readable', () => {
  const { canvas } = createMap([]);
  expect([canvas?.getZoom(), canvas?.getPanX(), canvas?.getPanY()]).toEqual([0.06, 20, 60]);
  const [west, east] = [...document.querySelectorAll('text')].map((text) => text.getBoundingClientRect());
  expect(west.x + west.width / 2).toBeCloseTo(80, 0);
  expect(east.x + east.width / 2).toBeCloseTo(260, 0);
  expect(west.height).toBeGreaterThan(9);
});

test('tells each data layer of its own selection', () => {
  const { hand, heard } = createMap([countries, places]);
  const tap = (x: number, y: number) => {
    hand.tap(x, y);
    vi.runAllTimers();
  };
  tap(260, 120);
  tap(80, 120);
  tap(170, 120);
  tap(170, 30);
  expect(getSelections(heard)).toEqual([
    'countries: 2',
    'countries: 2,1',
    'places: 7',
    'countries: ',
    'places: ',
  ]);
  const action = heard.find((event) => event instanceof HyvMapActionEvent);
  expect([action?.getClientId(), action?.getRowKey(), action?.getAction()]).toEqual(['town', '7', 'go']);
});

test('selects what the page has selected, and keeps borders as wide as they were', () => {
  const { map, hand, canvas } = createMap([{ ...countries, selectedRowKeys: '2' }]);
  const [layer] = map.getDataLayers();
  const [west, east] = layer.getAreaObjects();
  expect([west.isSelected(), east.isSelected()]).toEqual([false, true]);
  expect(getBorders(map)).toEqual([0.5, 1]);
  canvas?.zoomBy(4);
  hand.tap(170, 20);
  vi.runAllTimers();
  expect(getBorders(map)).toEqual([0.5, 0.5]);
});

test('a finger moves the map, but never all of it out of sight; two zoom it, and the other goes on', () => {
  const { hand, canvas, heard } = createMap([countries]);
  const getPlace = () => [canvas?.getPanX(), canvas?.getPanY()].map((value) => Math.round(value ?? 0));
  hand.down(80, 120);
  hand.move(80, 100);
  // A finger that moves rests on nothing.
  vi.advanceTimersByTime(300);
  hand.move(90, 100);
  expect(getPlace()).toEqual([30, 40]);
  hand.down(190, 100, 1);
  hand.move(60, 100);
  hand.move(290, 100, 1);
  const zoom = canvas?.getZoom() ?? 0;
  expect(zoom).toBeGreaterThan(0.06);
  hand.up(1);
  vi.advanceTimersByTime(0);
  const [x, y] = getPlace();
  hand.move(65, 100);
  expect(getPlace()).toEqual([x + 5, y]);
  hand.move(5000, 5000);
  // The corner of the land is in the middle.
  expect(getPlace()).toEqual([170, 120]);
  hand.up();
  vi.runAllTimers();
  expect(getSelections(heard)).toEqual([]);
});

test('a finger that moves the map slowly goes on with it, and selects nothing', () => {
  const { hand, canvas, heard } = createMap([countries]);
  hand.down(80, 120);
  hand.move(80, 112);
  vi.advanceTimersByTime(300);
  expect(getVisibleTip()).toBeNull();
  hand.move(80, 110);
  hand.up();
  vi.runAllTimers();
  expect([canvas?.getPanY(), heard.filter((event) => event instanceof HyvSelectionEvent)]).toEqual([50, []]);
});

test('a finger notices nothing of a map that is drawn anew below it', () => {
  const { draw, hand, canvas, heard } = createMap([countries]);
  hand.down(80, 120);
  draw();
  hand.up();
  vi.runAllTimers();
  expect(getSelections(heard)).toEqual(['countries: 1']);
  hand.down(80, 120);
  hand.move(100, 120);
  const before = canvas?.getPanX() ?? 0;
  draw();
  hand.move(130, 120);
  hand.up();
  expect(canvas?.getPanX()).toBeCloseTo(before + 30);
});

test('a map that may not be moved or zoomed can be let go again', () => {
  const { map, draw, canvas } = createMap([countries]);
  const change: (() => void)[] = [
    () => map.setPanning(false),
    () => map.setPanning(true),
    () => map.setFeaturesOff(3),
    () => map.setFeaturesOff(0),
  ];
  const allowed = change.map((make) => {
    make();
    draw();
    return [canvas?.isPanningEnabled(), canvas?.isZoomingEnabled()];
  });
  expect(allowed).toEqual([
    [false, true],
    [true, true],
    [false, false],
    [true, true],
  ]);
});

test('what the user has brought to the middle stays there at a new size', () => {
  const { draw, hand, canvas } = createMap([countries], { initialZooming: 'auto' });
  vi.runAllTimers();
  canvas?.zoomTo(0.1);
  hand.down(80, 120);
  hand.move(120, 100);
  hand.up();
  vi.runAllTimers();
  const getPlace = () => [canvas?.getZoom(), canvas?.getPanX(), canvas?.getPanY()];
  const [zoom, x = 0, y = 0] = getPlace();
  draw(300);
  vi.runAllTimers();
  expect(getPlace()).toEqual([zoom, expect.closeTo(x - 20), expect.closeTo(y)]);
});

test('a finger that rests shows what it is on', () => {
  const { hand } = createMap([]);
  hand.down(80, 120);
  vi.advanceTimersByTime(300);
  expect(getVisibleTip()).toBe('Westland');
  hand.up();
  vi.runAllTimers();
  expect(getVisibleTip()).toBeNull();
});

test('drawn again for a new size, a tap counts once and two maps keep their clips', () => {
  const { draw, hand, heard, canvas } = createMap([countries], { animationOnDisplay: 'alphaFade' });
  draw(300);
  expect(canvas?.getZoom()).toBeCloseTo(0.052);
  hand.tap(60, 120);
  vi.runAllTimers();
  expect(getSelections(heard)).toEqual(['countries: 1']);
  expect(document.querySelectorAll('text')).toHaveLength(2);
  createMap([countries]);
  const clips = [...document.querySelectorAll('clipPath')].map(({ id }) => id);
  expect(new Set(clips).size).toBe(clips.length);
});

test('places the label of a marker', () => {
  const [row] = places.data ?? [];
  const getBox = (labelPosition: string, shape = 'circle') => {
    const data = [{ ...row, shape, labelPosition, label: 'Town', labelDisplay: 'on', width: 40, height: 40 }];
    const { map, context } = createMap([{ ...places, data }]);
    const [marker] = map.getNavigableObjects();
    return marker.getLabel()?.getDimensions(context.getStage()) ?? new HyvRectangle();
  };
  const [above, below] = [getBox('top'), getBox('bottom')];
  expect([above.getCenter().x, above.y + above.h, below.y].map(Math.round)).toEqual([170, 100, 140]);
  // Triangles have their room at the wide end.
  const middles = ['circle', 'triangleUp', 'triangleDown'].map((shape) => getBox('', shape).getCenter().y);
  for (const [i, middle] of [120, 126.7, 113.3].entries()) {
    expect(Math.abs(middles[i] - middle)).toBeLessThan(2);
  }
});

test('begins with the data, and can be zoomed both ways from there', () => {
  // One place lies off the land.
  const data = [...(places.data ?? []), { type: 'marker', _rowKey: '8', x: -9000, y: 20000 } as const];
  const { canvas, map, draw } = createMap([{ ...places, data }], { initialZooming: 'auto' });
  vi.runAllTimers();
  expect(canvas?.getZoom()).toBeCloseTo(0.6);
  expect([canvas?.getMinZoom(), canvas?.getMaxZoom()]).toEqual([0.06, 0.6]);
  expect(getMarkerPlace(map)).toEqual([170, 120]);
  draw();
  // It has no way to go any more.
  expect(getMarkerPlace(map)).toEqual([170, 120]);
});

test('begins so close that the data fill the view, whatever their names take', () => {
  const row = {
    type: 'area',
    _rowKey: '1',
    location: 'W',
    label: 'A very long name of a country, with more',
    labelDisplay: 'on',
  } as const;
  const labelled = { ...countries, data: [row] };
  const { canvas } = createMap([labelled], { initialZooming: 'auto' });
  vi.runAllTimers();
  expect(canvas?.getZoom()).toBeCloseTo(0.1);
});

test('a missing basemap costs the land, not the markers', () => {
  const { canvas, map } = createMap([{ ...places, associatedWith: 'none' }], {
    basemap: 'nowhere',
  });
  expect(canvas?.getZoom()).toBeCloseTo(0.0375);
  expect(getMarkerPlace(map)[0]).toBeCloseTo(20 + 2500 * 0.0375, 0);
});

test('shows the parts of an area that the page has opened, in place of it', () => {
  const { map, heard, hand } = createMap([{ ...countries, disclosedRowKeys: ['1'] }], { layers: counties });
  const getNames = () => [...document.querySelectorAll('text')].map((text) => text.textContent).sort();
  expect(getNames()).toEqual(['East', 'North', 'South']);
  map.drillUp();
  expect(getNames()).toEqual(['East', 'West']);
  map.setDrillMode('multiple');
  hand.tap(80, 120);
  hand.tap(80, 120);
  vi.runAllTimers();
  expect(getNames()).toEqual(['East', 'North', 'South']);
  const event = heard.find((candidate) => candidate instanceof HyvMapDrillEvent);
  expect(event?.getDisclosed()).toEqual(['1', '1']);
  map.resetMap();
  // Names stay away while the map moves by itself.
  vi.runAllTimers();
  expect(getNames()).toEqual(['East', 'West']);
});

test('a script brings what the user has chosen into the view, or one of the areas', () => {
  const { map, hand, canvas } = createMap([countries]);
  const getMiddle = (show: () => void) => {
    show();
    vi.runAllTimers();
    const { x, y } = canvas?.getViewport().getCenter() ?? {};
    return [canvas?.getZoom(), x, y].map((value) => Number(value?.toFixed(2)));
  };
  const [west] = map.getNavigableAreas();
  expect(getMiddle(() => map.fitRegion())).toEqual([0.06, 2500, 1000]);
  hand.tap(260, 120);
  vi.runAllTimers();
  expect(getMiddle(() => map.fitRegion())).toEqual([0.1, 4000, 1000]);
  expect(getMiddle(() => map.fitRegion(west.getDisplayable()))).toEqual([0.1, 1000, 1000]);
  expect(getMiddle(() => map.fitMap())).toEqual([0.06, 2500, 1000]);
  map.getEventHandler().clearSelection('countries');
  map.setClickInfo('countries', 'countries', west.getDisplayable());
  expect(getMiddle(() => map.fitRegion())).toEqual([0.1, 1000, 1000]);
});

test('popups and opened areas come with the data layer that they belong to', () => {
  const { map, hand, heard } = createMap([]);
  const description = convertJsonToXml(
    { dataLayers: [countries, places] },
    { basemap: 'land', layers: counties },
    false,
  );
  map.setDrillMode('single');
  map.render(description.replace(/<data>/g, '<spb popupId="p" triggerType="mouseHover"/><data>'), 340, 240);
  for (const x of [80, 170]) {
    hand.down(x, 120);
    vi.advanceTimersByTime(1000);
    hand.up();
    vi.runAllTimers();
  }
  hand.tap(80, 120);
  hand.tap(80, 120);
  vi.runAllTimers();
  const told = heard.map((event) => `${event.getType()} ${event.getParamValue('clientId')}`);
  expect(told.filter((text) => /Popup|drill/.test(text))).toEqual([
    'showPopup countries',
    'hidePopup countries',
    'showPopup places',
    'hidePopup places',
    'drill countries',
  ]);
  expect([map.getDrillChildLayer('countries'), map.getDrillParentLayer('countries')]).toEqual([
    map.getLayer('counties'),
    null,
  ]);
});

test('an area that was closed away while the map was zoomed has its usual border', () => {
  const { map, canvas } = createMap([{ ...countries, disclosedRowKeys: ['1'] }], { layers: counties });
  canvas?.zoomBy(4);
  map.drillUp();
  expect(getBorders(map)).toEqual([0.5, 0.5]);
});

test('areas of few pixels still show their colour inside the border', () => {
  const { map, canvas } = createMap([countries], {}, 50);
  // Each country is 4 pixels wide.
  expect([canvas?.getZoom(), getBorders(map)]).toEqual([0.002, [0.4, 0.4]]);
});

test('the name of a country gives way to markers and their labels, until they go elsewhere', () => {
  const [row] = places.data ?? [];
  const describe = (x: number, y: number) => {
    const data = [{ ...row, x, y, label: 'A town with a long name', labelDisplay: 'on' }];
    return convertJsonToXml({ dataLayers: [{ ...places, data }] }, { basemap: 'land' }, false);
  };
  const { map } = createMap([places]);
  const getNames = () =>
    [...document.querySelectorAll('text')]
      .filter((text) => text.checkVisibility({ visibilityProperty: true }))
      .map((text) => text.textContent);
  const shown = [
    [1000, 1000],
    [2500, 1000],
    [2500, 1900],
  ].map(([x, y]) => {
    const [layers] = new HyvDomXmlParser().parse(describe(x, y))?.getElementsByTagName('layers') ?? [];
    map.updateLayer(layers);
    return getNames().filter((name) => name?.endsWith('land'));
  });
  expect(shown).toEqual([['Eastland'], [], ['Westland', 'Eastland']]);
});

test('new rows take the place of the old ones of their layer', () => {
  const { map } = createMap([places]);
  const [row] = places.data ?? [];
  const layer = { ...places, animationOnDataChange: 'alphaFade', data: [{ ...row, x: 1000 }] };
  const description = convertJsonToXml({ dataLayers: [layer] }, { basemap: 'land' }, false);
  const [layers] = new HyvDomXmlParser().parse(description)?.getElementsByTagName('layers') ?? [];
  const countMarkers = () => map.getDataPointContainer().getNumChildren();
  map.updateLayer(layers);
  map.updateLayer(layers);
  expect(countMarkers()).toBe(2);
  vi.runAllTimers();
  expect([countMarkers(), getMarkerPlace(map)]).toEqual([1, [80, 120]]);
});

test('the land is seen again where rows have gone', () => {
  const { map } = createMap([countries]);
  const layer = { ...countries, animationOnDataChange: 'alphaFade', data: countries.data?.slice(0, 1) };
  const description = convertJsonToXml({ dataLayers: [layer] }, { basemap: 'land' }, false);
  const [layers] = new HyvDomXmlParser().parse(description)?.getElementsByTagName('layers') ?? [];
  const countAreas = () => {
    const land = map.getAreaLayerContainer().getChildAt(0) as HyvContainer;
    return [map.getDataAreaContainer().getNumChildren(), land.getNumChildren()];
  };
  const before = countAreas();
  map.updateLayer(layers);
  vi.runAllTimers();
  expect([before, countAreas()]).toEqual([
    [1, 0],
    [1, 1],
  ]);
  expect([...document.querySelectorAll('text')].map((text) => text.textContent)).toContain('Eastland');
});

test("arrows go on from where the Tab key has led, and take the page's focus along for Enter", () => {
  const { heard } = createMap([countries], {}, 340, false);
  const [west, east] = document.querySelectorAll<SVGElement>('[role="button"]');
  const press = (keyCode: number) =>
    document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { keyCode, bubbles: true }));
  east.focus();
  press(37);
  expect(document.activeElement).toBe(west);
  east.focus();
  press(37);
  expect(document.activeElement).toBe(west);
  press(39);
  expect(document.activeElement).toBe(east);
  expect(getSelections(heard)).toEqual(['countries: 1', 'countries: 2']);
});

test('keys move the focus, the map and the selection', () => {
  const { map, heard, canvas, context, draw } = createMap([countries, places], {}, 340, false);
  const press = (keyCode: number, more: KeyboardEventInit = {}) =>
    context.__getRoot().parentElement?.dispatchEvent(new KeyboardEvent('keydown', { keyCode, ...more }));
  const getFocus = () => map.getEventHandler().getFocus()?.getId?.();
  const focus = [getFocus()];
  for (const keyCode of [39, 221, 219]) {
    press(keyCode);
    draw();
    focus.push(getFocus());
  }
  expect(focus).toEqual(['1', '2', '7', '1']);
  expect(getSelections(heard)).toEqual(['countries: 2', 'places: 7', 'countries: 1']);
  press(187);
  expect(canvas?.getZoom()).toBeCloseTo(0.063, 5);
  press(48);
  expect(canvas?.getZoom()).toBeCloseTo(0.06, 5);
});
