/*
 * Holds the style of one object and answers typed questions about it: sizes, margins, borders,
 * background and alignment. Text comes in through the parser of the base class, which stores each
 * property by name; the getters here read those stored values and turn them into numbers where
 * needed. Styles are combined by copying properties from one to another, and written back as
 * inline text for the page. Lengths in em stay as they are until resolveEM is called with a font
 * size.
 */
import { styleColors } from '../colors/color-names';
import { pageColor } from '../colors/page-color';
import { HyvCSSGradient } from './css-gradient';
import { Declarations } from './declarations';
import { copiedProperties, lengthProperties } from './property-names';
import { isLocaleR2L } from './reading-direction';
import {
  _getBorderRadius,
  _getBorderWidth,
  _toColorVal,
  borderWidths,
  isBorderWidthVal,
  isColorVal,
  isValueInEM,
  parseBorderColor,
  parseBorderColorString,
  parseHexColor,
  toNumber,
} from './text-values';

export const DEFAULT_FONT_FAMILY = 'Tahoma,Verdana,Helvetica,sans-serif';
export const DEFAULT_FONT_COLOR = 'black';

const inheritable = new Set(['color', 'font-family', 'font-size', 'font-style', 'font-weight', 'text-align']);

/** Properties read from inline-style text. Many objects may hold one style; only a clone stands alone. */
export class HyvCSSStyle extends Declarations {
  /**
   * These statics offer the tables and text readers through the class as well, so callers need not
   * import them.
   */
  static readonly SpColorMap = styleColors;
  static readonly SpWidthMap = borderWidths;
  static readonly _getBorderRadius = _getBorderRadius;
  static readonly _getBorderWidth = _getBorderWidth;
  static readonly _toColorVal = _toColorVal;
  static readonly isBorderWidthVal = isBorderWidthVal;
  static readonly isColorVal = isColorVal;
  static readonly isValueInEM = isValueInEM;
  static readonly parseBorderColor = parseBorderColor;
  static readonly parseBorderColorString = parseBorderColorString;
  static readonly parseHexColor = parseHexColor;
  static readonly toNumber = toNumber;

  constructor(text?: string | null) {
    super();
    this.parseInlineStyle(text);
  }

  static createDefaultTextStyle(): HyvCSSStyle {
    const style = new HyvCSSStyle();
    style.setStyle('font-family', DEFAULT_FONT_FAMILY);
    // Gives '11px'. The values are stored directly, without the readers that parsed text goes
    // through.
    style.setStyle('font-size', `${HyvCSSStyle.DEFAULT_FONT_SIZE}px`);
    style.setStyle('color', DEFAULT_FONT_COLOR);
    return style;
  }

  static isInheritable(name: string): boolean {
    return inheritable.has(name);
  }

  /** Later styles win. */
  static mergeStyles(styles?: (HyvCSSStyle | null | undefined)[] | null): HyvCSSStyle {
    // Starts from an empty style, so none of the given ones is changed; null entries are skipped.
    const merged = new HyvCSSStyle();
    for (const style of styles ?? []) {
      merged.merge(style);
    }
    return merged;
  }

  getFontSize(): string | number | null {
    return this.getStyle('font-size');
  }

  /**
   * Null both when no size is set and when the size is in em, which depends on another font size.
   */
  getAbsoluteFontSize(): string | number | null {
    const size = this.getFontSize();
    return size && !isValueInEM(size) ? size : null;
  }

  getWidth(): string | null {
    return this.getStyle('width');
  }

  getHeight(): string | null {
    return this.getStyle('height');
  }

