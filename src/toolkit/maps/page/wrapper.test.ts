/*
 * Checks how the page's map shares its room with the legend, when new data update single layers
 * instead of drawing everything, and how the gap ratio is read. The legend's size is fixed by a
 * mock, so the expected places can be worked out by hand. The inner map's render is watched but
 * still runs, and its last arguments show what size was left for it.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HyvAgent } from '../../../toolkit';
import { HyvLegend } from '../../charts/legend';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvThematicMap } from '../map/thematic-map';
import { HyvZuxThematicMap } from './wrapper';

/**
 * The null among the sections must not keep the legend from being drawn.
 */
const legend = {
  sections: [{ title: 'Growth', items: [{ text: 'High', color: '#267db3' }] }, null as never],
};

beforeEach(() => {
  document.body.replaceChildren();
  vi.spyOn(HyvLegend.prototype, 'getPreferredSize').mockReturnValue({ width: 80, height: 40 });
  vi.spyOn(HyvThematicMap.prototype, 'render');
});

afterEach(() => vi.restoreAllMocks());

function createMap(options: object, data: object = { legend }) {
  const context = createDrawing('map', 600, 400);
  const map = HyvZuxThematicMap.newInstance(context, null, null, options);
  context.getStage().addChild(map);
  map.render(data, 600, 400);
  return map;
}

/** Where legend and map begin, and how large the map is. */
function measure(map: HyvZuxThematicMap) {
  // The map's container is the first child and legends follow. Looking at up to three children
  // lets a legend left over from an earlier render show up as an extra pair.
  const [container, ...legends] = [0, 1, 2].map((index) => map.getChildAt(index)).filter((child) => !!child);
  const size = vi.mocked(HyvThematicMap.prototype.render).mock.lastCall?.slice(1);
  const places = [...legends, container].map((part) => [part.getTranslateX(), part.getTranslateY()]);
  return [...places, size];
}

// With a legend of 80 by 40 and gaps of 10 on 600 by 400, the default is centred at the bottom: x
// is 10 + (580 - 80) / 2 = 260 and y is 400 - 10 - 40 = 350. At the left it takes 80 + 10, so the
// map begins at 90 and is 510 wide. An unknown position takes no room.
test.each([
  [
    {},
    false,
    [
      [260, 350],
      [0, 0],
      [600, 350],
    ],
  ],
  [
    { position: 'top' },
    false,
    [
      [260, 10],
      [0, 50],
      [600, 350],
    ],
  ],
  [
    { position: 'start' },
    false,
    [
      [10, 180],
      [90, 0],
      [510, 400],
    ],
  ],
  [
    { position: 'start' },
    true,
    [
      [510, 180],
      [0, 0],
      [510, 400],
    ],
  ],
  [
    { scrolling: 'asNeeded' },
    false,
    [
      [510, 180],
      [0, 0],
      [510, 400],
    ],
  ],
  [
    { position: 'middle' },
    false,
    [
      [0, 0],
      [0, 0],
      [600, 400],
    ],
  ],
  [
    { rendered: false },
    false,
    [
      [0, 0],
      [600, 400],
    ],
  ],
])('legend %j, right to left: %s', (options, isRightToLeft, expected) => {
  vi.spyOn(HyvAgent.getAgent(), 'isRightToLeft').mockReturnValue(isRightToLeft);
  expect(measure(createMap({ legend: options }))).toEqual(expected);
});

test('a new size lays out one legend anew, and without sections there is none', () => {
  const map = createMap({});
  map.render({ legend }, 300, 200);
  // A single legend is left, now at x 10 + (280 - 80) / 2 = 110, and the map keeps 200 - 50 = 150
  // of the height.
  expect(measure(map)).toEqual([
    [110, 150],
    [0, 0],
    [300, 150],
  ]);
  map.render({ legend: { sections: [] } }, 300, 200);
  expect(measure(map)).toEqual([
    [0, 0],
    [300, 200],
  ]);
});

test('a legend takes more of the map before its names are cut', () => {
  const getSize = vi.mocked(HyvLegend.prototype.getPreferredSize);
  // One answer for each of the two maps: nothing cut on the first, names cut on the second.
  vi.spyOn(HyvLegend.prototype, '__getCutShare').mockReturnValueOnce(0).mockReturnValueOnce(0.2);
  createMap({});
  createMap({});
  // The room is 380 high. The first map measures once with 0.3 of it, 114. The second does so too
  // and then tries again with 171.
  expect(getSize.mock.calls.map(([, , height]) => height)).toEqual([114, 114, 171]);
});

test('only new rows change the map that is there, each layer by itself', () => {
  const update = vi.spyOn(HyvThematicMap.prototype, 'updateLayer').mockImplementation(() => {});
  const draw = vi.mocked(HyvThematicMap.prototype.render);
  const layer = (id: string, color: string) => ({ id, data: [{ type: 'area', location: 'A', color }] });
  const map = createMap({ basemap: 'land' }, { dataLayers: [layer('a', 'red'), layer('b', 'red')] });
  // Answers how often the whole map was drawn, followed by the ids of the layers in each update.
  const change = (dataLayers: object[], width = 600) => {
    draw.mockClear();
    update.mockClear();
    map.render({ dataLayers } as never, width, 400);
    const ids = update.mock.calls.map(([layers]) =>
      layers.getElementsByTagName('layer').map((node) => node.getAttribute('clientId')),
    );
    return [draw.mock.calls.length, ...ids];
  };
  // Only the second layer's rows differ, so it alone is updated and nothing is drawn anew.
  expect(change([layer('a', 'red'), layer('b', 'blue')])).toEqual([0, ['b']]);
  // Rendering again with equal data draws the whole map, as do a new width and a different number
  // of layers below.
  expect(change([layer('a', 'red'), layer('b', 'blue')])).toEqual([1]);
  expect(change([layer('a', 'blue'), layer('b', 'blue')], 500)).toEqual([1]);
  expect(change([layer('a', 'blue')], 500)).toEqual([1]);
  // New options call for a full drawing, even though the rows of the one layer change as well.
  map.setOptions({ basemap: 'sea' });
  expect(change([layer('a', 'red')], 500)).toEqual([1]);
});

// A zero is a real value and stays, and a number in a string is read. Null and text that is no
// number fall back to what the map's size gives, here 0.5.
test.each([
  [null, 0.5],
  [0, 0],
  ['0.8', 0.8],
  ['wide', 0.5],
])('a gap ratio of %j counts as %d on a map of 200 by 300', (gapRatio, expected) => {
  const map = createMap({ layout: { gapRatio } });
  map.render({}, 200, 300);
  expect(map.getGapRatio()).toBe(expected);
});
