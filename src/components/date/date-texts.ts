import { getInfoString } from '../../core/base';
import { isDesignTime } from '../../runtime';

export type InputType = 'date' | 'time' | 'datetime';

/** A local date and time of day. */
export interface DateParts {
  year: number;
  /** From 0 for January. */
  month: number;
  /** While the user is choosing, the one that he has set: a shorter month shows its last, and the next one this again. */
  day: number;
  /** 0 to 23. */
  hours: number;
  minutes: number;
}

const designTimeMonths = ['JAN', 'FEB', 'MAR', 'APR', 'MAY', 'JUN', 'JUL', 'AUG', 'SEP', 'OCT', 'NOV', 'DEC'];
const monthKeys =
  'JANUARY FEBRUARY MARCH APRIL MAY JUNE JULY AUGUST SEPTEMBER OCTOBER NOVEMBER DECEMBER'.split(' ');

/** The months' abbreviations in the user's language, in capitals as a rule. */
export function monthTable(): string[] {
  return isDesignTime()
    ? designTimeMonths
    : monthKeys.map((key) =>
        String(getInfoString(qiv.vq.resource.ZUXInfoBundleName, `zux_inputDate_LABEL_${key}_ABBREVIATION`)),
      );
}

export function partsOf(date: Date): DateParts {
  return {
    year: date.getFullYear(),
    month: date.getMonth(),
    day: date.getDate(),
    hours: date.getHours(),
    minutes: date.getMinutes(),
  };
}

/** «Jan 5, 2013», «3:07 PM» or both. */
export function textOfType(type: InputType, parts: DateParts, months: readonly string[]): string {
  const date = `${capitalised(months[parts.month])} ${dayOf(parts)}, ${parts.year}`;
  const time = `${hourText(parts)}:${minuteText(parts)} ${halfDayText(parts)}`;
  return { date, time, datetime: `${date} ${time}` }[type];
}

export function dayOf(parts: DateParts): number {
  return Math.min(parts.day, daysOf(parts));
}

export function daysOf({ year, month }: DateParts): number {
  const date = new Date(0);
  date.setFullYear(year, month + 1, 0);
  return date.getDate();
}

export function capitalised(month: string): string {
  // The Turkish capital İ leaves its dot behind as a character of its own.
  return month.charAt(0).toUpperCase() + month.slice(1).toLowerCase().replace('\u0307', '');
}

export function hourText({ hours }: DateParts): string {
  return String(hours % 12 || 12);
}

export function minuteText({ minutes }: DateParts): string {
  return String(minutes).padStart(2, '0');
}

export function halfDayText({ hours }: DateParts): string {
  return hours < 12 ? 'AM' : 'PM';
}
