import { expect, it } from 'vitest';
import type { DateParts } from './date-texts';
import { type ColumnMode, columnTexts, stepColumn, toDate } from './picker-columns';

const months = ['JAN', 'FEB', 'MAR', 'APR', 'MAY', 'JUN', 'JUL', 'AUG', 'SEP', 'OCT', 'NOV', 'DEC'];
const parts = (year: number, month: number, day: number, hours = 0, minutes = 0): DateParts => ({
  year,
  month: month - 1,
  day,
  hours,
  minutes,
});

it.each<[ColumnMode, DateParts, number, 1 | -1, string]>([
  ['date', parts(2013, 12, 5), 0, 1, 'JAN 5 2013'],
  ['date', parts(2013, 1, 5), 0, -1, 'DEC 5 2013'],
  ['date', parts(2013, 1, 31), 0, 1, 'FEB 28 2013'],
  ['date', parts(2013, 2, 31), 0, 1, 'MAR 31 2013'],
  ['date', parts(2012, 2, 29), 1, 1, 'FEB 1 2012'],
  ['date', parts(2013, 2, 1), 1, -1, 'FEB 28 2013'],
  ['date', parts(2013, 2, 31), 1, 1, 'FEB 1 2013'],
  ['date', parts(2013, 2, 31), 1, -1, 'FEB 27 2013'],
  ['date', parts(0, 2, 1), 2, -1, 'FEB 1 0'],
  ['date', parts(0, 2, 1), 2, 1, 'FEB 1 1'],
  ['time', parts(2013, 1, 5, 11, 5), 0, 1, '12 05 AM'],
  ['time', parts(2013, 1, 5, 12, 5), 0, 1, '1 05 PM'],
  ['time', parts(2013, 1, 5, 13, 5), 0, -1, '12 05 PM'],
  ['time', parts(2013, 1, 5, 13, 59), 1, 1, '1 00 PM'],
  ['time', parts(2013, 1, 5, 13, 0), 1, -1, '1 59 PM'],
  ['time', parts(2013, 1, 5, 0, 5), 2, -1, '12 05 PM'],
])('in %s mode turns %j, column %i by %i, to %s', (mode, before, column, by, after) => {
  expect(columnTexts(mode, stepColumn(mode, column, by, before), months).join(' ')).toBe(after);
});

it('keeps a day within its month and the first century apart from the twentieth', () => {
  expect(toDate(parts(2013, 2, 31, 15, 7))).toEqual(new Date(2013, 1, 28, 15, 7));
  expect(toDate(parts(50, 1, 31)).getFullYear()).toBe(50);
});
