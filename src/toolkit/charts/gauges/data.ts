import { HyvJSONUtils } from '../../../toolkit';
import type { GaugeData, ReferenceObject, Threshold } from './records';

/** Copies what the page gives and makes numbers of its texts. */
export function readData(given: object | null | undefined, defaultMax: number): GaugeData {
  const data: Partial<GaugeData> = given ? HyvJSONUtils.copyData(given) : {};
  return {
    ...data,
    value: toNumber(data.value),
    minValue: toNumber(data.minValue) ?? 0,
    maxValue: toNumber(data.maxValue) ?? defaultMax,
    thresholds: (data.thresholds ?? []).map(readThreshold).sort(compareThresholds),
    referenceObjects: (data.referenceObjects ?? []).map(readReferenceObject),
    size: toNumber(data.size),
    rotation: toNumber(data.rotation),
  };
}

function readThreshold(threshold: Threshold): Threshold {
  return { ...threshold, maxValue: toNumber(threshold.maxValue) };
}

function readReferenceObject(object: ReferenceObject): ReferenceObject {
  return { ...object, value: toNumber(object.value) };
}

/** One without a bound holds what is above all others. */
function compareThresholds(first: Threshold, second: Threshold): number {
  const [a, b] = [first, second].map(({ maxValue }) => maxValue ?? Number.POSITIVE_INFINITY);
  return a === b ? 0 : a - b;
}

function toNumber(value: unknown): number | null {
  const isText = typeof value === 'string' && value.trim() !== '';
  const number = isText || typeof value === 'number' ? Number(value) : Number.NaN;
  return Number.isFinite(number) ? number : null;
}

export function holdWithin(value: number, { minValue, maxValue }: GaugeData): number {
  return Math.max(Math.min(value, maxValue), minValue);
}