  /** The gradient, or the address without its wrapping. */
  getBackgroundImage(): string | HyvCSSGradient | null {
    const image = this.getStyle('background-image');
    // A gradient or a missing value needs no unwrapping.
    if (typeof image !== 'string') {
      return image;
    }
    // For url("a.png") this leaves "a.png" with its quotes, and the next step takes them off.
    // Quotes go only when the same one stands at both ends.
    const address = image.startsWith('url(') && image.endsWith(')') ? image.slice(4, -1) : image;
    const quote = /^(['"]).*\1$/.exec(address)?.[1];
    return quote ? address.slice(1, -1) : address;
  }

  getMarginTop(): number {
    return this.__getSide('margin-top', 'margin');
  }

  getMarginRight(): number {
    return this.__getSide('margin-right', 'margin');
  }

  getMarginBottom(): number {
    return this.__getSide('margin-bottom', 'margin');
  }

  getMarginLeft(): number {
    return this.__getSide('margin-left', 'margin');
  }

  getPaddingTop(): number {
    return this.__getSide('padding-top', 'padding');
  }

  getPaddingRight(): number {
    return this.__getSide('padding-right', 'padding');
  }

  getPaddingBottom(): number {
    return this.__getSide('padding-bottom', 'padding');
  }

  getPaddingLeft(): number {
    return this.__getSide('padding-left', 'padding');
  }

  getBorderTopWidth(): number {
    return this.__getSide('border-top-width', 'border-width');
  }

  getBorderRightWidth(): number {
    return this.__getSide('border-right-width', 'border-width');
  }

  getBorderBottomWidth(): number {
    return this.__getSide('border-bottom-width', 'border-width');
  }

  getBorderLeftWidth(): number {
    return this.__getSide('border-left-width', 'border-width');
  }

  /** The common width, or that of the first side that has one. */
  getBorderWidth(): number {
    // The order of the names is the order of preference.
    return this.__getSide(
      'border-width',
      'border-top-width',
      'border-right-width',
      'border-bottom-width',
      'border-left-width',
    );
  }

  private __getSide(...names: string[]): number {
    // The first name with a non-empty text wins. A side set to '0' still counts, since that text
    // is truthy, so it is not replaced by the common value.
    return toNumber(names.map((name) => this.getStyle(name)).find(Boolean));
  }

  /** Turns lengths in em into pixels; false when there is no font size to tell how many. */
  resolveEM(fontSize?: string | number | null): boolean {
    const absolute = this.getAbsoluteFontSize();
    this.__resolve('font-size', fontSize);
    // The style's own font size goes before the one passed in, unless it is missing or in em. A
    // false result means that neither size was usable, and then no length has been changed.
    return lengthProperties.every((name) => this.__resolve(name, absolute ?? fontSize));
  }

  /**
   * True means that the property is not, or no longer, in em.
   */
  private __resolve(name: string, fontSize?: string | number | null): boolean {
    const value = this.getStyle(name);
    if (!isValueInEM(value)) {
      return true;
    }
    if (!fontSize) {
      return false;
    }
    // With a font size of '10px', '2em' becomes '20px'.
    this.setStyle(name, `${toNumber(value) * toNumber(fontSize)}px`);
    return true;
  }

  override clone(): HyvCSSStyle {
    // The copy has its own map of values, so setting a property on it leaves this style alone. A
    // gradient object is shared between the two.
    return new HyvCSSStyle().merge(this);
  }

  /** The other style wins. */
  merge(other?: HyvCSSStyle | null): this {
    return this.__take(other, () => true);
  }

  /** The other style only fills gaps. */
  mergeUnder(other?: HyvCSSStyle | null): this {
    return this.__take(other, (name) => !this.getStyle(name));
  }

  /**
   * Copies only the names in copiedProperties. Empty values are passed over, so merging never
   * removes a property. Values were read when they were first set and are stored here without
   * being read again.
   */
  private __take(other: HyvCSSStyle | null | undefined, wanted: (name: string) => boolean): this {
    for (const name of other ? copiedProperties : []) {
      const value = other?.getStyle(name);
      if (value && wanted(name)) {
        this.setStyle(name, value);
      }
    }
    return this;
  }

  /** Text for the page, which has no use for the toolkit's own gradients. */
  toInlineStyle(names: string[]): string {
    return names
      .filter((name) => this.__values.has(name) && !(this.__values.get(name) instanceof HyvCSSGradient))
      .map((name) => {
        // Each entry ends in a semicolon and a space, as in 'width:5px; '. Names ending in 'color'
        // have their value converted for the page first.
        const value = String(this.__values.get(name));
        return `${name}:${name.endsWith('color') ? pageColor(value) : value}; `;
      })
      .join('');
  }

  override toString(): string {
    return this.toInlineStyle(copiedProperties);
  }

  isEmpty(): boolean {
    // Works because setting null deletes the entry instead of storing it.
    return this.__values.size === 0;
  }

  isTextAlignEnd(): boolean {
    const align = this.getStyle('text-align');
    // 'end' holds in either reading direction, while 'left' is the end only when the locale reads
    // from right to left.
    return align === 'end' || align === (isLocaleR2L() ? 'left' : 'right');
  }
}
