const ANIMATION = 'animationOnDisplay animationOnDataChange animationDuration';
const CHART =
  `value var data title titleHalign subtitle footnote footnoteHalign shortDesc emptyText timeAxisType stack ${ANIMATION} ` +
  'dataSelection selectionListener hideAndShowBehavior rolloverBehavior dataCursor dataCursorBehavior ' +
  'animationIndicators animationUpColor animationDownColor';
const GAUGE =
  `value minValue maxValue color borderColor labelDisplay emptyText shortDesc visualEffects ${ANIMATION} ` +
  'actionListener valueChangeListener';
const AXIS = 'title axisMinValue axisMaxValue majorIncrement minorIncrement scaledFromBaseline';
const LINE = 'lineColor lineWidth';
const DATA_LAYER =
  'value var dataSelection selectedRowKeys selectionListener animationOnDataChange animationDuration';
const MAP_ITEM =
  'value fillColor fillPattern opacity labelDisplay labelStyle shortDesc action actionListener';
const IMAGES = 'source sourceHover sourceSelected sourceHoverSelected';
const SIZES = 'width height scaleX scaleY';

const chart = [CHART, 'dataStamp seriesStamp'] as const;

/** The tags of charts, gauges and maps, with the attributes and facets that have an effect, and the tag's own facet. */
export const tags: Readonly<Record<string, readonly [attributes: string, facets?: string, home?: string]>> = {
  area: [MAP_ITEM],
  areaChart: chart,
  areaDataLayer: [`${DATA_LAYER} disclosedRowKey isolatedRowKey`],
  areaLayer: ['layer areaLabelDisplay labelType labelStyle animationOnLayerChange animationDuration'],
  areaLocation: ['name'],
  attributeGroup: ['type value label'],
  axisLine: [LINE],
  barChart: chart,
  bubbleChart: chart,
  comboChart: chart,
  dataItem: [
    'group groupId series seriesId value x y z color borderColor markerShape markerSize markerDisplayed ' +
      'label sliceId explode date floatValue shortDesc action actionListener',
    '',
    'dataStamp',
  ],
  dialGauge: [`${GAUGE} readOnly background indicator`],
  gaugeLabelFormat: ['scaling'],
  geographicMap: [
    'mapType centerX centerY zoomLevel initialZooming animationOnDisplay data shortDesc selectionListener actionListener',
  ],
  horizontalBarChart: chart,
  image: [`${MAP_ITEM} ${IMAGES} ${SIZES}`],
  ledGauge: [`${GAUGE} type size rotation`],
  legend: ['position title titleHalign sectionTitleHalign referenceObjectTitle scrolling'],
  legendSection: ['source title'],
  lineChart: chart,
  majorTick: [LINE],
  marker: [`${MAP_ITEM} ${IMAGES} ${SIZES} shape labelPosition gradientEffect`],
  metricLabel: ['labelStyle scaling autoPrecision'],
  minorTick: [LINE],
  pieChart: [`${CHART} otherThreshold otherColor sorting threeDEffect`, 'dataStamp'],
  pieValueFormat: [''],
  pointDataLayer: [`${DATA_LAYER} layer`],
  pointLocation: ['pointName pointX pointY address'],
  ratingGauge: [`${GAUGE} readOnly shape unselectedShape inputIncrement changed`],
  referenceLine: ['value color shortDesc'],
  referenceObject: [
    'type location text color lineWidth lineStyle lineValue value lowValue highValue shortDesc displayInLegend',
  ],
  scatterChart: chart,
  seriesStyle: [
    'series seriesId type color borderColor lineStyle lineWidth markerColor markerShape markerSize ' +
      'markerDisplayed assignedToY2',
    '',
    'seriesStamp',
  ],
  sliceLabel: ['position textType'],
  sparkChart: [
    `value var data type color firstColor lastColor highColor lowColor shortDesc emptyText timeAxisType ${ANIMATION}`,
    'dataStamp',
  ],
  statusMeterGauge: [`${GAUGE} readOnly indicatorSize plotArea thresholdDisplay`],
  thematicMap: [
    'basemap source data zooming panning initialZooming tooltipDisplay animationOnDisplay ' +
      'animationOnMapChange animationDuration selectionListener',
  ],
  threshold: ['maxValue color borderColor'],
  tickLabel: ['labelStyle rotation scaling autoPrecision'],
  xAxis: [AXIS],
  xFormat: [''],
  y2Axis: [`${AXIS} alignTickMarks`],
  y2Format: [''],
  yAxis: [AXIS],
  yFormat: [''],
  zFormat: [''],
};
