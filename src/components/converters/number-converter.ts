import { NumberConverter, type NumberType } from '../../platform/formatting';
import { localeElements } from '../../platform/locale';
import type { Converter } from '../../runtime';
import { createConverter } from './converter';
import { type ConverterTag, readAttribute, readFlag, readText } from './tag-attribute';

/** The converter of a `convertNumber` tag; nothing when no locale's data is loaded. */
export function createNumberConverter(tag: ConverterTag, label?: string): Converter | undefined {
  const patterns = localeElements()?.numberPatterns;
  if (!patterns) {
    return undefined;
  }
  const digits = (name: string) => readAttribute(tag, name) as string | number | undefined;
  const type = readText(tag, 'type') ?? 'number';
  const integerOnly = readFlag(tag, 'integerOnly');
  const converter = new NumberConverter({
    type: type in patterns ? (type as NumberType) : 'number',
    integerOnly,
    grouping: readFlag(tag, 'groupingUsed'),
    currencyCode: readText(tag, 'currencyCode'),
    currencySymbol: readText(tag, 'currencySymbol'),
    maxFractionDigits: integerOnly ? '0' : digits('maxFractionDigits'),
    maxIntegerDigits: digits('maxIntegerDigits'),
    minFractionDigits: integerOnly ? '0' : digits('minFractionDigits'),
    minIntegerDigits: digits('minIntegerDigits'),
  });
  const conversions = createConverter('zux.createNumberConverter', {
    getAsString: (value, digits) => (isNumeric(value) ? converter.getAsString(Number(value), digits) : value),
    getAsObject: (text, ofField, former) =>
      converter.getAsObject(text, label ?? ofField, isNumeric(former) ? Number(former) : undefined),
  });
  return Object.assign(conversions, { round: (value: number) => converter.round(value) });
}

function isNumeric(value: unknown): boolean {
  return (
    typeof value === 'number' ||
    (typeof value === 'string' && !!value.trim() && Number.isFinite(Number(value)))
  );
}
