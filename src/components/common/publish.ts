/*
 * Puts createField on the global zux object and tells TypeScript it is there.
 */
import type { ZuxNode } from '../../runtime';
import type { FieldOperations } from '../signatures';
import { createField } from './field';

declare global {
  interface Zux extends FieldOperations<ZuxNode> {}
}
const fields: FieldOperations<ZuxNode> = { createField };
Object.assign(zux, fields);
