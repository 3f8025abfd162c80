/*
 * Paints the inside of the axes in one pass, in which the order of the calls is the stacking
 * order: what is added later covers what came before. A combo chart goes through the area, bar and
 * line steps in turn, while the other types take the one that fits them. Areas, lines and bubbles
 * share one clip.
 */
import type { HyvContainer, HyvRectangle } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { getInitialSelection } from '../rules/selection';
import { isArea, isBar, isBubble, isCombo, isLine, isScatter } from '../rules/types';
import { renderAreas } from './areas';
import { renderBars } from './bars';
import { Clip } from './clip';
import { renderGridLines } from './grid';
import { renderLines } from './lines';
import { renderAllMarkers } from './markers';
import { renderBackgroundObjects, renderForegroundObjects } from './reference-objects';
import { addBackground } from './shapes';

/** Draws what stands between the axes, from the bottom up. */
export function render(chart: Chart, container: HyvContainer, plot: HyvRectangle): void {
  // Both lists start empty at each drawing, so that no shapes of the last one stay in them.
  chart._currentMarkers = [];
  chart._currentAreas = [];
  const clip = new Clip(chart, plot);
  chart._plotRect = addBackground(chart, container, plot, chart.getOptions().plotArea.backgroundColor);
  renderBackgroundObjects(chart, container, plot);
  if (isArea(chart) || isCombo(chart)) {
    renderAreas(chart, container, clip);
  }
  renderGridLines(chart, container, plot);
  if (isBar(chart) || isCombo(chart)) {
    renderBars(chart, container);
  }
  if (isLine(chart) || isCombo(chart)) {
    renderLines(chart, container, clip);
  }
  if (isScatter(chart)) {
    renderAllMarkers(chart, container);
  } else if (isBubble(chart)) {
    // Bubbles may reach over the ends of the axes, so they go into a clipped group.
    renderAllMarkers(chart, clip.createGroup(container));
  }
  renderForegroundObjects(chart, container, plot);
  // This comes last, because the handler looks for the ids among the objects that the steps above
  // have drawn.
  const selected = getInitialSelection(chart).map((peer) => peer.getId());
  chart.getSelectionHandler()?.processInitialSelections(selected, chart.getObjects());
}
