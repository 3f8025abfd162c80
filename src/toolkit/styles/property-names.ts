import { HyvObj } from '../object-model';

/** The properties and values that a style gives names to. */
export class PropertyNames extends HyvObj {
  static readonly BACKGROUND_COLOR = 'background-color';
  static readonly BACKGROUND_IMAGE = 'background-image';
  static readonly BACKGROUND_REPEAT = 'background-repeat';
  static readonly BACKGROUND_POSITION = 'background-position';
  static readonly BORDER = 'border';
  static readonly BORDER_TOP = 'border-top';
  static readonly BORDER_BOTTOM = 'border-bottom';
  static readonly BORDER_LEFT = 'border-left';
  static readonly BORDER_RIGHT = 'border-right';
  static readonly BORDER_WIDTH = 'border-width';
  static readonly BORDER_TOP_WIDTH = 'border-top-width';
  static readonly BORDER_BOTTOM_WIDTH = 'border-bottom-width';
  static readonly BORDER_LEFT_WIDTH = 'border-left-width';
  static readonly BORDER_RIGHT_WIDTH = 'border-right-width';
  static readonly BORDER_COLOR = 'border-color';
  static readonly BORDER_TOP_COLOR = 'border-top-color';
  static readonly BORDER_BOTTOM_COLOR = 'border-bottom-color';
  static readonly BORDER_LEFT_COLOR = 'border-left-color';
  static readonly BORDER_RIGHT_COLOR = 'border-right-color';
  static readonly BORDER_RADIUS = 'border-radius';
  static readonly BORDER_TOP_LEFT_RADIUS = 'border-top-left-radius';
  static readonly BORDER_TOP_RIGHT_RADIUS = 'border-top-right-radius';
  static readonly BORDER_BOTTOM_RIGHT_RADIUS = 'border-bottom-right-radius';
  static readonly BORDER_BOTTOM_LEFT_RADIUS = 'border-bottom-left-radius';
  static readonly MARGIN = 'margin';
  static readonly MARGIN_TOP = 'margin-top';
  static readonly MARGIN_BOTTOM = 'margin-bottom';
  static readonly MARGIN_LEFT = 'margin-left';
  static readonly MARGIN_RIGHT = 'margin-right';
  static readonly PADDING = 'padding';
  static readonly PADDING_TOP = 'padding-top';
  static readonly PADDING_BOTTOM = 'padding-bottom';
  static readonly PADDING_LEFT = 'padding-left';
  static readonly PADDING_RIGHT = 'padding-right';
  static readonly COLOR = 'color';
  static readonly FONT_FAMILY = 'font-family';
  static readonly FONT_SIZE = 'font-size';
  static readonly FONT_STYLE = 'font-style';
  static readonly FONT_WEIGHT = 'font-weight';
  static readonly TEXT_DECORATION = 'text-decoration';
  static readonly TEXT_ALIGN = 'text-align';
  static readonly HEIGHT = 'height';
  static readonly WIDTH = 'width';
  /** How a border or an area is painted: "solid" or "gradient". */
  static readonly BORDER_TYPE = 'border-type';
  static readonly FILL_TYPE = 'fill-type';

  static readonly BORDER_BOX = 'border-box';
  static readonly CONTENT_BOX = 'content-box';
  static readonly NONE = 'none';
  static readonly NO_REPEAT = 'no-repeat';
  static readonly REPEAT = 'repeat';
  static readonly REPEAT_X = 'repeat-x';
  static readonly REPEAT_Y = 'repeat-y';
  static readonly AUTO = 'auto';
  static readonly AUTO_MARGIN = '8';
  static readonly DEFAULT_FONT_SIZE = '11';
  static readonly DOUBLE_QUOTE = '"';
  static readonly SINGLE_QUOTE = "'";
}

/** What copies take and the text form writes, in its order. */
export const copiedProperties = `background-color background-image background-repeat background-position
  border border-top border-bottom border-left border-right
  border-color border-top-color border-bottom-color border-left-color border-right-color
  border-width border-top-width border-bottom-width border-left-width border-right-width
  border-style border-top-style border-bottom-style border-left-style border-right-style
  border-radius border-top-left-radius border-top-right-radius border-bottom-right-radius
  border-bottom-left-radius box-sizing
  padding padding-top padding-bottom padding-left padding-right
  margin margin-top margin-bottom margin-left margin-right
  color font-family font-size font-style font-weight text-align text-decoration height width
  -sk-outer-color -sk-inner-color fill-type border-type`.split(/\s+/);

/** The properties that may be written in em. */
export const lengthProperties = `width height
  border-width border-top-width border-bottom-width border-left-width border-right-width
  margin margin-top margin-bottom margin-left margin-right
  padding padding-top padding-bottom padding-left padding-right`.split(/\s+/);
