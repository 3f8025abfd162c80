/**
 * Reads the direction from the root element's `dir` attribute; a direction set only in CSS doesn't
 * count.
 */
export function isRightToLeft(): boolean {
  return document.dir === 'rtl';
}
