/*
 * Compares two ways to the same picture: a map that is rendered with three sets of data in turn,
 * and a new map that gets only the last set. The layers are put together by a seeded generator, so
 * a failing seed can be run again with the same data. Both drawings are turned into lines of text
 * that leave out what may differ without being seen, such as ids and the nesting of groups.
 */
import { expect, test } from 'vitest';
import { createDrawing } from '../../svg/drawing.fixture';
import type { MapDataLayer, MapRow } from '../description/records';
import { registerLand } from '../map/map.fixture';
import { HyvZuxThematicMap } from './wrapper';

/** Falls the same way each time. */
class Dice {
  /**
   * The start must not be a multiple of the modulus, or the state would stay at 0.
   */
  constructor(private __state: number) {}

  pick<Item>(items: readonly Item[]): Item {
    // The product stays far below 2 to the power of 53, so the remainder is exact.
    this.__state = (this.__state * 48_271) % 2_147_483_647;
    return items[this.__state % items.length];
  }
}

/**
 * A layer's index here is also its id, which is how the test below names it.
 */
const LAYERS = [
  { type: 'area', associatedLayer: 'countries' },
  { type: 'marker', associatedLayer: 'countries' },
  { type: 'area', associatedLayer: 'counties' },
  { type: 'marker', associatedLayer: 'places', associatedWith: 'countries' },
];

function createLayer(dice: Dice, id: number): MapDataLayer {
  const { type, ...layer } = LAYERS[id];
  const places = layer.associatedLayer === 'counties' ? ['N', 'S'] : ['W', 'E'];
  const data = places.map((location, i): MapRow => {
    // The dice are only rolled for markers. These lie at coordinates or at a location, areas
    // always at a location.
    const place = type === 'marker' && dice.pick([true, false]) ? { x: 2500, y: 1000 } : { location };
    const looks = { color: dice.pick(['red', 'blue']), opacity: dice.pick([null, '0.5']) };
    return {
      type,
      _rowKey: i,
      ...place,
      ...looks,
      ...dice.pick([{}, { label: 'Depot', labelDisplay: 'on' }]),
    };
  });
  // Both rows, one or none may be there, so the selected keys can name a row that the data lack.
  return {
    ...layer,
    id,
    dataSelection: 'multiple',
    data: dice.pick([data, data.slice(1), data.slice(0, 1), []]),
    selectedRowKeys: dice.pick(['', '0', '1 0']),
    disclosedRowKeys: type === 'area' ? dice.pick(['', '', '', '0']) : '',
  };
}

/** All that is painted, in its order, each shape with what the groups around it say, and the shadows. */
function describe(root: Element): string[] {
  // Groups and definitions get no line of their own. What a group says is added to each shape
  // inside it, outermost first, so an extra group without attributes makes no difference.
  const shapes = [...root.querySelectorAll(':scope :not(g, defs, defs *)')];
  const paint = shapes.map((shape) => {
    const around: string[] = [];
    for (let element: Element | null = shape; element && element !== root; element = element.parentElement) {
      const attributes = [...element.attributes]
        // Ids only tell one drawing from another.
        .map(({ name, value }) => `${name}=${value.replace(/url.*/, 'url')}`)
        .filter((text) => !/^id=|^visibility=visible/.test(text));
      // Sorted, because the order in which attributes were set doesn't show.
      around.unshift(...attributes.sort());
    }
    return `${shape.localName} ${around.join(' ')}`;
  });
  return [`${root.querySelectorAll('filter').length} shadows`, ...paint];
}

/**
 * Each step renders on the same map at the same size, so only the data change. The page is emptied
 * at the end for the next drawing.
 */
function draw(options: object, ...steps: MapDataLayer[][]): string[] {
  const context = createDrawing('map', 340, 240);
  const map = HyvZuxThematicMap.newInstance(context, null, null, options);
  context.getStage().addChild(map);
  for (const dataLayers of steps) {
    map.render({ dataLayers } as object, 340, 240);
  }
  const drawn = describe(context.__getRoot());
  document.body.replaceChildren();
  return drawn;
}

test('a map with live data looks as if they had been there from the start', () => {
  registerLand();
  for (let seed = 1; seed <= 30; seed++) {
    const dice = new Dice(seed * 7919);
    const labelDisplay = dice.pick(['auto', 'on', 'off']);
    const layers = ['counties', 'countries'].map((layer) => ({ type: 'area', layer, labelDisplay }));
    const ids = dice.pick([
      [0, 1],
      [2, 0],
      [3, 0, 1],
      [0, 1, 2, 3],
    ]);
    const first = ids.map((id) => createLayer(dice, id));
    // Each layer either stays the very same object or is made anew under the same id.
    const change = (layer: MapDataLayer, i: number) => dice.pick([layer, createLayer(dice, ids[i])]);
    const second = first.map(change);
    const third = second.map(change);
    const options = { basemap: 'land', layers };
    // The seed in the message tells which map to draw again.
    expect(draw(options, first, second, third), `map ${seed}`).toEqual(draw(options, third));
  }
});
