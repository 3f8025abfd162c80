import { type Rules, rules } from '../runtime';

const ANIMATION = 'animationOnDisplay animationOnDataChange animationDuration';
const CHART =
  `value var data title titleHalign subtitle footnote footnoteHalign emptyText timeAxisType stack ${ANIMATION} ` +
  'dataSelection selectionListener hideAndShowBehavior rolloverBehavior dataCursor dataCursorBehavior ' +
  'animationIndicators animationUpColor animationDownColor';
const GAUGE =
  `value minValue maxValue color borderColor labelDisplay emptyText visualEffects ${ANIMATION} ` +
  'actionListener valueChangeListener';
const AXIS = 'title axisMinValue axisMaxValue majorIncrement minorIncrement scaledFromBaseline';
const LINE = 'lineColor lineWidth';
const DATA_LAYER =
  'value var dataSelection selectedRowKeys selectionListener animationOnDataChange animationDuration';
const MAP_ITEM =
  'value fillColor fillPattern gradientEffect opacity labelDisplay labelStyle action actionListener';
const IMAGES = 'source sourceHover sourceSelected sourceHoverSelected';

const chart = rules(CHART, 'dataStamp seriesStamp');
const converter = rules('');
const line = rules(LINE);

/** The tags of charts, gauges and maps, with the attributes and facets that have an effect. */
export const pageLanguage: ReadonlyMap<string, Rules> = new Map(
  Object.entries({
    area: rules(MAP_ITEM),
    areaChart: chart,
    areaDataLayer: rules(`${DATA_LAYER} disclosedRowKey isolatedRowKey`),
    areaLayer: rules('layer areaLabelDisplay labelType labelStyle animationOnLayerChange animationDuration'),
    areaLocation: rules('name'),
    attributeGroup: rules('type value label'),
    axisLine: line,
    barChart: chart,
    bubbleChart: chart,
    comboChart: chart,
    dataItem: rules(
      'group groupId series seriesId value x y z color borderColor markerShape markerSize markerDisplayed ' +
        'label sliceId explode date floatValue action actionListener',
    ),
    dialGauge: rules(`${GAUGE} background indicator`),
    gaugeLabelFormat: rules('scaling'),
    geographicMap: rules(
      'mapType centerX centerY zoomLevel initialZooming animationOnDisplay data selectionListener actionListener',
    ),
    horizontalBarChart: chart,
    image: rules(`${MAP_ITEM} ${IMAGES} width height`),
    ledGauge: rules(`${GAUGE} type size rotation`),
    legend: rules('position title titleHalign sectionTitleHalign referenceObjectTitle scrolling'),
    legendSection: rules('source title'),
    lineChart: chart,
    majorTick: line,
    marker: rules(`${MAP_ITEM} ${IMAGES} shape scaleX scaleY labelPosition`),
    metricLabel: rules('labelStyle scaling autoPrecision'),
    minorTick: line,
    pieChart: rules(`${CHART} otherThreshold otherColor sorting threeDEffect`, 'dataStamp'),
    pieValueFormat: converter,
    pointDataLayer: rules(`${DATA_LAYER} layer`),
    pointLocation: rules('pointName pointX pointY address'),
    ratingGauge: rules(`${GAUGE} shape unselectedShape inputIncrement changed`),
    referenceLine: rules('value color'),
    referenceObject: rules(
      'type location text color lineWidth lineStyle lineValue value lowValue highValue displayInLegend',
    ),
    scatterChart: chart,
    seriesStyle: rules(
      'series seriesId type color borderColor lineStyle lineWidth markerColor markerShape markerSize ' +
        'markerDisplayed assignedToY2',
    ),
    sliceLabel: rules('position textType'),
    sparkChart: rules(
      `value var data type color firstColor lastColor highColor lowColor emptyText timeAxisType ${ANIMATION}`,
      'dataStamp',
    ),
    statusMeterGauge: rules(`${GAUGE} indicatorSize plotArea thresholdDisplay`),
    thematicMap: rules(
      'basemap source data zooming panning initialZooming tooltipDisplay animationOnDisplay ' +
        'animationOnMapChange animationDuration selectionListener',
    ),
    threshold: rules('maxValue color borderColor'),
    tickLabel: rules('labelStyle rotation scaling autoPrecision'),
    xAxis: rules(AXIS),
    xFormat: converter,
    y2Axis: rules(`${AXIS} alignTickMarks`),
    y2Format: converter,
    yAxis: rules(AXIS),
    yFormat: converter,
    zFormat: converter,
  }),
);
