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

/** What stands on the axis already, up to the gap that others have to keep. */
type Taken = Pick<LabelSpot, 'start' | 'end'>;

export function isOver(spot: Taken, taken: Taken, gap: number): boolean {
  return spot.start >= taken.start ? spot.start - gap < taken.end : spot.end + gap > taken.start;
}

/** The gap counts between the first two labels; the others may come as close as they are. */
function take(spot: Taken, gap: number): Taken {
  return { start: spot.start + gap, end: spot.end - gap };
}

/** Whether labels overlap when some are left out after each that stays. */
export function isOverlapping(spots: (LabelSpot | null)[], skip: number, gap: number): boolean {
  const [first] = spots;
  if (!first) {
    return false;
  }
  let taken: Taken = first;
  for (let i = skip + 1; i < spots.length; i += skip + 1) {
    const spot = spots[i];
    if (spot) {
      if (isOver(spot, taken, gap)) {
        return true;
      }
      taken = take(spot, gap);
    }
  }
  return false;
}

/** Leaves out as many after each label as it takes for the rest to be read. */
export function skipLabels(spots: (LabelSpot | null)[], gap: number): (LabelSpot | null)[] {
  let skip = 0;
  while (isOverlapping(spots, skip, gap)) {
    skip += 1;
  }
  return spots.filter((_, i) => i % (skip + 1) === 0);
}

/** Leaves out each label that comes too close to the one before it. */
export function thinLabels(spots: (LabelSpot | null)[], gap: number): (LabelSpot | null)[] {
  let taken: Taken | undefined;
  return spots.map((spot) => {
    if (!spot || (taken && isOver(spot, taken, gap))) {
      return null;
    }
    taken = taken ? take(spot, gap) : spot;
    return spot;
  });
}
