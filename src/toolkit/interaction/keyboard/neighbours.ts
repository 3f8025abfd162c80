/*
 * Finds the item that an arrow key leads to, judging by the items' keyboard boxes. One function
 * picks where to start; the other two go through the items once and keep the best so far,
 * beginning with the current one, which is therefore the answer when no item qualifies.
 * getNextNavigable demands an overlap across the direction and measures along it, while
 * getNextAdjacentNavigable also takes items that lie askew and weights their distance by the
 * angle.
 */
import { HyvKeyboardEvent } from '../../events/keyboard-event';
import { HyvRectangle } from '../../geometry/values';
import type { LogicalObject } from '../logical-object';

type Items = LogicalObject[] | null;

const { UP_ARROW, DOWN_ARROW, LEFT_ARROW, RIGHT_ARROW } = HyvKeyboardEvent;
/** Items that lie askew count as farther away. */
const OPTIMAL_ANGLE = Math.PI / 12;
/**
 * The two limits are 15 and 40 degrees off the arrow's direction; beyond them a distance counts 2
 * and 6 times.
 */
const SUBOPTIMAL_ANGLE = (Math.PI * 2) / 9;
const SUBOPTIMAL_PENALTY = 2;
const FAR_PENALTY = 6;
/** Edges that should be equal differ by what rounding leaves. */
const ROUNDING = 1e-7;

function boxOf(item: LogicalObject): HyvRectangle {
  return item.getKeyboardBoundingBox?.() ?? new HyvRectangle();
}

/** The first from the left, the upper one of two. */
export function getDefaultNavigable(items?: Items): LogicalObject | null {
  return (items ?? []).reduce<LogicalObject | null>((first, item) => {
    const [box, best] = [boxOf(item), first && boxOf(first)];
    // Of boxes at (10, 50) and (10, 20) the second wins; with equal corners the earlier item
    // stays.
    return !best || box.x < best.x || (box.x === best.x && box.y < best.y) ? item : first;
  }, null);
}

/** The nearest item straight ahead, or the current one where there is none. */
export function getNextNavigable(
  current: LogicalObject | null | undefined,
  { keyCode }: HyvKeyboardEvent,
  items?: Items,
): LogicalObject | null {
  if (!current) {
    return items?.[0] ?? null;
  }
  const box = boxOf(current);
  const isVertical = keyCode === UP_ARROW || keyCode === DOWN_ARROW;
  // Makes distances ahead positive for each arrow: going up from a centre at y 100 to one at 40
  // gives -1 * (40 - 100) = 60.
  const sign = keyCode === UP_ARROW || keyCode === LEFT_ARROW ? -1 : 1;
  let best = current;
  let bestDistance = Number.POSITIVE_INFINITY;
  // Keys other than the arrows get an empty list, so the current item stays.
  for (const item of isVertical || keyCode === LEFT_ARROW || keyCode === RIGHT_ARROW ? (items ?? []) : []) {
    const other = boxOf(item);
    const isAhead = isVertical
      ? overlaps(other.x, other.w, box.x, box.w)
      : overlaps(other.y, other.h, box.y, box.h);
    const [from, to] = [box.getCenter(), other.getCenter()];
    const distance = sign * (isVertical ? to.y - from.y : to.x - from.x);
    if (item !== current && isAhead && distance > 0 && distance < bestDistance) {
      best = item;
      bestDistance = distance;
    }
  }
  return best;
}

function overlaps(start: number, size: number, otherStart: number, otherSize: number): boolean {
  // Strict, so boxes that only share an edge do not overlap: 0 to 10 and 10 to 20 fail at 10 < 10.
  return start < otherStart + otherSize && otherStart < start + size;
}

/** The nearest item that lies more or less ahead. Items that touch the current one come before all others. */
export function getNextAdjacentNavigable(
  current: LogicalObject | null | undefined,
  { keyCode }: HyvKeyboardEvent,
  items?: Items,
): LogicalObject | null {
  // A missing list gives null even when there is a current item, where getNextNavigable would keep
  // that item.
  if (!items || !current) {
    return items?.[0] ?? null;
  }
  const box = boxOf(current);
  let best = current;
  let bestDistance = Number.POSITIVE_INFINITY;
  let hasContact = false;
  for (const item of items) {
    const other = boxOf(item);
    if (item !== current && isAhead(keyCode, other, box)) {
      const touches = isInContact(keyCode, other, box);
      const distance = getWeightedDistance(keyCode, other, box);
      // The first touching item replaces one that does not touch, however near; from then on only
      // touching items compete, by distance.
      if ((touches && !hasContact) || (touches === hasContact && distance < bestDistance)) {
        best = item;
        bestDistance = distance;
        hasContact = touches;
      }
    }
  }
  return best;
}

/**
 * Compares where the boxes start, and equal starts count as ahead. An item level with the current
 * one thus passes for the down key and is held back only by the weight of its angle.
 */
function isAhead(keyCode: number, other: HyvRectangle, box: HyvRectangle): boolean {
  switch (keyCode) {
    case UP_ARROW:
      return other.y <= box.y + ROUNDING;
    case DOWN_ARROW:
      return other.y >= box.y - ROUNDING;
    case RIGHT_ARROW:
      return other.x >= box.x - ROUNDING;
    case LEFT_ARROW:
      return other.x <= box.x + ROUNDING;
    default:
      return true;
  }
}

/**
 * Boxes that overlap count as touching too, since a gap is all that is ruled out.
 */
function isInContact(keyCode: number, other: HyvRectangle, box: HyvRectangle): boolean {
  const isAbove = () => isAligned(other.x, other.w, box.x, box.w);
  const isBeside = () => isAligned(other.y, other.h, box.y, box.h);
  switch (keyCode) {
    case UP_ARROW:
      return box.y <= other.y + other.h + ROUNDING && isAbove();
    case DOWN_ARROW:
      return other.y <= box.y + box.h + ROUNDING && isAbove();
    case RIGHT_ARROW:
      return other.x <= box.x + box.w + ROUNDING && isBeside();
    case LEFT_ARROW:
      return box.x <= other.x + other.w + ROUNDING && isBeside();
    default:
      return false;
  }
}

/** One of the two begins within the other. */
function isAligned(start: number, size: number, otherStart: number, otherSize: number): boolean {
  return start <= otherStart + otherSize + ROUNDING && otherStart <= start + size + ROUNDING;
}

function getWeightedDistance(keyCode: number, other: HyvRectangle, box: HyvRectangle): number {
  const [from, to] = [box.getCenter(), other.getCenter()];
  const dx = Math.abs(to.x - from.x);
  const dy = Math.abs(to.y - from.y);
  const distance = Math.hypot(dx, dy);
  const isVertical = keyCode === UP_ARROW || keyCode === DOWN_ARROW;
  if (!isVertical && keyCode !== LEFT_ARROW && keyCode !== RIGHT_ARROW) {
    return distance;
  }
  // Measured from the arrow's axis. With dx 30 and dy 40 the distance is 50: for down the angle is
  // about 37 degrees, which gives 100, for right about 53, which gives 300.
  const angle = isVertical ? Math.atan2(dx, dy) : Math.atan2(dy, dx);
  if (angle > SUBOPTIMAL_ANGLE) {
    return distance * FAR_PENALTY;
  }
  return angle > OPTIMAL_ANGLE ? distance * SUBOPTIMAL_PENALTY : distance;
}
