import { HyvJSONUtils, readOptions } from '../../toolkit';
import type { GeoMapOptions } from './records';

export const VERSION_1: GeoMapOptions = {
  mapOptions: {
    mapType: 'ROADMAP',
    zoomLevel: '14',
    centerX: '-98.57',
    centerY: '39.82',
    doubleClickBehavior: 'zoomin',
  },
};

/** The services refuse a place or a zoom that is no number. */
export function calcOptions(options?: object | null): GeoMapOptions {
  const read = readOptions(options, VERSION_1);
  for (const name of ['zoomLevel', 'centerX', 'centerY'] as const) {
    if (Number.isNaN(Number.parseFloat(read.mapOptions[name]))) {
      read.mapOptions[name] = VERSION_1.mapOptions[name];
    }
  }
  return read;
}

export function _getDefaults(): GeoMapOptions {
  return HyvJSONUtils.clone(VERSION_1);
}
