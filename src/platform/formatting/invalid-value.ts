import { format } from '../../core/base';
import { ConverterError, type TranslationTable } from '../locale';

const RIGHT_TO_LEFT = /[\u0590-\u08FF]/;

/** The error for a text that can't be read, with one that could be. */
export function invalidValue(
  text: string,
  example: string,
  label: string | undefined,
  messages: TranslationTable | undefined,
): ConverterError {
  const message = messages?.INVALID_VALUE_DETAIL ?? '{0}';
  // At the beginning, letters of the other direction would turn the whole message.
  const typed = RIGHT_TO_LEFT.test(text) === RIGHT_TO_LEFT.test(message) ? text : `\u2068${text}\u2069`;
  const detail = format(message, typed, example);
  return new ConverterError(messages?.INVALID_VALUE ?? '', label ? `${label}: ${detail}` : detail);
}
