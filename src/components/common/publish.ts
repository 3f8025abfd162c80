import { createField } from './field';

declare global {
  interface Zux {
    createField: typeof createField;
  }
}
Object.assign(zux, { createField });
