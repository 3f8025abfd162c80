/*
 * Fills the options that a thematic map is drawn from: defaults first, then the attributes of the
 * map, then a record for each layer. At run time initMapNode has to come first, since it replaces
 * the objects that the others write into. setThematicMapProperties has to come before addLayer,
 * because loading a layer depends on the source and basemap options. At design time
 * prepareThematicMapDTMode takes over from both and chooses a single area layer.
 */
import { buildRelativePath, type ZuxNode } from '../../runtime';
import type { MapLayerOptions } from '../../toolkit/maps/description/records';
import { readDataObject } from '../frame/data-object';
import { getOption, sameNames, setOption, setOptionsDirty, takeOptions } from '../options';
import { loadMapLayerAndResource, THEMATICMAP_DEFAULT_TOP_LAYER_MAPPING } from './basemap-files';
import type { MapNode } from './map-node';
import { readOwnBasemap } from './own-basemap';

const DEFAULTS = {
  animationDuration: 1000,
  animationOnDisplay: 'none',
  animationOnMapChange: 'none',
  zooming: 'none',
  panning: 'none',
  initialZooming: 'none',
  tooltipDisplay: 'auto',
};
/**
 * The defaults also serve as the list of attributes to read, so a new entry there is taken from
 * the page too. Only basemap has no default.
 */
const OPTIONS = [...(Object.keys(DEFAULTS) as (keyof typeof DEFAULTS)[]), 'basemap'] as const;

/** Each drawing that the page asks for starts from nothing but its attributes and the style sheets. */
export function initMapNode(node: MapNode): void {
  node._optionsObj = { ...DEFAULTS, layers: [] };
  setOptionsDirty(node, true);
  node._stylesResolved = false;
  const data = readDataObject<MapNode['_dataObj']>(node);
  node._dataObj = { ...data, dataLayers: data.dataLayers ?? [], legend: data.legend ?? {} };
  node._attributeGroups = [];
}

export function setThematicMapProperties(node: MapNode): void {
  takeOptions(node, node, sameNames(OPTIONS));
  const source = node.getAttribute('source');
  if (source) {
    const path = buildRelativePath(String(source));
    // This is null until the file has come. The callback then draws again, and that pass finds the
    // basemap in the cache; a map that has left the document meanwhile is not drawn.
    const basemap = readOwnBasemap(path, () => {
      if (node.element?.isConnected) {
        node.rerenderNode();
      }
    });
    setOption(node, 'source', path);
    setOption(node, 'customBasemap', basemap?.description ?? null);
    // A basemap attribute on the page wins over the id in the file.
    if (!getOption(node, 'basemap')) {
      setOption(node, 'basemap', basemap?.id);
    }
  }
}

/** Shows a layer of the basemap, which a map with a basemap of its own has already. */
export function addLayer(node: MapNode, type: MapLayerOptions['type'], source: ZuxNode): void {
  const layer = source.getAttribute('layer');
  if (!layer) {
    return;
  }
  loadLayer(node, layer);
  listLayers(node).push({
    layer,
    type,
    labelDisplay: source.getAttribute('areaLabelDisplay') ?? 'auto',
    labelType: source.getAttribute('labelType') ?? 'short',
    labelStyle: source.getAttribute('labelStyle'),
    animationDuration: source.getAttribute('animationDuration'),
    animationOnLayerChange: source.getAttribute('animationOnLayerChange'),
  });
}

export function loadLayer(node: MapNode, layer: unknown): void {
  if (!getOption(node, 'source')) {
    loadMapLayerAndResource(getOption(node, 'basemap'), layer);
  }
}

function listLayers(node: MapNode): MapLayerOptions[] {
  return node._optionsObj.layers as MapLayerOptions[];
}

/** While its page is being designed a map shows its land; expressions have no values then. */
export function prepareThematicMapDTMode(node: MapNode): void {
  const read = (source: ZuxNode, name: string) => {
    const text = String(source.getAttribute(name) ?? '');
    return text.includes('#{') ? '' : text;
  };
  const basemap = node.getAttribute('source') ? '' : read(node, 'basemap');
  const layers = node
    .getChildren()
    .filter((child) => child.getTag().getName() === 'areaLayer')
    .map((child) => read(child, 'layer'));
  // A Map holds only the listed names, whereas a lookup in the plain object would also find
  // inherited ones such as constructor.
  const topLayer = new Map(Object.entries(THEMATICMAP_DEFAULT_TOP_LAYER_MAPPING)).get(basemap);
  const layer = layers.find((name) => name) ?? topLayer;
  // For example, europe without a layer becomes europe with continent, while an unknown name
  // without a layer becomes world with continents.
  const shown = basemap && layer ? { basemap, layer } : { basemap: 'world', layer: 'continents' };
  setOption(node, 'basemap', shown.basemap);
  loadMapLayerAndResource(shown.basemap, shown.layer);
  listLayers(node).push({ type: 'area', layer: shown.layer });
}
