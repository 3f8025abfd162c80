/** Fills the placeholders {0}, {1} ... by position. There is no quoting, and inserted text isn't scanned again. */
export function format(template: string, ...values: unknown[]): string {
  return template.replace(/\{(\d+)\}/g, (_run, digits: string) => {
    // A digit text with a leading zero names no value.
    const value = String(Number(digits)) === digits ? values[Number(digits)] : undefined;
    return textOf(value);
  });
}

function textOf(value: unknown): string {
  try {
    return String(value);
  } catch {
    // An object without a prototype has no text form of its own.
    return '[object Object]';
  }
}

/** Local time as «2013-01-05 09:07:03.004». */
export function formatDate(date: Date): string {
  const digits = (value: number, width = 2) => String(value).padStart(width, '0');
  const day = `${date.getFullYear()}-${digits(date.getMonth() + 1)}-${digits(date.getDate())}`;
  const time = `${digits(date.getHours())}:${digits(date.getMinutes())}:${digits(date.getSeconds())}`;
  return `${day} ${time}.${digits(date.getMilliseconds(), 3)}`;
}
