import { type HyvRectangle, HyvText } from '../../../toolkit';
import { getGapSize } from './defaults';
import type { HyvLegend as Legend } from './legend';
import { _getTextWidth } from './legend-texts';
import type { LegendItem, LegendOptions } from './records';

export interface Grid {
  numCols: number;
  numRows: number;
  /** Of a column, without the gap to the next. */
  width: number;
}

/** Room that was measured must do for the drawing, whatever adding up has made of it. */
const TOLERANCE = 0.5;

/** What an item's label takes in a row of its own. */
export function getLabelWidth(legend: Legend, { text }: LegendItem): number {
  return text ? Math.ceil(_getTextWidth(legend, text)) : 0;
}

/**
 * Items stand in one row when all fit, else in as many equal columns as show every label whole. A vertical legend has
 * one column. Where the rows are too many, more columns shorten the labels.
 */
export function _calcSectionSpace(
  legend: Legend,
  rect: HyvRectangle,
  rowHeight: number,
  items: LegendItem[],
  scrollFlag: boolean,
): Grid {
  const options = legend.__getOptions();
  const { markerSize, markerGap } = options.layout;
  const sampleWidth = markerSize + getGapSize(options, markerGap);
  const widths = items.map((item) => getLabelWidth(legend, item) + sampleWidth);
  const grid = findGrid(options, rect, rowHeight, widths, scrollFlag);
  const missing = widths.map((width) => width - grid.width - TOLERANCE);
  // In a single row, long labels take what short ones leave.
  const cut = sum(grid.numRows === 1 ? missing : missing.map((width) => Math.max(width, 0)));
  const whole = sum(widths) - items.length * sampleWidth;
  legend.__labelWidths.set(items, {
    whole,
    cut: Math.max(cut, 0),
    isAlike: cut > 0 && areAlike(legend, items, grid.width - sampleWidth + TOLERANCE),
  });
  return grid;
}

/** Whether two labels are cut before they differ. */
function areAlike(legend: Legend, items: LegendItem[], room: number): boolean {
  const texts = items.map(({ text }) => text ?? '').sort();
  return texts.some((text, i) => {
    const last = texts[i - 1] ?? '';
    const same = [...text].findIndex((letter, place) => letter !== last[place]);
    return last && _getTextWidth(legend, text.slice(0, same + 1) + HyvText.ELLIPSIS) > room;
  });
}

function sum(numbers: number[]): number {
  return numbers.reduce((total, number) => total + number, 0);
}

function findGrid(
  options: LegendOptions,
  rect: HyvRectangle,
  rowHeight: number,
  widths: number[],
  scrollFlag: boolean,
): Grid {
  const { markerSize, columnGap, rowGap } = options.layout;
  const gap = getGapSize(options, columnGap);
  const rowStep = rowHeight + getGapSize(options, rowGap);
  const maxRows = Math.floor((rect.h + rowStep - rowHeight + TOLERANCE) / rowStep);
  if (!widths.length || rect.w <= 0 || maxRows < 1) {
    return { numCols: 0, numRows: 0, width: 0 };
  }
  const widest = Math.max(...widths);
  const arrange = (columns: number): Grid => {
    const numRows = Math.ceil(widths.length / columns);
    const numCols = Math.ceil(widths.length / numRows);
    const room = (rect.w - (numCols - 1) * gap) / numCols;
    return { numCols, numRows, width: Math.min(widest, room) };
  };
  if (scrollFlag) {
    return arrange(1);
  }
  let columns = 1;
  if (options.orientation !== 'vertical') {
    const total = sum(widths);
    if (total + (widths.length - 1) * gap <= rect.w + TOLERANCE) {
      return { numCols: widths.length, numRows: 1, width: total / widths.length };
    }
    columns = Math.max(Math.floor((rect.w + gap + TOLERANCE) / (widest + gap)), 1);
  }
  // A column is never narrower than its samples; what then finds no place goes on below.
  const mostColumns = Math.max(Math.floor((rect.w + gap) / (markerSize + gap)), 1);
  return arrange(Math.min(Math.max(columns, Math.ceil(widths.length / maxRows)), mostColumns));
}
