/*
 * Draws a chart into its container by having background, titles, legend and then axes with plot
 * area, or a pie, work in turn on one rectangle. Titles and legend shrink that rectangle in place,
 * so whoever comes earlier gets room first. A chart with nothing worth drawing gets only its
 * background and the empty text.
 */
import { HyvContainer, HyvObj, HyvRectangle } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import type * as pie from '../pie';
import { render as renderPlotArea } from '../plot/plot-area';
import { addBackground } from '../plot/shapes';
import { isWorthDrawing } from '../rules/prepare-data';
import { hasAxes } from '../rules/types';
import { render as renderAxes } from './axes';
import { render as renderLegend } from './legend';
import { renderEmptyText, renderTitles } from './titles';

/** Each part takes its room from the edge of the space; the plot area gets the rest. */
export function render(chart: Chart, container: HyvContainer, space: HyvRectangle): void {
  renderBackground(chart, container, space);
  if (!isWorthDrawing(chart)) {
    renderEmptyText(chart, container, space);
    return;
  }
  const above = renderTitles(chart, container, space);
  renderLegend(chart, container, space);
  if (hasAxes(chart)) {
    renderAxes(chart, container, space, above);
    const plotArea = new HyvContainer(chart.getContext());
    plotArea.setTranslateX(space.x);
    plotArea.setTranslateY(space.y);
    container.addChild(plotArea);
    chart.setPlotArea(plotArea);
    // The container already stands at the corner of the remaining space, so the plot counts from
    // 0, 0; handing on the space itself would shift it twice.
    renderPlotArea(chart, plotArea, new HyvRectangle(0, 0, space.w, space.h));
  } else {
    // Its script loads with the first pie.
    const { HyvPieRenderer } = HyvObj.owner as Pick<typeof pie, 'HyvPieRenderer'>;
    HyvPieRenderer.render(chart, container, space);
  }
  // Tells the caller that no room is left.
  space.w = 0;
  space.h = 0;
}

function renderBackground(chart: Chart, container: HyvContainer, space: HyvRectangle): void {
  const background = addBackground(chart, container, space, chart.getOptions().chart.backgroundColor);
  const { shortDesc } = chart.getData();
  if (shortDesc) {
    background.setAriaRole('img');
    background.setAriaProperty('label', shortDesc);
  }
}
