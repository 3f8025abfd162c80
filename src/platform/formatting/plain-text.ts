const alike: Record<string, string> = { '−': '-', '’': "'", '٪': '%' };

/**
 * The common form of a text: what users type lacks the invisible marks that locales write and other applications copy, and
 * may have other blanks and signs, or full-width, Arabic or Thai digits, whose last four bits are their value.
 */
export function plainText(text: string): string {
  return text
    .normalize('NFKC')
    .replace(/\p{Cf}/gu, '')
    .replace(/[٠-٩۰-۹๐-๙]/g, (digit) => String(digit.charCodeAt(0) % 16))
    .replace(/[−’٪]/g, (sign) => alike[sign]);
}
