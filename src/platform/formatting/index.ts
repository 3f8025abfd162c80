export { DateTimeConverter, type DateTimeConverterOptions } from './date-time-converter';
export { expectModelDate, readModelDate } from './model-date';
export { NumberConverter, type NumberConverterOptions, type NumberType } from './number-converter';
