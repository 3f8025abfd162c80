import { type HyvDisplayable, HyvRectangle } from '../../../toolkit';
import { HyvChartDataUtils, HyvChartObjPeer, HyvChartTooltipUtils, HyvChartTypeUtils } from '../../charts';
import type { HyvChart as Chart } from '../chart';
import { HyvDCEH, type Match } from './base-handler';
import type { HyvDataCursor } from './data-cursor';

const { isArea, isBubble, isHorizontal, isLine, isScatter } = HyvChartTypeUtils;

/** Finds what the data cursor reads in one drawing of a chart. */
export class HyvChartDCEH extends HyvDCEH {
  constructor(private readonly __chart: Chart) {
    super(__chart.getContext(), __chart._dataCursor as HyvDataCursor);
    this.__isHorizontal = isHorizontal(__chart);
    if (isScatter(__chart) || isBubble(__chart)) {
      this.__rivals = 'none';
    } else if (isLine(__chart) || isArea(__chart)) {
      this.__rivals = 'group';
    }
  }

  override getPlotRect(): HyvRectangle | null {
    const { _plotRect: plot } = this.__chart;
    return plot && HyvDCEH.getGlobalBounds(plot);
  }

  override getActionablePlotRect(x: number, y: number): HyvRectangle | null {
    const plot = this.getPlotRect();
    return plot?.containsPoint(x, y) ? plot : null;
  }

  override getSeriesColor(series: number, group: number): string {
    return HyvChartTooltipUtils.getDatatipColor(this.__chart, series, group);
  }

  override getTooltipText({ obj, sidx, gidx }: Match): string | null {
    return HyvChartTooltipUtils.getDatatip(obj ?? null, this.__chart, sidx, gidx);
  }

  override findMatches(
    _x: number,
    _y: number,
    target: HyvDisplayable,
    matches: Match[],
    plot: HyvRectangle,
  ): Match | null {
    const wanted = this.__getWantedSeries(target);
    for (const { x, y, width, height, series, group, shape } of this.__chart._currentMarkers) {
      if (wanted < 0 || series === wanted) {
        const [left, top] = [plot.x + x - width / 2, plot.y + y - height / 2];
        const matchRegion = new HyvRectangle(left, top, width, height);
        matches.push({ obj: shape, matchRegion, sidx: series, gidx: group });
      }
    }
    return null;
  }

  /** A finger on an area reads the points of that area. */
  private __getWantedSeries(target: HyvDisplayable): number {
    if (this.__chart._currentSeriesCategory !== null) {
      return HyvChartDataUtils.getSeriesIndex(this.__chart, this.__chart._currentSeriesCategory);
    }
    const isOnArea = isArea(this.__chart) && this.__chart._currentAreas.some((area) => area === target);
    const item = isOnArea ? this.__chart.getEventManager().GetLogicalObject(target) : null;
    return item instanceof HyvChartObjPeer ? item.getSeriesIndex() : -1;
  }
}
