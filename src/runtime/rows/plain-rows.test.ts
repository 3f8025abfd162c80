import { expect, it, onTestFinished, vi } from 'vitest';
import { PlainRows } from './plain-rows';

it('finds all rows of a long list by what they hold, which it writes down only a few times', () => {
  // As any of the model's values may be named.
  const rows = Array.from({ length: 1000 }, (_, i) => ({
    name: `Row ${i}`,
    more: { toString: 'x' },
    less: [null],
  }));
  const former = new PlainRows(rows);
  const edited = { ...rows[7], name: 'Typed' };
  former.noteEdited(7, edited);
  const later = new PlainRows(structuredClone(rows.map((row) => (row === rows[7] ? edited : row)).reverse()));
  const write = vi.spyOn(JSON, 'stringify');
  onTestFinished(() => write.mockRestore());
  expect(rows.map((_, place) => former.find(place, later))).toEqual([...rows.keys()].reverse());
  expect(write.mock.calls.length).toBeLessThan(10 * rows.length);
});
