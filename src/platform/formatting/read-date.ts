import type { LocaleElements } from '../locale';
import type { DateField, DateLetter } from './date-pattern';
import { plainText } from './plain-text';
import { zoneName } from './write-date';

/**
 * Reads a text written by a pattern, null when it isn't one. Blanks, letter case, leading zeros and a text at
 * the pattern's end don't matter.
 */
export function readDate(
  text: string,
  pattern: readonly (DateField | string)[],
  elements: LocaleElements,
  locale: string,
): Date | null {
  const source = pattern.map((part, index) => {
    if (typeof part === 'string') {
      const literal = escaped(part).replace(/\s+/g, String.raw`\s*`);
      return index === pattern.length - 1 ? `(?:${literal})?` : literal;
    }
    const next = pattern[index + 1];
    return `(${fieldSource(part, isNumeric(next), elements, locale)})`;
  });
  const match = new RegExp(plainText(`^${source.join('')}$`), 'i').exec(plainText(text));
  if (!match) {
    return null;
  }
  const texts: Partial<Record<DateLetter, string>> = {};
  pattern
    .filter((part): part is DateField => typeof part !== 'string')
    .forEach(({ letter }, index) => {
      texts[letter] = match[index + 1];
    });
  return toDate(texts, elements);
}

function isNumeric(part: DateField | string | undefined): boolean {
  return (
    typeof part === 'object' && !'GEazZ'.includes(part.letter) && !(part.letter === 'M' && part.width > 2)
  );
}

/** Digits that follow one another without a separator are told apart by their number alone. */
function fieldSource(
  field: DateField,
  isBeforeDigits: boolean,
  elements: LocaleElements,
  locale: string,
): string {
  const { letter, width } = field;
  if (isNumeric(field)) {
    const most = letter === 'y' ? 4 : letter === 'S' ? 3 : 2;
    return isBeforeDigits ? String.raw`\d{${width}}` : String.raw`\d{1,${most}}`;
  }
  switch (letter) {
    case 'G':
      return oneOf(elements.eras);
    case 'M':
      return oneOf([...elements.months, ...elements.shortMonths]);
    case 'E':
      return oneOf([...elements.weekdays, ...elements.shortWeekdays]);
    case 'a':
      return oneOf(elements.dayPeriods);
    case 'z': {
      const year = new Date().getFullYear();
      return oneOf([0, 6].map((month) => zoneName(new Date(year, month, 1), width, locale)));
    }
    default:
      return String.raw`[+-]\d{4}`;
  }
}

function toDate(texts: Partial<Record<DateLetter, string>>, elements: LocaleElements): Date | null {
  const number = (letter: DateLetter, absent = 0) => Number(texts[letter] ?? absent);

  const isBeforeEra = indexOfName(elements.eras, texts.G) === 0;
  const year = isBeforeEra ? 1 - number('y') : fullYear(texts.y ?? '1970');
  const monthName = indexOfName([...elements.months, ...elements.shortMonths], texts.M);
  const month = monthName < 0 ? number('M', 1) - 1 : monthName % 12;
  const day = number('d', 1);
  const halfDay = indexOfName(elements.dayPeriods, texts.a) === 1 ? 12 : 0;
  const onTwelve = texts.h ?? texts.K;
  const hours =
    onTwelve === undefined ? Number(texts.H ?? number('k') % 24) : (Number(onTwelve) % 12) + halfDay;
  const [minutes, seconds] = [number('m'), number('s')];

  const date = new Date(0);
  date.setFullYear(year, month, day);
  const isDay = date.getMonth() === month && date.getDate() === day;
  if (!isDay || hours > 23 || minutes > 59 || seconds > 59 || Number(onTwelve ?? 0) > 12) {
    return null;
  }
  date.setHours(hours, minutes, seconds, Number((texts.S ?? '').padEnd(3, '0')));
  if (texts.Z) {
    const offset = Number(texts.Z.slice(0, 3)) * 60 + Number(texts.Z[0] + texts.Z.slice(3));
    date.setTime(date.getTime() - (date.getTimezoneOffset() + offset) * 60_000);
  }
  return date;
}

/** Two digits name a year of the century that begins with the two-digit-year start. */
function fullYear(text: string): number {
  const year = Number(text);
  if (text.length !== 2) {
    return year;
  }
  const start = qiv.vq.internal.locale.formatting.twoDigitYearStart ?? new Date().getFullYear() - 80;
  return start + ((((year - start) % 100) + 100) % 100);
}

function indexOfName(names: readonly string[], text: string | undefined): number {
  const plain = (name: string) => plainText(name).toLowerCase();
  return text === undefined ? -1 : names.findIndex((name) => plain(name) === plain(text));
}

function oneOf(names: readonly string[]): string {
  return names.map(escaped).join('|');
}

function escaped(text: string): string {
  return text.replace(/[.*+?^${}()|[\]\\]/g, String.raw`\$&`);
}
