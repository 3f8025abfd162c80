import type { ConverterOperations } from '../signatures';
import { createDateTimeConverter } from './date-time-converter';
import { createNumberConverter } from './number-converter';

declare global {
  interface Zux extends Partial<ConverterOperations> {}
}
const converters: ConverterOperations = { createNumberConverter, createDateTimeConverter };
Object.assign(zux, converters);
