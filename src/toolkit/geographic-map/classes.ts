/** The geographic map's published classes, each under its published name. */
export { HyvGeographicMap } from './map';

import { utilityClass } from '../../toolkit';
import * as defaults from './options';
import * as renderer from './renderer';

export const HyvGeographicMapDefaults = utilityClass(defaults);
export const HyvGeographicMapRenderer = utilityClass(renderer);
