import {
  type HyvContainer,
  HyvCSSStyle,
  HyvLayoutUtils,
  HyvLine,
  type HyvRectangle,
  isLocaleR2L,
} from '../../../toolkit';
import { getGapSize } from './defaults';
import type { HyvLegend as Legend } from './legend';
import { type Grid, getLabelWidth } from './legend-grid';
import { HyvLegendObjPeer, hasId } from './legend-peer';
import { _createLegendMarker } from './legend-sample';
import { _createLegendText } from './legend-texts';
import type { LegendItem } from './records';

type Peer = ReturnType<typeof HyvLegendObjPeer.associate>;

/** Draws a section's items column by column, from the side where the page's lines begin. */
export function drawItems(
  legend: Legend,
  container: HyvContainer,
  items: LegendItem[],
  rect: HyvRectangle,
  grid: Grid,
  rowHeight: number,
): Peer[] {
  const options = legend.__getOptions();
  const { markerSize, markerGap, columnGap, rowGap } = options.layout;
  const [start, direction] = isLocaleR2L() ? [rect.x + rect.w, -1] : [rect.x, 1];
  const sampleWidth = markerSize + getGapSize(options, markerGap);
  const labelSpace = Math.max(grid.width - sampleWidth, 0);
  const gap = getGapSize(options, columnGap);
  const style = new HyvCSSStyle(options.textStyle);

  if (grid.numRows === 1) {
    // In a single row, long labels take what short ones leave.
    let spare = items.reduce((sum, item) => sum + Math.max(labelSpace - getLabelWidth(legend, item), 0), 0);
    let x = start;
    return items.map((item) => {
      const isWide = getLabelWidth(legend, item) > labelSpace;
      const { peer, width } = drawItem(item, x, rect.y, isWide ? labelSpace + spare : labelSpace);
      spare -= Math.max(width - labelSpace, 0);
      x += direction * (sampleWidth + width + gap);
      return peer;
    });
  }
  return items.map((item, index) => {
    const column = Math.min(Math.floor(index / grid.numRows), grid.numCols - 1);
    const row = index - column * grid.numRows;
    const x = start + direction * column * (grid.width + gap);
    return drawItem(item, x, rect.y + row * (rowHeight + getGapSize(options, rowGap)), labelSpace).peer;
  });

  function drawItem(item: LegendItem, x: number, y: number, maxWidth: number): { peer: Peer; width: number } {
    const context = legend.getContext();
    const left = direction < 0 ? x - markerSize : x;
    const sample = _createLegendMarker(context, left, y, rowHeight, markerSize, item);
    const label = item.text ? _createLegendText(legend, context, rect, maxWidth, item.text, style) : null;
    container.addChild(sample);
    if (label) {
      label.setX(x + direction * sampleWidth);
      label.setY(y + rowHeight / 2);
      if (direction < 0) {
        HyvLayoutUtils.alignTextEnd(label);
      } else {
        HyvLayoutUtils.alignTextStart(label);
      }
      container.addChild(label);
    }
    if (hasId(item) && item.visibility === 'hidden') {
      if (sample instanceof HyvLine) {
        // A filled marker in the hollow sample would look switched on.
        sample.removeChildren();
      }
      sample.setHollow(item.color);
    }
    if (hasId(item) && options.hideAndShowBehavior !== 'none') {
      sample.setAriaRole('button');
      sample.setAriaProperty('label', item.text);
      sample.setAriaProperty('pressed', String(item.visibility !== 'hidden'));
    }
    const tooltip = label && !label.isTruncated() ? null : item.text;
    const peer = HyvLegendObjPeer.associate(label ? [sample, label] : [sample], legend, item, tooltip);
    return { peer, width: Math.ceil(label?.getCachedDims()?.w ?? 0) };
  }
}
