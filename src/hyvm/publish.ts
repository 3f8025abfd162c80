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
  ...dials,
  ...node,
  ...resize,
  ...samples,
  ...scripts,
  ...size,
  ...values,
  CommonChart,
  CommonGauge,
  DEFAULT_SPARK_DATA,
  DEFAULT_SPARK_OPTIONS,
  DefaultChartStyle,
  DefaultGaugeStyle,
  DefaultThematicMapStyle,
  buildCssStyleString,
  dataLayerRenderer,
  exception: { HyvmException, NodeNotReadyToRenderException },
  findDataLayerIdByIndex,
  findDataLayerNodeById,
  geographicMapRenderer,
  geoMapContext,
  getChartType,
  isOptionsDirty,
  loadScript,
  renderGeographicMap,
  setOptionsDirty,
  sparkChartRenderer,
  thematicMapRenderer,
};

Object.assign(globalThis, { _isGeoMapApiSuccessfullyLoaded, hyvm, renderMap });
