/*
 * Turns what CLDR says of one locale into the shape that the formatting library reads. The caller
 * passes the Gregorian calendar and the numbers section, already taken out of their files; names
 * become plain lists, patterns and symbols move under shorter keys, and date and time patterns are
 * simplified on the way. Nothing is read from disk or changed in the input here.
 */
import type { LocaleElements, StylePatterns } from '../src/platform/locale';

/**
 * Only the values are kept, in the order of the keys, so a month or weekday is later found by its
 * position alone.
 */
type Names = Record<string, string>;

/** What a locale's file `ca-gregorian.json` holds, as far as it is read. */
export interface CldrCalendar {
  dateFormats: StylePatterns;
  timeFormats: StylePatterns;
  months: { format: { wide: Names; abbreviated: Names } };
  /**
   * The weekdays' names for standing alone serve everywhere, while the months use the form that
   * belongs inside a date.
   */
  days: { 'stand-alone': { wide: Names; abbreviated: Names } };
  dayPeriods: { format: { abbreviated: { am: string; pm: string } } };
  eras: { eraAbbr: { '0': string; '1': string } };
}

/** What a locale's file `numbers.json` holds, as far as it is read. */
export interface CldrNumbers {
  'symbols-numberSystem-latn': Record<
    'decimal' | 'group' | 'minusSign' | 'plusSign' | 'percentSign',
    string
  > & { currencyDecimal?: string; currencyGroup?: string };
  'decimalFormats-numberSystem-latn': { standard: string };
  'percentFormats-numberSystem-latn': { standard: string };
  'currencyFormats-numberSystem-latn': { standard: string };
}

export function toLocaleElements(calendar: CldrCalendar, numbers: CldrNumbers): LocaleElements {
  const { months, days, dayPeriods, eras } = calendar;
  // Symbols and patterns are those for Latin digits, even where a locale prefers other ones. Few
  // locales have separate currency separators; elsewhere those two stay undefined and vanish when
  // the result is written as JSON.
  const symbols = numbers['symbols-numberSystem-latn'];
  return {
    datePatterns: stylePatterns(calendar.dateFormats),
    timePatterns: stylePatterns(calendar.timeFormats),
    months: Object.values(months.format.wide),
    shortMonths: Object.values(months.format.abbreviated),
    weekdays: Object.values(days['stand-alone'].wide),
    shortWeekdays: Object.values(days['stand-alone'].abbreviated),
    dayPeriods: [dayPeriods.format.abbreviated.am, dayPeriods.format.abbreviated.pm],
    eras: [eras.eraAbbr[0], eras.eraAbbr[1]],
    numberPatterns: {
      number: numbers['decimalFormats-numberSystem-latn'].standard,
      percent: numbers['percentFormats-numberSystem-latn'].standard,
      currency: numbers['currencyFormats-numberSystem-latn'].standard,
    },
    symbols: {
      decimal: symbols.decimal,
      group: symbols.group,
      currencyDecimal: symbols.currencyDecimal,
      currencyGroup: symbols.currencyGroup,
      minus: symbols.minusSign,
      plus: symbols.plusSign,
      percent: symbols.percentSign,
    },
  };
}

/** The day has two periods here and a weekday one form, so their rarer letters become the common ones. */
function stylePatterns({ full, long, medium, short }: StylePatterns): StylePatterns {
  // Each letter is replaced singly, so the length of a run, which sets the width, survives: "h:mm
  // B" becomes "h:mm a" and "cccc" becomes "EEEE".
  const common = (pattern: string) => pattern.replace(/B/g, 'a').replace(/c/g, 'E');
  return { full: common(full), long: common(long), medium: common(medium), short: common(short) };
}
