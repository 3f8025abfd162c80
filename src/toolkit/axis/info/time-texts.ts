const MINUTE = 60_000;
const HOUR = 60 * MINUTE;
// Where clocks go forward an hour is missing.
const SHORTEST_DAY = 23 * HOUR;
const SHORTEST_MONTH = 28 * 24 * HOUR - HOUR;
const YEAR = 365 * 24 * HOUR;

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** How far apart the times of an axis are, on average and in all. */
export interface TimeSpan {
  interval: number;
  range: number;
  isVertical: boolean;
}

/** What is written at a time: below or beside the exact part stands what has changed around it. */
export interface TimeText {
  first?: string;
  second?: string;
}

export function getTimeText(time: Date, before: Date | null, span: TimeSpan): TimeText {
  const { interval, range } = span;
  const differs = (read: (date: Date) => number) => !before || read(time) !== read(before);
  const isNewYear = differs((date) => date.getFullYear());
  const isNewMonth = differs((date) => date.getMonth());
  const isNewDay = differs((date) => date.getDate());
  const day = String(time.getDate());
  const month = MONTHS[time.getMonth()];
  const year = String(time.getFullYear());

  if (interval >= YEAR) {
    return { first: year };
  }
  if (range >= YEAR || interval >= SHORTEST_MONTH) {
    return { first: isNewMonth ? month : undefined, second: isNewYear ? year : undefined };
  }
  if (range >= SHORTEST_MONTH || interval >= SHORTEST_DAY) {
    const changed = isNewMonth ? month : undefined;
    return { first: isNewDay ? day : undefined, second: isNewYear ? `${month} ${year}` : changed };
  }
  let second: string | undefined;
  if (isNewMonth || isNewDay) {
    second = isNewMonth || span.isVertical ? `${day} ${month}` : day;
  }
  const isNewMinute = differs((date) => date.getHours()) || differs((date) => date.getMinutes());
  if (range >= HOUR || interval >= MINUTE) {
    return { first: isNewMinute ? writeClock(time.getHours(), time.getMinutes()) : undefined, second };
  }
  const isNewSecond = differs((date) => date.getSeconds());
  const clock = writeClock(time.getHours(), time.getMinutes(), time.getSeconds());
  return { first: isNewSecond ? clock : undefined, second };
}

function writeClock(...parts: number[]): string {
  return parts.map((part) => String(part).padStart(2, '0')).join(':');
}
