import type { ValueTable } from '../../runtime/page-language';

const MOVES =
  'alphaFade zoom slideToLeft slideToRight flipLeft flipRight cubeToLeft cubeToRight ' +
  'conveyorFromLeft conveyorFromRight transitionToLeft transitionToRight';
const ANIMATION = `none auto ${MOVES}`;
const MAP_ANIMATION = `none ${MOVES}`;
const ON_OFF = 'on off';
const AUTO_ON_OFF = 'auto on off';
const AUTO_NONE = 'auto none';
const ALIGNMENT = 'start center end left right';
const MARKER = 'circle square diamond plus triangleUp triangleDown human roundedRectangle';
const LAMPS = 'circle rectangle diamond triangle star arrow';

export const values: ValueTable = {
  animationIndicators: 'all none',
  animationOnDataChange: ANIMATION,
  animationOnDisplay: ANIMATION,
  animationOnLayerChange: MAP_ANIMATION,
  animationOnMapChange: MAP_ANIMATION,
  areaLabelDisplay: AUTO_ON_OFF,
  autoPrecision: ON_OFF,
  dataCursor: AUTO_ON_OFF,
  dataCursorBehavior: 'auto snap smooth',
  dataSelection: 'none single multiple',
  displayInLegend: ON_OFF,
  fillPattern: 'sDUL sDUR sC sCh sTCh sDCh lDUL lDUR lC lCh lTCh lDCh',
  footnoteHalign: ALIGNMENT,
  gradientEffect: AUTO_NONE,
  hideAndShowBehavior: 'none withRescale withoutRescale',
  initialZooming: AUTO_NONE,
  inputIncrement: 'full half',
  labelDisplay: ON_OFF,
  labelPosition: 'center top bottom',
  labelType: 'short long',
  lineStyle: 'solid dashed dotted',
  location: 'back front',
  mapType: 'ROADMAP SATELLITE HYBRID TERRAIN',
  markerDisplayed: 'true false 1 0',
  markerShape: MARKER,
  panning: AUTO_NONE,
  plotArea: AUTO_ON_OFF,
  rolloverBehavior: 'none dim',
  scaledFromBaseline: ON_OFF,
  scaling: 'auto none thousand million billion trillion quadrillion',
  scrolling: 'asNeeded off',
  sectionTitleHalign: ALIGNMENT,
  sorting: ON_OFF,
  stack: ON_OFF,
  textType: 'percent value text textAndPercent',
  threeDEffect: ON_OFF,
  timeAxisType: 'enabled mixedFrequency disabled',
  titleHalign: ALIGNMENT,
  unselectedShape: `auto ${LAMPS} dot none`,
  visualEffects: AUTO_NONE,
  zooming: AUTO_NONE,
  'attributeGroup.type': 'color shape',
  'ledGauge.type': LAMPS,
  'legend.position': 'start end top bottom auto none left right',
  'marker.shape': MARKER,
  'ratingGauge.shape': LAMPS,
  'referenceObject.type': 'line area',
  'seriesStyle.markerDisplayed': 'true false 1 0 on off',
  'seriesStyle.type': 'line bar area auto',
  'sliceLabel.position': 'outside inside none',
  'sparkChart.type': 'line area bar floatingBar',
  'thematicMap.animationOnDisplay': MAP_ANIMATION,
};
