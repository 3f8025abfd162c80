import './publish';

export { ConverterError, type MessageSeverity, ValidatorError } from './errors';
export { localeElements, translationTable } from './state';
export type { FormattingState, LocaleElements, StylePatterns, TranslationTable } from './types';
