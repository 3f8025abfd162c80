export { DateTimeConverter, type DateTimeConverterOptions } from './date-time-converter';
export { readModelDate } from './model-date';
export { NumberConverter, type NumberConverterOptions, type NumberType } from './number-converter';
