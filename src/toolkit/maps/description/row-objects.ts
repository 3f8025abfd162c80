/*
 * Makes the object that stands for one row: an area that takes over a shape of the land, or a
 * marker or an image around a centre. Areas are found by id in the map layer, points through
 * findCenter, and a row for which neither finds a place yields null, which the caller reports.
 * Along the way the land is told what it must no longer draw itself. Colours and borders come from
 * the row's style.
 */
import {
  type HyvContext,
  type HyvCSSStyle,
  HyvImage,
  HyvImageLoader,
  HyvMarker,
  HyvObj,
  HyvPoint,
  markerTemplates,
} from '../../../toolkit';
import type * as extras from '../../extras';
import type { MarkerType } from '../../markers/marker';
import { HyvBaseMapManager } from '../basemaps/registry';
import { HyvMapAreaLayer } from '../layers/area-layer';
import type { HyvMapDataLayer } from '../layers/data-layer';
import type { HyvThematicMap } from '../map/thematic-map';
import { HyvMapArea } from '../objects/area';
import { HyvMapDataArea } from '../objects/data-area';
import { HyvMapDataImage } from '../objects/image';
import { HyvMapDataMarker } from '../objects/marker';
import type { Row } from './row';
import { getDataColor, paintArea, paintMarker } from './row-paint';

/** What the rows take from the rest of the description. */
export interface Surroundings {
  readonly map: HyvThematicMap;
  hoverStyle: HyvCSSStyle | null;
  selectStyle: HyvCSSStyle | null;
  /** The land is a picture of the page's own, with points of its own. */
  hasOwnBasemap: boolean;
  /** That picture is still to come. */
  isAwaited: boolean;
}

type DataObject = HyvMapDataArea | HyvMapDataMarker | HyvMapDataImage;

/** Null for a row that has no place on the map. */
export function createObject(around: Surroundings, layer: HyvMapDataLayer, row: Row): DataObject | null {
  const object = row.kind === 'area' ? createArea(around, layer, row) : createPoint(layer, row);
  const color = getDataColor(row.style);
  // The data colour serves twice, as a category of the object and as the colour of its tip.
  if (object && color) {
    object.addCategory(color);
    object.setDatatipColor(color);
  }
  return object;
}

/** Data covers the land: the area below isn't drawn. */
function createArea(
  { map, hoverStyle, selectStyle }: Surroundings,
  layer: HyvMapDataLayer,
  row: Row,
): HyvMapDataArea | null {
  const { id, key } = row;
  const land = layer.getMapLayer();
  // A layer made for points only has no shapes, so an area row in it has no place.
  if (!id || !(land instanceof HyvMapAreaLayer)) {
    return null;
  }
  const context = map.getContext();
  const shape = land.getAreaShape(id);
  if (!shape) {
    return null;
  }
  // Told only once the shape is found: a row that fails before this point leaves the land as it
  // was.
  land.doNotRenderArea(id);
  const clientId = row.get('clientId');
  const object = new HyvMapDataArea(context, layer, key, clientId, id, hoverStyle, selectStyle);
  const area = new HyvMapArea(context, shape, id, null, land.getArea(id)?.__measure());
  // The object notes the border that the land has, and so comes before the paint.
  object.setDisplayable(area);
  paintArea(area, row.style);
  return object;
}

function createPoint(layer: HyvMapDataLayer, row: Row): HyvMapDataMarker | HyvMapDataImage | null {
  const { id, key } = row;
  const context = layer.getMap().getContext();
  const land = layer.getMapLayer();
  const center = findCenter(layer, row);
  if (!center) {
    return null;
  }
  if (row.kind === 'image') {
    const image = new HyvMapDataImage(context, layer, key, row.get('clientId'), id);
    image.setCenter(center);
    showImage(context, image, center, row);
    return image;
  }
  const marker = new HyvMapDataMarker(context, layer, key, row.get('clientId'), id);
  marker.setCenter(center);
  marker.setDisplayable(createMarker(context, center, row));
  // With automatic labels, a marker at an area's id takes the place of the area's own label. In
  // the other modes the land's label isn't touched.
  if (id && land instanceof HyvMapAreaLayer && land.displayLabels() === 'auto') {
    land.doNotRenderLabel(id);
  }
  return marker;
}

