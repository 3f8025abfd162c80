import { numberOr, readNumber } from '../../../toolkit';

/** What a numeric axis runs over, and where its ticks are. */
export interface Scale {
  min: number;
  max: number;
  majorIncrement: number;
  minorIncrement: number;
  /** Steps from end to end; no whole number where the increment doesn't divide the axis. */
  majorCount: number;
  /** Minor steps in a major one. */
  minorCount: number;
}

export interface ScaleRequest {
  dataMin?: number | string | null;
  dataMax?: number | string | null;
  fromBaseline: boolean;
  /** In pixels. */
  length: number;
  /** What the page asks for; it counts only where it leaves an axis that can be drawn. */
  minValue?: number | string | null;
  maxValue?: number | string | null;
  majorIncrement?: number | string | null;
  minorIncrement?: number | string | null;
}

type Extents = Pick<Scale, 'min' | 'max'>;

/** Steps for ranges up to a size, both in tenths of the range's power of ten. */
const STEPS = [
  [14, 2],
  [19, 3],
  [24, 4],
  [45, 5],
  [80, 10],
  [99, 15],
  [100, 20],
];
/** On axes that are shorter, in pixels, the steps grow to the next of these. */
const FULL_LENGTH = 100;
const SHORT_AXIS_STEPS = [
  [2, 2],
  [4, 4],
  [5, 5],
  [10, 10],
  [20, 20],
];
const MINOR_COUNT = 2;
const WITHOUT_DATA = { min: 0, max: 100, step: 10 };
/** What reckoning with fractions leaves behind, as a share of a step. */
const NOISE = 1e-6;

/** A scale with round steps that holds the data with some room above it. */
export function getNiceScale(request: ScaleRequest): Scale {
  // An axis in a closed panel has no length.
  const length = Math.max(request.length, 1) || 1;
  const { step, ...extents } = getExtents(request, length);
  const range = extents.max - extents.min;
  const wanted = numberOr(request.majorIncrement, 0);
  const majorIncrement = wanted > 0 && range / wanted <= length ? wanted : step;
  const majorCount = getCount(range, majorIncrement);
  return { ...extents, majorIncrement, majorCount, ...getMinorSteps(request, majorIncrement, range, length) };
}

function getMinorSteps(
  { minorIncrement }: ScaleRequest,
  majorIncrement: number,
  range: number,
  length: number,
): Pick<Scale, 'minorIncrement' | 'minorCount'> {
  const wanted = numberOr(minorIncrement, 0);
  return wanted > 0 && majorIncrement >= 2 * wanted && range / wanted <= length
    ? { minorIncrement: wanted, minorCount: getCount(majorIncrement, wanted) }
    : { minorIncrement: majorIncrement / MINOR_COUNT, minorCount: MINOR_COUNT };
}

function getExtents(request: ScaleRequest, length: number): Extents & { step: number } {
  const minValue = readNumber(request.minValue);
  const maxValue = readNumber(request.maxValue);
  const isFixed = minValue !== undefined && maxValue !== undefined;
  if (isFixed && minValue < maxValue) {
    return { min: minValue, max: maxValue, step: getStep(minValue, maxValue, length) };
  }
  const dataMin = readNumber(request.dataMin) ?? readNumber(request.dataMax);
  const dataMax = readNumber(request.dataMax) ?? dataMin;
  if (dataMin === undefined || dataMax === undefined) {
    return WITHOUT_DATA;
  }
  let min = request.fromBaseline ? Math.min(dataMin, 0) : dataMin;
  let max = request.fromBaseline ? Math.max(dataMax, 0) : dataMax;
  // An end that leaves nothing between itself and the data doesn't count.
  const first = !isFixed && minValue !== undefined && minValue < max ? minValue : undefined;
  const last = !isFixed && maxValue !== undefined && maxValue > min ? maxValue : undefined;
  if (first === undefined && last === undefined && min === max) {
    if (min >= WITHOUT_DATA.min && max < WITHOUT_DATA.max) {
      return WITHOUT_DATA;
    }
    // Zero beside it gives a single value its size.
    min = Math.min(min, 0);
    max = Math.max(max, 0);
  }

  const step = getStep(first ?? min, last ?? max, length);
  const extents = spread(step);
  if ((extents.max - extents.min) / step <= length) {
    return { ...extents, step };
  }
  // Since the axis reaches zero, it may have become much longer than the data.
  const wider = getStep(extents.min, extents.max, length);
  return { ...spread(wider), step: wider };

  /** Whole steps around the data: the greatest value never touches the end, and that is never below zero. */
  function spread(by: number): Extents {
    const origin = last ?? 0;
    const start = first ?? getTick(origin, countSteps(origin, min as number, by), by);
    const above = countSteps(start, dataMax as number, by) + 1;
    return { min: start, max: last ?? getTick(start, Math.max(above, -countSteps(0, start, by)), by) };
  }
}

const ROUND_STEPS = [1, 1.2, 1.5, 2, 2.5, 3, 4, 5, 6, 8];

/** The closest ends around these that so many round steps lead from one to the other. */
export function getRoundEnds(min: number, max: number, count: number): Extents {
  const power = getPowerOfTen((max - min) / count);
  for (const factor of [...ROUND_STEPS, ...ROUND_STEPS.map((step) => step * 10)]) {
    const step = factor * 10 ** power;
    const start = getTick(0, countSteps(0, min, step), step);
    const end = getTick(start, count, step);
    if (end >= max) {
      return { min: start, max: end };
    }
  }
  return { min, max };
}

/** How many steps lead from one value to the last tick that isn't above the other. */
function countSteps(from: number, to: number, step: number): number {
  const count = Math.floor((to - from) / step + NOISE);
  return getTick(from, count, step) > to ? count - 1 : count;
}

/** A value some steps away from another one, without the noise that fractions leave. */
export function getTick(from: number, count: number, step: number): number {
  const decimals = Math.min(Math.max(8 - getPowerOfTen(step), 0), 100);
  // Adding 0 takes the sign away from a negative zero.
  return Number((from + count * step).toFixed(decimals)) + 0;
}

/** All major ticks, none of them beyond the end. */
export function getMajorTicks({ min, max, majorIncrement, majorCount }: Scale): number[] {
  return Array.from({ length: Math.floor(majorCount) + 1 }, (_, i) =>
    i === 0 ? min : Math.min(getTick(min, i, majorIncrement), max),
  );
}

function getCount(range: number, step: number): number {
  const count = range / step;
  const whole = Math.round(count);
  return Math.abs(count - whole) < NOISE ? whole : count;
}

function getStep(min: number, max: number, length: number): number {
  const range = max - min;
  let power = getPowerOfTen(range) - 1;
  let factor = findStep(STEPS, Math.round(range / 10 ** power));
  if (length < FULL_LENGTH) {
    factor /= length / FULL_LENGTH;
    while (factor >= 20) {
      factor /= 10;
      power += 1;
    }
    factor = findStep(SHORT_AXIS_STEPS, factor);
  }
  // Multiplying by a negative power would leave noise.
  return power < 0 ? factor / 10 ** -power : factor * 10 ** power;
}

function findStep(steps: number[][], size: number): number {
  return (steps.find(([upTo]) => size <= upTo) ?? steps[steps.length - 1])[1];
}

/** The place of the first digit: 2 for 100 to 999, -1 for 0.1. */
export function getPowerOfTen(value: number): number {
  return Number(value.toExponential().split('e')[1]);
}
