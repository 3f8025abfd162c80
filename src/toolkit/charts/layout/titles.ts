/*
 * Draws the texts around a chart: title and subtitle at the top, an optional separator below them,
 * the footnote at the bottom, or one centred text in place of a plot. renderTitles changes the
 * rectangle it is given, first by the outer gaps, then by each part in turn, so later parts see
 * only what is left. The texts come from one helper that may answer null, and a missing text takes
 * no height.
 */
import {
  type HyvContainer,
  HyvCSSStyle,
  HyvLayoutUtils,
  HyvLine,
  HyvRectangle,
  HyvSolidStroke,
  type HyvText,
  isLocaleR2L,
} from '../../../toolkit';
import { HyvChartTextUtils } from '../../axis';
import type { HyvChart as Chart } from '../chart';
import { getGapSize } from '../defaults';
import { getText } from '../rules/texts';

/**
 * Puts title, subtitle and footnote to the edges, and takes their room away from the space. Answers how much is free
 * above what is left.
 */
export function renderTitles(chart: Chart, container: HyvContainer, space: HyvRectangle): number {
  const { layout, titleSeparator } = chart.getOptions();
  // A gap may take at most half the space on each side: with a gap of 8 and a width of 10 it
  // becomes 5, and the width ends at 0 instead of -6.
  const gapWidth = Math.min(getGapSize(chart, layout.outerGapWidth), space.w / 2);
  const gapHeight = Math.min(getGapSize(chart, layout.outerGapHeight), space.h / 2);
  space.x += gapWidth;
  space.w -= 2 * gapWidth;
  space.y += gapHeight;
  space.h -= 2 * gapHeight;
  const { title } = chart.getData();
  let free = space.y;
  if (title || chart.getData().subtitle) {
    const block = renderTitleBlock(chart, container, space);
    takeTop(space, block.height);
    free = block.gap;
  }
  if (title && titleSeparator.rendered) {
    renderSeparator(chart, container, space);
  }
  renderFootnote(chart, container, space);
  return free;
}

function takeTop(space: HyvRectangle, height: number): void {
  // Capped at the remaining height, so that the height can't turn negative and y stops at the
  // lower edge.
  const taken = Math.min(height, space.h);
  space.y += taken;
  space.h -= taken;
}

/** Answers the height that title and subtitle take, and what of it is free below them. */
function renderTitleBlock(
  chart: Chart,
  container: HyvContainer,
  space: HyvRectangle,
): { height: number; gap: number } {
  const { layout, title: options, subtitle: subtitleOptions, titleSeparator } = chart.getOptions();
  const data = chart.getData();
  const title = createText(chart, container, data.title, options.style, space);
  const titleSize = title?.getDimensions();
  const gap = getGapSize(chart, titleSeparator.rendered ? layout.titleSeparatorGap : layout.titlePlotAreaGap);
  const used = titleSize ? titleSize.h + gap : 0;
  const below = new HyvRectangle(space.x, space.y + used, space.w, space.h - used);
  const between = getGapSize(chart, layout.titleSubtitleGapWidth);
  const beside = titleSize ? titleSize.w + between : 0;
  const subtitle = createText(chart, container, data.subtitle, subtitleOptions.style, below);
  const subtitleSize = subtitle?.getDimensions();
  if (!subtitle || !subtitleSize) {
    HyvLayoutUtils.align(space, options.hAlign, title, titleSize?.w ?? 0);
    return { height: used, gap };
  }
  // The subtitle goes below the title when it was cut even at full width, or when both with their
  // gap exceed one row, say 120 + 10 + 90 in a width of 200. Both then stand at the start,
  // whatever hAlign asks.
  if (!title || !titleSize || subtitle.isTruncated() || beside + subtitleSize.w > space.w) {
    HyvLayoutUtils.align(space, 'start', title, titleSize?.w ?? 0);
    HyvLayoutUtils.align(space, 'start', subtitle, subtitleSize.w);
    // A title of 20 with a gap of 6 and a subtitle of 14 below it take 40, with nothing free
    // underneath; a subtitle alone takes 14 + 6.
    const below = title ? 0 : gap;
    return { height: used + subtitleSize.h + below, gap: below };
  }
  subtitle.setY(space.y + titleSize.h - subtitleSize.h);
  HyvLayoutUtils.align(space, options.hAlign, title, beside + subtitleSize.w);
  const start = title.getX();
  // The title was aligned with the width of the whole row, so its x is the row's left edge; from
  // right to left the subtitle takes that edge and the title follows it.
  if (isLocaleR2L()) {
    subtitle.setX(start);
    title.setX(start + subtitleSize.w + between);
  } else {
    subtitle.setX(start + beside);
  }
  return { height: used, gap };
}

/** A text at the top left of the space, shortened where it has to be. */
function createText(
  chart: Chart,
  container: HyvContainer,
  content: string | null | undefined,
  style: string,
  { x, y, w, h }: HyvRectangle,
): HyvText | null {
  if (!content) {
    return null;
  }
  const css = new HyvCSSStyle(style);
  const text = HyvChartTextUtils.createText(chart.getEventManager(), container, content, css, x, y, w, h);
  if (text) {
    HyvLayoutUtils.alignTextStart(text);
    text.setAriaProperty('hidden', null);
  }
  return text ?? null;
}

function renderSeparator(chart: Chart, container: HyvContainer, space: HyvRectangle): void {
  const { layout, titleSeparator } = chart.getOptions();
  [titleSeparator.upperColor, titleSeparator.lowerColor].forEach((color, index) => {
    const y = space.y + index;
    const line = new HyvLine(chart.getContext(), space.x, y, space.x + space.w, y);
    line.setStroke(new HyvSolidStroke(color));
    line.setPixelHinting(true);
    container.addChild(line);
  });
  // The 2 is for the two lines, which lie on y and y + 1.
  takeTop(space, 2 + getGapSize(chart, layout.titlePlotAreaGap));
}

function renderFootnote(chart: Chart, container: HyvContainer, space: HyvRectangle): void {
  const { footnote: options, layout } = chart.getOptions();
  const footnote = createText(chart, container, chart.getData().footnote, options.style, space);
  const size = footnote?.getDimensions();
  if (footnote && size) {
    footnote.setY(space.y + space.h - size.h);
    HyvLayoutUtils.align(space, options.hAlign, footnote, size.w);
    // Only the height shrinks, since the footnote takes its room from the bottom.
    space.h = Math.max(space.h - size.h - getGapSize(chart, layout.footnoteGap), 0);
  }
}

const EMPTY_TEXT_GAP_WIDTH = 2;
const EMPTY_TEXT_GAP_HEIGHT = 1;

export function renderEmptyText(chart: Chart, container: HyvContainer, space: HyvRectangle): void {
  const options = chart.getOptions();
  // This room starts in the middle of the space because the text is centred on that point below;
  // its width and height still span the whole space less the margins.
  const room = new HyvRectangle(
    space.x + space.w / 2,
    space.y + space.h / 2,
    space.w - 2 * EMPTY_TEXT_GAP_WIDTH,
    space.h - 2 * EMPTY_TEXT_GAP_HEIGHT,
  );
  const content = options.chart.emptyText || getText(chart, 'EMPTY_TEXT');
  const text = createText(chart, container, content, options.title.style, room);
  text?.alignMiddle();
  text?.alignCenter();
}
