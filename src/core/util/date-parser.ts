/** Which group of the pattern below holds which part of the date text. */
export const groups = {
  YEAR: 1,
  MONTH: 2,
  DAY: 3,
  MONTH_HYPHEN: 4,
  DAY_HYPHEN: 5,
  HOURS: 6,
  MINUTES: 7,
  SECONDS: 8,
  MINUTES_COLON: 9,
  SECONDS_COLON: 10,
  FRACTION: 11,
  ZULU: 12,
  TZ_PLUS: 13,
  TZ_HOURS: 14,
  TZ_MINUTES: 15,
};

const DATE = String.raw`(\d{4})(?:(\d{2})(\d{2})|-(\d{2})(?:-(\d{2}))?)?`;
const TIME = String.raw`T(\d{2})(?::(\d{2})(?::(\d{2}))?|(\d{2})(\d{2})?)?`;
const FRACTION = String.raw`[,.](\d+)`;
const ZONE = String.raw`(Z)|([+-])(\d{2})(?::?(\d{2}))?`;
const ISO_8601 = new RegExp(`^${DATE}(?:${TIME}(?:${FRACTION})?(?:${ZONE})?)?$`);

const SECOND = 1000;
const MINUTE = 60 * SECOND;
const HOUR = 60 * MINUTE;

/** Milliseconds since 1970 of a date text that the web view or the ISO 8601 form explains, else NaN. */
export function parseDate(text: string): number {
  const time = Date.parse(text);
  return Number.isNaN(time) ? parseIsoDate(text) : time;
}

export function parseIsoDate(text: string): number {
  const parts = ISO_8601.exec(text);
  if (!parts) {
    return Number.NaN;
  }
  const month = parts[groups.MONTH] ?? parts[groups.MONTH_HYPHEN] ?? '1';
  const day = parts[groups.DAY] ?? parts[groups.DAY_HYPHEN] ?? '1';
  const hours = parts[groups.HOURS] ?? '0';
  const minutes = parts[groups.MINUTES] ?? parts[groups.MINUTES_COLON];
  const seconds = parts[groups.SECONDS] ?? parts[groups.SECONDS_COLON];

  const lastUnit = seconds ? SECOND : minutes ? MINUTE : HOUR;
  const fraction = Math.round(Number(`0.${parts[groups.FRACTION] ?? 0}`) * lastUnit);
  const offset = Number(parts[groups.TZ_HOURS] ?? 0) * HOUR + Number(parts[groups.TZ_MINUTES] ?? 0) * MINUTE;

  // Date.UTC takes the years 0 to 99 as 1900 to 1999 and carries over what is out of range.
  const reading = Date.UTC(
    Number(parts[groups.YEAR]),
    Number(month) - 1,
    Number(day),
    Number(hours),
    Number(minutes ?? 0),
    Number(seconds ?? 0),
    fraction,
  );
  return parts[groups.TZ_PLUS] === '-' ? reading + offset : reading - offset;
}
