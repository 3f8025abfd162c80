import { IllegalArgumentException } from '../util/exceptions';
import type { ELContext } from './context';
import { splitPath } from './names';
import { PathEnd } from './path-end';

/** The end of a path that is given as text, or one step from a value. */
export class ValueReference extends PathEnd {
  readonly expression: string;

  constructor(context: ELContext, path: string, autoCreate: boolean);
  constructor(context: ELContext, base: unknown, property: string, autoCreate: boolean);
  constructor(context: ELContext, ...rest: unknown[]) {
    if (rest.length < 2 || rest.length > 3) {
      throw new IllegalArgumentException(`invalid argument set - ${rest.length + 1}`);
    }
    const path = rest.length === 2 ? (rest[0] as string) : '';
    super(context, splitPath(context, path), rest.at(-1) as boolean);
    this.expression = path;
    if (rest.length === 3) {
      this.baseObject = rest[0];
      this.propertyName = rest[1] as string;
      this.propertyObject = context.getELResolver().getValue(context, this.baseObject, this.propertyName);
    }
  }
}
