import { isOver, isOverlapping, type LabelSpot } from './label-spots';

type Row = (LabelSpot | null)[];

interface CountedLabel extends LabelSpot {
  place: number;
  /** How far it is from where labels are counted. */
  count: number;
}

/** Of the labels at even steps, so many must be there. */
const LEAST_SHARE = 0.75;

/** Steps without a label at an end of the axis. */
const MOST_MISSING = 2;

/**
 * Keeps the labels at the smallest steps that leave them room, and what stands alone. At irregular times, all that have
 * room are kept. The first may stand for the end of a period only: before the anchor, it gives way to the next.
 */
export function keepEvenly(row: Row, counts: number[], steps: number[], anchor: number, gap: number): Row {
  const labels = row.flatMap((spot, place) => (spot ? { ...spot, place, count: counts[place] } : []));
  const widest = Math.max(...labels.map(({ start, end }) => end - start)) + gap;
  const isFar = (label: LabelSpot, other?: LabelSpot) =>
    !other || (Math.abs(other.coord - label.coord) >= widest && !isOver(label, other, gap));
  const free: CountedLabel[] = [];
  for (const label of labels) {
    if (isFar(label, free[free.length - 1])) {
      free.push(label);
    }
  }
  const isFree = (some: LabelSpot[]) => !isOverlapping(some, 0, gap);
  const dropFirst = (some: CountedLabel[]) =>
    isFree(some.slice(0, 2)) || some[0].place >= anchor ? some : some.slice(1);
  const choose = () => {
    const all = dropFirst(labels);
    if (isFree(all)) {
      return all;
    }
    const last = steps[steps.length - 1];
    const more = Array.from({ length: 12 }, (_, i) => (i + 2) * last);
    for (const step of [...steps, ...more]) {
      const some = dropFirst(labels.filter(({ count }) => count % step === 0));
      // Two are always even.
      if (isFree(some) && isEven(some, all) && (some.length > 2 || free.length <= 4)) {
        return some;
      }
    }
    return free;
  };
  const alone = labels.filter((label, i) => isFar(label, labels[i - 1]) && isFar(label, labels[i + 1]));
  const kept = new Set([...choose(), ...alone].map(({ place }) => place));
  return row.map((spot, place) => (kept.has(place) ? spot : null));
}

/** Also as far as the ends of the axis. One alone tells nothing of the others. */
function isEven(labels: CountedLabel[], all: CountedLabel[]): boolean {
  const distances = labels.slice(1).map(({ count }, i) => count - labels[i].count);
  const least = Math.min(...distances);
  const [first, last] = [labels[0], labels[labels.length - 1]];
  return (
    labels.length > 1 &&
    distances.length >= ((last.count - first.count) / least) * LEAST_SHARE &&
    distances.every((distance) => distance % least === 0) &&
    Math.max(first.count - all[0].count, all[all.length - 1].count - last.count) < MOST_MISSING * least
  );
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
    // At the end of the axis, one that is moved back would name the times before it.
    const whole = spot && isMissing && wholes[i]?.coord === spot.coord ? wholes[i] : null;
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
