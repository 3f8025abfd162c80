import type { LocaleElements } from '../locale';
import type { DateField } from './date-pattern';

export function writeDateField(
  date: Date,
  { letter, width }: DateField,
  elements: LocaleElements,
  locale: string,
): string {
  const digits = (value: number) => String(value).padStart(width, '0');
  const year = date.getFullYear();
  const yearOfEra = year > 0 ? year : 1 - year;
  const hours = date.getHours();
  switch (letter) {
    case 'G':
      return elements.eras[year > 0 ? 1 : 0];
    case 'y':
      return digits(width === 2 ? yearOfEra % 100 : yearOfEra);
    case 'M':
      return width < 3
        ? digits(date.getMonth() + 1)
        : (width === 3 ? elements.shortMonths : elements.months)[date.getMonth()];
    case 'd':
      return digits(date.getDate());
    case 'E':
      return (width < 4 ? elements.shortWeekdays : elements.weekdays)[date.getDay()];
    case 'a':
      return elements.dayPeriods[hours < 12 ? 0 : 1];
    case 'H':
      return digits(hours);
    case 'k':
      return digits(hours || 24);
    case 'h':
      return digits(hours % 12 || 12);
    case 'K':
      return digits(hours % 12);
    case 'm':
      return digits(date.getMinutes());
    case 's':
      return digits(date.getSeconds());
    case 'S':
      return String(date.getMilliseconds()).padStart(3, '0').slice(0, width);
    case 'z':
      return zoneNames([date], width, locale)[0];
    case 'Z':
      return zoneOffset(date);
  }
}

export function zoneNames(dates: Date[], width: number, locale: string): string[] {
  const format = new Intl.DateTimeFormat(locale, { timeZoneName: width < 4 ? 'short' : 'long' });
  return dates.map(
    (date) =>
      format.formatToParts(date).find((part) => part.type === 'timeZoneName')?.value ?? zoneOffset(date),
  );
}

function zoneOffset(date: Date): string {
  const minutes = -date.getTimezoneOffset();
  const digits = (value: number) => String(Math.floor(value)).padStart(2, '0');
  return (minutes < 0 ? '-' : '+') + digits(Math.abs(minutes) / 60) + digits(Math.abs(minutes) % 60);
}
