/** The gauges' published classes, each under its published name. */
export { HyvDialGauge } from './dial/dial-gauge';
export { HyvDialGaugeIndicator } from './dial/needle';
export { HyvGauge } from './gauge';
export { HyvGaugeBundle } from './gauge-bundle';
export { HyvGaugeEventManager } from './gauge-editing';
export { HyvLedGauge } from './led/led-gauge';
export { HyvRatingGaugeEventManager } from './rating/rating-editing';
export { HyvRatingGauge } from './rating/rating-gauge';
export { HyvStatusMeterGaugeIndicator } from './status-meter/indicator';
export { HyvStatusMeterGauge } from './status-meter/status-meter-gauge';

import { utilityClass } from '../../../toolkit';
import * as defaults from './defaults';
import * as dialDefaults from './dial/defaults';
import * as dial from './dial/drawing';
import * as texts from './gauge-text';
import * as ledDefaults from './led/defaults';
import * as led from './led/drawing';
import * as ratingDefaults from './rating/defaults';
import * as rating from './rating/drawing';
import * as meterDefaults from './status-meter/defaults';
import * as meter from './status-meter/drawing';
import { _renderLabel } from './status-meter/label';
import { getPlotAreaColor } from './status-meter/plot-area';
import * as thresholds from './thresholds';

const { hasData, getValueThresholdIndex, getThreshold, getReferenceObject, ...colors } = thresholds;

export const HyvDialGaugeDefaults = utilityClass(dialDefaults);
export const HyvDialGaugeRenderer = utilityClass(dial);
export const HyvGaugeDataUtils = utilityClass({
  hasData,
  getValueThresholdIndex,
  getThreshold,
  getReferenceObject,
});
export const HyvGaugeDefaults = utilityClass(defaults);
export const HyvGaugeRenderer = utilityClass(texts);
export const HyvGaugeStyleUtils = utilityClass({ ...colors, getPlotAreaColor });
export const HyvLedGaugeDefaults = utilityClass(ledDefaults);
export const HyvLedGaugeRenderer = utilityClass(led);
export const HyvRatingGaugeDefaults = utilityClass(ratingDefaults);
export const HyvRatingGaugeRenderer = utilityClass(rating);
export const HyvStatusMeterGaugeDefaults = utilityClass(meterDefaults);
export const HyvStatusMeterGaugeRenderer = utilityClass({ ...meter, _renderLabel });
