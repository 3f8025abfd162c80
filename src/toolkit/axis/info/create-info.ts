import { type HyvRectangle, readNumber } from '../../../toolkit';
import type { AxisData, AxisOptions } from '../records';
import { HyvAxisInfo } from './axis-info';
import { HyvGroupAxisInfo } from './groups';
import { HyvDataAxisInfo } from './numeric';
import { HyvTimeAxisInfo } from './time';

export function createAxisInfo(data: AxisData, options: AxisOptions, space: HyvRectangle): HyvAxisInfo {
  const { timeAxisType, minDataValue, maxDataValue } = data;
  const hasValues = [minDataValue, maxDataValue].some((value) => readNumber(value) !== undefined);
  // Without any time there is no place for one.
  if (timeAxisType && timeAxisType !== 'disabled' && hasValues) {
    return new HyvTimeAxisInfo(data, options, space);
  }
  return new (hasValues ? HyvDataAxisInfo : HyvGroupAxisInfo)(data, options, space);
}

HyvAxisInfo.newInstance = createAxisInfo;
