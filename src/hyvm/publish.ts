import { CommonChart } from './charts/chart';
import * as samples from './charts/samples';
import * as constants from './constants';
import { HyvmException, NodeNotReadyToRenderException } from './frame/errors';
import * as node from './frame/node';
import * as resize from './frame/resize';
import * as scripts from './frame/scripts';
import * as size from './frame/size';
import * as values from './frame/values';
import { CommonGauge } from './gauges/gauge';
import { _isGeoMapApiSuccessfullyLoaded, loadScript, renderMap } from './geographic-map/load-service';
import { geographicMapRenderer, geoMapContext, renderGeographicMap } from './geographic-map/renderer';
import { dataLayerRenderer } from './layers/data-layer';
import { findDataLayerIdByIndex, findDataLayerNodeById } from './layers/find-layer';
import * as basemapFiles from './maps/basemap-files';
import { thematicMapRenderer } from './maps/map';
import { DefaultThematicMapStyle } from './maps/styles';
import { getChartType, isOptionsDirty, setOptionsDirty } from './options';
import { DEFAULT_SPARK_DATA, DEFAULT_SPARK_OPTIONS, sparkChartRenderer } from './spark/spark-chart';
import { DefaultChartStyle } from './styles/chart-styles';
import * as dials from './styles/dials';
import { DefaultGaugeStyle } from './styles/gauge-styles';
import { buildCssStyleString } from './styles/text-style';

const hyvm = {
  ...basemapFiles,
  ...constants,
  ...node,
  CommonChart,
  CommonGauge,
  DEFAULT_AREA_DATA: samples.DEFAULT_AREA_DATA,
  DEFAULT_BAR_DATA: samples.DEFAULT_BAR_DATA,
  DEFAULT_BUBBLE_DATA: samples.DEFAULT_BUBBLE_DATA,
  DEFAULT_CHART_HEIGHT: size.DEFAULT_CHART_HEIGHT,
  DEFAULT_CHART_WIDTH: size.DEFAULT_CHART_WIDTH,
  DEFAULT_COMBO_DATA: samples.DEFAULT_COMBO_DATA,
  DEFAULT_COMPONENT_SIZES: size.DEFAULT_COMPONENT_SIZES,
  DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS: dials.DEFAULT_DIAL_GAUGE_BACKGROUND_INDICATOR_MAPS,
  DEFAULT_DIAL_GAUGE_PROPERTIES: dials.DEFAULT_DIAL_GAUGE_PROPERTIES,
  DEFAULT_LINE_DATA: samples.DEFAULT_LINE_DATA,
  DEFAULT_PIE_DATA: samples.DEFAULT_PIE_DATA,
  DEFAULT_SCATTER_DATA: samples.DEFAULT_SCATTER_DATA,
  DEFAULT_SPARK_DATA,
  DEFAULT_SPARK_OPTIONS,
  DIAL_GAUGE_IMAGE_PATH: dials.DIAL_GAUGE_IMAGE_PATH,
  DefaultChartStyle,
  DefaultDialGaugeStyle: dials.DefaultDialGaugeStyle,
  DefaultGaugeStyle,
  DefaultThematicMapStyle,
  LOADED_RB: scripts.LOADED_RB,
  RESIZE_CALLBACKS: resize.RESIZE_CALLBACKS,
  _parseStyleSize: size._parseStyleSize,
  addResizeCallback: resize.addResizeCallback,
  buildCssStyleString,
  dataLayerRenderer,
  dialGaugeStyles: dials.dialGaugeStyles,
  exception: { HyvmException, NodeNotReadyToRenderException },
  findDataLayerIdByIndex,
  findDataLayerNodeById,
  geographicMapRenderer,
  geoMapContext,
  getChartType,
  getComponentHeight: size.getComponentHeight,
  getComponentWidth: size.getComponentWidth,
  getValueByKeyWithDefault: values.getValueByKeyWithDefault,
  initHyvmComponent: resize.initHyvmComponent,
  isAncestor: values.isAncestor,
  isMirelo: values.isMirelo,
  isOptionsDirty,
  isSvgAvailable: scripts.isSvgAvailable,
  isVemi: values.isVemi,
  loadCanvasToolkitScript: scripts.loadCanvasToolkitScript,
  loadChartResourceBundles: scripts.loadChartResourceBundles,
  loadHyvResources: scripts.loadHyvResources,
  loadScript,
  processPercetageAttribute: values.processPercetageAttribute,
  removeResizeCallback: resize.removeResizeCallback,
  renderGeographicMap,
  setOptionsDirty,
  sparkChartRenderer,
  thematicMapRenderer,
};

Object.assign(globalThis, { _isGeoMapApiSuccessfullyLoaded, hyvm, renderMap });
