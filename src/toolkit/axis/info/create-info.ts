import { readNumber } from '../../../toolkit';
import { HyvAxisInfo } from './axis-info';
import { HyvGroupAxisInfo } from './groups';
import { HyvDataAxisInfo } from './numeric';
import { HyvTimeAxisInfo } from './time';

HyvAxisInfo.newInstance = (data, options, space) => {
  const { timeAxisType, minDataValue, maxDataValue } = data;
  // A script that seeks the ends of no values finds infinite ones.
  const hasValues = [minDataValue, maxDataValue].some(
    (end) => readNumber(end) !== undefined || Math.abs(Number(end)) === Number.POSITIVE_INFINITY,
  );
  // Without any time there is no place for one.
  if (timeAxisType && timeAxisType !== 'disabled' && hasValues) {
    return new HyvTimeAxisInfo(data, options, space);
  }
  return new (hasValues ? HyvDataAxisInfo : HyvGroupAxisInfo)(data, options, space);
};
