import { NumberConverter, type NumberType } from '../../platform/formatting';
import { localeElements } from '../../platform/locale';
import type { Converter } from '../../runtime';
import { createConverter } from './converter';
import { type ConverterTag, readAttribute, readFlag } from './tag-attribute';

/** The converter of a `convertNumber` tag; nothing when no locale's data is loaded. */
export function createNumberConverter(tag: ConverterTag, label?: string): Converter | undefined {
  const patterns = localeElements()?.numberPatterns;
  if (!patterns) {
    return undefined;
  }
  const text = (name: string) => readAttribute(tag, name) as string | undefined;
  const type = text('type') ?? 'number';
  const integerOnly = readFlag(tag, 'integerOnly');
  const converter = new NumberConverter({
    type: type in patterns ? (type as NumberType) : 'number',
    integerOnly,
    grouping: readFlag(tag, 'groupingUsed'),
    currencyCode: text('currencyCode'),
    currencySymbol: text('currencySymbol'),
    maxFractionDigits: integerOnly ? '0' : text('maxFractionDigits'),
    maxIntegerDigits: text('maxIntegerDigits'),
    minFractionDigits: integerOnly ? '0' : text('minFractionDigits'),
    minIntegerDigits: text('minIntegerDigits'),
  });
  return createConverter('zux.createNumberConverter', {
    getAsString: (value) => (isNumeric(value) ? converter.getAsString(Number(value)) : value),
    getAsObject: (text) => converter.getAsObject(text, label),
  });
}

function isNumeric(value: unknown): boolean {
  return (
    typeof value === 'number' ||
    (typeof value === 'string' && !!value.trim() && Number.isFinite(Number(value)))
  );
}
