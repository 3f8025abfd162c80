import { average, type Finger } from './fingers';

/** A direction is clear after a hundredth of the window's width. */
const MIN_WAY = 0.01;
/** Two fingers seldom start at once. When one has gone this far, the other rests. */
const WAY_BESIDE_REST = 0.03;
/** A way that is four times as long to one side has no second direction. */
const MIN_SLOPE = 0.25;
const ZOOM_PER_PIXEL = 0.1;

function hasGone({ x, y, origx, origy }: Finger, way: number): boolean {
  return Math.hypot(x - origx, y - origy) >= way * window.innerWidth;
}

/** Up or down, then left or right; "r" alone is a level way. */
function getDirection(finger: Finger): string | null {
  const dx = finger.x - finger.origx;
  const dy = finger.y - finger.origy;
  if (!hasGone(finger, MIN_WAY)) {
    return null;
  }
  const vertical = Math.abs(dy / dx) >= MIN_SLOPE ? (dy < 0 ? 'u' : 'd') : '';
  const horizontal = Math.abs(dx / dy) >= MIN_SLOPE ? (dx < 0 ? 'l' : 'r') : '';
  return vertical + horizontal;
}

/** A way that leads up and to the right goes the same way as one to the right. */
function isSameDirection(first: string, second: string): boolean {
  return first.includes(second) || second.includes(first);
}

/** Fingers that go the same way scroll, others pinch, and one may rest. As long as that isn't clear there is no answer. */
function classify(first: Finger, second: Finger): Finger['touchtype'] {
  const [one, other] = [getDirection(first), getDirection(second)];
  if (!one || !other) {
    return hasGone(one ? first : second, WAY_BESIDE_REST) ? 'pinch' : null;
  }
  return isSameDirection(one, other) ? 'scroll' : 'pinch';
}

/**
 * How far two fingers zoom, null when they do something else: a tenth of what they moved apart in the last event,
 * whichever way they lie.
 */
export function getZoom([first, second]: Finger[]): number | null {
  if (!second) {
    return null;
  }
  if (first.touchtype !== 'pinch') {
    first.touchtype = classify(first, second) ?? first.touchtype;
  }
  if (first.touchtype !== 'pinch') {
    return null;
  }
  const dx = second.x - first.x;
  const dy = second.y - first.y;
  const before = Math.hypot(dx - (second.dx - first.dx), dy - (second.dy - first.dy));
  return (Math.hypot(dx, dy) - before) * ZOOM_PER_PIXEL;
}

/** How far fingers scroll; null when two of them pinch, absent while that isn't clear. */
export function getScroll(
  fingers: Finger[],
  areTwo: boolean,
): { deltaX: number; deltaY: number } | null | undefined {
  const [first, second] = fingers;
  if (!first) {
    return null;
  }
  if (areTwo) {
    if (!second) {
      return undefined;
    }
    first.touchtype ??= classify(first, second);
    if (first.touchtype !== 'scroll') {
      return first.touchtype ? null : undefined;
    }
  }
  return { deltaX: average(fingers, 'dx'), deltaY: average(fingers, 'dy') };
}
