import { createDateTimeConverter } from './date-time-converter';
import { createNumberConverter } from './number-converter';

declare global {
  interface Zux {
    createNumberConverter?: typeof createNumberConverter;
    createDateTimeConverter?: typeof createDateTimeConverter;
  }
}
Object.assign(zux, { createNumberConverter, createDateTimeConverter });
