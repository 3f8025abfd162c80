/*
 * Looks up default styles by tag, by skin key or by class name. The tables are built from the skin
 * tables on first use, unless setTagSkinKeyMap has filled them before that, and are then kept for
 * the life of the module. Lookups hand out the shared style objects themselves, so a caller that
 * wants to change one should take copies through cloneStyles. The functions for disabled styles
 * work differently and make a new object at each call.
 */
import {
  DEFAULT_FONT_COLOR,
  DEFAULT_FONT_FAMILY,
  getReadingSide,
  HyvCSSStyle,
  isLocaleR2L,
} from '../../../toolkit';
import { disabledButton, disabledLink, disabledPlainLink, skins } from './skin-tables';

export const DEFAULT_FONT_SIZE = HyvCSSStyle.DEFAULT_FONT_SIZE;
export { DEFAULT_FONT_COLOR, DEFAULT_FONT_FAMILY, isLocaleR2L };

/**
 * This name and the next lead to the same style in getTOVKStretchWidthStyle.
 */
export const TOVKStretchWidth_STYLE_CLASS = 'TOVKStretchWidth';
export const TOVKAuxiliaryStretchWidth_STYLE_CLASS = 'TOVKAuxiliaryStretchWidth';
export const TOVKHVNodeTitleLabelStyle_STYLE_CLASS = 'TOVKHVNodeTitleLabelStyle';
export const TOVKHVNodeSubtitleLabelStyle_STYLE_CLASS = 'TOVKHVNodeSubtitleLabelStyle';
export const TOVKHVNodeLabelStyle_STYLE_CLASS = 'TOVKHVNodeLabelStyle';
export const TOVKHVPanelCardLabelStyle_STYLE_CLASS = 'TOVKHVPanelCardLabelStyle';
export const TOVKHVNodeTitleLabelStyle75_STYLE_CLASS = 'TOVKHVNodeTitleLabelStyle75';
export const TOVKHVNodeSubtitleLabelStyle75_STYLE_CLASS = 'TOVKHVNodeSubtitleLabelStyle75';
export const TOVKHVNodeLabelStyle75_STYLE_CLASS = 'TOVKHVNodeLabelStyle75';
export const TOVKHVPanelCardLabelStyle75_STYLE_CLASS = 'TOVKHVPanelCardLabelStyle75';
export const TOVKHVNodeTitleLabelStyle50_STYLE_CLASS = 'TOVKHVNodeTitleLabelStyle50';
export const TOVKHVNodeSubtitleLabelStyle50_STYLE_CLASS = 'TOVKHVNodeSubtitleLabelStyle50';
export const TOVKHVNodeLabelStyle50_STYLE_CLASS = 'TOVKHVNodeLabelStyle50';
/**
 * The single name for size 25. A title name with 25 at its end would be found as the title name
 * without a size.
 */
export const TOVKHVNodeLabelStyle25_STYLE_CLASS = 'TOVKHVNodeLabelStyle25';

/** The names with a size first, since each holds a name without one. */
const labelClasses = [
  TOVKHVNodeTitleLabelStyle75_STYLE_CLASS,
  TOVKHVNodeSubtitleLabelStyle75_STYLE_CLASS,
  TOVKHVNodeLabelStyle75_STYLE_CLASS,
  TOVKHVPanelCardLabelStyle75_STYLE_CLASS,
  TOVKHVNodeTitleLabelStyle50_STYLE_CLASS,
  TOVKHVNodeSubtitleLabelStyle50_STYLE_CLASS,
  TOVKHVNodeLabelStyle50_STYLE_CLASS,
  TOVKHVNodeLabelStyle25_STYLE_CLASS,
  TOVKHVNodeTitleLabelStyle_STYLE_CLASS,
  TOVKHVNodeSubtitleLabelStyle_STYLE_CLASS,
  TOVKHVNodeLabelStyle_STYLE_CLASS,
  TOVKHVPanelCardLabelStyle_STYLE_CLASS,
];

/**
 * Entries with a missing or empty name or value are passed over by readEntries.
 */
interface Entry {
  name?: string | null;
  value?: string | null;
}

// Made on first use, and shared from then on.
let tags: Map<string, string[]> | undefined;
/**
 * One map for the keys of all tags; its style objects are shared among callers.
 */
let styles: Map<string, HyvCSSStyle> | undefined;
let panelCard: HyvCSSStyle[] | undefined;
let stretchWidth: HyvCSSStyle | undefined;

export function getDefaultTextStyle(): HyvCSSStyle {
  return HyvCSSStyle.createDefaultTextStyle();
}

export function getTagSkinKeyMap(): Map<string, string[]> {
  // Keys keep the order of the skin table, and those with a null style are listed as well.
  tags ??= new Map(Object.entries(skins).map(([tag, keys]) => [tag, Object.keys(keys)]));
  return tags;
}

export function getStyleMap(): Map<string, HyvCSSStyle> {
  // Null styles are left out, so getStyleClass answers null for their keys.
  styles ??= new Map(
    Object.values(skins)
      .flatMap((keys) => Object.entries(keys))
      .flatMap(([key, text]) => (text === null ? [] : [[key, new HyvCSSStyle(text)]])),
  );
  return styles;
}

