import { isOver, isOverlapping, type LabelSpot } from './label-spots';

type Row = (LabelSpot | null)[];

/**
 * Beside a vertical axis both texts of a time stand above each other, around its place. Where that gets too close for
 * some, the second ones stand alone.
 */
export function stackRows(first: Row, second: Row, gap: number): [Row, Row] {
  const above = first.map((spot, i) => (spot && second[i] ? move(spot, 'above') : spot));
  const below = second.map((spot, i) => (spot && first[i] ? move(spot, 'below') : spot));
  const isFree = !isOverlapping(
    above.map((spot, i) => join(spot, below[i])),
    0,
    gap,
  );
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
