import { DateTimeConverter, expectModelDate, readModelDate } from '../../platform/formatting';
import { type LocaleElements, localeElements, type StylePatterns } from '../../platform/locale';
import type { Converter } from '../../runtime';
import { createConverter } from './converter';
import { type ConverterTag, readText } from './tag-attribute';

/** The converter of a `convertDateTime` tag; nothing when no locale's data is loaded. */
export function createDateTimeConverter(tag: ConverterTag, label?: string): Converter | undefined {
  const elements = localeElements();
  if (!elements) {
    return undefined;
  }
  const converter = new DateTimeConverter({ pattern: choosePattern(tag, elements) });
  return createConverter('zux.createDateTimeConverter', {
    getAsString: (value) => {
      const date = expectModelDate(value);
      return date ? converter.getAsString(date) : value;
    },
    getAsObject: (text, ofField, former) =>
      converter.getAsObject(text, label ?? ofField, readModelDate(former)),
  });
}

function choosePattern(tag: ConverterTag, elements: LocaleElements): string | undefined {
  const text = (name: string) => readText(tag, name);
  const date = styled(elements.datePatterns, text('dateStyle'));
  const time = styled(elements.timePatterns, text('timeStyle'));
  const patterns: Record<string, string> = { date, time, both: `${date} ${time}` };
  return text('pattern') ?? patterns[text('type') ?? 'date'];
}

function styled(patterns: StylePatterns, style = 'default'): string {
  if (style === 'default') {
    return patterns.short;
  }
  return style === 'full' || style === 'long' || style === 'short' ? patterns[style] : patterns.medium;
}
