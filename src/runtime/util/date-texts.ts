/** Local dates and times as the web view's own date controls write them. */

export function addPadding(value: number | string, width: number): string {
  return String(value).padStart(width, '0');
}

export function extractTimeFromDateObject(date: Date): string {
  const parts = [date.getHours(), date.getMinutes(), date.getSeconds()];
  return `${parts.map((part) => addPadding(part, 2)).join(':')}.${addPadding(date.getMilliseconds(), 3)}`;
}

export function extractDateFromDateObject(date: Date): string {
  const day = [addPadding(date.getMonth() + 1, 2), addPadding(date.getDate(), 2)];
  return [addPadding(date.getFullYear(), 4), ...day].join('-');
}

/** Sets hours and minutes from "HH:MM"; the seconds stay. */
export function updateTime(date: Date, text: string): void {
  if (text.length > 4) {
    date.setHours(Number(text.slice(0, 2)), Number(text.slice(3, 5)));
  }
}

/** Sets the day from "YYYY-MM-DD" in one step, so that no month is too short in between. */
export function updateDate(date: Date, text: string): void {
  const parts = /^(\d{4,})-(\d+)-(\d+)$/.exec(text);
  if (parts && text.length > 9) {
    const year = Number(parts[1]);
    date.setFullYear(year < 100 ? 1900 + year : year, Number(parts[2]) - 1, Number(parts[3]));
  }
}
