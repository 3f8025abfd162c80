import { addOperation } from '../../../toolkit';

type Numbers<Name extends string> = Record<Name, number> & {
  [Each in Name as `get${Capitalize<Each>}`]: () => number;
} & { [Each in Name as `set${Capitalize<Each>}`]: (value: number) => void };

interface Written {
  /** Keeps a number and shows it. */
  write(name: string, value: number): void;
}

// biome-ignore lint/suspicious/noExplicitAny: a class can only be extended here when it takes any arguments
type ShapeClass<Shape> = abstract new (...args: any[]) => Shape;

/** Gives a kind of shape the numbers that place it: "x" comes with `getX` and `setX`. */
export function withNumbers<Base extends ShapeClass<Written>, Name extends string>(
  Base: Base,
  ...names: Name[]
): Base & ShapeClass<Numbers<Name>> {
  abstract class NumberedShape extends Base {}
  for (const name of names) {
    const property = name[0].toUpperCase() + name.slice(1);
    addOperation(NumberedShape, `get${property}`, function (this: Record<string, number>) {
      return this[name];
    });
    addOperation(NumberedShape, `set${property}`, function (this: Written, value: number) {
      this.write(name, value);
    });
  }
  return NumberedShape as unknown as Base & ShapeClass<Numbers<Name>>;
}
