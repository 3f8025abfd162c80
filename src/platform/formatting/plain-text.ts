const alike: Record<string, string> = { '−': '-', '’': "'", '٪': '%' };

/**
 * The common form of a text: what users type lacks the invisible marks that locales write and other applications copy, and
 * may have other blanks and signs, or the digits of another script.
 */
export function plainText(text: string): string {
  return text
    .normalize('NFKC')
    .replace(/\p{Cf}/gu, '')
    .replace(/(?!\d)\p{Nd}/gu, (digit) => String(valueOfDigit(digit)))
    .replace(/[−’٪]/g, (sign) => alike[sign]);
}

/** The digits of a script follow one another. */
function valueOfDigit(digit: string): number {
  const before = String.fromCodePoint(digit.codePointAt(0)! - 1);
  return /\p{Nd}/u.test(before) ? valueOfDigit(before) + 1 : 0;
}
