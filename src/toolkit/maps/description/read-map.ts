/*
 * Walks a map description and sets up the map from it: properties and land layers, then pictures
 * or regions of its own, then rows. What the properties say is kept in shared fields that the
 * later steps read, and layers are looked up on the map by name. The properties must therefore
 * come first in the document. Rows are left to readDataLayer, which gets the same shared record.
 */
import { type HyvContainer, type HyvCSSStyle, HyvObj, HyvPath } from '../../../toolkit';
import type { HyvXmlNode } from '../../xml/xml-node';
import type { PlaceShape, Table } from '../basemaps/records';
import { HyvBaseMapManager } from '../basemaps/registry';
import { HyvMapAreaLayer, type LabelDisplay, type LabelType } from '../layers/area-layer';
import { HyvMapCustomAreaLayer } from '../layers/image-layer';
import type { HyvThematicMap } from '../map/thematic-map';
import { COLOR_STYLES, GRADUATED_SYMBOL, IMAGE } from './markup';
import { readOwnBasemap } from './own-basemap';
import { readOwnRegions } from './own-regions';
import { readAnimation, readDataLayer } from './read-rows';
import type { Surroundings } from './row-objects';
import { paintArea, readStyle } from './row-paint';

const ATTR_ID = 'id';

/** Builds a map's layers after its description. One parser reads one description. */
export class HyvThematicMapParser extends HyvObj {
  static readonly ELEM_COLOR_STYLES = COLOR_STYLES;
  static readonly ELEM_GRADUATED_SYMBOL = GRADUATED_SYMBOL;
  static readonly ELEM_IMAGE = IMAGE;
  static readonly ATTR_ID = ATTR_ID;

  /**
   * Passed by reference to the row readers, so they see the state at the time when their rows are
   * read, not that of the start.
   */
  private readonly __around: Surroundings;
  private __landStyle: HyvCSSStyle | null = null;

  constructor(private readonly __map: HyvThematicMap) {
    super();
    this.__around = {
      map: __map,
      hoverStyle: null,
      selectStyle: null,
      hasOwnBasemap: false,
      isAwaited: false,
    };
  }

  loadXmlInitial(root: HyvXmlNode): void {
    // Nodes are handled in the order of the document. A basemap node is compared with the map's
    // name, which the properties set, so one that stands before them is measured against the
    // former name.
    for (const node of root.getChildNodes()) {
      const name = node.getName();
      if (name === 'mapProperties') {
        this.ParseMapProperties(node);
      } else if (name === 'basemap' && node.getAttribute(ATTR_ID) === this.__map.getMapName()) {
        this.ParseCustomBasemap(node);
      } else if (name === 'customLayer') {
        this.ParseCustomRegionLayer(node);
      } else if (name === 'layers') {
        this.ParseDataLayers(node);
      }
    }
  }

  ParseMapProperties(node: HyvXmlNode): void {
    setProperties(this.__map, node);
    this.__around.hasOwnBasemap = !!node.getAttribute('source');
    // As long as this holds, readDataLayer doesn't warn of ids without a place, since the points
    // may still be registered.
    this.__around.isAwaited = this.__around.hasOwnBasemap;
    for (const child of node.getChildNodes()) {
      if (child.getName() === 'regionLayer') {
        // The layers made for mapHierarchy take this style for their shapes and labels, so
        // regionLayer has to precede it among the children.
        this.__landStyle = readStyle(child.getAttribute('inlineStyle'));
        this.__around.hoverStyle = readStyle(child.getAttribute('hoverStyle'));
        this.__around.selectStyle = readStyle(child.getAttribute('selectStyle'));
      } else if (child.getName() === 'mapHierarchy') {
        this.ParseMapHierarchy(child);
      }
    }
  }

  /** The layer listed last lies on top, and the one before it holds its parts. */
  ParseMapHierarchy(node: HyvXmlNode): void {
    for (const child of node.getChildNodes()) {
      // Neither kind gets a layer here. Points without a layer of the land get theirs when their
      // rows are read.
      if (child.getName() !== 'pointLayer' && child.getName() !== 'customLayer') {
        this.__map.addLayer(this.__readAreaLayer(child));
      }
    }
  }

