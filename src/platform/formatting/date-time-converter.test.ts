import { afterEach, beforeAll, expect, it, vi } from 'vitest';
import { cdp } from 'vitest/browser';
import { Framework, level } from '../../core/base';
import { ConverterError } from '../locale';
import { DateTimeConverter } from './date-time-converter';
import { loadTestLocales } from './locales.fixture';
import { expectModelDate, readModelDate } from './model-date';

beforeAll(loadTestLocales);
afterEach(() => {
  qiv.vq.internal.locale.formatting.twoDigitYearStart = null;
});

const night = new Date(2013, 0, 5, 0, 7, 3, 42);
const afternoon = new Date(2013, 11, 31, 15, 30);

it.each([
  ['en', undefined, night, '1/5/13'],
  ['en', 'EEEE, MMMM d, y', night, 'Saturday, January 5, 2013'],
  ['en', "hh 'o''clock' a, h:mm:ss.SSS", night, "12 o'clock AM, 12:07:03.042"],
  ['en', 'EEE dd MMM yy G, k K H a', afternoon, 'Tue 31 Dec 13 AD, 15 3 15 PM'],
  ['fi', 'EEEE d. MMMM y', night, 'lauantai 5. tammikuuta 2013'],
  ['ja', undefined, night, '2013/01/05'],
  ['zh-TW', 'ah:mm', afternoon, '下午3:30'],
])('writes in %s by %s', (locale, pattern, date, text) => {
  expect(new DateTimeConverter({ locale, pattern }).getAsString(date)).toBe(text);
});

it.each([
  ['en', 'EEEE, MMMM d, y G h:mm:ss.SSS a'],
  ['de', "dd.MM.yyyy, HH:mm:ss.SSS 'Uhr'"],
  ['fr', 'd MMM y HH:mm:ss.SSS zzzz'],
  ['ja', 'yyyyMMddHHmmssSSS'],
  ['zh-TW', 'y年M月d日 ah:mm:ss.SSS Z'],
])('reads in %s what it wrote by %s', (locale, pattern) => {
  const converter = new DateTimeConverter({ locale, pattern });
  for (const date of [night, new Date(2013, 6, 31, 12, 0, 59, 999)]) {
    expect(converter.getAsObject(converter.getAsString(date))).toEqual(date);
  }
});

it.each([
  ['M/d/yy', '2/29/2012', new Date(2012, 1, 29)],
  ['M/d/yy', ' 02/03/0050 ', new Date(new Date(2000, 1, 3).setFullYear(50))],
  ['y. MM. dd.', '2013.1.5', new Date(2013, 0, 5)],
  ['MMM d, y', 'december 31,2013', new Date(2013, 11, 31)],
  ['h:mm a', '12:05 pm', new Date(1970, 0, 1, 12, 5)],
])('reads by %s the hand-written %s', (pattern, text, date) => {
  expect(new DateTimeConverter({ pattern }).getAsObject(text)).toEqual(date);
});

it.each([
  ['cs', 'dd.MM.yy', '5. 3. 2026'],
  ['de', 'dd.MM.yy', '5-3-26'],
  ['ja', 'y年M月d日', '2026-3-5'],
  ['ko', 'yy. M. d.', '2026/3/5'],
  ['es', 'd/M/yy', '5.3.2026'],
  ['fr', 'd MMM y', '5 mars 2026'],
  ['en', 'MMM d, y', 'mar 5 2026'],
  ['da', "d. MMM y 'kl.' HH.mm", '5 mar 2026 15:07'],
  ['fi', 'd.M.y H.mm', '5.3.2026 15:07'],
  ['de', 'dd.MM.yy HH:mm', '5.3.26 15.07'],
  ['en', 'M/d/yy h:mm a', '3/5/26 15:07'],
  ['en', 'M/d/yy h:mm a', '3-5-26 3:07p. m.'],
  ['es-MX', 'dd/MM/yy h:mm a', '5/3/26 3:07 pm'],
  ['ko', 'yy. M. d. a h:mm', '26.3.5 15:07'],
  ['zh-TW', 'y/M/d ah:mm', '2026-3-5 15:07'],
])('reads in %s by %s what people there type, %s', (locale, pattern, text) => {
  const date = new DateTimeConverter({ locale, pattern }).getAsObject(text);
  expect(date).toEqual(/[Hh]/.test(pattern) ? new Date(2026, 2, 5, 15, 7) : new Date(2026, 2, 5));
});

