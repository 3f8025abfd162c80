import { warnOnce } from '../base';
import { PropertyNotFoundException } from '../util/exceptions';
import type { ELContext } from './context';
import { isNull, NULL_VALUE } from './null-value';
import { ownMember } from './own-member';
import { PartialRecord, rowMaps } from './partial-record';
import { PathEnd } from './path-end';
import { isCollection } from './resolvers/resolver';
import { Row } from './rows/row';
import { isRuntimeObject } from './runtime-object';
import { CompressedReference } from './variables';

/** The value of a variable path, given as text and as its names. A missing one is an exception. */
export function readPath(context: ELContext, path: string, names: readonly string[]): unknown {
  const value = readRecords(context, names) ?? readByResolvers(context, path, names);
  if (value === undefined) {
    throw new PropertyNotFoundException(path);
  }
  return value;
}

/**
 * What stands behind an index. A record that lacks the member has nothing there, unless the model may have more of it;
 * the runtime's own objects are read as behind a dot.
 */
export function readMember(context: ELContext, base: unknown, name: string): unknown {
  if (isRecord(base) && isRuntimeObject(base)) {
    return context.getELResolver().getValue(context, base, name);
  }
  const value = ownMember(base, name);
  if (value == null && name === (isRecord(base) ? 'bindings' : 'inputValue')) {
    // A record holds its attributes itself, and a plain value is its own input value.
    return base;
  }
  if (value === undefined && (base instanceof PartialRecord || (isRecord(base) && rowMaps.has(base)))) {
    throw new PropertyNotFoundException(name);
  }
  return value;
}

/** What a row of a plain list lacks is null: nobody else knows that row, to be asked for it. */
function readByResolvers(context: ELContext, path: string, names: readonly string[]): unknown {
  const isOfPlainRow = context.getVariableMapper().isOfPlainRow(path);
  try {
    const reference = new PathEnd(context, names, false);
    const value = reference.resolve();
    if (value === undefined && isOfPlainRow) {
      const holder = reference.baseObject;
      if (isRecord(holder) && !isNull(holder)) {
        warnOfLack(path, reference.propertyName);
      }
      return NULL_VALUE;
    }
    return value;
  } catch (error) {
    if (isOfPlainRow) {
      warnOfLack(path, (error as Error).message);
      return NULL_VALUE;
    }
    throw error;
  }
}

function warnOfLack(path: string, name: string): void {
  warnOnce('zux', 'row', `#{${path}}: There is no "${name}".`);
}

/**
 * The short way for what pages mostly read: collections, rows, and records in records, where the built-in
 * resolvers would do nothing but take the member. Without a value it takes the resolvers to tell what the path
 * means.
 */
function readRecords(context: ELContext, names: readonly string[]): unknown {
  if (!context.hasBuiltInResolvers) {
    return undefined;
  }
  let value = context.getVariableMapper().resolveVariable(names[0]);
  if (value instanceof CompressedReference) {
    return undefined;
  }
  for (let position = 1; position < names.length; position++) {
    const name = names[position];
    if (!isRecord(value)) {
      return undefined;
    }
    if (value instanceof Row) {
      value = value.read(name);
    } else if (isRuntimeObject(value) && (name === 'iterator' || !isCollection(value))) {
      return undefined;
    } else {
      value = ownMember(value, name);
    }
  }
  return value;
}

function isRecord(value: unknown): value is Record<string, unknown> {
  return typeof value === 'object' && value !== null;
}
