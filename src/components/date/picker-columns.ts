import { type DateParts, dayOf, daysOf, halfDayText, hourText, minuteText } from './date-texts';

/** What the picker's three columns show and change. */
export type ColumnMode = 'date' | 'time';

export function columnTexts(mode: ColumnMode, parts: DateParts, months: readonly string[]): string[] {
  return mode === 'date'
    ? [months[parts.month], String(dayOf(parts)), String(parts.year)]
    : [hourText(parts), minuteText(parts), halfDayText(parts)];
}

/** One step up or down in a column. Each column turns by itself and leaves the others alone. */
export function stepColumn(mode: ColumnMode, column: number, by: 1 | -1, parts: DateParts): DateParts {
  const { year, month, hours, minutes } = parts;
  const halfDay = hours < 12 ? 0 : 12;
  const turned = (value: number, count: number) => (value + by + count) % count;
  if (mode === 'time') {
    return [
      { ...parts, hours: turned(hours % 12, 12) + halfDay },
      { ...parts, minutes: turned(minutes, 60) },
      { ...parts, hours: (hours + 12) % 24 },
    ][column];
  }
  return [
    { ...parts, month: turned(month, 12) },
    { ...parts, day: turned(dayOf(parts) - 1, daysOf(parts)) + 1 },
    { ...parts, year: Math.max(0, year + by) },
  ][column];
}

/** The date that the parts stand for. */
export function toDate(parts: DateParts): Date {
  const date = new Date(0);
  date.setFullYear(parts.year, parts.month, dayOf(parts));
  date.setHours(parts.hours, parts.minutes, 0, 0);
  return date;
}

/** Of an hour that the clocks repeat, the one on the side of the former date. */
export function keepSide(date: Date, former: Date): Date {
  const shift = former.getTimezoneOffset() - date.getTimezoneOffset();
  const other = new Date(date.getTime() + shift * 60_000);
  return other.toLocaleString() === date.toLocaleString() ? other : date;
}
