/*
 * Chooses how each item of two drawings is to be animated and has the handler match them. A pie
 * chart takes part as a whole, other charts shape by shape. The duration comes from the current
 * chart for both sides, and the old drawing is handed to the new items before the handler starts,
 * as their updates compare values with it.
 */
import {
  type HyvContainer,
  HyvDataAnimationHandler,
  HyvMarker,
  type HyvPlayable,
  HyvPolygon,
  HyvPolyline,
} from '../../../toolkit';
import type { HyvChart as Chart } from '../chart';
import { invisibleFill } from '../plot/shapes';
import { getAnimationDuration } from '../rules/styles';
import { HyvDC2DBar } from './bar-change';
import type { Drawing } from './drawing';
import type { HyvDCAbstract } from './item-change';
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
  // A pie needs a pie on both sides; otherwise each drawing must have at least one object.
  const hasMatches = old.pieChart ? !!next.pieChart : old.peers.length > 0 && next.peers.length > 0;
  if (old.type !== next.type || !hasMatches) {
    return null;
  }
  const handler = new HyvDataAnimationHandler(chart.getContext(), leaving);
  if (old.pieChart) {
    handler.constructAnimation([old.pieChart], [next.pieChart]);
  } else {
    const [before, now] = [getItems(chart, old), getItems(chart, next)];
    for (const item of now) {
      item.setOldChart(old);
    }
    handler.constructAnimation(before, now);
  }
  // Matches that have not moved add no playables, so equal drawings end here with null.
  return handler.getNumPlayables() ? handler.getAnimation() : null;
}

function getItems(chart: Chart, drawing: Drawing): HyvDCAbstract[] {
  const duration = getAnimationDuration(chart);
  return drawing.peers.flatMap((peer) => {
    const [shape] = peer.getDisplayables();
    // Bars and areas are both polygons. Only a bar belongs to a single group, so this test must
    // come before the one for areas.
    if (shape instanceof HyvPolygon && peer.getGroupIndex() >= 0) {
      return new HyvDC2DBar(peer, duration);
    }
    if (shape instanceof HyvPolygon || shape instanceof HyvPolyline) {
      return new HyvDCLineArea(peer, duration);
    }
    // Markers with the shared invisible fill are left out, as are peers with no shape or one of
    // another kind.
    return shape instanceof HyvMarker && shape.getFill() !== invisibleFill
      ? new HyvDCMarker(peer, duration)
      : [];
  });
}
