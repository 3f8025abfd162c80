import {
  type HyvContext,
  HyvCSSStyle,
  HyvLayoutUtils,
  HyvRectangle,
  HyvSimpleObjPeer,
  HyvText,
} from '../../../toolkit';
import { getGapSize } from './defaults';
import type { HyvLegend as Legend } from './legend';

/** A text in the room that was measured for it must not be shortened for a trace of a pixel. */
const TOLERANCE = 0.5;

/** Draws a title, or measures it; the height includes the gap below. */
export function _renderTitle(
  legend: Legend,
  title: string | null | undefined,
  rect: HyvRectangle,
  isSectionTitle: boolean,
): { width: number; height: number } {
  const options = legend.__getOptions();
  const style = isSectionTitle ? options.sectionTitleStyle : options.titleStyle;
  const text = title ? createText(legend, title, style) : null;
  if (!text?.truncateToSpace(legend, rect.w + TOLERANCE, rect.h + TOLERANCE)) {
    return { width: 0, height: 0 };
  }
  const box = text.getCachedDims();
  const width = Math.min(box?.w ?? 0, rect.w);
  if (!options.isLayout) {
    const side = isSectionTitle ? options.sectionTitleHalign : options.titleHalign;
    const isKnown = ['start', 'end', 'left', 'center', 'right'].includes(side ?? '');
    text.setX(rect.x);
    text.setY(rect.y);
    HyvLayoutUtils.alignTextStart(text);
    HyvLayoutUtils.align(rect, isKnown ? side : 'start', text, width);
    legend.addChild(text);
    if (text.isTruncated()) {
      legend.__getEventManager().associate(text, new HyvSimpleObjPeer(title));
    }
  }
  return { width, height: (box?.h ?? 0) + getGapSize(options, options.layout.titleGap) };
}

/** Where only one of them has room, the first row comes before the title. */
export function renderTitleAbove(
  legend: Legend,
  title: string | null | undefined,
  rect: HyvRectangle,
  isSectionTitle: boolean,
  rowHeight: number,
): { width: number; height: number } {
  const { height } = legend.__measure(() => _renderTitle(legend, title, rect, isSectionTitle));
  const hasRoom = height + rowHeight <= rect.h + TOLERANCE;
  return _renderTitle(legend, hasRoom ? title : null, rect, isSectionTitle);
}

function createText(legend: Legend, string: string, style?: string | null): HyvText {
  const text = new HyvText(legend.getContext(), string, 0, 0);
  text.setCSSStyle(style ? new HyvCSSStyle(style) : HyvCSSStyle.createDefaultTextStyle());
  return text;
}

export function _getRowHeight(legend: Legend): number {
  const { textStyle, layout } = legend.__getOptions();
  return Math.ceil(Math.max(measure(legend, 'Test', textStyle).h, layout.markerSize));
}

export function _getTextWidth(legend: Legend, text: string): number {
  return measure(legend, text, legend.__getOptions().textStyle).w;
}

/** A font size may depend on the page, so the text must stand on it. */
function measure(legend: Legend, string: string, style: string): HyvRectangle {
  const key = `${style} ${string}`;
  const known = legend.__measuredTexts.get(key);
  if (known) {
    return known;
  }
  const text = createText(legend, string, style);
  const stage = legend.getContext().getStage();
  stage.addChild(text);
  const box = text.getDimensions() ?? new HyvRectangle();
  stage.removeChild(text);
  legend.__measuredTexts.set(key, box);
  return box;
}

/** The label of an item, shortened to its room; null when nothing of it fits. */
export function _createLegendText(
  legend: Legend,
  context: HyvContext,
  rect: HyvRectangle,
  maxWidth: number,
  string: string,
  style: HyvCSSStyle,
): HyvText | null {
  const text = new HyvText(context, string, 0, 0);
  text.alignCenter();
  text.setCSSStyle(style);
  return text.truncateToSpace(legend, maxWidth + TOLERANCE, rect.h + TOLERANCE);
}
