/*
 * Holds the properties of a font and turns them into a CSS style on request. The constructor
 * settles the defaults, and the getters and `getCSSStyle` read the fields as they are at that
 * moment.
 */
import { HyvObj } from '../object-model';
import { numberOr } from '../plain-values';
import { HyvCSSStyle } from '../styles/css-style';

export class HyvFont extends HyvObj {
  size: number;
  color: string;
  alpha: number;
  name?: string | null;
  bold: boolean;
  italic: boolean;
  underline: boolean;

  constructor(
    size?: number | null,
    color?: string | null,
    alpha?: number | null,
    name?: string | null,
    bold = false,
    italic = false,
    underline = false,
  ) {
    super();
    this.size = numberOr(size, 12);
    // `||` rather than `??`, so that an empty text gives black too.
    this.color = color || '#000000';
    this.alpha = numberOr(alpha, 1);
    this.name = name;
    this.bold = bold;
    this.italic = italic;
    this.underline = underline;
  }

  getSize(): number {
    return this.size;
  }

  getColor(): string {
    return this.color;
  }

  getAlpha(): number {
    return this.alpha;
  }

  getName(): string | null {
    return this.name ?? null;
  }

  isBold(): boolean {
    return this.bold;
  }

  isItalic(): boolean {
    return this.italic;
  }

  isUnderline(): boolean {
    return this.underline;
  }

  /**
   * Builds a new style on each call, so callers may change theirs without touching the font.
   * `alpha` isn't part of it and has to be applied separately through `getAlpha`.
   */
  getCSSStyle(): HyvCSSStyle {
    const style = new HyvCSSStyle();
    style.setStyle('font-family', this.name);
    style.setStyle('color', this.color);
    style.setStyle('font-size', this.size);
    if (this.bold) {
      style.setStyle('font-weight', 'bold');
    }
    if (this.italic) {
      style.setStyle('font-style', 'italic');
    }
    if (this.underline) {
      style.setStyle('text-decoration', 'underline');
    }
    return style;
  }
}
