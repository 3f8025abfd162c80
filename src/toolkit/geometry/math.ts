import { numberOr } from '../plain-values';

export const RADS_PER_DEGREE = Math.PI / 180;
export const DEGREES_PER_RAD = 180 / Math.PI;
export const HALF_PI = Math.PI / 2;
export const QUARTER_PI = Math.PI / 4;
/** The slack in comparing measured heights. */
export const TOLERANCE = 0.1;

export function degreesToRads(degrees: number): number {
  return degrees * RADS_PER_DEGREE;
}

export function radsToDegrees(radians: number): number {
  return radians * DEGREES_PER_RAD;
}

/** At the end it is the very number, without the traces of a sum. */
export function interpolateNumber(from: number, to: number, progress: number): number {
  const [start, end] = [numberOr(from, 0), numberOr(to, 0)];
  return progress === 1 ? end : start + progress * (end - start);
}
