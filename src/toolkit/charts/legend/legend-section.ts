import { type HyvContext, HyvObj, HyvRectangle, isLocaleR2L } from '../../../toolkit';
import type * as scrolling from '../../interaction/scrolling';
import { getGapSize } from './defaults';
import type { HyvLegend as Legend } from './legend';
import { _calcSectionSpace } from './legend-grid';
import { drawItems } from './legend-items';
import { HyvLegendObjPeer } from './legend-peer';
import { renderTitleAbove } from './legend-texts';
import type { LegendSection } from './records';

/** Draws a section at the start of the rectangle, or measures it, and leaves its size there. */
export function _renderSection(
  legend: Legend,
  section: LegendSection,
  sectionIndex: number,
  rect: HyvRectangle,
  rowHeight: number,
  scrollFlag: boolean,
): void {
  const options = legend.__getOptions();
  const { items } = section;
  const title = renderTitleAbove(legend, section.title, rect, true, items?.length ? rowHeight : 0);
  if (!items) {
    rect.w = title.width;
    rect.h = title.height;
    return;
  }
  const room = new HyvRectangle(rect.x, rect.y + title.height, rect.w, Math.max(rect.h - title.height, 0));
  const grid = _calcSectionSpace(legend, room, rowHeight, items, scrollFlag);
  const rowGap = getGapSize(options, options.layout.rowGap);
  const columnGap = getGapSize(options, options.layout.columnGap);
  const contentHeight = Math.max(grid.numRows * (rowHeight + rowGap) - rowGap, 0);
  const width = Math.max(grid.width * grid.numCols + columnGap * (grid.numCols - 1), 0);
  const height = Math.min(room.h, contentHeight);
  if (!options.isLayout && grid.numRows) {
    if (isLocaleR2L()) {
      room.x += room.w - width;
    }
    room.w = width;
    room.h = height;
    // Half a pixel may be missing from what was measured.
    if (scrollFlag && contentHeight > height + 0.5) {
      const context = legend.getContext();
      const handle = _createHandle(legend, context, room, sectionIndex);
      const viewport = _createScrollableLegend(legend, context, room, handle, contentHeight, items.length);
      drawItems(legend, handle, items, room, grid, rowHeight).forEach((peer, row) => {
        if (peer instanceof HyvLegendObjPeer) {
          viewport.__registerObject(peer, row);
        }
      });
    } else {
      drawItems(legend, legend, items, room, grid, rowHeight);
    }
  }
  rect.w = Math.max(width, title.width);
  rect.h = height + title.height;
}

export function _createHandle(
  legend: Legend,
  context: HyvContext,
  { x, y, w, h }: HyvRectangle,
  sectionIndex: number,
): scrolling.HyvHandle {
  // Its script loads with the first legend that scrolls.
  const { HyvHandle } = HyvObj.owner as typeof scrolling;
  const clipId = `${legend.getId()}_${sectionIndex}`;
  const bounds = [x, y, x + w, y + h];
  const handle = new HyvHandle(context, 'legendHandler', bounds, new HyvRectangle(x, y, w, h), clipId);
  legend.addChild(handle);
  return handle;
}

export function _createScrollableLegend(
  legend: Legend,
  context: HyvContext,
  { x, y, w, h }: HyvRectangle,
  container: scrolling.HyvHandle,
  contentHeight: number,
  itemCount: number,
): scrolling.HyvScrollableLegend {
  const { HyvScrollableLegend } = HyvObj.owner as typeof scrolling;
  const viewport = new HyvScrollableLegend(context, x, y, w, h, contentHeight, container, itemCount);
  legend.addChild(viewport);
  container.render();
  legend.__registerScrollableSection(viewport);
  return viewport;
}
