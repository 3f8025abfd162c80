/*
 * Defines what a resolver must answer and gives a base class that does the shared part. Subclasses
 * tell which bases they serve and how to read and write them; the base class checks the context,
 * skips foreign bases and sets the resolved flag. A chain relies on that flag to know whether to
 * ask on, so a skipped base must leave it alone. The helpers for refusing writes and recognising
 * collections stand apart from the classes.
 */
import {
  NullPointerException,
  PropertyNotWritableException,
  UnsupportedOperationException,
} from '../../util/exceptions';
import { TYPE_PROPERTY } from '../../util/markers';
import type { ELContext } from '../context';
import type { CollectionModel } from '../rows/tree-node';

/** Takes one step of a path. Whether it had an answer stands in the context's resolved flag. */
export interface ELResolver {
  /** Set on resolvers that may be taken out of a chain again. */
  temporary?: boolean;
  getValue(context: ELContext, base: unknown, property: string): unknown;
  setValue(context: ELContext, base: unknown, property: string, value: unknown): void;
  isReadOnly(context: ELContext, base: unknown): boolean;
  getType(context: ELContext, base: unknown, property: string): string | null;
  getCommonPropertyType(context: ELContext, base: unknown): string | null;
  getFeatureDescriptors(): null;
}

/** A resolver that serves one kind of base. */
export abstract class BaseELResolver<Base> implements ELResolver {
  temporary?: boolean;

  constructor(readonly readOnly = false) {}

  abstract isResolvable(base: unknown): base is Base;
  protected abstract read(base: Base, property: string, context: ELContext): unknown;
  protected abstract write(base: Base, property: string, value: unknown, context: ELContext): void;

  getValue(context: ELContext, base: unknown, property: string): unknown {
    requireContext(context);
    if (!this.isResolvable(base)) {
      // This null is no answer: the flag stays as it was. A null from `read` does count as one,
      // since just undefined is taken as missing.
      return null;
    }
    const value = this.read(base, property, context);
    // Reading may have resolved other paths, so the flag is set last.
    context.setPropertyResolved(value !== undefined);
    return value;
  }

  setValue(context: ELContext, base: unknown, property: string, value: unknown): void {
    requireContext(context);
    if (this.isResolvable(base)) {
      // The refusal comes after the check of the base, so a read-only resolver doesn't block
      // writes meant for others in a chain.
      if (this.readOnly) {
        refuseWrite();
      }
      this.write(base, property, value, context);
      // Set after the write, so a write that throws isn't marked as done.
      context.setPropertyResolved(true);
    }
  }

  isReadOnly(context: ELContext, base: unknown): boolean {
    requireContext(context);
    if (this.isResolvable(base)) {
      context.setPropertyResolved(true);
    }
    // Returned for foreign bases too; the flag tells whether it means anything.
    return this.readOnly;
  }

  getType(context: ELContext, base: unknown, property: string): string | null {
    requireContext(context);
    if (!this.isResolvable(base)) {
      return null;
    }
    // The type is that of the present value: null gives `object`, and a missing member gives
    // `undefined` but still counts as resolved.
    const type = typeof this.read(base, property, context);
    context.setPropertyResolved(true);
    return type;
  }

  getCommonPropertyType(_context: ELContext, base: unknown): string | null {
    // Leaves the resolved flag untouched, unlike the other questions.
    return this.isResolvable(base) ? typeof base : null;
  }

  getFeatureDescriptors(): null {
    throw new UnsupportedOperationException('feature descriptions not available');
  }
}

export function refuseWrite(): never {
  throw new PropertyNotWritableException('resolver is read-only');
}

function requireContext(context: ELContext | null | undefined): void {
  if (!context) {
    throw new NullPointerException('context is null');
  }
}

/** Java may tell a collection's class by its full name. */
export function isCollection(value: unknown): value is CollectionModel {
  const type =
    typeof value === 'object' && value !== null
      ? (value as Record<string, unknown>)[TYPE_PROPERTY]
      : undefined;
  // Comparing the end accepts the short name and one with a package in front, such as
  // `a.b.TreeBindings`. A marker that isn't a string is no collection.
  return typeof type === 'string' && type.endsWith('TreeBindings');
}
