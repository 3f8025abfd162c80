import { setDayWriter } from '../../core';
import { type LocaleElements, type TranslationTable, translationTable } from '../locale';
import { type DateField, splitDatePattern } from './date-pattern';
import { invalidValue } from './invalid-value';
import { localeData } from './locale-data';
import { readDate } from './read-date';
import { writeDateField } from './write-date';

export interface DateTimeConverterOptions {
  /** In CLDR's letters, «dd/MM/y HH:mm»; the locale's short date when absent. */
  pattern?: string;
  locale?: string;
  /** A text in the pattern's form, for error messages. */
  example?: string;
  messages?: TranslationTable;
}

/** Writes and reads dates and times in a pattern, in local time. */
export class DateTimeConverter {
  private readonly tag: string;
  private readonly elements: LocaleElements;
  private readonly pattern: readonly (DateField | string)[];

  constructor(private readonly options: DateTimeConverterOptions = {}) {
    const { tag, elements } = localeData(options.locale);
    this.tag = tag;
    this.elements = elements;
    this.pattern = splitDatePattern(options.pattern ?? elements.datePatterns.short);
  }

  getAsString(date: Date): string {
    return this.pattern
      .map((part) => (typeof part === 'string' ? part : writeDateField(date, part, this.elements, this.tag)))
      .join('');
  }

  /** Nothing for an empty text. What the pattern leaves out stays as in the former date. */
  getAsObject(text: string, label?: string, former?: Date | null): Date | undefined {
    if (!text.trim()) {
      return undefined;
    }
    const date = readDate(text, this.pattern, this.elements, this.tag, former);
    if (!date) {
      const example = this.options.example ?? this.getAsString(new Date());
      throw invalidValue(text, example, label, this.options.messages ?? translationTable());
    }
    return date;
  }
}

setDayWriter((date) => new DateTimeConverter().getAsString(date));
