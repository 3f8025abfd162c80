import type { LocaleElements } from '../locale';
import { plainText } from './plain-text';

type Symbols = LocaleElements['symbols'];

/** What stands between the digits of a number. */
export interface DigitSigns {
  decimal: string;
  group: string;
  /** How many digits a group has when another follows: in India two, «1,00,000». */
  groupSize: number;
}

/** Some countries write amounts with other signs than plain numbers. */
export function digitSigns(symbols: Symbols, isAmount: boolean, pattern: string): DigitSigns {
  const { decimal, group, currencyDecimal = decimal, currencyGroup = group } = symbols;
  const groupSize = /,(#+),/.exec(pattern)?.[1].length ?? 3;
  return isAmount
    ? { decimal: currencyDecimal, group: currencyGroup, groupSize }
    : { decimal, group, groupSize };
}

export function groupDigits(digits: string, { group, groupSize }: DigitSigns): string {
  return digits.replace(new RegExp(String.raw`\B(?=(\d{${groupSize}})*\d{3}$)`, 'g'), group);
}

/**
 * Reads a plain text: the digits before and after the decimal sign, nothing when it is no number. Amounts may
 * be grouped as numbers are and the other way round. «1234.5» and «1234,5» are understood everywhere: an
 * iPhone's number pad has the decimal sign of the region alone, whatever the page's language. What stood there before
 * tells the signs that the user has typed from those that he has found.
 */
export function readDigits(
  text: string,
  signs: DigitSigns,
  symbols: Symbols,
  former: string,
): [string, string] | undefined {
  const typed = text.replace('٫', signs.decimal).replace(/٬/g, signs.group);
  const group = anyOf(symbols.group, symbols.currencyGroup);
  const grouped = String.raw`[1-9]\d{0,2}(?:${group}\d{${signs.groupSize},3})*${group}\d{3}`;
  const own = new RegExp(`^(${grouped}|\\d*)(?:${anyOf(signs.decimal)}(\\d*))?$`).exec(typed);
  const [, integer, fraction = ''] = own ?? /^(\d*)[.,](\d+)$/.exec(typed) ?? [];
  // Who writes «12,5» may mean twelve thousand five hundred by «12.500».
  const isThousands = fraction.length === 3 && /^[1-9]\d{0,2}$/.test(integer);
  const isDoubtful = !own && (isThousands || isRemainder(typed, former));
  return isDoubtful || !(integer || fraction) ? undefined : [integer.replace(/\D/g, ''), fraction];
}

/** Who changes digits of «12,345» at its end or its beginning doesn't mean «12,34» or «12,50» by that. */
function isRemainder(typed: string, former: string): boolean {
  const sign = typed.search(/[.,]/);
  const digits = former.replace(/^\D+|\D+$/g, '');
  return digits.startsWith(typed.slice(0, sign + 1)) || digits.endsWith(typed.slice(sign));
}

function anyOf(...signs: (string | undefined)[]): string {
  return `[${plainText(signs.join(''))}]`;
}
