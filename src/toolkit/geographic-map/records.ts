export interface MapSettings {
  mapType: string;
  zoomLevel: string;
  /** The longitude. */
  centerX: string;
  /** The latitude. */
  centerY: string;
  doubleClickBehavior: string;
  /** With "none" the map keeps centre and zoom; else it shows all markers. */
  initialZooming?: string;
  animationOnDisplay?: string;
  shortDesc?: string;
}

export interface GeoMapOptions {
  mapOptions: MapSettings;
}

export interface MarkerImages {
  source: string;
  sourceHover: string;
  sourceSelected: string;
  sourceHoverSelected: string;
}

/** A place, by its position or by its address. */
export interface MarkerItem extends Partial<MarkerImages> {
  x?: unknown;
  y?: unknown;
  address?: string | null;
  _rowKey?: unknown;
  clientId?: string;
  shortDesc?: string | null;
  action?: unknown;
}

export interface GeoDataLayer {
  idx: number;
  id?: string;
  dataSelection?: string;
  selectedRowKeys?: unknown[] | string;
  data: MarkerItem[];
}

export interface GeoMapData {
  dataLayers?: GeoDataLayer[];
}

export interface Position {
  x: number;
  y: number;
}

/** What a service's marker object carries for the host. */
export interface PlacedMarker {
  selected?: boolean;
  rowKey?: unknown;
  dataLayerIdx?: number;
  __place?: string;
}
