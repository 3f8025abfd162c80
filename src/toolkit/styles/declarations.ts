/*
 * Stores style properties by name and reads the text of declarations into them. Inline text is
 * split into names and values, and each pair goes to the reader registered for its name, or is
 * stored unchanged when there is none. Readers normalise colours, widths and font sizes, and
 * spread shorthands over the sides; they all end in setStyle, the one place that writes to the
 * map. The table of readers is filled when the module loads and is shared by all styles.
 */
import { HyvObj } from '../object-model';
import { readText } from '../plain-values';
import { lookUp } from '../table';
import type { HyvCSSGradient } from './css-gradient';
import { parseCSSGradient, removeQuotes } from './gradient-text';
import { constants } from './property-names';
import {
  _getBorderRadius,
  _getBorderWidth,
  _toColorVal,
  isColorVal,
  parseBorderColorString,
  readBorder,
} from './text-values';

/** Only a font's size may be a number, and only a background a gradient. */
export type StyleValue<Name extends string> = Name extends 'font-size'
  ? string | number
  : Name extends 'background-image'
    ? string | HyvCSSGradient
    : string;

/**
 * Pixel sizes for the keywords; setFontSize appends the unit, so 'large' is stored as '18px'.
 */
const fontSizes: Record<string, number> = {
  'xx-small': 9,
  'x-small': 10,
  small: 13,
  medium: 16,
  large: 18,
  'x-large': 24,
  'xx-large': 32,
};

/** The properties of a style, and the ways in which their texts are read. */
export class Declarations extends HyvObj {
  static readonly AUTO_MARGIN = '8';
  static readonly DEFAULT_FONT_SIZE = '11';
  static readonly DOUBLE_QUOTE = '"';
  static readonly SINGLE_QUOTE = "'";
  static readonly SpFontSizeMap = fontSizes;

  /**
   * Holds no null or undefined, as setStyle deletes instead. A missing key is what marks a
   * property as unset.
   */
  protected readonly __values = new Map<string, unknown>();

  getStyle<Name extends string>(name: Name): StyleValue<Name> | null {
    // The cast is not checked at run time, so whoever sets a value must keep to the type for that
    // name.
    return (this.__values.get(name) as StyleValue<Name> | undefined) ?? null;
  }

  /** Stores the value as it is. */
  setStyle<Name extends string>(name: Name, value?: StyleValue<Name> | null): void {
    if (value === null || value === undefined) {
      this.__values.delete(name);
    } else {
      this.__values.set(name, value);
    }
  }

  /**
   * Stores the text unread, whereas setColorString checks that it is a colour.
   */
  setColor(name: string, value?: string | null): void {
    this.setStyle(name, value);
  }

  /** Adds declarations; a semicolon always ends one. */
  parseInlineStyle(text?: string | null): void {
    for (const declaration of readText(text)?.split(';') ?? []) {
      // Only the first colon divides, so later ones stay in the value: 'a:b:c' gives 'a' and
      // 'b:c'.
      const colon = declaration.indexOf(':');
      // Without a colon the index is -1, and slice(0, -1) would take most of the text for a name.
      // Raising it to 0 gives an empty name, which is skipped below.
      const name = declaration.slice(0, Math.max(colon, 0)).trim();
      const value = declaration.slice(colon + 1).trim();
      if (name && value) {
        this.setCSSStyle(name, value);
      }
    }
  }

  /** Reads the value as a declaration's; names that have no reader keep it as it is written. */
  setCSSStyle(name: string, value?: string | number | null): void {
    const read = readers.get(name);
    const text = readText(value);
    if (read && typeof text === 'string') {
      // The readers are plain functions in a map, so the style has to be passed as this.
      read.call(this, name, text);
    } else {
      this.setStyle(name, value as string);
    }
  }

  /** What is no colour leaves the earlier one. */
  setColorString(name: string, value: string): void {
    const color = _toColorVal(value) ?? (isColorVal(value) ? value : null);
    if (color) {
      this.setStyle(name, color);
    }
  }

  /**
   * For 'border-left' the parts go to 'border-left-color' and 'border-left-width'. A part that the
   * text lacks leaves the earlier value in place.
   */
  setBorderSide(name: string, value: string): void {
    const { color, width } = readBorder(value);
    if (color) {
      this.setStyle(`${name}-color`, color);
    }
    if (width) {
      this.setStyle(`${name}-width`, width);
    }
  }

  setBorderShorthand(_name: string, value: string): void {
    const { color, width } = readBorder(value);
    if (color) {
      // A list of one makes this the common colour and clears the colours of the sides.
      this.__setSides('border-color', [color]);
    }
    if (width) {
      this.__setSides('border-width', [width]);
    }
  }

  setBorderColorShorthand(name: string, value: string): void {
    this.__setSides(name, parseBorderColorString(name, value));
  }

  setBorderWidthShorthand(name: string, value: string): void {
    this.__setSides(name, value.split(' ').map(_getBorderWidth));
  }

  setPaddingShorthand(name: string, value: string): void {
    this.__setSides(name, value.split(' '));
  }

