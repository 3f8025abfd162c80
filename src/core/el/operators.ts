import { showDate } from '../util/shown-date';

/** Priorities of the operators; smaller binds tighter. */
export const MEMBER_PRIORITY = -2;
export const COMMA_PRIORITY = -1;
export const INDEX_PRIORITY = 1;
export const UNARY_PRIORITY = 3;
export const COLON_PRIORITY = 10;
export const TERNARY_PRIORITY = 11;
export const CALL_PRIORITY = 11;
export const JOIN_PRIORITY = 30;

export const binaryPriorities: ReadonlyMap<string, number> = new Map([
  ['*', 4],
  ['/', 4],
  ['div', 4],
  ['%', 4],
  ['mod', 4],
  ['+', 5],
  ['-', 5],
  ['#', 5],
  ['<', 6],
  ['<=', 6],
  ['>', 6],
  ['>=', 6],
  ['lt', 6],
  ['le', 6],
  ['gt', 6],
  ['ge', 6],
  ['==', 7],
  ['!=', 7],
  ['eq', 7],
  ['ne', 7],
  ['&&', 8],
  ['and', 8],
  ['||', 9],
  ['or', 9],
]);

/** The values that operators meet are whatever the model holds; the language's own conversions apply. */
// biome-ignore lint/suspicious/noExplicitAny: operators convert their operands themselves
type Operand = any;
type Operations<F> = Readonly<Record<string, F>>;

/** Flags often come as texts. */
function asBoolean(value: Operand): Operand {
  return value === 'true' ? true : value === 'false' ? false : value;
}

/** Dates read as dates. Those of Arabic run from right to left, also amid a text that doesn't. */
function write(value: Operand): Operand {
  const shown = showDate(value);
  return shown !== value && String(shown).includes('\u200f') ? `\u2068${shown}\u2069` : shown;
}

const divide = (left: Operand, right: Operand) => left / right;
const remainder = (left: Operand, right: Operand) => left % right;
const less = (left: Operand, right: Operand) => left < right;
const lessOrEqual = (left: Operand, right: Operand) => left <= right;
const greater = (left: Operand, right: Operand) => left > right;
const greaterOrEqual = (left: Operand, right: Operand) => left >= right;
// biome-ignore lint/suspicious/noDoubleEquals: a number in the model equals its text on the page
const equal = (left: Operand, right: Operand) => asBoolean(left) == asBoolean(right);
const and = (left: Operand, right: Operand) => asBoolean(left) && asBoolean(right);
const or = (left: Operand, right: Operand) => asBoolean(left) || asBoolean(right);
const not = (value: Operand) => !asBoolean(value);

export const unaryOperations: Operations<(value: unknown) => unknown> = {
  '-': (value: Operand) => -value,
  '!': not,
  not,
  empty: (value) => value === null || value === '',
};

export const binaryOperations: Operations<(left: unknown, right: unknown) => unknown> = {
  '+': (left: Operand, right: Operand) => write(left) + write(right),
  '-': (left: Operand, right: Operand) => left - right,
  '*': (left: Operand, right: Operand) => left * right,
  '#': (left, right) => String(write(left)) + String(write(right)),
  '/': divide,
  div: divide,
  '%': remainder,
  mod: remainder,
  '<': less,
  lt: less,
  '<=': lessOrEqual,
  le: lessOrEqual,
  '>': greater,
  gt: greater,
  '>=': greaterOrEqual,
  ge: greaterOrEqual,
  '==': equal,
  eq: equal,
  '!=': (left, right) => !equal(left, right),
  ne: (left, right) => !equal(left, right),
  '&&': and,
  and,
  '||': or,
  or,
};

export const ternaryOperations: Operations<
  (condition: unknown, then: unknown, otherwise: unknown) => unknown
> = {
  '?': (condition, then, otherwise) => (asBoolean(condition) ? then : otherwise),
};
