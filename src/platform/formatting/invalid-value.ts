import { format } from '../../core/base';
import { ConverterError, type TranslationTable } from '../locale';

/** The error for a text that can't be read, with one that could be. */
export function invalidValue(
  text: string,
  example: string,
  label: string | undefined,
  messages: TranslationTable | undefined,
): ConverterError {
  const detail = format(messages?.INVALID_VALUE_DETAIL ?? '{0}', text, example);
  return new ConverterError(messages?.INVALID_VALUE ?? '', label ? `${label}: ${detail}` : detail);
}
