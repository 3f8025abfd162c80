/*
 * Builds one SVG filter out of a list of effects. Each effect adds its primitives and notes in a
 * shared context which results lie below or above the object and how much room they need. Only
 * when all have done so are the region written and the layers merged, so the order of these steps
 * matters. The finished filter is returned without being put into the document.
 */
import { HyvBevel, HyvGlow, HyvShadow } from '../../../toolkit';
import type { HyvBaseDrawEffect } from '../../feedback/draw-effects';
import type { HyvSvgDisplayable } from '../displayable';
import { isFilterStraightLineAdjustmentNeeded } from '../document-utils';
import { convertPointsArray, createElement, setAttributes } from '../elements';
import type { HyvSvgPolyline } from '../shapes/polyline';
import type { HyvSvgShape } from '../shapes/shape';
import * as bevel from './bevel';
import { addPrimitive, HyvSvgFilterContext } from './filter-context';
import * as glow from './glow';
import * as shadow from './shadow';

/**
 * Counts for the whole module, not for each drawing, because ids must differ within a page; the
 * first is filt0.
 */
let lastFilter = -1;

export function CreateFilterId(): string {
  lastFilter += 1;
  return `filt${lastFilter}`;
}

/** One filter for all effects of a display object; whoever asks for it puts it among the definitions. */
export function createFilter(
  effects: HyvBaseDrawEffect[],
  peer?: HyvSvgDisplayable | null,
): SVGFilterElement {
  const filter = createElement('filter', CreateFilterId());
  // Shadows keep the colour that they are asked for only if it isn't reckoned in linear light.
  filter.setAttribute('color-interpolation-filters', 'sRGB');
  const context = new HyvSvgFilterContext();
  for (const effect of effects) {
    CreateFilterPrimitives(filter, effect, peer, context);
  }
  // Must follow the loop, since the effects widen the region there. A line's region in pixels
  // takes the place of the one in percent.
  setAttributes(filter, (peer && getLineRegion(peer)) ?? getRegion(context));
  // feMerge paints its first node lowest, so the object covers what is under it and the later
  // effects cover the earlier ones.
  const layers = [...context.__under, 'SourceGraphic', ...context.__over];
  addPrimitive(filter, 'feMerge', {}).append(
    ...layers.map((layer) => setAttributes(createElement('feMergeNode'), { in: layer })),
  );
  return filter;
}

export function CreateFilterPrimitives(
  filter: SVGFilterElement,
  effect: HyvBaseDrawEffect,
  peer: HyvSvgDisplayable | null | undefined,
  context: HyvSvgFilterContext,
): void {
  // An effect of another kind adds nothing, and the object is still drawn through SourceGraphic.
  if (effect instanceof HyvShadow) {
    shadow.createFilterPrimitives(filter, effect, peer, context);
  } else if (effect instanceof HyvGlow) {
    glow.createFilterPrimitives(filter, effect, peer, context);
  } else if (effect instanceof HyvBevel) {
    bevel.createFilterPrimitives(filter, effect, peer, context);
  }
}

/** Only what differs from SVG's own region. */
function getRegion({ __region: region }: HyvSvgFilterContext): Record<string, string> {
  // A fresh context holds the untouched values, so they are written down in one place only.
  const usual: Record<string, number> = new HyvSvgFilterContext().__region;
  const changed = Object.entries(region).filter(([side, value]) => value !== usual[side]);
  return Object.fromEntries(changed.map(([side, value]) => [side, `${value}%`]));
}

/** Percents of nothing are nothing: a level or upright line gets its region in pixels. */
function getLineRegion(peer: HyvSvgDisplayable): Record<string, string | number> | null {
  const box = peer.getDimensions();
  // Goes on only if exactly one side is zero; a box with both sides or with neither keeps the
  // region in percent.
  if (!box || !box.w === !box.h) {
    return null;
  }
  const room = (peer as HyvSvgShape).getStroke?.()?.getWidth() ?? 10;
  // Lifts the first point by 0.01, in y for a level line and in x for an upright one, so that the
  // box is no longer flat. Only a copy and the attribute change, not the peer's own points.
  if (isFilterStraightLineAdjustmentNeeded() && peer.getElem().localName === 'polyline') {
    const points = [...(peer as HyvSvgPolyline).getPoints()];
    points[box.w ? 1 : 0] += 0.01;
    peer.getElem().setAttribute('points', convertPointsArray(points));
  }
  // A level line from 10,20 to 30,20 with a stroke of 2 gets y 18 and height 4, while x 10 and
  // width 20 stay as they are.
  return {
    filterUnits: 'userSpaceOnUse',
    x: box.w ? box.x : box.x - room,
    y: box.h ? box.y : box.y - room,
    width: box.w || 2 * room,
    height: box.h || 2 * room,
  };
}
