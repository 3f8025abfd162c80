import { fontText, HyvRectangle, measureText as measureWidth } from '../../toolkit';

/** The size of a line; all lines of a font are equally high. */
export function measureText(
  text: string,
  family: string,
  size?: string | number | null,
  style?: string | null,
  weight?: string | null,
): HyvRectangle {
  const font = fontText(family, size ?? 11, style, weight);
  return new HyvRectangle(0, 0, measureWidth(text, font), 2 * measureWidth('e', font) + 1);
}
