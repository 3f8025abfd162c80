import { beforeAll, expect, it } from 'vitest';
import { ConverterError } from '../locale';
import { loadTestLocales } from './locales.fixture';
import { NumberConverter, type NumberConverterOptions } from './number-converter';

beforeAll(loadTestLocales);

it.each<[NumberConverterOptions, number, string]>([
  [{}, 1234567.8912, '1,234,567.891'],
  [{}, 0, '0'],
  [{}, -0.0001, '0'],
  [{ locale: 'de' }, -1234.5, '-1.234,5'],
  [{ locale: 'sv' }, -1234.5, '−1\u00a0234,5'],
  [{ grouping: false }, 1234.5, '1234.5'],
  [{ minFractionDigits: '2', minIntegerDigits: 3 }, 7, '007.00'],
  [{ maxFractionDigits: '0', maxIntegerDigits: '2' }, 1999.6, '2,000'],
  [{ type: 'percent' }, 0.07, '7%'],
  [{ type: 'percent', locale: 'fr', minFractionDigits: 1 }, 0.0725, '7,3\u00a0%'],
  [{ type: 'currency', currencyCode: 'EUR', locale: 'de' }, -1234.5, '-1.234,50\u00a0€'],
  [{ type: 'currency', currencyCode: 'EUR', locale: 'nl' }, -1234.5, '€\u00a0-1.234,50'],
  [{ type: 'currency', currencyCode: 'JPY', locale: 'ja' }, 1234, '￥1,234'],
  [{ type: 'currency', currencyCode: 'AED', locale: 'ar' }, 5, '\u200f5.00\u00a0د.إ.\u200f'],
  [{ type: 'currency', currencyCode: 'EUR', currencySymbol: '$&' }, 5, '$&5.00'],
  [{ type: 'currency', currencyCode: 'CHF' }, 5, 'CHF\u00a05.00'],
  [{ type: 'currency', currencyCode: 'points' }, 5, 'points\u00a05.00'],
  [{ type: 'currency', locale: 'de' }, 5, '5,00'],
  [{ type: 'currency', locale: 'de-AT' }, 1234.5, '1.234,50'],
  [{ type: 'currency', locale: 'fr-CH' }, 1234.5, "1'234.50"],
  [{ locale: 'fr-CH' }, 1234.5, "1'234,5"],
  [{ locale: 'en-IN' }, 12345678, '1,23,45,678'],
])('writes with %j the number %d as %s', (options, value, text) => {
  expect(new NumberConverter(options).getAsString(value)).toBe(text);
});

it.each<[NumberConverterOptions, string, number | undefined]>([
  [{}, ' ', undefined],
  [{}, '1,234,567.5', 1234567.5],
  [{}, '+.5', 0.5],
  [{ locale: 'de' }, '1.234', 1234],
  [{ locale: 'de' }, '1.5', 1.5],
  [{ locale: 'de' }, '0.125', 0.125],
  [{ locale: 'fr' }, '- 1 234,5', -1234.5],
  [{ locale: 'sv' }, '−12', -12],
  [{ locale: 'ja' }, '１２３．５', 123.5],
  [{ locale: 'ar' }, '-١٢٫٥', -12.5],
  [{ locale: 'ar' }, '١٬٢٣٤٫٥', 1234.5],
  [{ locale: 'ar-DZ' }, '١٬٢٣٤٫٥٠٠', 1234.5],
  [{ locale: 'en-IN' }, '1,00,000', 100_000],
  [{ locale: 'en-IN' }, '100,000', 100_000],
  [{ locale: 'en-IN' }, '१,००,०००.५', 100_000.5],
  [{}, '১২,৫', 12.5],
  [{ locale: 'fr-CH', type: 'currency' }, '1’234.50', 1234.5],
  [{ locale: 'fr-CH', type: 'currency' }, '12,50', 12.5],
  [{ locale: 'de-AT', type: 'currency' }, '12.500', 12_500],
  [{ locale: 'de-AT' }, '12.500', 12_500],
  [{ locale: 'de-AT' }, '12 500,5', 12_500.5],
  [{ locale: 'fr' }, '0.125', 0.125],
  [{ locale: 'fr' }, '1234.567', 1234.567],
  [{ integerOnly: true }, '12.7', 12],
  [{ maxIntegerDigits: 3 }, '0123.4567', 123.4567],
  [{}, '9007199254740991', 2 ** 53 - 1],
  [{}, '\u202a\u2066-1,\u200b234.5\u2069', -1234.5],
  [{ type: 'percent' }, '1.1%', 0.011],
  [{ type: 'percent' }, '30', 0.3],
  [{ type: 'currency', currencyCode: 'EUR', locale: 'nl' }, '€\u00a0-1.234,50', -1234.5],
  [{ type: 'currency', currencyCode: 'USD' }, '-$5', -5],
])('reads with %j the text «%s» as %s', (options, text, value) => {
  expect(new NumberConverter(options).getAsObject(text)).toBe(value);
});

it.each<[NumberConverterOptions, string]>([
  [{}, 'abc'],
  [{}, '1,5.0'],
  [{}, '1 2'],
  [{}, '.'],
  [{}, '1,00,000'],
  [{}, '9007199254740993'],
  [{ maxIntegerDigits: 3 }, '1234'],
  [{ locale: 'de' }, '1.23.456'],
  [{ locale: 'fr' }, '12.500'],
  [{ locale: 'pl' }, '-1.000'],
])('refuses with %j the text «%s»', (options, text) => {
  expect(() => new NumberConverter(options).getAsObject(text)).toThrow(ConverterError);
});

it.each([
  ['12,34', undefined],
  ['12,50', undefined],
  ['12,3455', undefined],
  ['112,345', 112_345],
  ['9,5', 9.5],
])('reads «%s», to which the user has changed «12,345», as %s', (text, value) => {
  const read = () => new NumberConverter({}).getAsObject(text, '', 12_345);
  if (value === undefined) {
    expect(read).toThrow(ConverterError);
  } else {
    expect(read()).toBe(value);
  }
});

it('tells what is wrong and what would be right', () => {
  expect(() => new NumberConverter({ locale: 'de' }).getAsObject('{1}', 'Price')).toThrow(
    expect.objectContaining({
      severity: 'error',
      summary: 'Invalid value',
      detail: 'Price: “{1}” is not valid. Example: 1.234,5',
    }),
  );
});

it('keeps what was typed from turning a message of the other direction', () => {
  const converter = new NumberConverter({ messages: { INVALID_VALUE_DETAIL: '«{0}» غير صالح' } });
  expect(() => converter.getAsObject('abc')).toThrow('«\u2068abc\u2069» غير صالح');
  expect(() => converter.getAsObject('كثير')).toThrow('«كثير» غير صالح');
});

it('lets the rows of a long list share what takes long to make', () => {
  const { NumberFormat } = Intl;
  let made = 0;
  Intl.NumberFormat = new Proxy(NumberFormat, {
    construct(target, [locale, options]) {
      made++;
      return new target(locale, options);
    },
  });
  for (let price = 0; price < 100; price++) {
    new NumberConverter({ type: 'currency', currencyCode: 'SEK' }).getAsString(price);
  }
  Intl.NumberFormat = NumberFormat;
  expect(made).toBeLessThan(3);
});
