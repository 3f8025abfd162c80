import { type HyvDisplayable, HyvObj, HyvPoint, HyvRectangle } from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { HyvChartObjPeer } from '../interaction/peer';
import type { PlacedItem } from '../plot/placed-item';
import { getSeriesIndex } from '../rules/data';
import { getDatatip, getDatatipColor } from '../rules/tooltips';
import { isArea, isBubble, isHorizontal, isLine, isScatter } from '../rules/types';
import { findClosest, type Rivals } from './closest-match';
import type { HyvDataCursor } from './data-cursor';

/** Lets the data cursor of one drawing follow the finger. */
export class HyvChartDCEH extends HyvObj {
  private __shown = false;

  constructor(
    private readonly __chart: Chart,
    private readonly __cursor: HyvDataCursor,
  ) {
    super();
  }

  isDataCursorShown(): boolean {
    return this.__shown;
  }

  /** Answers whether the point lies in the plot area. */
  processMove(pageX: number, pageY: number, target?: HyvDisplayable | null): boolean {
    const plotArea = this.__chart.getPlotArea();
    const size = this.__chart._plotRect;
    const stagePoint = this.__chart.getContext().getRelativePosition(pageX, pageY);
    if (!target || !plotArea || !size || !stagePoint) {
      this.processEnd();
      return false;
    }
    const { x, y } = plotArea.stageToLocal(stagePoint);
    this.__shown = new HyvRectangle(0, 0, size.getWidth(), size.getHeight()).containsPoint(x, y);
    const match = this.__shown ? this.__getClosestMatch(x, y, target) : null;
    if (match) {
      this.__show(match, x, y);
    } else {
      this.processEnd();
    }
    return this.__shown;
  }

  processEnd(): void {
    this.__cursor.setVisible(false);
  }

  private __show(match: PlacedItem, x: number, y: number): void {
    const { __chart: chart, __cursor: cursor } = this;
    const plot = getPlotBounds(chart);
    const [itemX, itemY] = [plot.x + match.x, plot.y + match.y];
    const isOnItem = cursor.getBehavior() === 'SNAP';
    cursor.show(
      {
        x: isOnItem ? clamp(itemX, plot.x, plot.w) : plot.x + x,
        y: isOnItem ? clamp(itemY, plot.y, plot.h) : plot.y + y,
        itemX,
        itemY,
        text: getDatatip(null, chart, match.series, match.group),
        color: getDatatipColor(chart, match.series, match.group),
      },
      plot,
    );
  }

  private __getClosestMatch(x: number, y: number, target: HyvDisplayable): PlacedItem | null {
    const { __chart: chart } = this;
    const series = this.__getWantedSeries(target);
    const items = chart._currentMarkers.filter((item) => series < 0 || item.series === series);
    return findClosest(items, { x, y }, isHorizontal(chart) ? 'y' : 'x', getRivals(chart));
  }

  /** A finger on an area reads the points of that area. */
  private __getWantedSeries(target: HyvDisplayable): number {
    const { __chart: chart } = this;
    if (chart._currentSeriesCategory !== null) {
      return getSeriesIndex(chart, chart._currentSeriesCategory);
    }
    const isOnArea = isArea(chart) && chart._currentAreas.some((area) => area === target);
    const item = isOnArea ? chart.getEventManager().GetLogicalObject(target) : null;
    return item instanceof HyvChartObjPeer ? item.getSeriesIndex() : -1;
  }
}

function clamp(place: number, start: number, length: number): number {
  return Math.max(start, Math.min(place, start + length));
}

function getRivals(chart: Chart): Rivals {
  if (isScatter(chart) || isBubble(chart)) {
    return 'none';
  }
  return isLine(chart) || isArea(chart) ? 'group' : 'span';
}

/** The plot area in the chart's own coordinates, as the cursor is. */
function getPlotBounds(chart: Chart): HyvRectangle {
  const plotArea = chart.getPlotArea();
  const start = chart.stageToLocal(plotArea?.localToStage(new HyvPoint(0, 0)) ?? new HyvPoint(0, 0));
  return new HyvRectangle(start.x, start.y, chart._plotRect?.getWidth(), chart._plotRect?.getHeight());
}
