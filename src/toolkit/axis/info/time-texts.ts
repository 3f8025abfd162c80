export const MINUTE = 60_000;
export const HOUR = 60 * MINUTE;
export const DAY = 24 * HOUR;
// Where clocks go forward an hour is missing.
const SHORTEST_DAY = 23 * HOUR;
const SHORTEST_MONTH = 28 * DAY - HOUR;
export const YEAR = 365 * DAY;

const MONTHS = ['Jan', 'Feb', 'Mar', 'Apr', 'May', 'Jun', 'Jul', 'Aug', 'Sep', 'Oct', 'Nov', 'Dec'];

/** The parts of a time that its labels tell, from the exact to the rough. */
const LEVELS = ['second', 'minute', 'day', 'month', 'year'] as const;
export type TimeLevel = (typeof LEVELS)[number];

/** What is written at a time: below or beside the exact part stands what has changed around it. */
export interface TimeText {
  first?: string;
  second?: string;
  /** The second part with the period around it, which has changed too where it is due. */
  whole?: string;
  isDue?: boolean;
}

/** What tells the times of an axis apart that are so far from each other, on average and in all. */
export function chooseLevel(start: Date, interval: number, range: number): TimeLevel {
  if (interval >= YEAR) {
    return 'year';
  }
  if (range >= YEAR || interval >= SHORTEST_MONTH) {
    return 'month';
  }
  const isDate = interval === 0 && start.getTime() === new Date(start).setHours(0, 0, 0, 0);
  if (range >= SHORTEST_MONTH || interval >= SHORTEST_DAY || isDate) {
    return 'day';
  }
  return range >= HOUR || interval >= MINUTE ? 'minute' : 'second';
}

/** In seconds; all of them divide a day. */
const CLOCK_STEPS = [
  1, 2, 5, 10, 15, 30, 60, 120, 300, 600, 900, 1800, 3600, 7200, 10_800, 14_400, 21_600, 43_200, 86_400,
];

const DAY_STEPS = [2, 3, 7, 14, 28, 61, 91, 182];
const LONG_STEPS = [2, 3, 4, 6, 12, 24, 48];

/** The distances between labels that people are used to. */
export const STEPS: Record<TimeLevel, number[]> = {
  second: CLOCK_STEPS,
  minute: CLOCK_STEPS,
  day: DAY_STEPS,
  month: LONG_STEPS,
  year: LONG_STEPS,
};

/** How far each time is from where labels are counted: from midnight on a clock, else from the anchor. */
export function countSteps(times: number[], level: TimeLevel, anchor: number, interval: number): number[] {
  const count = (time: number) => {
    const date = new Date(time);
    const seconds = time / 1000 - date.getTimezoneOffset() * 60;
    const year = date.getFullYear();
    switch (level) {
      case 'year':
        return year;
      case 'month':
        return year * 12 + date.getMonth();
      case 'day':
        return Math.floor(seconds / 86_400);
      default:
        return seconds;
    }
  };
  let origin = count(times[anchor]);
  if (STEPS[level] === CLOCK_STEPS) {
    // What comes at the half hour, or once an hour, keeps its minutes.
    origin %= 3600;
    origin = origin % 1800 && interval < HOUR ? 0 : origin;
  }
  return times.map((time) => count(time) - origin);
}

/** So far apart labels still tell what lies between them: noon, thirds of a month, and of a year. */
const MOST_DISTANCE: Record<TimeLevel, number> = {
  second: DAY / 2,
  minute: DAY / 2,
  day: 10 * DAY,
  month: YEAR / 3,
  year: Number.POSITIVE_INFINITY,
};

/** The level for labels at this distance, when it is too long for the given one. */
export function findRougherLevel(level: TimeLevel, distance: number): TimeLevel | null {
  return distance > MOST_DISTANCE[level] + HOUR ? LEVELS[LEVELS.indexOf(level) + 1] : null;
}

export function getTimeText(
  time: Date,
  before: Date | null,
  level: TimeLevel,
  isVertical: boolean,
): TimeText {
  const differs = (read: (date: Date) => number) => !before || read(time) !== read(before);
  const isNewYear = differs((date) => date.getFullYear());
  const isNewMonth = isNewYear || differs((date) => date.getMonth());
  const isNewDay = isNewMonth || differs((date) => date.getDate());
  const day = String(time.getDate());
  const month = MONTHS[time.getMonth()];
  const year = String(time.getFullYear());
  switch (level) {
    case 'year':
      return { first: isNewYear ? year : undefined };
    case 'month':
      return { first: isNewMonth ? month : undefined, ...(isNewYear && { second: year }) };
    case 'day':
      return {
        first: isNewDay ? day : undefined,
        ...(isNewMonth && { second: month, whole: `${month} ${year}`, isDue: isNewYear }),
      };
    default: {
      const parts = [time.getHours(), time.getMinutes(), ...(level === 'second' ? [time.getSeconds()] : [])];
      const length = level === 'second' ? 1000 : MINUTE;
      const isNewClock = differs((date) => Math.floor(date.getTime() / length));
      return {
        first: isNewClock ? parts.map((part) => String(part).padStart(2, '0')).join(':') : undefined,
        ...(isNewDay && { second: day, whole: `${day} ${month}`, isDue: isNewMonth || isVertical }),
      };
    }
  }
}
