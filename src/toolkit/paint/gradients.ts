/** What fills and strokes have in common; the lists may be shared, so nobody changes them. */
export interface Gradient {
  readonly colors: string[];
  readonly alphas: number[];
  /** Where the colours stand, from 0 to 1. */
  readonly stops: number[];
  /** X, y, width and height in the shape's space; without them it spans the shape's own box. */
  readonly bounds: number[] | null;
}

export function makeGradient(
  colors?: string[] | null,
  alphas?: number[] | null,
  stops?: number[] | null,
  bounds?: number[] | null,
): Gradient {
  const last = (colors?.length ?? 0) - 1;
  return {
    colors: colors ?? [],
    alphas: alphas ?? createDefaultAlphas(last),
    stops: stops ?? createDefaultStops(last),
    bounds: bounds ?? null,
  };
}

/** @param last the index of the last colour */
export function createDefaultAlphas(last: number): number[] {
  return Array.from({ length: last + 1 }, () => 1);
}

export function createDefaultStops(last: number): number[] {
  const stops = [0];
  for (let i = 1; i < last; i += 1) {
    stops.push(stops[i - 1] + 1 / last);
  }
  return [...stops, 1];
}

/** Degrees run counter-clockwise from left to right; only a new gradient can get an angle of 0. */
export function changeAngle(angle: number, to: number): number {
  return to ? (Math.abs(to) > 360 ? to % 360 : to) : angle;
}
