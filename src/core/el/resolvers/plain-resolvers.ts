/*
 * Serves the bases that need no row or attribute logic: lists by index, plain records by member,
 * and no base at all, which means a variable. The three kinds exclude one another, so their order
 * in a chain doesn't matter among them. A variable may stand for a longer path; that path is then
 * resolved through the context's whole chain, which comes back here for its first name.
 */
import type { ELContext } from '../context';
import { splitPath } from '../names';
import { noValue } from '../no-value';
import { ownMember, setMember } from '../own-member';
import { PathEnd } from '../path-end';
import type { DataRecord } from '../rows/tree-node';
import { isRuntimeObject } from '../runtime-object';
import { BaseELResolver } from './resolver';

export class ArrayELResolver extends BaseELResolver<unknown[]> {
  isResolvable(base: unknown): base is unknown[] {
    return Array.isArray(base);
  }

  protected read(list: unknown[], property: string): unknown {
    // `parseInt` reads leading digits, so `"2"` and `"2x"` both give the third entry. A name
    // without a number gives undefined, which leaves the step unresolved.
    return property === 'length' ? list.length : list[Number.parseInt(property, 10)];
  }

  protected write(list: unknown[], property: string, value: unknown): void {
    list[Number.parseInt(property, 10)] = value;
  }

  override getCommonPropertyType(_context: ELContext, base: unknown): string | null {
    return this.isResolvable(base) ? 'number' : null;
  }

  override getFeatureDescriptors(): null {
    return null;
  }
}

export class MapELResolver extends BaseELResolver<DataRecord> {
  isResolvable(base: unknown): base is DataRecord {
    // Null is left to the variables, and the runtime's own objects to the resolvers made for them.
    return typeof base === 'object' && base !== null && !Array.isArray(base) && !isRuntimeObject(base);
  }

  protected read(record: DataRecord, property: string): unknown {
    const value = ownMember(record, property);
    // A plain record holds its attributes itself, so `row.bindings.name` reads the same member as
    // `row.name` unless the record has a `bindings` of its own.
    return property === 'bindings' ? (value ?? record) : value;
  }

  protected write(record: DataRecord, property: string, value: unknown): void {
    setMember(record, property, value);
  }
}

export class RootPropertyELResolver extends BaseELResolver<null | undefined> {
  isResolvable(base: unknown): base is null | undefined {
    return base === null || base === undefined;
  }

  protected read(_base: null | undefined, property: string, context: ELContext): unknown {
    const variables = context.getVariableMapper();
    const path = variables.resolveWeakReference(property);
    return path === undefined ? variables.resolveVariable(property) : readRow(context, path);
  }

  protected write(_base: null | undefined, property: string, value: unknown, context: ELContext): void {
    context.setVariable(property, value);
  }

  override getCommonPropertyType(_context: ELContext, base: unknown): string | null {
    return this.isResolvable(base) ? 'string' : null;
  }

  override getFeatureDescriptors(): null {
    return null;
  }
}

/** The value of a compressed reference's path. A row that isn't cached yet is stored as an empty one. */
function readRow(context: ELContext, path: string): unknown {
  try {
    // Without auto-create a missing holder on the way throws, and the catch below deals with it.
    const reference = new PathEnd(context, splitPath(context, path), false);
    const value = reference.resolve();
    // Null counts as a value and is returned. Without a holder there is nowhere to store a row, so
    // undefined goes back.
    if (value !== undefined || !reference.isBaseObjectResolved()) {
      return value;
    }
    const row = {};
    context.getELResolver().setValue(context, reference.baseObject, reference.propertyName, row);
    return row;
  } catch (error) {
    return noValue(error);
  }
}