/** A table that is in use stays. */
export function setTagSkinKeyMap(tagEntries?: Entry[] | null, styleEntries?: Entry[] | null): void {
  // The first table wins, whether given here or built by a getter, so this has to run before the
  // first lookup. Given entries stand in place of the defaults and are not merged with them. An
  // empty or missing list leaves the defaults possible.
  if (styleEntries?.length) {
    styles ??= readEntries(styleEntries, (text) => new HyvCSSStyle(text));
  }
  if (tagEntries?.length) {
    // Keys are parted at commas without trimming: "a, b" gives "a" and " b", and the second would
    // not be found as "b".
    tags ??= readEntries(tagEntries, (text) => text.split(','));
  }
}

/**
 * If a name comes twice, the later entry wins.
 */
function readEntries<Value>(entries: Entry[], read: (text: string) => Value): Map<string, Value> {
  const table = new Map<string, Value>();
  for (const { name, value } of entries) {
    if (name && value) {
      table.set(name, read(value));
    }
  }
  return table;
}

/** One style for each skin key of the tag. */
export function getDefaultCSSStyle(tag?: string | null): HyvCSSStyle[] {
  // This tag has no keys in the skin table; its style is built in code. The same list is returned
  // at each call.
  if (tag === 'pc') {
    panelCard ??= [createPanelCardStyle()];
    return panelCard;
  }
  // A missing or unknown tag gives an empty list.
  const keys = (tag && getTagSkinKeyMap().get(tag)) || [];
  // Keys without a style get a new empty one, so the list stays in step with the keys: "plm" has
  // three keys, the last with null, and still gives three styles.
  return keys.map((key) => getStyleClass(key) ?? new HyvCSSStyle());
}

function createPanelCardStyle(): HyvCSSStyle {
  const style = new HyvCSSStyle();
  style.setStyle('font-family', DEFAULT_FONT_FAMILY);
  style.setStyle('font-weight', 'bold');
  style.setStyle('font-size', '20');
  style.setStyle('color', '#5A6A7A');
  style.setStyle('padding', '4');
  style.setStyle('fill-type', 'gradient');
  style.setStyle('border-type', 'gradient');
  style.setStyle('background-color', '#E0EAEB');
  style.setStyle('border-width', '1');
  style.setStyle('border-color', '#98ABBC');
  return style;
}

/**
 * Keeps the given list itself, not a copy, and unlike setTagSkinKeyMap replaces one that is
 * already in use.
 */
export function setPanelCardDefault(list: HyvCSSStyle[]): void {
  panelCard = list;
}

/**
 * Null stands for a missing key as well as for one without a style.
 */
export function getStyleClass(key?: string | null): HyvCSSStyle | null {
  return (key && getStyleMap().get(key)) || null;
}

/** The style of the first label class that the text holds. */
export function getPLAMLabelStyle(classes?: string | null): HyvCSSStyle | null {
  // The default skin table has none of the label classes, so this gives null until
  // setTagSkinKeyMap has brought styles for them. The match is by part of the text, so other class
  // names may stand around the label class.
  return getStyleClass(labelClasses.find((name) => classes?.includes(name)));
}

export function getTOVKStretchWidthStyle(name?: string | null): HyvCSSStyle | null {
  // The whole name has to match; a list of several classes gives null.
  if (name !== TOVKStretchWidth_STYLE_CLASS && name !== TOVKAuxiliaryStretchWidth_STYLE_CLASS) {
    return null;
  }
  stretchWidth ??= new HyvCSSStyle('width:100%');
  return stretchWidth;
}

/**
 * A missing list becomes an empty one. The copies can be changed without touching the shared
 * tables.
 */
export function cloneStyles(list?: HyvCSSStyle[] | null): HyvCSSStyle[] {
  return (list ?? []).map((style) => style.clone());
}

export function _getTextAlignAttr(end = false): string {
  return `text-align:${getReadingSide(end)}`;
}

export function getBackgroundPositionAttr(): string {
  return `background-position:${getReadingSide(false)} bottom`;
}

/**
 * Here and below, a new style is made at each call, so changing one has no effect on the tables or
 * on other callers.
 */
export const getDefaultButtonDisabledStyle = () => new HyvCSSStyle(disabledButton);
export const getDefaultCommandButtonDisabledStyle = () => new HyvCSSStyle(disabledButton);
export const getDefaultGoButtonDisabledStyle = () => new HyvCSSStyle(disabledButton);
export const getDefaultLinkDisabledStyle = () => new HyvCSSStyle(disabledLink);
export const getDefaultCommandLinkDisabledStyle = () => new HyvCSSStyle(disabledPlainLink);
export const getDefaultCommandImageLinkDisabledStyle = () => new HyvCSSStyle(disabledLink);
export const getDefaultGoLinkDisabledStyle = () => new HyvCSSStyle(disabledPlainLink);
