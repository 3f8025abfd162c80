/** A value of the page's data or of a tag; what is no text may still be shown as one. */
export type Value = unknown;
/** Milliseconds. */
type Duration = Value;

export interface MapOptions {
  animationDuration?: Duration;
  animationOnDisplay?: Value;
  animationOnMapChange?: Value;
  basemap?: Value;
  /** A basemap of the page's own: its address and, as markup, its description. */
  source?: Value;
  customBasemap?: string | null;
  tooltipDisplay?: Value;
  zooming?: Value;
  panning?: Value;
  initialZooming?: Value;
  areaLayerStyle?: Value;
  hoverStyle?: Value;
  selectStyle?: Value;
  markerStyle?: { textStyle?: Value; opacity?: Value; 'background-color'?: Value } | null;
  areaStyles?: { area?: { 'border-color'?: Value; 'border-width'?: Value } | null } | null;
  layers?: MapLayerOptions[] | null;
}

/** One layer of the basemap. */
export interface MapLayerOptions {
  type: 'area' | 'point';
  layer?: Value;
  labelDisplay?: Value;
  labelStyle?: Value;
  labelType?: Value;
  animationDuration?: Duration;
  animationOnLayerChange?: Value;
}

export interface MapData {
  dataLayers?: MapDataLayer[] | null;
}

/** The rows of one collection. */
export interface MapDataLayer {
  id?: Value;
  /** The basemap's layer that it belongs to, and the one that its points are shown with. */
  associatedLayer?: Value;
  associatedWith?: Value;
  animationDuration?: Duration;
  animationOnDataChange?: Value;
  dataSelection?: Value;
  emptyText?: Value;
  isolatedRowKey?: Value;
  /** Keys as a list, or as a text with commas or blanks between them. */
  selectedRowKeys?: Value;
  disclosedRowKeys?: Value;
  disclosedRowKey?: Value;
  data?: MapRow[] | null;
}

export interface MapRow {
  type: string;
  clientId?: Value;
  _rowKey?: Value;
  /** The id of an area or a city. */
  location?: Value;
  /** Degrees of longitude and latitude. */
  x?: Value;
  y?: Value;
  label?: Value;
  labelDisplay?: Value;
  labelStyle?: Value;
  labelPosition?: Value;
  shortDesc?: Value;
  width?: Value;
  height?: Value;
  scaleX?: Value;
  scaleY?: Value;
  shape?: Value;
  source?: Value;
  sourceHover?: Value;
  sourceSelected?: Value;
  sourceHoverSelected?: Value;
  action?: Value;
  color?: Value;
  opacity?: Value;
  fillPattern?: Value;
  gradientEffects?: Value;
  gradientEffect?: Value;
}