it('reads an Arabic date as it is typed, without the marks of direction and with either digits', () => {
  const converter = new DateTimeConverter({ locale: 'ar' });
  for (const text of [converter.getAsString(night), '5/1/2013', '٥/١/٢٠١٣']) {
    expect(converter.getAsObject(text)).toEqual(new Date(2013, 0, 5));
  }
});

it.each([
  ['dd.MM.yy', '06.03.40', new Date(1940, 2, 6, 15, 7, 30)],
  ['dd.MM.yy', '05.03.41', new Date(2041, 2, 5, 15, 7, 30)],
  ['HH:mm', '9:05', new Date(1940, 2, 5, 9, 5, 30)],
  ['dd/MM', '06/03', new Date(1940, 2, 6, 15, 7, 30)],
  ['d.M.y H:mm', '5.3.2026 9:05', new Date(2026, 2, 5, 9, 5, 30)],
])('leaves as it was what %s says nothing of: %s', (pattern, text, date) => {
  qiv.vq.internal.locale.formatting.twoDigitYearStart = 1950;
  const former = new Date(1940, 2, 5, 15, 7, 30);
  expect(new DateTimeConverter({ pattern }).getAsObject(text, undefined, former)).toEqual(date);
});

it.each([
  ['dd.MM.yyyy', '24.12.202'],
  ['dd.MM.yy', '24.12.2'],
  ['M/d/yy', '2/30/13'],
  ['M/d/yy', '13/1/13'],
  ['M/d/yy', 'tomorrow'],
  ['HH:mm', '24:00'],
  ['h:mm a', '13:00 PM'],
  ['h:mm a', '3:07'],
  ['M/d/yy', '3526'],
  ['M/d/yy H:mm', '3/5/2610:07'],
])('refuses by %s the text %s', (pattern, text) => {
  expect(() => new DateTimeConverter({ pattern }).getAsObject(text)).toThrow(ConverterError);
});

it('takes two digits for a year from the two-digit-year start on', () => {
  const yearOf = (text: string) => new DateTimeConverter().getAsObject(text)?.getFullYear();
  qiv.vq.internal.locale.formatting.twoDigitYearStart = 1950;
  expect([yearOf('1/5/50'), yearOf('1/5/49'), yearOf('1/5/1849')]).toEqual([1950, 2049, 1849]);
});

async function inZone(timezoneId: string, step: () => void): Promise<void> {
  await cdp().send('Emulation.setTimezoneOverride', { timezoneId });
  try {
    step();
  } finally {
    await cdp().send('Emulation.setTimezoneOverride', { timezoneId: '' });
  }
}

it('reads a date without a time as that day, west of Greenwich too', () =>
  inZone('America/New_York', () => {
    expect(readModelDate('2013-01-05')).toEqual(new Date(2013, 0, 5));
    expect(readModelDate('20130105')).toEqual(new Date(2013, 0, 5));
    expect(readModelDate('2013-01-05T02:00Z')?.getHours()).toBe(21);
    expect(readModelDate('soon')).toBeNull();
  }));

it('tells the author of a text that shows no date', () => {
  const warn = vi.spyOn(console, 'warn').mockImplementation(() => {});
  Framework.init(level.WARNING);
  for (const text of ['24.12.2026', '24.12.2026', '2026-12-24', '', null]) {
    expectModelDate(text);
  }
  Framework.init(level.SEVERE);
  expect(warn.mock.calls).toEqual([[expect.stringContaining('"24.12.2026" is read as no date')]]);
  warn.mockRestore();
});

it('reads a summer time that the country has given up since', () =>
  inZone('America/Mexico_City', () => {
    const converter = new DateTimeConverter({ locale: 'en', pattern: 'M/d/yy H:mm zzzz' });
    const summer = new Date(2022, 6, 1, 12);
    expect(converter.getAsString(summer)).toContain('Daylight');
    expect(converter.getAsObject(converter.getAsString(summer))).toEqual(summer);
  }));
