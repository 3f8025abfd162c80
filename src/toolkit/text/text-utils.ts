import type { HyvFont } from '../paint/font';
import { HyvSolidFill } from '../paint/solid-fill';
import { HyvCSSStyle } from '../styles/css-style';
import type { HyvText } from './text';
import { HyvTextArea } from './text-area';

export function applyFont(text: HyvText, font: HyvFont): void {
  const style = [
    font.italic && 'font-style:italic; ',
    font.bold && 'font-weight:bold; ',
    font.underline && 'text-decoration:underline;',
    `font-size:${font.size};`,
    font.name && `font-family:${font.name};`,
  ];
  text.setFill(new HyvSolidFill(font.color, font.alpha));
  text.alignBaseline();
  text.setCSSStyle(new HyvCSSStyle(style.filter(Boolean).join('')));
}

/** Breaks lines at "<br>" and at newlines alike, and leaves out empty ones. */
export function formatTextString(text?: string | null): string {
  return (text ?? '')
    .split(/<br>|\n/)
    .filter(Boolean)
    .join(HyvTextArea.NEW_LINE);
}
