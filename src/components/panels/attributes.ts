import { getTextValue, type ZuxNode } from '../../runtime';

/** The attribute's value when it is one of the allowed ones, else the first of these. */
export function readEnum<Value extends string>(node: ZuxNode, name: string, ...allowed: Value[]): Value {
  const value = node.getAttribute(name);
  return allowed.find((candidate) => candidate === value) ?? allowed[0];
}

export function readInteger(node: ZuxNode, name: string, otherwise: number): number {
  const value = Number.parseInt(getTextValue(node.getAttribute(name)), 10);
  return Number.isNaN(value) ? otherwise : value;
}

/** The values that are set, for `make`. */
export function readText(node: ZuxNode, name: string): string | null {
  return getTextValue(node.getAttribute(name)) || null;
}

/** The "align" value that puts things to the start or end side of a line of text. */
export function alignTo(side: 'start' | 'center' | 'end'): string {
  if (side === 'center') return side;
  return (side === 'start') === (document.dir !== 'rtl') ? 'left' : 'right';
}
