import { inWww } from '../../core/base';
import type { GeoDataLayer, MarkerImages, MarkerItem, Position } from './records';

export const SEL_NONE = 'none';
export const SEL_SINGLE = 'single';
export const SEL_MULTIPLE = 'multiple';
export const MOUSE_OVER = 'mouseover';
export const MOUSE_OUT = 'mouseout';
export const CLICK = 'click';

type SelectionMode = typeof SEL_NONE | typeof SEL_SINGLE | typeof SEL_MULTIPLE;

export interface MarkerParams extends MarkerImages {
  tooltip?: string | null;
  action: unknown;
  rowKey: unknown;
  __place: string;
  clientId?: string;
  selMode: SelectionMode;
  dataLayerIdx: number;
}

export function getParams(
  item: MarkerItem,
  layer: GeoDataLayer,
  standard: Pick<MarkerImages, 'source' | 'sourceHover' | 'sourceSelected'>,
): MarkerParams {
  return {
    source: item.source || inWww(standard.source),
    sourceHover: item.sourceHover || inWww(standard.sourceHover),
    sourceSelected: item.sourceSelected || inWww(standard.sourceSelected),
    sourceHoverSelected: item.sourceHoverSelected || inWww(standard.sourceSelected),
    tooltip: item.shortDesc,
    action: item.action,
    rowKey: item._rowKey,
    __place: String([item.x, item.y, item.address]),
    clientId: item.clientId,
    selMode: getSelMode(layer),
    dataLayerIdx: layer.idx,
  };
}

export function getSelMode({ dataSelection }: GeoDataLayer): SelectionMode {
  return dataSelection === SEL_SINGLE || dataSelection === SEL_MULTIPLE ? dataSelection : SEL_NONE;
}

/** Null for a place without two numbers, which would cost the service the whole map. */
export function getPosition({ x, y }: { x?: unknown; y?: unknown }): Position | null {
  const position = { x: Number.parseFloat(String(x)), y: Number.parseFloat(String(y)) };
  return Number.isFinite(position.x) && Number.isFinite(position.y) ? position : null;
}

/** Else nobody learns why a marker is missing. */
export function tellLostAddress(): void {
  console.log('No matching address found!');
}
