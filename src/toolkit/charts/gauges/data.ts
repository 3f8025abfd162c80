import { HyvJSONUtils, numberOr, readNumber } from '../../../toolkit';
import type { GaugeData, ReferenceObject, Threshold } from './records';

/** Copies what the page gives and makes numbers of its texts. */
export function readData(given: object | null | undefined, defaultMax: number): GaugeData {
  const data: Partial<GaugeData> = given ? HyvJSONUtils.copyData(given) : {};
  return {
    ...data,
    value: readNumber(data.value) ?? null,
    minValue: numberOr(data.minValue, 0),
    maxValue: numberOr(data.maxValue, defaultMax),
    thresholds: (data.thresholds ?? []).map(readThreshold).sort(compareThresholds),
    referenceObjects: (data.referenceObjects ?? []).map(readReferenceObject),
    size: readNumber(data.size),
    rotation: readNumber(data.rotation),
  };
}

function readThreshold(threshold: Threshold): Threshold {
  return { ...threshold, maxValue: readNumber(threshold.maxValue) };
}

function readReferenceObject(object: ReferenceObject): ReferenceObject {
  return { ...object, value: readNumber(object.value) };
}

/** One without a bound holds what is above all others. */
function compareThresholds(first: Threshold, second: Threshold): number {
  const [a, b] = [first, second].map(({ maxValue }) => maxValue ?? Number.POSITIVE_INFINITY);
  return a === b ? 0 : a - b;
}

export function holdWithin(value: number, { minValue, maxValue }: GaugeData): number {
  return Math.max(Math.min(value, maxValue), minValue);
}
