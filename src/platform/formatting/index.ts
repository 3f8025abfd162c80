export { DateTimeConverter, type DateTimeConverterOptions, showDate } from './date-time-converter';
export { readModelDate } from './model-date';
export { NumberConverter, type NumberConverterOptions, type NumberType } from './number-converter';
