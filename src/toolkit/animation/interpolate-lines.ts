import type { PathCommands } from '../context/peers';
import { interpolateNumber } from '../geometry/math';
import type { Interpolator } from './interpolate';

/** Point by point; the points that one line has more than the other come out of the other's last point. */
export const InterpolatePolyline: Interpolator<number[]> = (_context, from, to, progress) => {
  const points = Array.from({ length: Math.max(from.length, to.length) }, (_, i) =>
    interpolateNumber(coordinateAt(from, i), coordinateAt(to, i), progress),
  );
  if (to.length < from.length) {
    const isRepeated = (end: number) =>
      points[end] === points[end - 2] && points[end - 1] === points[end - 3];
    while (points.length > 2 && isRepeated(points.length - 1)) {
      points.length -= 2;
    }
  }
  return points;
};

function coordinateAt(points: number[], index: number): number {
  return index < points.length ? points[index] : points[points.length - 2 + (index % 2)];
}

/** Outlines of different commands have nothing in between. */
export const InterpolatePath: Interpolator<PathCommands> = (_context, from, to, progress) => {
  const alike =
    from.length === to.length &&
    to.every((entry, i) => entry === from[i] || (typeof entry === 'number' && typeof from[i] === 'number'));
  return alike
    ? to.map((entry, i) =>
        typeof entry === 'number' ? interpolateNumber(from[i] as number, entry, progress) : entry,
      )
    : to;
};

export function CalcPolylineLength(points: number[]): number {
  let length = 0;
  for (let i = 2; i < points.length; i += 2) {
    length += Math.hypot(points[i] - points[i - 2], points[i + 1] - points[i - 1]);
  }
  return length;
}

/** Draws the destination from its first point on. */
export const InterpolateGrowPolyline: Interpolator<number[]> = (_context, _from, to, progress) => {
  if (progress === 1) {
    return to;
  }
  const grown = to.slice(0, 2);
  let rest = progress * CalcPolylineLength(to);
  // Back easing starts with a negative progress.
  for (let i = 2; i < to.length && progress > 0; i += 2) {
    const [x0, y0, x, y] = to.slice(i - 2, i + 2);
    const length = Math.hypot(x - x0, y - y0);
    if (length > rest) {
      grown.push(interpolateNumber(x0, x, rest / length), interpolateNumber(y0, y, rest / length));
      break;
    }
    grown.push(x, y);
    rest -= length;
  }
  return grown;
};

interface Segment {
  letter: string;
  numbers: number[];
  /** Where the segment starts. */
  x: number;
  y: number;
  /** Curves count by their chord; commands other than absolute lines and curves count for nothing. */
  length: number;
}

function toSegments(path: PathCommands): Segment[] {
  const segments: Segment[] = [];
  let numbers: number[] = [];
  for (const entry of path) {
    if (typeof entry === 'string') {
      numbers = [];
      segments.push({ letter: entry, numbers, x: 0, y: 0, length: 0 });
    } else {
      numbers.push(entry);
    }
  }
  let x = 0;
  let y = 0;
  for (const segment of segments) {
    segment.x = x;
    segment.y = y;
    if ('MLQC'.includes(segment.letter)) {
      [x, y] = segment.numbers.slice(-2);
      segment.length = segment.letter === 'M' ? 0 : Math.hypot(x - segment.x, y - segment.y);
    }
  }
  return segments;
}

export function CalcPathLength(path: PathCommands): number {
  return toSegments(path).reduce((sum, { length }) => sum + length, 0);
}

/** Draws the destination from its first point on; the last curve is a smaller one, not a part of the whole. */
export const InterpolateGrowPath: Interpolator<PathCommands> = (_context, _from, to, progress) => {
  if (progress === 1) {
    return to;
  }
  if (progress <= 0) {
    return to.slice(0, 3);
  }
  const grown: PathCommands = [];
  let rest = progress * CalcPathLength(to);
  for (const { letter, numbers, x, y, length } of toSegments(to)) {
    if (length > rest) {
      const part = numbers.map((end, i) => interpolateNumber(i % 2 ? y : x, end, rest / length));
      grown.push(letter, ...part);
      break;
    }
    grown.push(letter, ...numbers);
    rest -= length;
  }
  return grown;
};
