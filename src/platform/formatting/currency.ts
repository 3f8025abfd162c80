import { sharedNumberFormat } from './number-format';

/** How a locale writes a currency; a code that isn't one stands for itself. */
export function currencyOf(code: string, locale: string): { symbol: string; digits?: number } {
  if (!/^[a-z]{3}$/i.test(code)) {
    return { symbol: code };
  }
  const format = sharedNumberFormat(locale, { style: 'currency', currency: code });
  const symbol = format.formatToParts(0).find((part) => part.type === 'currency')?.value ?? code;
  return { symbol, digits: format.resolvedOptions().maximumFractionDigits };
}
