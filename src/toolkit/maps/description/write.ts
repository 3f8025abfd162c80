import { listRecords, splitKeys } from '../../../toolkit';
import { hasPlaceFor, project } from '../basemaps/projections';
import { COLOR_STYLES, GRADUATED_SYMBOL, toText, writeAttributes, writeElement } from './markup';
import type { MapData, MapDataLayer, MapOptions, MapRow, Value } from './records';

/** What the map reads: markup for the land, and for each layer of data. */
export interface MapDescription {
  land: string;
  layers: string[];
}

/** Puts the page's options and data into the text that a map is drawn after. */
export function convertJsonToXml(data: MapData, options: MapOptions, isOnCanvas: boolean): string {
  return writeMap(describeMap(data, options, isOnCanvas));
}

export function describeMap(data: MapData, options: MapOptions, isOnCanvas: boolean): MapDescription {
  return {
    land: getMapPropertiesElement(options, isOnCanvas) + getCustomBasemapMetadata(options),
    layers: describeLayers(data, options, isOnCanvas),
  };
}

function describeLayers({ dataLayers }: MapData, options: MapOptions, isOnCanvas: boolean): string[] {
  return listRecords(dataLayers).map((layer) =>
    getLayerElement([], 0, layer, options, options.basemap, isOnCanvas),
  );
}

/** Markup already. */
export function getCustomBasemapMetadata({ customBasemap }: MapOptions): string {
  return customBasemap ?? '';
}

export function getLayers(data: MapData, options: MapOptions, isOnCanvas: boolean): string {
  return writeLayers(describeLayers(data, options, isOnCanvas));
}

export function writeMap({ land, layers }: MapDescription): string {
  return writeElement('md', {}, land, writeLayers(layers));
}

export function writeLayers(layers: string[]): string {
  return writeElement('layers', {}, ...layers);
}

export function getMapPropertiesElement(options: MapOptions, isOnCanvas: boolean): string {
  const { areaLayerStyle, hoverStyle, selectStyle, markerStyle } = options;
  return writeElement(
    'mapProperties',
    getMapPropertiesAttributes(options),
    writeElement('regionLayer', { inlineStyle: areaLayerStyle, hoverStyle, selectStyle }),
    writeElement('markerStyle', { inlineStyle: markerStyle?.textStyle }),
    getMapHierarchyElement(options, isOnCanvas),
  );
}

export function getMapPropertiesAttributes(options: MapOptions): string {
  return writeAttributes({
    animationDuration: toSeconds(options.animationDuration),
    animationOnDisplay: options.animationOnDisplay,
    animationOnMapChange: options.animationOnMapChange,
    baseMapName: options.basemap,
    source: options.source,
    displayTooltips: options.tooltipDisplay,
    zooming: options.zooming,
    panning: options.panning,
    initialZooming: options.initialZooming,
    inlineStyle: 'background-color:transparent;fill-type:solid;',
    controlPanelBehavior: 'hidden',
  });
}

export function getMapHierarchyElement({ layers }: MapOptions, isOnCanvas: boolean): string {
  const written = listRecords(layers).map((layer) =>
    writeElement(`${layer.type}Layer`, {
      layerName: layer.layer,
      labelDisplay: layer.labelDisplay,
      labelStyle: layer.labelStyle,
      labelType: layer.labelType,
      animationDuration: isOnCanvas ? null : toSeconds(layer.animationDuration),
      animationOnLayerChange: (!isOnCanvas && layer.animationOnLayerChange) || 'none',
    }),
  );
  return writeElement('mapHierarchy', {}, ...written);
}

export function getLayerElement(
  styles: string[],
  firstStyle: number,
  layer: MapDataLayer,
  options: MapOptions,
  basemap: Value,
  isOnCanvas: boolean,
): string {
  return writeElement(
    'layer',
    getLayerAttributes(layer, isOnCanvas),
    getDataAndStyleElements(styles, firstStyle, layer, options, basemap),
  );
}

export function getLayerAttributes(layer: MapDataLayer, isOnCanvas: boolean): string {
  return writeAttributes({
    animationDuration: isOnCanvas ? null : toSeconds(layer.animationDuration),
    animationDataChange: (!isOnCanvas && layer.animationOnDataChange) || 'none',
    clientId: layer.id,
    id: layer.associatedLayer,
    selectionMode: layer.dataSelection,
    emptyText: layer.emptyText,
    isolatedRowKey: layer.isolatedRowKey,
    showWith: layer.associatedWith,
  });
}

/**
 * Neighbouring rows of one type share a style element, which tells the reader what they are. It joins the given list and
 * is numbered on from the first.
 */
