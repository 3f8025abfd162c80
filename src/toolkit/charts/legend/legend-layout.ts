import { HyvRect, HyvRectangle, HyvSolidFill, HyvSolidStroke, isLocaleR2L } from '../../../toolkit';
import { getGapSize } from './defaults';
import type { HyvLegend as Legend } from './legend';
import { _renderSection } from './legend-section';
import { _getRowHeight, renderTitleAbove } from './legend-texts';
import type { LegendSection } from './records';
import { shareSpace } from './share-space';

/** Draws the legend into the rectangle, or measures it, and leaves the size of its content there. */
export function render(legend: Legend, rect: HyvRectangle): void {
  const options = legend.__getOptions();
  const data = legend.__getData();
  if (!options.isLayout) {
    const gapWidth = getGapSize(options, options.layout.outerGapWidth);
    const gapHeight = getGapSize(options, options.layout.outerGapHeight);
    // An empty legend asks for its gaps alone.
    if (rect.w === 2 * gapWidth) {
      return;
    }
    _renderBackground(legend, rect);
    rect.x += gapWidth;
    rect.y += gapHeight;
    rect.w = Math.max(rect.w - 2 * gapWidth, 0);
    rect.h = Math.max(rect.h - 2 * gapHeight, 0);
  }
  const rowHeight = _getRowHeight(legend);
  const title = renderTitleAbove(legend, data.title, rect, false, rowHeight);
  rect.y += title.height;
  rect.h = Math.max(rect.h - title.height, 0);
  if (options.orientation === 'vertical') {
    _renderVerticalSections(legend, rect, rowHeight, title.width, options.scrolling === 'asNeeded');
  } else {
    _renderHorizontalSections(legend, rect, rowHeight);
  }
  rect.w = Math.max(rect.w, title.width);
  rect.h += title.height;
}

export function _renderBackground(legend: Legend, { x, y, w, h }: HyvRectangle): void {
  const { backgroundColor, borderColor, hideAndShowBehavior } = legend.__getOptions();
  // Chrome moves a touch on a label towards the next sample. Where it misses that, the legend still hears it.
  const unseen = hideAndShowBehavior === 'none' ? null : new HyvSolidFill('#000000', 0.001);
  if (backgroundColor || borderColor || unseen) {
    const background = new HyvRect(legend.getContext(), x, y, w, h);
    background.setFill(backgroundColor ? new HyvSolidFill(backgroundColor) : unseen);
    if (borderColor) {
      background.setStroke(new HyvSolidStroke(borderColor));
      background.setPixelHinting(true);
    }
    legend.addChildAt(background, 0);
  }
}

/** A section comes before its own sections. */
export function _getLegendSections(section: LegendSection, list: LegendSection[]): void {
  list.push(section);
  for (const inner of section.sections ?? []) {
    _getLegendSections(inner, list);
  }
}

function listSections(legend: Legend): LegendSection[] {
  const list: LegendSection[] = [];
  for (const section of legend.__getData().sections ?? []) {
    _getLegendSections(section, list);
  }
  return list;
}

function getSectionGap(legend: Legend): number {
  const options = legend.__getOptions();
  return getGapSize(options, options.layout.sectionGap);
}

export function _renderVerticalSections(
  legend: Legend,
  rect: HyvRectangle,
  rowHeight: number,
  titleWidth: number,
  scrollFlag: boolean,
): void {
  const heights = _calcSectionSpaces(legend, rect, rowHeight, scrollFlag);
  if (legend.__getOptions().isLayout) {
    return;
  }
  const width = Math.max(rect.w, titleWidth);
  let y = rect.y;
  listSections(legend).forEach((section, index) => {
    const place = new HyvRectangle(rect.x, y, width, heights[index]);
    _renderSection(legend, section, index, place, rowHeight, scrollFlag);
    y += place.h + (section.items ? getSectionGap(legend) : 0);
  });
}

/** Answers the height for each section, and leaves what all of them take in the rectangle. */
export function _calcSectionSpaces(
  legend: Legend,
  rect: HyvRectangle,
  rowHeight: number,
  scrollFlag: boolean,
): number[] {
  const sections = listSections(legend);
  const gaps = getSectionGap(legend) * Math.max(sections.length - 1, 0);
  const space = Math.max(rect.h - gaps, 0);
  const measure = (heights: number[]) =>
    legend.__measure(() =>
      sections.map((section, index) => {
        const size = new HyvRectangle(rect.x, rect.y, rect.w, heights[index]);
        _renderSection(legend, section, index, size, rowHeight, scrollFlag);
        return size;
      }),
    );
  const needs = measure(sections.map(() => space)).map(({ h }) => h);
  const heights = shareSpace(needs, space);
  const sizes = measure(heights);
  rect.w = Math.max(0, ...sizes.map(({ w }) => w));
  rect.h = sizes.reduce((sum, { h }) => sum + h, gaps);
  return heights;
}

export function _renderHorizontalSections(legend: Legend, rect: HyvRectangle, rowHeight: number): void {
  const sections = listSections(legend);
  const gap = getSectionGap(legend);
  const { widths, isShared } = getSectionWidths(legend, sections, rect, rowHeight);
  const isFromRight = isLocaleR2L();
  let heading = 0;
  let belowHeading = 0;
  let taken = 0;
  /** What the sections so far have left of their widths. */
  let spare = 0;
  let width = 0;
  let height = 0;
  sections.forEach((section, index) => {
    const isHeading = !section.items;
    const top = belowHeading && !isHeading ? heading : 0;
    const room = isHeading ? Math.max(rect.w - taken, 0) : widths[index] + spare;
    const x = isFromRight ? rect.x + rect.w - taken - room : rect.x + taken;
    const place = new HyvRectangle(x, rect.y + top, room, Math.max(rect.h - top, 0));
    _renderSection(legend, section, index, place, rowHeight, false);
    width = Math.max(width, taken + place.w);
    height = Math.max(height, top + place.h);
    if (isHeading) {
      heading = place.h;
      belowHeading = section.sections?.length ?? 0;
    } else {
      belowHeading = Math.max(belowHeading - 1, 0);
      taken += place.w + gap;
      spare = room - place.w;
    }
  });
  // In less than this the sections would share anew, and break into other rows than were measured.
  rect.w = isShared ? rect.w : width;
  rect.h = height;
}

/** Each section gets what it needs when there is room for all in one row; else the items share the width. */
function getSectionWidths(
  legend: Legend,
  sections: LegendSection[],
  rect: HyvRectangle,
  rowHeight: number,
): { widths: number[]; isShared: boolean } {
  const counts = sections.map(({ items }) => items?.length ?? 0);
  const gaps = getSectionGap(legend) * Math.max(sections.filter(({ items }) => items).length - 1, 0);
  const total = counts.reduce((sum, count) => sum + count, 0);
  const space = Math.max(rect.w - gaps, 0);
  const needs = legend.__measure(() =>
    sections.map((section, index) => {
      const size = new HyvRectangle(0, 0, Number.MAX_SAFE_INTEGER, rect.h);
      _renderSection(legend, section, index, size, rowHeight, false);
      return section.items ? size.w : 0;
    }),
  );
  if (needs.reduce((sum, need) => sum + need, 0) <= space + 0.5) {
    return { widths: needs, isShared: false };
  }
  return {
    widths: counts.map((count) => Math.round((count / total) * space)),
    isShared: counts.filter(Boolean).length > 1,
  };
}
