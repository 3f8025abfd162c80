import { Framework, level } from '../base';
import { PropertyNotFoundException } from '../util/exceptions';
import { stringify } from '../util/stringify';
import type { ELContext } from './context';
import { noValue } from './no-value';
import { isOwn } from './own-names';
import { PartialRecord } from './partial-record';

/** What the resolvers find in the holder, or without one among the variables. */
export function findMember(context: ELContext, holder: unknown, name: string): unknown {
  try {
    return context.getELResolver().getValue(context, holder, name);
  } catch (error) {
    return noValue(error);
  }
}

/** A path's last name together with the value that holds it. Made for one read or write. */
export class PathEnd {
  /** Null for a top-level variable, and while nothing is resolved. */
  baseObject: unknown = null;
  baseName = '';
  propertyName = '';
  /** The value of the whole path, once it is resolved. */
  propertyObject: unknown;
  private isTopLevel = true;

  /** With `autoCreate` records are put where the path lacks a holder. */
  constructor(
    readonly context: ELContext,
    names: readonly string[],
    readonly autoCreate: boolean,
  ) {
    this.propertyName = names.at(-1) ?? '';
    for (const [index, name] of names.slice(0, -1).entries()) {
      let value = this.read(name);
      if (value === undefined || (value === null && this.autoCreate)) {
        // The model has more of a record than is written now, unless it is the page's own.
        value = this.create(name, isOwn(names.slice(0, index + 1)) ? {} : new PartialRecord());
      }
      this.baseName = name;
      this.baseObject = value;
      this.isTopLevel = false;
    }
  }

  /** The value of the name on the holder reached so far, undefined when there is none. */
  private read(name: string): unknown {
    const isMissing = this.baseObject === null && !this.isTopLevel;
    return isMissing ? undefined : findMember(this.context, this.baseObject, name);
  }

  private create(name: string, record: object): unknown {
    const log = (message: string) => Framework.logp(level.FINE, 'ValueReference', 'ValueReference', message);
    if (Framework.isLoggable(level.FINE)) {
      log(`Unable to resolve: ${stringify(this.baseObject)} property: ${name}`);
    }
    if (!this.autoCreate) {
      log(`auto create is _not_ enabled, property: ${name} will generate a property not found exception`);
      throw new PropertyNotFoundException(name);
    }
    log(`auto create is enabled, adding property: ${name}`);
    this.context.getELResolver().setValue(this.context, this.baseObject, name, record);
    return record;
  }

  /** The path's value, undefined when there is none. */
  resolve(): unknown {
    this.propertyObject = this.read(this.propertyName);
    if (this.propertyObject === undefined && this.propertyName === 'inputValue') {
      // A plain value is its own input value.
      const isPlain = ['string', 'number', 'boolean'].includes(typeof this.baseObject);
      this.propertyObject = isPlain ? this.baseObject : undefined;
    }
    return this.propertyObject;
  }

  isBaseObjectResolved(): boolean {
    return this.baseObject !== null;
  }

  isPropertyObjectResolved(): boolean {
    return this.propertyObject !== undefined;
  }
}
