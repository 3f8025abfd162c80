import type { HyvRectangle } from '../../../toolkit';
import { createElement, setAttributes } from '../elements';

/** An input field inside a drawing, which looks like the text that it stands for. */
export class TextEditor {
  readonly frame = createElement('foreignObject');
  readonly field = document.createElement('textarea');

  constructor(text: Element, { x, y, w, h }: HyvRectangle) {
    setAttributes(this.frame, { x, y, width: w, height: h });
    const size = text.getAttribute('font-size') ?? 'inherit';
    Object.assign(this.field.style, {
      color: text.getAttribute('fill'),
      direction: text.getAttribute('direction'),
      fontFamily: text.getAttribute('font-family'),
      fontSize: Number(size) ? `${size}px` : size,
      fontStyle: text.getAttribute('font-style'),
      fontWeight: text.getAttribute('font-weight'),
      boxSizing: 'border-box',
      width: '100%',
      height: '100%',
      margin: '0',
      padding: '0',
      paddingInlineStart: '2px',
      border: 'none',
      outline: 'none',
      background: 'none',
      resize: 'none',
      overflow: 'hidden',
      whiteSpace: 'pre',
    });
    this.field.rows = 1;
    this.field.addEventListener('keypress', (event) => {
      // The text stays one line.
      if (event.key === 'Enter') {
        event.preventDefault();
      }
    });
    this.frame.append(this.field);
  }

  getText(): string {
    return this.field.value;
  }

  setText(text: string): void {
    this.field.value = text;
  }
}
