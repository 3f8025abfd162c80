import { type LocaleElements, type TranslationTable, translationTable } from '../locale';
import { currencyOf } from './currency';
import { type DigitSigns, digitSigns, groupDigits, readDigits } from './digit-signs';
import { invalidValue } from './invalid-value';
import { localeData } from './locale-data';
import { sharedNumberFormat } from './number-format';
import { plainText } from './plain-text';

export type NumberType = keyof LocaleElements['numberPatterns'];

export interface NumberConverterOptions {
  /** In CLDR's letters, «#,##0.00 ¤»; the locale's own for the type when absent. */
  pattern?: string;
  type?: NumberType;
  locale?: string;
  messages?: TranslationTable;
  integerOnly?: boolean;
  grouping?: boolean;
  currencyCode?: string;
  currencySymbol?: string;
  maxFractionDigits?: string | number;
  maxIntegerDigits?: string | number;
  minFractionDigits?: string | number;
  minIntegerDigits?: string | number;
}

/** Writes and reads numbers as the user's locale does. */
export class NumberConverter {
  private readonly symbols: LocaleElements['symbols'];
  private readonly signs: DigitSigns;
  private readonly patterns: { positive: string; negative: string };
  private readonly currencySymbol: string;
  private readonly rounding: Intl.NumberFormat;

  constructor(private readonly options: NumberConverterOptions = {}) {
    const { tag, elements } = localeData(options.locale);
    const type = options.type ?? 'number';
    const pattern = options.pattern ?? elements.numberPatterns[type];
    const [positive, negative = `-${positive}`] = pattern.split(';');
    const currency = options.currencyCode ? currencyOf(options.currencyCode, tag) : undefined;
    this.symbols = elements.symbols;
    this.signs = digitSigns(elements.symbols, type === 'currency', positive);
    this.patterns = { positive, negative };
    this.currencySymbol = options.currencySymbol ?? currency?.symbol ?? '';
    this.rounding = sharedNumberFormat('en-US', {
      style: type === 'percent' ? 'percent' : 'decimal',
      useGrouping: false,
      minimumIntegerDigits: Math.max(1, digitLimit(options.minIntegerDigits) ?? 1),
      ...this.fractionDigits(type === 'currency' ? currency?.digits : undefined),
    });
  }

  /** An axis asks for more digits where its numbers would else be read as others. */
  getAsString(value: number, fractionDigits?: number): string {
    const digits = this.digitsOf(
      Math.abs(value),
      fractionDigits ? this.refine(fractionDigits) : this.rounding,
    );
    const isNegative = value < 0 && /[1-9∞]/.test(digits);
    const [prefix, suffix] = this.patterns[isNegative ? 'negative' : 'positive'].split(/[#0,.]+/);
    const before = this.withSymbols(prefix).replace(/\p{L}$/u, '$&\u00a0');
    return (before + digits + this.withSymbols(suffix)).trim();
  }

  /** The number that its text stands for. */
  round(value: number): number {
    return Number(this.rounding.format(value).replace('%', 'e-2'));
  }

  /** Nothing for an empty text. The former number is the one whose text the user has changed. */
  getAsObject(text: string, label?: string, former?: number): number | undefined {
    if (!text.trim()) {
      return undefined;
    }
    const value = this.read(text, former === undefined ? '' : plainText(this.getAsString(former)));
    if (value === undefined) {
      throw invalidValue(text, this.makeExample(), label, this.options.messages ?? translationTable());
    }
    return value;
  }

  private makeExample(): string {
    const { type, maxIntegerDigits } = this.options;
    const [digits, end] = type === 'percent' ? ['25', 'e-2'] : ['1234', '.5'];
    return this.getAsString(Number(digits.slice(0, digitLimit(maxIntegerDigits)) + end));
  }

  private fractionDigits(currencyDigits?: number) {
    const [, places = ''] = this.patterns.positive.split('.');
    const patternMax = currencyDigits ?? places.replace(/[^#0]/g, '').length;
    const patternMin = currencyDigits ?? places.replace(/[^0]/g, '').length;
    const max = digitLimit(this.options.maxFractionDigits);
    const min = digitLimit(this.options.minFractionDigits) ?? Math.min(patternMin, max ?? patternMin);
    return { minimumFractionDigits: min, maximumFractionDigits: Math.max(min, max ?? patternMax) };
  }

  private refine(fractionDigits: number): Intl.NumberFormat {
    const own = this.rounding.resolvedOptions();
    const maximumFractionDigits = Math.max(own.maximumFractionDigits ?? 0, fractionDigits);
    return sharedNumberFormat('en-US', { ...own, maximumFractionDigits });
  }

  private digitsOf(value: number, rounding: Intl.NumberFormat): string {
    const [integer, fraction] = rounding.format(value).replace('%', '').split('.');
    const isGrouped = (this.options.grouping ?? true) && this.patterns.positive.includes(',');
    const grouped = isGrouped ? groupDigits(integer, this.signs) : integer;
    return fraction ? grouped + this.signs.decimal + fraction : grouped;
  }

  private withSymbols(affix: string): string {
    return affix
      .replace('-', this.symbols.minus)
      .replace('%', this.symbols.percent)
      .replace('¤', () => this.currencySymbol);
  }

  /** Signs of currency and percent may be left out. Of a number that is too long the last digits would be others. */
  private read(text: string, former: string): number | undefined {
    const bare = [this.currencySymbol, this.options.currencyCode ?? '', '%'].reduce(
      (rest, sign) => rest.replace(plainText(sign), ''),
      plainText(text),
    );
    // Frisians write the minus behind an amount.
    const typed = this.patterns.negative.endsWith('-') ? bare.trim().replace(/^(.*)-$/, '-$1') : bare.trim();
    const [, sign, unsigned] = /^([+-]?)(.*)$/.exec(typed)!;
    const parts = readDigits(unsigned.trim(), this.signs, this.symbols, former);
    if (!parts) {
      return undefined;
    }
    const [integer, fraction] = parts;
    const max = digitLimit(this.options.maxIntegerDigits) ?? integer.length;
    if (integer.replace(/^0+/, '').length > max || Number(integer) > Number.MAX_SAFE_INTEGER) {
      return undefined;
    }
    const digits = `${sign}${integer || 0}.${this.options.integerOnly ? 0 : fraction || 0}`;
    return Number(this.options.type === 'percent' ? `${digits}e-2` : digits);
  }
}

/** The limits come as texts or numbers; what is no count of digits sets no limit. */
function digitLimit(value: string | number | undefined): number | undefined {
  const count = Number.parseInt(String(value), 10);
  return count >= 0 ? Math.min(count, 20) : undefined;
}