  private __readAreaLayer(node: HyvXmlNode): HyvMapAreaLayer {
    const name = node.getAttribute('layerName') ?? '';
    const Type = this.__around.hasOwnBasemap ? HyvMapCustomAreaLayer : HyvMapAreaLayer;
    const layer = new Type(
      this.__map,
      this.__map.getMapName(),
      name,
      node.getAttribute('clientId'),
      node.getAttribute('labelDisplay') as LabelDisplay | null,
      node.getAttribute('labelType') as LabelType | null,
      this.__map.getEventHandler(),
    );
    // With a basemap of the page's own, the registry isn't asked for names and shapes;
    // readOwnBasemap adds the pictures later.
    if (!this.__around.hasOwnBasemap) {
      const basemap = this.__map.getMapName() ?? '';
      layer.setAreaNames(HyvBaseMapManager.getAreaNames(basemap, name));
      layer.setAreaShapes(this.__createShapes(HyvBaseMapManager.getAreaPaths(basemap, name)));
      layer.setAreaLabelInfo(HyvBaseMapManager.getAreaLabelInfo(basemap, name));
      layer.setAreaChildren(HyvBaseMapManager.getChildrenForLayerAreas(basemap, name));
    }
    // Labels without a style of their own take the one of the land.
    layer.setLayerCSSStyle(readStyle(node.getAttribute('labelStyle')) ?? this.__landStyle);
    readAnimation(layer, node, 'animationOnLayerChange');
    return layer;
  }

  private __createShapes(paths: Table<PlaceShape> | null): Table<HyvContainer> {
    const shapes: Table<HyvContainer> = {};
    for (const [id, path] of Object.entries(paths ?? {})) {
      // A place may also be a pair of coordinates, as cities are, and that gives no shape. A data
      // row for such an id then finds none and isn't drawn as an area.
      if (typeof path === 'string') {
        const shape = new HyvPath(this.__map.getContext(), path);
        paintArea(shape, this.__landStyle);
        shapes[id] = shape;
      }
    }
    return shapes;
  }

  /**
   * Replaces what the layer got from the registry, so the layer must be on the map already; an
   * unknown id is ignored. The label info is cleared along with the rest, because it was looked up
   * for the areas that are replaced.
   */
  ParseCustomRegionLayer(node: HyvXmlNode): void {
    const layer = this.__map.getLayer(node.getAttribute(ATTR_ID));
    if (layer instanceof HyvMapAreaLayer) {
      const { names, paths, children, labelStyle } = readOwnRegions(node);
      layer.setAreaNames(names);
      layer.setAreaShapes(this.__createShapes(paths));
      layer.setAreaLabelInfo(null);
      layer.setAreaChildren(children);
      layer.setLayerCSSStyle(readStyle(labelStyle) ?? this.__landStyle);
    }
  }

  ParseCustomBasemap(node: HyvXmlNode): void {
    readOwnBasemap(this.__map, node);
    this.__around.isAwaited = false;
  }

  /**
   * With isUpdate, each collection goes to its layer as an update, even if that layer doesn't hold
   * it yet.
   */
  ParseDataLayers(node: HyvXmlNode, isUpdate = false): void {
    for (const layer of node.getElementsByTagName('layer')) {
      readDataLayer(this.__around, layer, isUpdate);
    }
  }
}

/** What is not given stays as the map has it. */
function setProperties(map: HyvThematicMap, node: HyvXmlNode): void {
  // The last three entries act on one word only: zooming="none" turns zooming off, while any other
  // text leaves the map's setting alone.
  const setters: [name: string, set: (value: string) => void][] = [
    ['baseMapName', (name) => map.setMapName(name)],
    ['animationOnDisplay', (name) => map.setAnimationOnDisplay(name)],
    ['animationOnMapChange', (name) => map.setAnimationOnMapChange(name)],
    ['animationDuration', (seconds) => map.setAnimationDuration(Number(seconds))],
    ['displayTooltips', (mode) => map.setDisplayTooltips(mode)],
    ['inlineStyle', (style) => map.setBackgroundStyle(style)],
    ['localeL2R', (isLeftToRight) => map.setBiDi(isLeftToRight)],
    ['centerX', (x) => map.setInitialCenterX(Number(x))],
    ['centerY', (y) => map.setInitialCenterY(Number(y))],
    ['curZoom', (zoom) => map.setInitialZoom(Number(zoom))],
    ['featuresOff', (features) => map.setFeaturesOff(Number(features))],
    ['animationOnDrill', (name) => map.setAnimationOnDrill(name)],
    ['drillZoomToFit', (fits) => map.setDrillZoomToFit(fits === 'true')],
    ['drillMode', (mode) => map.setDrillMode(mode)],
    ['initialZooming', (mode) => mode === 'auto' && map.setInitialZooming(true)],
    ['zooming', (mode) => mode === 'none' && map.setZooming(false)],
    ['panning', (mode) => mode === 'none' && map.setPanning(false)],
  ];
  for (const [name, set] of setters) {
    const value = node.getAttribute(name);
    // An attribute is a text, so "0" passes this test and centerX="0" is set, whereas an empty one
    // counts as not given.
    if (value) {
      set(value);
    }
  }
}
