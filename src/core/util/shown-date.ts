import { TYPE_PROPERTY } from './markers';

const JAVA_DATE = 'java.util.Date';

/** The moment that the value is, be it a date or the Java side's record; null when it is none. */
export function asDate(value: unknown): Date | null {
  if (value instanceof Date) {
    return value;
  }
  const record = value as { [TYPE_PROPERTY]?: unknown; time: number } | null | undefined;
  return record?.[TYPE_PROPERTY] === JAVA_DATE ? new Date(record.time) : null;
}

/** The record that stands for a date on the way to the Java side. */
export function toJavaDate(date: Date): object {
  return { [TYPE_PROPERTY]: JAVA_DATE, time: date.getTime() };
}

let writeDay: (date: Date) => string = String;

/** For the script that knows the user's formats. */
export function setDayWriter(writer: (date: Date) => string): void {
  writeDay = writer;
}

/** What to show of a value that no converter writes: of a date its day, all else as it is. */
export function showDate(value: unknown): unknown {
  const date = typeof value === 'object' ? asDate(value) : null;
  return date && !Number.isNaN(date.getTime()) ? writeDay(date) : value;
}
