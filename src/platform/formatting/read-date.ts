import type { LocaleElements } from '../locale';
import type { DateField, DateLetter } from './date-pattern';
import { plainText } from './plain-text';
import { zoneNames } from './write-date';

type Texts = Partial<Record<DateLetter, string>>;

/**
 * Reads a text written by a pattern, null when it isn't one. People type as they are used to: blanks, letter case,
 * leading zeros and the dots of abbreviations don't matter, nor which of the usual signs separates the parts. What the
 * pattern leaves out stays as it was.
 */
export function readDate(
  text: string,
  pattern: readonly (DateField | string)[],
  elements: LocaleElements,
  locale: string,
  former?: Date | null,
): Date | null {
  const fields: DateField[] = [];
  let [source, between] = ['', ''];
  for (const [index, part] of pattern.entries()) {
    if (typeof part === 'string') {
      between += part;
    } else {
      const field = fieldSource(part, isNumeric(pattern[index + 1]), elements, locale);
      source += `${separatorSource(fields.at(-1), between, part)}(${field})${part.letter === 'a' ? '?' : ''}`;
      fields.push(part);
      between = '';
    }
  }
  source += separatorSource(fields.at(-1), between);
  const match = new RegExp(`^${source}$`, 'i').exec(plainText(text).trim().replace(/\s+/g, ' '));
  const texts = match && Object.fromEntries(fields.map(({ letter }, index) => [letter, match[index + 1]]));
  return texts && toDate({ ...(former && textsBeside(former, fields)), ...texts }, elements, former);
}

/** Between two numbers something must stand: the pattern's own text or another sign that is usual there. */
function separatorSource(before: DateField | undefined, between: string, after?: DateField): string {
  if (!between) {
    return '';
  }
  const [isDate, isDateAfter] = [before, after].map((field) => field && 'GyMdE'.includes(field.letter));
  const usual = isDate !== isDateAfter ? ' ' : isDate ? '[./ -]' : '[.:]';
  const own = escaped(plainText(between).trim().replace(/\s+/g, ' ')).replace(/ /g, ' ?') || ' ';
  return ` ?(?:${own}|${usual})${isNumeric(before) && isNumeric(after) ? '' : '?'} ?`;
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
    if (isBeforeDigits) {
      return String.raw`\d{${width}}`;
    }
    // Any other year is one that isn't typed to its end.
    return letter === 'y'
      ? String.raw`\d{4}|\d{2}`
      : letter === 'S'
        ? String.raw`\d{1,3}`
        : String.raw`\d{1,2}`;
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
    case 'z':
      return oneOf([...new Set(zoneNames(everyHalfYear(), width, locale))]);
    default:
      return String.raw`[+-]\d{4}`;
  }
}

/** Countries give up their summer time, and still have dates from before. */
function everyHalfYear(): Date[] {
  const halves = 2 * (new Date().getFullYear() + 1 - 1970);
  return Array.from({ length: halves }, (_, half) => new Date(1970, half * 6, 1));
}

/** What a text of these fields says nothing of. */
function textsBeside(date: Date, fields: readonly DateField[]): Texts {
  const has = (letters: string) => fields.some(({ letter }) => letters.includes(letter));
  return {
    ...(has('y') ? null : { y: String(date.getFullYear()).padStart(4, '0') }),
    ...(has('yMd') ? null : { M: String(date.getMonth() + 1), d: String(date.getDate()) }),
    ...(has('HkhK') ? null : { H: String(date.getHours()) }),
    m: String(date.getMinutes()),
    s: String(date.getSeconds()),
    S: String(date.getMilliseconds()).padStart(3, '0'),
  };
}

function toDate(texts: Texts, elements: LocaleElements, former?: Date | null): Date | null {
  const number = (letter: DateLetter, absent = 0) => Number(texts[letter] ?? absent);

  const isBeforeEra = indexOfName(elements.eras, texts.G) === 0;
  const year = isBeforeEra ? 1 - number('y') : fullYear(texts.y ?? '1970', former);
  const monthName = indexOfName([...elements.months, ...elements.shortMonths], texts.M);
  const month = monthName < 0 ? number('M', 1) - 1 : monthName % 12;
  const day = number('d', 1);
  const hours = hoursOf(texts, elements);
  const [minutes, seconds] = [number('m'), number('s')];

  const date = new Date(0);
  date.setFullYear(year, month, day);
  const isDay = date.getMonth() === month && date.getDate() === day;
  if (!isDay || hours === null || hours > 23 || minutes > 59 || seconds > 59) {
    return null;
  }
  date.setHours(hours, minutes, seconds, Number((texts.S ?? '').padEnd(3, '0')));
  if (texts.Z) {
    const offset = Number(texts.Z.slice(0, 3)) * 60 + Number(texts.Z[0] + texts.Z.slice(3));
    date.setTime(date.getTime() - (date.getTimezoneOffset() + offset) * 60_000);
  }
  return date;
}

/** Hours from 13 on tell the half of the day by themselves; null for an earlier one that lacks it. */
function hoursOf(texts: Texts, elements: LocaleElements): number | null {
  const onTwelve = texts.h ?? texts.K;
  if (onTwelve === undefined) {
    return Number(texts.H ?? Number(texts.k ?? 0) % 24);
  }
  const hours = Number(onTwelve);
  const isClear = hours > 12;
  if ('a' in texts && isClear !== (texts.a === undefined)) {
    return null;
  }
  return isClear ? hours : (hours % 12) + (indexOfName(elements.dayPeriods, texts.a) === 1 ? 12 : 0);
}

/** Two digits name a year of the century that begins with the two-digit-year start, unless they are still the same. */
function fullYear(text: string, former?: Date | null): number {
  const year = Number(text);
  if (text.length !== 2) {
    return year;
  }
  const formerYear = former?.getFullYear();
  if (formerYear && formerYear % 100 === year) {
    return formerYear;
  }
  const start = qiv.vq.internal.locale.formatting.twoDigitYearStart ?? new Date().getFullYear() - 80;
  return start + ((((year - start) % 100) + 100) % 100);
}

function indexOfName(names: readonly string[], text: string | undefined): number {
  const plain = (name: string) => bareName(name).toLowerCase();
  return text === undefined ? -1 : names.findIndex((name) => plain(name) === plain(text));
}

function bareName(name: string): string {
  return plainText(name).replace(/[.\s]/g, '');
}

function oneOf(names: readonly string[]): string {
  const source = (name: string) => [...bareName(name)].map((letter) => `${escaped(letter)}[. ]*`).join('');
  return names.map(source).join('|');
}

function escaped(text: string): string {
  return text.replace(/[.*+?^${}()|[\]\\]/g, String.raw`\$&`);
}
