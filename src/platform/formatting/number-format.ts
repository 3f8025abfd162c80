const formats = new Map<string, Intl.NumberFormat>();

/** Making one takes longer than drawing a row, and the rows of a list have the same few. */
export function sharedNumberFormat(locale: string, options: Intl.NumberFormatOptions): Intl.NumberFormat {
  const key = `${locale} ${JSON.stringify(options)}`;
  const format = formats.get(key) ?? new Intl.NumberFormat(locale, options);
  formats.set(key, format);
  return format;
}
