import type { PlacedItem } from '../plot/placed-item';

export type Direction = 'x' | 'y';

/** Which items compete with the nearest one along the axis of the groups: its group, those beside it, or none. */
export type Rivals = 'group' | 'span' | 'none';

/** The item that a finger points at: first it chooses the group, then the value. */
export function findClosest(
  matches: PlacedItem[],
  point: { x: number; y: number },
  along: Direction,
  rivals: Rivals,
): PlacedItem | null {
  const across = along === 'x' ? 'y' : 'x';
  const nearest = findNearest(matches, point[along], along);
  const last = nearest[nearest.length - 1];
  if (!last) {
    return null;
  }
  const size = along === 'x' ? 'width' : 'height';
  const from = Math.min(...nearest.map((match) => match[along] - match[size] / 2));
  const to = Math.max(...nearest.map((match) => match[along] + match[size] / 2));
  const isRival = (match: PlacedItem): boolean => {
    if (rivals === 'group') {
      return match.group === last.group;
    }
    return match[along] >= from && match[along] <= to;
  };
  const chosen = rivals === 'none' ? nearest : matches.filter(isRival);
  return findNearest(chosen, point[across], across)[0];
}

function findNearest(matches: PlacedItem[], place: number, direction: Direction): PlacedItem[] {
  let least = Number.POSITIVE_INFINITY;
  let nearest: PlacedItem[] = [];
  for (const match of matches) {
    const distance = Math.abs(match[direction] - place);
    if (distance < least) {
      least = distance;
      nearest = [];
    }
    if (distance === least) {
      nearest.push(match);
    }
  }
  return nearest;
}
