import { HyvKeyboardEvent, type HyvRectangle, readRectangle } from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';

type Items = LogicalObject[] | null;
type Axis = 'x' | 'y';

/** Where an arrow leads: along one axis, forwards or back. */
const ARROWS = new Map<number, { along: Axis; across: Axis; sign: 1 | -1 }>([
  [HyvKeyboardEvent.UP_ARROW, { along: 'y', across: 'x', sign: -1 }],
  [HyvKeyboardEvent.DOWN_ARROW, { along: 'y', across: 'x', sign: 1 }],
  [HyvKeyboardEvent.LEFT_ARROW, { along: 'x', across: 'y', sign: -1 }],
  [HyvKeyboardEvent.RIGHT_ARROW, { along: 'x', across: 'y', sign: 1 }],
]);
/** Items that lie askew count as farther away. */
const OPTIMAL_ANGLE = Math.PI / 12;
const SUBOPTIMAL_ANGLE = (Math.PI * 2) / 9;
const SUBOPTIMAL_PENALTY = 2;
const FAR_PENALTY = 6;
/** Edges that should be equal differ by what rounding leaves. */
const ROUNDING = 1e-7;

function boxOf(item: LogicalObject): HyvRectangle {
  return readRectangle(item.getKeyboardBoundingBox?.());
}

/** How far one box begins before the other ends; below 0 where there is a gap between them. */
function getOverlap(axis: Axis, first: HyvRectangle, second: HyvRectangle): number {
  const size = axis === 'x' ? 'w' : 'h';
  return Math.min(first[axis] + first[size] - second[axis], second[axis] + second[size] - first[axis]);
}

/** The first from the left, the upper one of two. */
export function getDefaultNavigable(items?: Items): LogicalObject | null {
  return (items ?? []).reduce<LogicalObject | null>((first, item) => {
    const [box, best] = [boxOf(item), first && boxOf(first)];
    return !best || box.x < best.x || (box.x === best.x && box.y < best.y) ? item : first;
  }, null);
}

/** The nearest item straight ahead, or the current one where there is none. */
export function getNextNavigable(
  current: LogicalObject | null | undefined,
  { keyCode }: HyvKeyboardEvent,
  items?: Items,
): LogicalObject | null {
  const arrow = ARROWS.get(keyCode);
  if (!current || !arrow) {
    return current ?? items?.[0] ?? null;
  }
  const { along, across, sign } = arrow;
  const box = boxOf(current);
  let best = current;
  let bestDistance = Number.POSITIVE_INFINITY;
  for (const item of items ?? []) {
    const other = boxOf(item);
    const distance = sign * (other.getCenter()[along] - box.getCenter()[along]);
    const isAhead = distance > 0 && getOverlap(across, other, box) > 0;
    if (item !== current && isAhead && distance < bestDistance) {
      best = item;
      bestDistance = distance;
    }
  }
  return best;
}

/** The nearest item that lies more or less ahead. Items that touch the current one come before all others. */
export function getNextAdjacentNavigable(
  current: LogicalObject | null | undefined,
  { keyCode }: HyvKeyboardEvent,
  items?: Items,
): LogicalObject | null {
  if (!items || !current) {
    return items?.[0] ?? null;
  }
  const arrow = ARROWS.get(keyCode);
  const box = boxOf(current);
  let best = current;
  let bestDistance = Number.POSITIVE_INFINITY;
  let hasContact = false;
  for (const item of items) {
    const other = boxOf(item);
    const isAhead = !arrow || arrow.sign * (other[arrow.along] - box[arrow.along]) >= -ROUNDING;
    if (item !== current && isAhead) {
      const touches =
        !!arrow && getOverlap('x', other, box) >= -ROUNDING && getOverlap('y', other, box) >= -ROUNDING;
      const distance = getDistance(other, box, arrow?.along);
      if ((touches && !hasContact) || (touches === hasContact && distance < bestDistance)) {
        best = item;
        bestDistance = distance;
        hasContact = touches;
      }
    }
  }
  return best;
}

/** Without a direction, nothing lies askew. */
function getDistance(other: HyvRectangle, box: HyvRectangle, along?: Axis): number {
  const [from, to] = [box.getCenter(), other.getCenter()];
  const [dx, dy] = [Math.abs(to.x - from.x), Math.abs(to.y - from.y)];
  const distance = Math.hypot(dx, dy);
  if (!along) {
    return distance;
  }
  const angle = along === 'x' ? Math.atan2(dy, dx) : Math.atan2(dx, dy);
  if (angle > SUBOPTIMAL_ANGLE) {
    return distance * FAR_PENALTY;
  }
  return angle > OPTIMAL_ANGLE ? distance * SUBOPTIMAL_PENALTY : distance;
}
