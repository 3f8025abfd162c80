import { addOperation, HyvObj } from '../../../toolkit';

interface Value<Getter extends string, Setter extends string, Type> {
  getter: Getter;
  setter: Setter;
  first: Type;
}

type Values = Record<string, Value<string, string, unknown>>;

type RecordClass<Fields extends Values> = new () => HyvObj & {
  [Field in keyof Fields as Fields[Field]['getter']]: () => Fields[Field]['first'];
} & {
  [Field in keyof Fields as Fields[Field]['setter']]: (value: Fields[Field]['first']) => void;
};

/** One that such a class keeps: what answers and what takes it, and what it is at first. */
export function value<Getter extends string, Setter extends string, Type>(
  getter: Getter,
  setter: Setter,
  first: Type,
): Value<Getter, Setter, Type> {
  return { getter, setter, first };
}

/** For a value that only a setter brings. */
export const unset = <Type>(): Type => undefined as Type;

/** The base of a class that mostly keeps values, each in the field that names it. */
export function recordOf<Fields extends Values>(values: Fields): RecordClass<Fields> {
  class Kept extends HyvObj {
    [field: string]: unknown;
  }
  for (const [field, { getter, setter, first }] of Object.entries(values)) {
    Kept.prototype[field] = first;
    addOperation(Kept, getter, function (this: Kept) {
      return this[field];
    });
    addOperation(Kept, setter, function (this: Kept, given: unknown) {
      this[field] = given;
    });
  }
  return Kept as unknown as RecordClass<Fields>;
}
