/*
 * Checks that the registry takes in records queued before it was loaded, and records queued or
 * registered later. The queue is put on the global object in a hoisted block, because the class
 * reads it as soon as the import runs. Each test then starts from an empty registry and a fresh
 * copy of that queue, which the first lookup drains.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import { HyvBaseMapManager as manager } from './registry';

type Queues = NonNullable<typeof manager._UNPROCESSED_MAPS>;

// As the files of the basemaps do when they come before the map's own script.
vi.hoisted(() => {
  const queues: Queues = [[], [], []];
  Object.assign(globalThis, { HyvBaseMapManager: { _UNPROCESSED_MAPS: queues } });
  // Queued ahead of its layer on purpose: the translation must still win over the English name
  // registered from queues[0].
  queues[2].push(['usa', 'states', { VT: ['VT', 'Вермонт'] }]);
  queues[2].push(['moon', 'seas', { A: ['A', 'Nowhere'] }]);
  queues[0].push(['usa', 'country', { USA: ['USA', 'United States'] }, { USA: 'm0 0h9v9Z' }, {}, null, 0]);
  const label = {
    VT: [
      [10, 20, 30, 40],
      [
        [90, 0, 5, 5],
        [1, 2, 3, 4],
      ],
    ],
  } as never;
  const states = { VT: ['VT', 'Vermont'], NY: ['NY', 'New York'] } as never;
  queues[0].push(['usa', 'states', states, { VT: 'm1 1h2v2Z' }, { USA: 'VT,NY' }, label, 1]);
  // Index 4 leaves 2 and 3 empty, so 'states' at 1 has no child layer.
  queues[0].push(['usa', 'cities', { A: [null, 'Albany'] }, { A: [70, 80] }, null, null, 4]);
});

const early = manager._UNPROCESSED_MAPS;

beforeEach(() => {
  for (const name of Object.keys(manager._GLOBAL_MAPS)) {
    // The table is readonly, so it is emptied rather than replaced.
    delete manager._GLOBAL_MAPS[name];
  }
  // Translating writes into the queued names themselves, and a lookup sets the queue to null.
  // Without the copy, one test's changes would reach the next.
  manager._UNPROCESSED_MAPS = structuredClone(early);
});

test('reads what came before it, translations after their layers', () => {
  expect(manager.getAreaNames('usa', 'states')).toEqual({ VT: ['VT', 'Вермонт'], NY: ['NY', 'New York'] });
  expect(manager._UNPROCESSED_MAPS).toBeNull();
  // The middle of the first box: 10 + 30 / 2 and 20 + 40 / 2.
  expect(manager.getAreaCenter('usa', 'states', 'VT')).toMatchObject({ x: 25, y: 40 });
  expect(manager.getCityCoordinates('usa', 'A')).toMatchObject({ x: 70, y: 80 });
  expect(manager.getCityLabel('usa', 'A')).toBe('Albany');
});

test('knows which layer holds the parts of another', () => {
  expect(manager.getChildrenForLayerAreas('usa', 'country')).toEqual({ USA: 'VT,NY' });
  expect(manager.getChildrenForLayerAreas('usa', 'states')).toEqual({});
  expect(manager.getParentLayerName('usa', 'states')).toBe('country');
  expect(manager.getParentLayerName('usa', 'country')).toBeNull();
  expect(manager.getChildLayerName('usa', 'states')).toBeNull();
});

test('hears of files that come later', () => {
  expect(manager.getLongAreaLabel('usa', 'states', 'NY')).toBe('New York');
  manager._UNPROCESSED_MAPS = [[], [], [['usa', 'states', { NY: ['NY', 'Нью-Йорк'] }]]];
  expect(manager.getLongAreaLabel('usa', 'states', 'NY')).toBe('Нью-Йорк');
});

test('a layer whose names came first still takes its place', () => {
  // Names alone give the layer no index; the full record that follows has to enter it in the list.
  manager.registerResourceBundle('asia', 'countries', { JPN: ['JPN', 'Japan'] });
  manager.registerBaseMapLayer('asia', 'countries', {}, {}, { null: 'JPN' }, null, 1);
  expect(manager.getMapLayerName('asia', 1)).toBe('countries');
});

test('answers null for what nobody has registered', () => {
  // A translation for 'moon' was queued, but without a layer to translate it is dropped.
  expect(manager.getAreaPaths('moon', 'seas')).toBeNull();
  expect(manager.getAreaCenter('usa', 'states', 'constructor')).toBeNull();
  expect(manager.getLongAreaLabel('usa', 'states', '__proto__')).toBeNull();
  expect(manager.getCityCoordinates('moon', 'A')).toBeNull();
  expect(manager.getChildrenForLayerAreas('moon', 'seas')).toEqual({});
});
