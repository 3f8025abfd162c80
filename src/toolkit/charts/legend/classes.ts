/** The legend's published classes, each under its published name. */
export { HyvLegend } from './legend';
export { HyvLegendEventManager } from './legend-events';
export { HyvLegendObjPeer } from './legend-peer';

import { utilityClass } from '../../../toolkit';
import * as defaults from './defaults';
import * as grid from './legend-grid';
import * as layout from './legend-layout';
import * as samples from './legend-sample';
import * as section from './legend-section';
import * as texts from './legend-texts';

export const HyvLegendDefaults = utilityClass(defaults);
/**
 * Five modules merge into one class here; where two of them export the same name, the one spread
 * later wins, so names must stay distinct across them.
 */
export const HyvLegendRenderer = utilityClass({ ...layout, ...section, ...grid, ...texts, ...samples });
