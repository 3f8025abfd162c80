import { isOver, isOverlapping, type LabelSpot } from './label-spots';

type Row = (LabelSpot | null)[];

/** Those that divide days and years evenly; longer ones are multiples of the last. */
const STEPS = [1, 2, 3, 4, 6, 12];

/**
 * Keeps every so many labels that the rest can be read, with the one at the anchor among them. The first may stand for
 * the end of a period only: it gives way to the next.
 */
export function keepEvenly(row: Row, anchor: number, gap: number): { row: Row; step: number } {
  const places = row.flatMap((spot, i) => (spot ? i : []));
  const origin = Math.max(places.indexOf(anchor), 0);
  for (let i = 0; ; i += 1) {
    const step = STEPS[i] ?? (i - STEPS.length + 2) * 12;
    const kept = places.filter((_, place) => (place - origin) % step === 0);
    const spots = kept.map((place) => row[place]);
    const isFirstFree = !isOverlapping(spots.slice(0, 2), 0, gap);
    if (!isOverlapping(spots.slice(1), 0, gap) && (isFirstFree || kept[0] < anchor)) {
      const shown = new Set(isFirstFree ? kept : kept.slice(1));
      return { row: row.map((spot, place) => (shown.has(place) ? spot : null)), step };
    }
  }
}

/**
 * Names periods where they begin. One that is too close to the next gives way, since all after it would else be taken
 * for a part of it. What is due with a name, as its year, comes with the first that has room for it.
 */
export function nameChanges(names: Row, wholes: Row, isDue: boolean[], gap: number): Row {
  const row: Row = names.map(() => null);
  const followers: Row = [];
  let next: LabelSpot | null = null;
  for (let i = names.length - 1; i >= 0; i -= 1) {
    const spot = names[i];
    if (spot && !(next && isOver(spot, next, gap))) {
      followers[i] = next;
      row[i] = next = spot;
    }
  }
  let last: LabelSpot | null = null;
  let isMissing = false;
  for (const [i, spot] of row.entries()) {
    isMissing ||= isDue[i];
    const whole = spot && isMissing ? wholes[i] : null;
    if (whole && ![last, followers[i]].some((other) => other && isOver(whole, other, gap))) {
      row[i] = whole;
      isMissing = false;
    }
    last = row[i] ?? last;
  }
  return row;
}

/**
 * Beside a vertical axis both texts of a time stand above each other, around its place. Where that gets too close for
 * some, or leaves the axis, the second ones stand alone.
 */
export function stackRows(first: Row, second: Row, gap: number, end: number): [Row, Row] {
  const above = first.map((spot, i) => (spot && second[i] ? move(spot, 'above') : spot));
  const below = second.map((spot, i) => (spot && first[i] ? move(spot, 'below') : spot));
  const both = above.map((spot, i) => join(spot, below[i]));
  const isFree = !isOverlapping(both, 0, gap) && both.every((spot) => !spot || spot.end <= end);
  return isFree ? [above, below] : [keepBetween(first, second, gap), second];
}

/** The texts of the first row that stay clear of the second one. */
function keepBetween(first: Row, second: Row, gap: number): Row {
  const kept = [...first];
  let lastKept = -1;
  let last: LabelSpot | null = null;
  for (const [i, spot] of second.entries()) {
    const own = kept[i];
    if (spot) {
      kept[i] = null;
      const before = kept[lastKept];
      if (before && isOver(spot, before, gap)) {
        kept[lastKept] = null;
      }
      last = spot;
    } else if (own && last && isOver(own, last, gap)) {
      kept[i] = null;
    } else if (own) {
      lastKept = i;
    }
  }
  return kept;
}

/** Both texts of a time as one, which no other may touch. */
function join(above: LabelSpot | null, below: LabelSpot | null): LabelSpot | null {
  return above && below ? { ...above, end: below.end } : (above ?? below);
}

function move(spot: LabelSpot, side: 'above' | 'below'): LabelSpot {
  const height = spot.end - spot.start;
  return side === 'above'
    ? { ...spot, side, start: spot.coord - height, end: spot.coord }
    : { ...spot, side, start: spot.coord, end: spot.coord + height };
}
