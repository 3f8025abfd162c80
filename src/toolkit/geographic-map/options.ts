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

export function calcOptions(options?: object | null): GeoMapOptions {
  return readOptions(options, VERSION_1);
}

export function _getDefaults(): GeoMapOptions {
  return HyvJSONUtils.clone(VERSION_1);
}
