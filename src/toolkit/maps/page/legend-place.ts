/*
 * Measures, draws and positions a map's legend, then takes its room from the space that the caller
 * goes on to use for the map. The wished position is first turned into an edge, which decides the
 * orientation, the direction in which size is limited and the side that the map loses. Null means
 * that there is no legend, and the space is then unchanged.
 */
import { getReadingSide, HyvJSONUtils, HyvLayoutUtils, HyvRectangle, listRecords } from '../../../toolkit';
import { HyvLegend } from '../../charts/legend';
import type { LegendData } from '../../charts/legend/records';
import { LARGEST_LEGEND } from '../../charts/standards.data';
import type { HyvZuxThematicMap } from './wrapper';

/** Between the legend and the edges, and less for the map beside it. */
export const LEGEND_GAP = 10;

/** Draws the legend at its edge. The space shrinks to what is left for the map. */
export function placeLegend(owner: HyvZuxThematicMap, space: HyvRectangle): HyvLegend | null {
  const { legend: given, layout } = owner.Options;
  const data = getLegendData(owner.Data.legend);
  const room = new HyvRectangle(LEGEND_GAP, LEGEND_GAP, space.w - 2 * LEGEND_GAP, space.h - 2 * LEGEND_GAP);
  if (!given.rendered || !data.sections?.length || room.w <= 0 || room.h <= 0) {
    return null;
  }
  const edge = getEdge(given.position, given.scrolling);
  const isAcross = edge === 'top' || edge === 'bottom';
  // The position is dropped because the edge now stands for it. The copy keeps the owner's options
  // apart from the legend's.
  const { position: _, ...options } = HyvJSONUtils.clone(given);
  const legend = HyvLegend.newInstance(owner.getContext(), null, null, {
    ...options,
    layout: { ...options.layout, gapRatio: owner.getGapRatio() },
    hideAndShowBehavior: 'none',
    rolloverBehavior: 'none',
    orientation: edge === 'left' || edge === 'right' ? 'vertical' : 'horizontal',
  });
  // It joins the drawing before it is measured, since text outside the drawing has no size.
  owner.addChild(legend);
  const measure = (share: number) =>
    isAcross
      ? legend.getPreferredSize(data, room.w, room.h * share)
      : legend.getPreferredSize(data, room.w * share, room.h);
  // The first try keeps to the configured share: 0.3 of a room 380 high allows 114. Only if names
  // would be cut is it measured again with a larger limit, which never falls below the configured
  // one.
  let size = measure(layout.legendMaxSize);
  if (legend.__getCutShare() > 0) {
    size = measure(Math.max(layout.legendMaxSize, LARGEST_LEGEND));
  }
  const { width, height } = size;
  legend.render(data, width, height);
  HyvLayoutUtils.position(room, edge, legend, width, height, 0);
  // One gap is added, for the side towards the edge. A legend 40 high takes 50 from the map.
  takeRoom(space, edge, width + LEGEND_GAP, height + LEGEND_GAP);
  return legend;
}

/**
 * Missing data still give an array of sections, so the caller can test its length.
 */
function getLegendData(legend?: LegendData | null): LegendData {
  const sections = listRecords(legend?.sections);
  return {
    title: legend?.title ?? null,
    sections: sections.map(({ title, items, sections: inner }) => ({ title, items, sections: inner })),
  };
}

/**
 * With 'auto' the legend goes to the bottom, or to the end side if it may scroll. Start and end
 * then become left or right by reading direction.
 */
function getEdge(position: string | null, scrolling?: string): string | null {
  const edge = position === 'auto' ? (scrolling === 'asNeeded' ? 'end' : 'bottom') : position;
  return edge === 'start' || edge === 'end' ? getReadingSide(edge === 'end') : edge;
}

/** A legend at no known edge lies over the map. */
function takeRoom(space: HyvRectangle, edge: string | null, width: number, height: number): void {
  // The origin is set, not moved, so the space has to begin at 0, 0. With 50 taken at the top, a
  // height of 400 becomes y 50 and 350 high.
  if (edge === 'top' || edge === 'bottom') {
    space.y = edge === 'top' ? height : 0;
    space.h = Math.max(space.h - height, 0);
  } else if (edge === 'left' || edge === 'right') {
    space.x = edge === 'left' ? width : 0;
    space.w = Math.max(space.w - width, 0);
  }
}
