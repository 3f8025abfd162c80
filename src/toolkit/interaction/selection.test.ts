/*
 * Checks what clicks and initial ids do to a HyvSelectionHandler: the answers it gives, and the
 * ids left selected in their order.
 */
import { expect, it } from 'vitest';
import { HyvSelectionHandler } from '..';
import { Item } from './touches.fixture';

// Index -1 reads undefined, a click on nothing: it clears a selection, but with the add flag
// changes nothing. A plain click on 'a' while 'a' and 'b' are selected answers false and keeps
// both.
it.each([
  ['s', 'single', [[0], [1], [1], [-1], [-1]], [true, true, false, true, false], []],
  ['m', 'plain clicks', [[0, true], [1, true], [0], [2]], [true, true, false, true], ['c']],
  [
    'm',
    'additions',
    [
      [0, true],
      [1, true],
      [-1, true],
      [0, true],
    ],
    [true, true, false, true],
    ['b'],
  ],
] as [string, string, [number, boolean?][], boolean[], string[]][])(
  'a handler "%s" changes with %s as its answers say',
  (type, _, clicks, answers, selected) => {
    const items = ['a', 'b', 'c'].map((id) => new Item(id));
    const handler = new HyvSelectionHandler(type);
    expect(clicks.map(([index, add]) => handler.processClick(items[index], add))).toEqual(answers);
    expect(handler.getSelectedIds()).toEqual(selected);
    expect(items.filter((item) => item.selected).map((item) => item.id)).toEqual(selected);
  },
);

it('knows what is selected for items that do not', () => {
  const item = { getId: () => 'a', isSelectable: () => true };
  const handler = new HyvSelectionHandler('m');
  expect([false, false, true].map((add) => handler.processClick(item, add))).toEqual([true, false, true]);
  expect(handler.getSelectedCount()).toBe(0);
});

it('begins with the items that a host names, by number, by text or by ids that know their like', () => {
  const items = ['7', 'x', 'y'].map((id) => new Item(id));
  const handler = new HyvSelectionHandler('m');
  const like = { equals: (id: unknown) => id === 'y' };
  // Ids are taken in turn, so 'y' precedes '7' whatever the items' order; the text '7' finds the
  // item that 7 has already selected.
  handler.processInitialSelections([like, 7, '7', 'nobody'], items);
  expect(handler.getSelectedIds()).toEqual(['y', '7']);
});
