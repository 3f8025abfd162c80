import {
  type HyvContainer,
  HyvDataAnimationHandler,
  HyvMarker,
  type HyvPlayable,
  HyvPolygon,
  HyvPolyline,
} from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvChart as Chart } from '../chart';
import { invisibleFill } from '../plot/shapes';
import { HyvDC2DBar } from './bar-change';
import type { Drawing } from './drawing';
import { HyvDCLineArea } from './line-change';
import { HyvDCMarker } from './marker-change';

/**
 * Leads from the old drawing to the new one item by item; null when nothing moves.
 * @param leaving takes the shapes of items that are no longer there
 */
export function createAnimation(
  chart: Chart,
  old: Drawing,
  next: Drawing,
  leaving: HyvContainer,
): HyvPlayable | null {
  const hasMatches = old.pieChart ? !!next.pieChart : old.peers.length > 0 && next.peers.length > 0;
  if (old.type !== next.type || !hasMatches) {
    return null;
  }
  const handler = new HyvDataAnimationHandler(chart.getContext(), leaving);
  if (old.pieChart) {
    handler.constructAnimation([old.pieChart], [next.pieChart]);
  } else {
    handler.constructAnimation(getItems(chart, old), getItems(chart, next));
  }
  return handler.getNumPlayables() ? handler.getAnimation() : null;
}

function getItems(chart: Chart, drawing: Drawing): LogicalObject[] {
  const lineCounts = new Map<number, number>();
  return drawing.peers.flatMap((peer): LogicalObject[] => {
    const [shape] = peer.getDisplayables();
    const series = peer.getSeriesIndex();
    const id = `${peer.getSeries()}/${peer.getGroup()}`;
    if (shape instanceof HyvPolygon && peer.getGroupIndex() >= 0) {
      return [new HyvDC2DBar(chart, drawing, peer, shape, `bar ${id}`)];
    }
    if (shape instanceof HyvPolygon || shape instanceof HyvPolyline) {
      const run = lineCounts.get(series) ?? 0;
      lineCounts.set(series, run + 1);
      const kind = shape instanceof HyvPolygon ? 'area' : 'line';
      return [new HyvDCLineArea(chart, drawing, peer, shape, `${kind} ${run} ${id}`, run)];
    }
    return shape instanceof HyvMarker && shape.getFill() !== invisibleFill
      ? [new HyvDCMarker(chart, drawing, peer, shape, `marker ${id}`)]
      : [];
  });
}
