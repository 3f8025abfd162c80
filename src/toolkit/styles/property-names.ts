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

const namedValues = 'border-box content-box none no-repeat repeat repeat-x repeat-y auto'.split(' ');

/** What applications find as constants of a style: `BORDER_TOP` is "border-top". */
export const constants = Object.fromEntries(
  [...copiedProperties, ...namedValues].map((name) => [name.toUpperCase().replace(/-/g, '_'), name]),
);
