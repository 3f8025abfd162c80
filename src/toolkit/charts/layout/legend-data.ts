/*
 * Turns the chart's data into the sections that a legend draws. Series come first, with colours,
 * markers and line styles taken from the rules modules; sections given in the data and reference
 * objects follow. Unnamed series and sections without items drop out on the way.
 */
import { HyvChartBundle } from '../../axis';
import type { HyvChart as Chart } from '../chart';
import type { LegendItem, LegendSection } from '../records';
import { getSeries, getSeriesItem } from '../rules/data';
import { getPieUtils } from '../rules/pie';
import { getObjects, getType } from '../rules/reference-objects';
import { findSeries, isStacked } from '../rules/stacking';
import {
  getBorderColor,
  getColor,
  getLineStyle,
  getMarkerColor,
  getMarkerDisplayed,
  getMarkerShape,
} from '../rules/styles';
import { isBubble, isHorizontal, isLine, isScatter } from '../rules/types';

export interface LegendData {
  title: string | null;
  sections: LegendSection[];
}

/** What the legend lists: the series, what the page adds, and the reference objects. */
export function _getLegendData(chart: Chart): LegendData {
  const legend = chart.getData().legend;
  // A section may be null or lack its items; both kinds are passed over here, so the destructuring
  // below cannot meet null.
  const own = (legend?.sections ?? []).filter((section) => section?.items);
  const sections = [
    // A sample without a name tells nothing.
    { items: _getSeriesItems(chart).filter(({ text }) => text) },
    ...own.map(({ title, items }) => ({ title, items })),
    { title: legend?.referenceObjectTitle, items: _getRefObjItems(chart) },
  ];
  // When every section is empty, the caller still gets an object, with an empty list of sections.
  return { title: legend?.title ?? null, sections: sections.filter(({ items }) => items?.length) };
}

/** A stack is listed from its top down. */
export function _getSeriesItems(chart: Chart): LegendItem[] {
  const items: LegendItem[] = [];
  const pie = getPieUtils(chart);
  // A pie decides itself which series it lists and in which order; other charts list what
  // findSeries gives for a test that all series pass.
  const indices = pie?.getRenderedSeriesIndices(chart) ?? findSeries(chart, () => true);
  for (const series of indices) {
    const item = _createLegendItem(chart, series);
    if (item) {
      items.push(item);
    }
  }
  if (pie?.hasOtherSeries(chart)) {
    const { otherColor, borderColor } = chart.getOptions().styleDefaults;
    items.push({
      id: pie.OTHER_SLICE_SERIES_ID,
      text: HyvChartBundle.LABEL_OTHER,
      visibility: pie.getOtherSliceVisibility(chart),
      color: otherColor,
      borderColor,
      shape: 'square',
    });
  }
  // Items 0, 1, 2 of an upright stack are listed as 2, 1, 0; lying bars keep the order in which
  // they were gathered.
  return isStacked(chart) && !isHorizontal(chart) ? items.reverse() : items;
}

export function _createLegendItem(chart: Chart, series: number): LegendItem | null {
  const record = getSeriesItem(chart, series);
  // Null makes the caller leave the series out, for a missing record as well as for one switched
  // off.
  if (!record || record.displayInLegend === 'off') {
    return null;
  }
  return {
    id: getSeries(chart, series),
    text: record.name ?? null,
    visibility: record.visibility,
    color: getColor(chart, series),
    borderColor: getBorderColor(chart, series),
    ...getSymbol(chart, series),
  };
}

function getSymbol(chart: Chart, series: number): LegendItem {
  const markerShape = getMarkerShape(chart, series);
  if (!isLine(chart)) {
    return { shape: isScatter(chart) || isBubble(chart) ? markerShape : 'square' };
  }
  const lineStyle = getLineStyle(chart, series);
  return getMarkerDisplayed(chart, series)
    ? { shape: 'lineWithMarker', lineStyle, markerShape, markerColor: getMarkerColor(chart, series) }
    : { shape: 'line', lineStyle };
}

export function _getRefObjItems(chart: Chart): LegendItem[] {
  // An object must ask for its place with 'on', while a series is listed unless it says 'off';
  // without colour or text it is skipped even then.
  return getObjects(chart)
    .filter(({ displayInLegend, color, text }) => displayInLegend === 'on' && color && text)
    .map((object) => ({
      shape: getType(chart, object) === 'area' ? 'square' : 'line',
      text: object.text,
      color: object.color,
      lineStyle: object.lineStyle,
    }));
}
