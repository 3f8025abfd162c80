import { addOperation, HyvObj } from '../../../toolkit';

type Setter<Getter> = Getter extends `${'get' | 'has' | 'is'}${infer Name}` ? `set${Name}` : never;
type Accessors<Values> = { [Getter in keyof Values]: () => Values[Getter] } & {
  [Getter in keyof Values as Setter<Getter>]: (value: Values[Getter]) => void;
};

/** Stands for a value that isn't there at first. */
export const unset = <Value>(): Value | undefined => undefined;

/**
 * The base of a class that only keeps values. Each is named by its getter, with what it is at first, and has a setter
 * as well. Where its field is published too, that has no mark.
 */
export function recordOf<Values extends object>(
  values: Values,
  mark = '__',
): new () => HyvObj & Accessors<Values> {
  const fields: Record<string, unknown> = {};
  class Kept extends HyvObj {
    [field: string]: unknown;

    constructor() {
      super();
      Object.assign(this, fields);
    }
  }
  for (const [getter, first] of Object.entries(values)) {
    const name = getter.replace(/^(get|has|is)/, '');
    const field = mark + name[0].toLowerCase() + name.slice(1);
    if (first !== undefined) {
      fields[field] = first;
    }
    addOperation(Kept, getter, function (this: Kept) {
      return this[field];
    });
    addOperation(Kept, `set${name}`, function (this: Kept, value: unknown) {
      this[field] = value;
    });
  }
  return Kept as unknown as new () => HyvObj & Accessors<Values>;
}
