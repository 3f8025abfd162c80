import { sharedNumberFormat } from './number-format';

/** How a locale writes a currency; a code that isn't one stands for itself. */
export function currencyOf(code: string, locale: string): { symbol: string; digits?: number } {
  if (!/^[a-z]{3}$/i.test(code)) {
    return { symbol: code };
  }
  const format = sharedNumberFormat(locale, { style: 'currency', currency: code });
  const parts = format.formatToParts(0);
  const place = parts.findIndex((part) => part.type === 'currency');
  // Arabic abbreviations end in a dot. The mark behind it keeps that on their side, as in fields of numbers.
  const [mark = ''] = /^\p{Cf}+/u.exec(parts[place + 1]?.value ?? '') ?? [];
  return {
    symbol: (parts[place]?.value ?? code) + mark,
    digits: format.resolvedOptions().maximumFractionDigits,
  };
}
