export const NONE = 0;
export const ADD = 1;
export const SUB = 2;
export const DIV = 3;
export const MULT = 4;
export const MOD = 5;

type Absent = null | undefined;

export function argsToArray<Value>(list: ArrayLike<Value> | Absent): Value[] | Absent {
  return list && Array.from(list);
}

export function isArray(value: unknown): value is unknown[] {
  return Array.isArray(value);
}

/** Turns the texts of a list into numbers, in place, and calculates with each. */
export function toFloat<Value>(list: Value, operand?: number | string | null, code?: number): Value {
  if (isArray(list)) {
    const by = operand ? Number.parseFloat(String(operand)) : Number.NaN;
    list.forEach((element, i) => {
      list[i] = calculate(Number.parseFloat(String(element)), by, Number.isNaN(by) ? NONE : code);
    });
  }
  return list;
}

function calculate(value: number, by: number, code?: number): number {
  switch (code) {
    case ADD:
      return value + by;
    case SUB:
      return value - by;
    case DIV:
      return value / by;
    case MULT:
      return value * by;
    case MOD:
      return value % by;
    default:
      return value;
  }
}

export function copy<Value>(list: Value[] | Absent): Value[] | Absent {
  return list?.slice();
}

export function getIndex<Value>(list: Value[], value: Value): number {
  return list.indexOf(value);
}

export function getLastIndex<Value>(list: Value[], value: Value): number {
  return list.lastIndexOf(value);
}

/** Zero counts as no value. */
export function getMinIndex(list: unknown[]): number {
  return bestIndex(list, (value, best) => value < best);
}

export function getMaxIndex(list: unknown[]): number {
  return bestIndex(list, (value, best) => value > best);
}

function bestIndex(list: unknown[], isBetter: (value: number, best: number) => boolean): number {
  return list.reduce<number>((best, value, i) => {
    const counts = typeof value === 'number' && !!value;
    return counts && (best < 0 || isBetter(value, list[best] as number)) ? i : best;
  }, -1);
}

export function equals(first: unknown[] | Absent, second: unknown[] | Absent): boolean {
  if (!first || !second) {
    return !first && !second;
  }
  return first.length === second.length && first.every((element, i) => element === second[i]);
}

/** Ids come as numbers or as texts, so the number 7 finds the text "7". */
export function indexOf(list: unknown[] | Absent, value: unknown): number {
  // biome-ignore lint/suspicious/noDoubleEquals: a number and its text are the same id
  return list ? list.findIndex((element) => element == value) : -1;
}
