import { HyvBaseMapManager } from '../basemaps/registry';
import { HyvMapAreaLayer } from '../layers/area-layer';
import type { HyvMapDataLayer } from '../layers/data-layer';
import { HyvMapLabel } from '../objects/name';
import type { Row } from './row';
import { readStyle } from './row-paint';

/** The row's own text, or the name of its area. */
export function createLabel(layer: HyvMapDataLayer, row: Row): HyvMapLabel | null {
  const mapLayer = layer.getMapLayer();
  const land = mapLayer instanceof HyvMapAreaLayer ? mapLayer : null;
  const ownText = row.getStyled('labelDisplay') === 'on' ? row.getStyled('label') : null;
  const text = ownText ?? (row.kind === 'area' ? getAreaName(land, row.id) : null);
  if (!text) {
    return null;
  }
  const info = land && row.id ? land.getLabelInfoForArea(row.id) : null;
  const label = new HyvMapLabel(layer.getMap().getContext(), text, info, layer.getLeaderLineContainer());
  // An area's name lets taps through to the land; that of a marker belongs to the marker.
  label.setMouseEnabled(row.kind !== 'area');
  const style = readStyle(row.getStyled('labelStyle')) ?? land?.getLayerCSSStyle();
  if (style) {
    label.setCSSStyle(style);
  }
  return label;
}

function getAreaName(land: HyvMapAreaLayer | null, id: string | null): string | null {
  if (!land || !id || land.displayLabels() === 'off') {
    return null;
  }
  return land.getLabelType() === 'long' ? land.getLongAreaName(id) : land.getShortAreaName(id);
}

/** Unless the page says otherwise, a tip begins with the name of the place. */
export function getTip(layer: HyvMapDataLayer, row: Row): string | null {
  const map = layer.getMap();
  const mode = map.getDisplayTooltips();
  const description = row.getStyled('shortDesc');
  if (mode === 'none') {
    return null;
  }
  if (mode !== 'auto' || !row.id) {
    return description;
  }
  const basemap = map.getMapName() ?? '';
  const city = HyvBaseMapManager.getCityLabel(basemap, row.id);
  const area = HyvBaseMapManager.getLongAreaLabel(basemap, layer.getMapLayer().getLayerName(), row.id);
  // Some counties share the id of a city.
  const place = row.kind === 'area' ? (area ?? city) : (city ?? area);
  return place && description ? `${place}: ${description}` : (place ?? description);
}