  /**
   * Margins are later read as numbers, so 'auto' is replaced by a fixed one: '0 auto' sets top and
   * bottom to '0', right and left to '8'.
   */
  setMarginShorthand(name: string, value: string): void {
    const widths = value.split(' ');
    this.__setSides(
      name,
      widths.map((width) => (width === 'auto' ? Declarations.AUTO_MARGIN : width)),
    );
  }

  /** One value replaces those of the sides; several leave an earlier single one, which the sides then hide. */
  private __setSides(name: string, values: string[]): void {
    // Missing values are taken from the side they mirror: '1px 2px' gives top and bottom 1px,
    // right and left 2px. With three values, left follows right.
    const [top, right = top, bottom = top, left = right] = values;
    if (values.length === 1) {
      this.setStyle(name, top);
    }
    // An empty list or one of more than four changes nothing.
    if (values.length >= 1 && values.length <= 4) {
      const sides = { top, right, bottom, left };
      for (const [side, value] of Object.entries(sides)) {
        // The side goes in at the first hyphen for borders, so 'border-width' becomes
        // 'border-top-width', but at the end for others, as in 'margin-top'.
        const sideName = name.startsWith('border') ? name.replace('-', `-${side}-`) : `${name}-${side}`;
        this.setStyle(sideName, values.length === 1 ? null : value);
      }
    }
  }

  /** One radius, or one for each axis when a slash divides them. */
  setBorderRadius(name: string, value: string): void {
    const [x, y, ...more] = value.split('/').map((part) => part.trim());
    // '5px / 3px' has one radius for each axis and keeps both. With several vertical radii or a
    // second slash, only the first horizontal radius is kept.
    const single = y !== undefined && !more.length && !y.includes(' ');
    const radius = _getBorderRadius(x.split(' ', 1)[0]);
    this.setStyle(name, single ? `${radius} ${_getBorderRadius(y)}` : radius);
    // Clears the single corners, so that no earlier value remains beside the new common one.
    for (const corner of ['top-left', 'top-right', 'bottom-right', 'bottom-left']) {
      this.setStyle(`border-${corner}-radius`, null);
    }
  }

  setBackgroundRepeat(name: string, value: string): void {
    const text = value.toLowerCase();
    const [x, y, ...more] = text.split(' ');
    // Shortens a repeated word, so 'repeat repeat' becomes 'repeat'. A single word has no second
    // part to match and reaches the last branch, which stores it in lower case.
    if (x === y && !more.length) {
      this.setStyle(name, x);
    } else if (text === 'repeat no-repeat') {
      this.setStyle(name, 'repeat-x');
    } else {
      this.setStyle(name, text === 'no-repeat repeat' ? 'repeat-y' : text);
    }
  }

  setFontFamily(value: string): void {
    this.setStyle('font-family', value);
  }

  setFontSize(value: string | number): void {
    const text = String(value).trim();
    const named = lookUp(fontSizes, text);
    // Text that starts with a number is kept with its unit, or without one: '2em' stays '2em' and
    // 12 becomes '12'. An unknown word falls back to '11px'.
    const isSize = named === undefined && !Number.isNaN(Number.parseFloat(text));
    this.setStyle('font-size', isSize ? text : `${named ?? Declarations.DEFAULT_FONT_SIZE}px`);
  }
}

// Puts the constants on the class itself, from which subclasses inherit them as statics.
Object.assign(Declarations, constants);

function readBackgroundImage(this: Declarations, _name: string, value: string): void {
  // Text that is no gradient is stored whole, including any url wrapping, which getBackgroundImage
  // removes on reading.
  this.setStyle('background-image', parseCSSGradient(value) ?? value);
}

/** Old web views know gradients as filters. */
function readFilter(this: Declarations, name: string, value: string): void {
  const gradient = parseCSSGradient(removeQuotes(value, '"'));
  if (gradient) {
    // The gradient takes the place of any earlier background image, and the filter itself is not
    // stored.
    this.setStyle('background-image', gradient);
  } else {
    this.setStyle(name, value);
  }
}

type Reader = (this: Declarations, name: string, value: string) => void;

const { prototype: style } = Declarations;
/**
 * Holds the functions of this class, so a subclass that overrides one of these methods does not
 * change how text is read. Names must match exactly.
 */
const readers = new Map<string, Reader>([
  ['background-color', style.setColorString],
  ['background-image', readBackgroundImage],
  ['background-repeat', style.setBackgroundRepeat],
  ['border', style.setBorderShorthand],
  ['border-bottom', style.setBorderSide],
  ['border-bottom-color', style.setColorString],
  ['border-color', style.setBorderColorShorthand],
  ['border-left', style.setBorderSide],
  ['border-left-color', style.setColorString],
  ['border-radius', style.setBorderRadius],
  ['border-right', style.setBorderSide],
  ['border-right-color', style.setColorString],
  ['border-top', style.setBorderSide],
  ['border-top-color', style.setColorString],
  ['border-width', style.setBorderWidthShorthand],
  ['color', style.setColorString],
  ['filter', readFilter],
  ['-ms-filter', readFilter],
  ['font-size', readFontSize],
  ['margin', style.setMarginShorthand],
  ['padding', style.setPaddingShorthand],
]);

function readFontSize(this: Declarations, _name: string, value: string): void {
  // Called on the style itself, so an override of setFontSize does take effect here.
  this.setFontSize(value);
}
