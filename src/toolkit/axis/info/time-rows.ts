import { isOver, isOverlapping, type LabelSpot } from './label-spots';

type Row = (LabelSpot | null)[];

interface CountedLabel extends LabelSpot {
  place: number;
  /** How far it is from where labels are counted. */
  count: number;
}

/** Of the even steps along the whole axis, so many must lie between labels. */
const LEAST_SHARE = 0.75;

/** Of as many labels as have room, so many are enough where they stand at even steps. */
const LEAST_EVEN = 0.4;

/**
 * Keeps labels that tell where one is along the whole axis: those at the smallest steps that leave them room, or at
 * irregular times as many as have room. What stands alone always stays. The first may stand for the end of a period
 * only: before the anchor, it gives way to the next.
 */
export function keepEvenly(row: Row, counts: number[], steps: number[], anchor: number, gap: number): Row {
  const labels = row.flatMap((spot, place) => (spot ? { ...spot, place, count: counts[place] } : []));
  const widest = Math.max(...labels.map(({ start, end }) => end - start)) + gap;
  const isFar = (label: LabelSpot, other?: LabelSpot, room = widest) =>
    !other || (Math.abs(other.coord - label.coord) >= room && !isOver(label, other, gap));
  const keepApart = (room: number) => {
    const some: CountedLabel[] = [];
    for (const label of labels) {
      if (isFar(label, some.at(-1), room)) {
        some.push(label);
      }
    }
    return some;
  };
  const isFree = (some: LabelSpot[]) => !isOverlapping(some, 0, gap);
  const dropFirst = (some: CountedLabel[]) =>
    isFree(some.slice(0, 2)) || some[0].place >= anchor ? some : some.slice(1);
  const choose = () => {
    const all = dropFirst(labels);
    if (isFree(all)) {
      return all;
    }
    const [first, last] = [labels[0], labels[labels.length - 1]];
    const most = keepApart(widest).length;
    for (const step of steps) {
      const some = dropFirst(labels.filter(({ count }) => count % step === 0));
      // Two are always even: no other may have room between them.
      const isEnough =
        some.length > 2 ? some.length > most * LEAST_EVEN : !isFar(some[0], some[1], 2 * widest);
      if (isEnough && isFree(some) && isEven(some, last.count - first.count)) {
        return some;
      }
    }
    // As far from each other as so many can be.
    let room = Math.abs(last.coord - first.coord) / (most - 1);
    while (room > widest && keepApart(room).length < most) {
      room *= 0.95;
    }
    return keepApart(Math.max(room, widest));
  };
  const alone = labels.filter((label, i) => isFar(label, labels[i - 1]) && isFar(label, labels[i + 1]));
  const kept = new Set([...choose(), ...alone].map(({ place }) => place));
  return row.map((spot, place) => (kept.has(place) ? spot : null));
}

export function findDistances(values: number[]): number[] {
  return values.slice(1).map((value, i) => value - values[i]);
}

function isEven(some: CountedLabel[], range: number): boolean {
  const distances = findDistances(some.map(({ count }) => count));
  const least = Math.min(...distances);
  return (
    distances.length >= Math.floor(range / least) * LEAST_SHARE &&
    distances.every((distance) => distance % least === 0)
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
  const isClear = (spot: LabelSpot) => !second.some((other) => other && isOver(spot, other, gap));
  return isFree ? [above, below] : [first.map((spot) => (spot && isClear(spot) ? spot : null)), second];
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
