type Point = [x: number, y: number];

/** The points of a line and what names each of them. */
export interface NamedPoints {
  names: unknown[];
  points: number[];
}

interface Pair {
  from: Point | null;
  to: Point | null;
}

/** Gives two lines the same number of points: a new one comes out of the old line, and one that goes sinks into the new. */
export function pairPoints(old: NamedPoints, next: NamedPoints): { from: number[]; to: number[] } {
  const matches = new Map<number, Pair>();
  const pairs = next.names.map((name, index): Pair => {
    const match = old.names.findIndex((other, i) => other === name && !matches.has(i));
    const pair = { from: match < 0 ? null : getPoint(old, match), to: getPoint(next, index) };
    if (match >= 0) {
      matches.set(match, pair);
    }
    return pair;
  });
  old.names.forEach((_, index) => {
    if (!matches.has(index)) {
      const pair = { from: getPoint(old, index), to: null };
      const before = matches.get(index - 1);
      pairs.splice(before ? pairs.indexOf(before) + 1 : 0, 0, pair);
      matches.set(index, pair);
    }
  });
  return { from: fillGaps(pairs.map(({ from }) => from)), to: fillGaps(pairs.map(({ to }) => to)) };
}

function getPoint({ points }: NamedPoints, index: number): Point {
  return [points[2 * index], points[2 * index + 1]];
}

/** Missing points stand evenly between their neighbours, or on the only one. */
function fillGaps(points: (Point | null)[]): number[] {
  const known = points.map((point) => point !== null);
  return points.flatMap((point, index) => {
    if (point) {
      return point;
    }
    const before = known.lastIndexOf(true, index);
    const after = known.indexOf(true, index);
    const start = points[before] ?? points[after];
    const end = points[after] ?? start;
    if (!start || !end) {
      return [];
    }
    const part = before < 0 || after < 0 ? 0 : (index - before) / (after - before);
    return [start[0] + part * (end[0] - start[0]), start[1] + part * (end[1] - start[1])];
  });
}
