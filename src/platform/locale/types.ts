/** The four lengths in which a locale writes a date or a time. */
export interface StylePatterns {
  full: string;
  long: string;
  medium: string;
  short: string;
}

/**
 * What a locale brings for numbers and dates. Patterns are in CLDR's letters («dd/MM/y», «#,##0.00 ¤»).
 * `resource/LocaleElements_<locale>.js` holds one: `var LocaleElements_fr_CA = {...};`
 */
export interface LocaleElements {
  datePatterns: StylePatterns;
  timePatterns: StylePatterns;
  /** January to December. */
  months: string[];
  shortMonths: string[];
  /** Sunday to Saturday. */
  weekdays: string[];
  shortWeekdays: string[];
  /** Before noon, after noon. */
  dayPeriods: [string, string];
  /** Before our era, our era. */
  eras: [string, string];
  numberPatterns: { number: string; percent: string; currency: string };
  symbols: {
    decimal: string;
    group: string;
    /** Only where amounts are written otherwise than plain numbers. */
    currencyDecimal?: string;
    currencyGroup?: string;
    minus: string;
    plus: string;
    percent: string;
  };
}

/**
 * The converters' own texts, by key, with the placeholders {0}, {1} ...
 * `resource/MessageBundle.js` (English) or `resource/MessageBundle_<locale>.js` holds it:
 * `var MessageBundle = {...};` Only one of them is loaded, so every translation is complete.
 */
export type TranslationTable = Record<string, string>;

/** What the converters follow unless told otherwise. */
export interface FormattingState {
  /** A hyphen-form tag such as «fr-CA». */
  currentLocale: string;
  /** The first year that a two-digit year can mean; null for 80 years before today. */
  twoDigitYearStart: number | null;
}
