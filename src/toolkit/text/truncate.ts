export const ELLIPSIS = '...';

/** The first characters of a text, none of them halved: some take two code units. */
export function cutText(text: string, length: number): string {
  const isHalved = /[\uD800-\uDBFF]/.test(text.charAt(length - 1));
  return text.slice(0, Math.max(isHalved ? length - 1 : length, 0));
}

/** The longest start of a text that fits, when the whole of it doesn't. */
export function findFittingStart(text: string, fits: (start: string) => boolean): string {
  let low = 0;
  let high = text.length;
  while (low + 1 < high) {
    const middle = Math.floor((low + high) / 2);
    if (fits(cutText(text, middle))) {
      low = middle;
    } else {
      high = middle;
    }
  }
  return cutText(text, low);
}