export function getDataAndStyleElements(
  styles: string[],
  firstStyle: number,
  layer: MapDataLayer,
  options: MapOptions,
  basemap: Value,
): string {
  const selected = toKeys(layer.selectedRowKeys, layer.data);
  const disclosed = toKeys(layer.disclosedRowKeys ?? layer.disclosedRowKey, layer.data);
  const rows: string[] = [];
  let index = firstStyle;
  let type: string | undefined;
  let styleId: string | undefined;
  for (const row of listRecords(layer.data)) {
    const element = row.type === type ? undefined : styleElements.get(row.type);
    type = row.type;
    if (element) {
      styleId = `${type}${index++}`;
      styles.push(writeElement(element, { id: styleId }));
    }
    if (styleId) {
      const key = toText(row._rowKey) ?? '';
      const attributes = getRowAttributes(row, styleId, options, basemap);
      attributes.drilled = disclosed.has(key) ? 'true' : null;
      attributes.selected = selected.has(key) ? 'true' : null;
      rows.push(writeElement('row', attributes));
    }
  }
  return writeElement('data', {}, ...rows) + writeElement('styles', {}, ...styles);
}

const styleElements = new Map([
  ['area', COLOR_STYLES],
  ['marker', GRADUATED_SYMBOL],
]);

function getRowAttributes(
  row: MapRow,
  styleId: string,
  options: MapOptions,
  basemap: Value,
): Record<string, Value> {
  const hasAction = toText(row.action) !== null;
  const place = getPlace(row, basemap);
  return {
    clientId: row.clientId,
    styleId,
    rowKey: row._rowKey,
    id: row.location,
    [`${styleId}_labelDisplay`]: row.labelDisplay,
    [`${styleId}_label`]: row.label,
    [`${styleId}_labelStyle`]: row.labelStyle,
    [`${styleId}_shortDesc`]: row.shortDesc,
    [`${styleId}_labelPosition`]: row.labelPosition,
    x: place?.x,
    y: place?.y,
    width: row.width,
    height: row.height,
    [`${styleId}_scaleX`]: row.scaleX,
    [`${styleId}_scaleY`]: row.scaleY,
    [`${styleId}_shapeType`]: row.shape,
    source: row.source,
    sourceHover: row.sourceHover,
    sourceSelected: row.sourceSelected,
    sourceHoverSelected: row.sourceHoverSelected,
    hasAction: hasAction ? 'true' : null,
    action: row.action,
    [`${styleId}_inlineStyle`]: getDataItemInlineStyle(styleId, row, options),
  };
}

function getPlace(row: MapRow, basemap: Value): { x: number; y: number } | null {
  const [longitude, latitude] = [toText(row.x), toText(row.y)];
  if (longitude === null || latitude === null) {
    return null;
  }
  const place = [Number(longitude), Number(latitude), toText(basemap) ?? ''] as const;
  return hasPlaceFor(...place) ? project(...place) : null;
}

export function getDataItemInlineStyle(
  styleId: string,
  row: MapRow,
  { markerStyle, areaStyles }: MapOptions,
): string {
  const marker = styleId.startsWith('marker') ? markerStyle : null;
  const color = toText(row.color) ?? marker?.['background-color'];
  const pattern = toText(row.fillPattern);
  const isGradient = (row.gradientEffects ?? row.gradientEffect) === 'auto';
  const isPattern = !isGradient && pattern !== null;
  return [
    declare('opacity', toText(row.opacity) ?? marker?.opacity),
    declare('gradient', isGradient ? 'true' : null),
    declare('pattern', isPattern ? pattern : null),
    declare('pattern-color', isPattern ? color : null),
    declare('background-color', isPattern ? '#ffffff' : color),
    declare('border-color', areaStyles?.area?.['border-color']),
    declare('border-width', areaStyles?.area?.['border-width']),
  ].join('');
}

function declare(property: string, value: Value): string {
  const text = toText(value);
  return text === null ? '' : `${property}:${text.split(';', 1)[0]};`;
}

/** None stands for the toolkit's own duration, as 0 does. */
function toSeconds(milliseconds: Value): number | null {
  return Number(toText(milliseconds)) / 1000 || null;
}

/** In the order of the rows. */
export function listSelected({ data, selectedRowKeys }: MapDataLayer): string[] {
  const selected = toKeys(selectedRowKeys, data);
  return listRecords(data)
    .map((row) => toText(row._rowKey) ?? '')
    .filter((key) => selected.has(key));
}

function toKeys(keys: Value, data: MapDataLayer['data']): Set<string> {
  return new Set(
    Array.isArray(keys) ? keys.map(String).filter(Boolean) : splitKeys(toText(keys) ?? '', data),
  );
}
