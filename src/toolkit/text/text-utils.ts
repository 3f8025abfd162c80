import { HyvFont } from '../paint/font';
import { HyvSolidFill } from '../paint/solid-fill';
import { HyvCSSStyle } from '../styles/css-style';
import type { HyvText } from './text';
import { HyvTextArea } from './text-area';

/** What the font doesn't tell is as in any other. */
export function applyFont(text: HyvText, font: Partial<HyvFont>): void {
  const { size, color, alpha } = new HyvFont(font.size, font.color, font.alpha);
  const style = [
    font.italic && 'font-style:italic; ',
    font.bold && 'font-weight:bold; ',
    font.underline && 'text-decoration:underline;',
    `font-size:${size};`,
    font.name && `font-family:${font.name};`,
  ];
  text.setFill(new HyvSolidFill(color, alpha));
  text.alignBaseline();
  text.setCSSStyle(new HyvCSSStyle(style.filter(Boolean).join('')));
}

/** Breaks lines at "<br>" and at newlines alike, and leaves out empty ones. */
export function formatTextString(text?: string | number | null): string {
  return String(text ?? '')
    .split(/<br>|\n/)
    .filter(Boolean)
    .join(HyvTextArea.NEW_LINE);
}
