const alike: Record<string, string> = { '−': '-', '’': "'", '٪': '%' };

/**
 * The common form of a text: what users type lacks the invisible marks of text direction that locales write, and
 * may have other blanks and signs, or full-width, Arabic or Thai digits, whose last four bits are their value.
 */
export function plainText(text: string): string {
  return text
    .normalize('NFKC')
    .replace(/[\u061C\u200E\u200F]/g, '')
    .replace(/[٠-٩۰-۹๐-๙]/g, (digit) => String(digit.charCodeAt(0) % 16))
    .replace(/[−’٪]/g, (sign) => alike[sign]);
}
