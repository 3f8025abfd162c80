/** Where a label stands along its axis, while nothing is drawn of it yet. */
export interface LabelSpot {
  text: string;
  coord: number;
  /** What it takes of the axis. */
  start: number;
  end: number;
  /** How it stands at its place where it isn't centred there. */
  side?: 'start' | 'above' | 'below';
}

export type Tick = Pick<LabelSpot, 'text' | 'coord' | 'side'>;
export type Extent = Pick<LabelSpot, 'start' | 'end'>;

/** Whether a label comes closer than the gap to one that is there already. */
export function isOver(spot: Extent, taken: Extent, gap: number): boolean {
  return spot.start >= taken.start ? spot.start - gap < taken.end : spot.end + gap > taken.start;
}

/** Whether labels overlap when some are left out after each that stays. */
export function isOverlapping(spots: (Extent | null)[], skip: number, gap: number, first = 0): boolean {
  let taken: Extent | undefined;
  for (let i = first; i < spots.length; i += skip + 1) {
    const spot = spots[i];
    if (spot && taken && isOver(spot, taken, gap)) {
      return true;
    }
    taken = spot ?? taken;
  }
  return false;
}

/** Leaves out as many between labels as it takes for the rest to be read. One of them always stays. */
export function skipLabels<Spot extends Extent>(
  spots: (Spot | null)[],
  gap: number,
  kept = 0,
): (Spot | null)[] {
  let skip = 0;
  while (isOverlapping(spots, skip, gap, kept % (skip + 1))) {
    skip += 1;
  }
  return spots.filter((_, i) => (i - kept) % (skip + 1) === 0);
}
