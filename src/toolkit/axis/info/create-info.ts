import { HyvAxisInfo } from './axis-info';
import { HyvGroupAxisInfo } from './groups';
import { HyvDataAxisInfo } from './numeric';
import { HyvTimeAxisInfo } from './time';

HyvAxisInfo.newInstance = (data, options, space) => {
  const { timeAxisType, minDataValue, maxDataValue } = data;
  // No values at all have infinite ends.
  const hasValues = [minDataValue, maxDataValue].some(
    (value) => !Number.isNaN(Number.parseFloat(`${value}`)),
  );
  // Without any time there is no place for one.
  if (timeAxisType && timeAxisType !== 'disabled' && hasValues) {
    return new HyvTimeAxisInfo(data, options, space);
  }
  return new (hasValues ? HyvDataAxisInfo : HyvGroupAxisInfo)(data, options, space);
};