/** In a city, in the middle of an area, or at coordinates. */
function findCenter(layer: HyvMapDataLayer, row: Row): HyvPoint | null {
  const { id } = row;
  // An id decides alone: if it is unknown, the row has no place, even if it also has x and y. An
  // id that both a city and an area bear means the city.
  if (id) {
    const basemap = layer.getMap().getMapName() ?? '';
    return (
      HyvBaseMapManager.getCityCoordinates(basemap, id) ??
      HyvBaseMapManager.getAreaCenter(basemap, layer.getMapLayer().getLayerName(), id)
    );
  }
  const [x, y] = [readNumber(row.get('x')), readNumber(row.get('y'))];
  // Both coordinates are needed, and 0 is a valid one, hence the comparison with null.
  return x === null || y === null ? null : new HyvPoint(x, y);
}

function createMarker(context: HyvContext, center: HyvPoint, row: Row): HyvMarker {
  const { DEFAULT_MARKER_SCALE, DEFAULT_MARKER_SIZE } = HyvMapDataMarker;
  // The size is cut to whole numbers before it is scaled, so 12.7 at a scale of 2 becomes 24 and
  // not 25.4.
  const width = Math.trunc(readNumber(row.get('width')) ?? DEFAULT_MARKER_SIZE);
  const height = Math.trunc(readNumber(row.get('height')) ?? DEFAULT_MARKER_SIZE);
  const scaleX = readNumber(row.getStyled('scaleX')) ?? DEFAULT_MARKER_SCALE;
  const scaleY = readNumber(row.getStyled('scaleY')) ?? DEFAULT_MARKER_SCALE;
  // The marker is placed by its corner, so half of the scaled size is taken off. The unscaled size
  // would shift it from the centre whenever a scale isn't 1.
  const x = center.x - (width * scaleX) / 2;
  const y = center.y - (height * scaleY) / 2;
  const type = readMarkerType(context, row);
  const marker = new HyvMarker(context, type, x, y, width, height, null, scaleX, scaleY);
  paintMarker(marker, row.style);
  return marker;
}

function readMarkerType(context: HyvContext, row: Row): MarkerType {
  // A source goes before any shape. The order of the four pictures matters, as the list carries no
  // names: normal, selected, hovered, both.
  if (row.get('source')) {
    return ['source', 'sourceSelected', 'sourceHover', 'sourceHoverSelected'].map((name) => row.get(name));
  }
  const name = row.getStyled('shapeType') ?? HyvMapDataMarker.DEFAULT_MARKER_SHAPE;
  const type = HyvMarker.convertShapeString(name);
  if (type !== HyvMarker.NONE) {
    return type;
  }
  const definitions = row.styleElement.getElementsByTagName('markerDef');
  const definition = definitions.find((node) => node.getAttribute('id') === name);
  // A figure is defined once for each context, however many rows use it. If the style has no
  // definition of that name, the name is returned all the same.
  if (definition && !markerTemplates.getCustomMarkerInfo(context, name)) {
    // Only descriptions by applications bring their own figures, so that the script for these loads when it is needed.
    const { HyvMarkerUtils } = HyvObj.owner as Pick<typeof extras, 'HyvMarkerUtils'>;
    HyvMarkerUtils.createMarkerDef(context, definition);
  }
  return name;
}

function showImage(context: HyvContext, object: HyvMapDataImage, center: HyvPoint, row: Row): void {
  const source = row.getStyled('url');
  const width = readNumber(row.style?.getWidth());
  const height = readNumber(row.style?.getHeight());
  // A missing size counts as 0, so until the picture is loaded its corner lies on the centre. With
  // a width of 20 alone, x is shifted by 10 and y not at all.
  const x = center.x - (width ?? 0) / 2;
  const y = center.y - (height ?? 0) / 2;
  object.setDisplayable(new HyvImage(context, source, x, y, width, height));
  // One missing size is enough to load the picture, whose arrival is passed on to the object.
  if (source && !(width && height)) {
    HyvImageLoader.loadImage(context, source, (image) => object.onImageLoaded(image));
  }
}

/**
 * Reads the number that a text begins with, so "20px" gives 20. An empty or missing text, a word
 * or an infinite number gives null, which callers tell apart from 0.
 */
function readNumber(text?: string | null): number | null {
  const number = Number.parseFloat(text ?? '');
  return Number.isFinite(number) ? number : null;
}
