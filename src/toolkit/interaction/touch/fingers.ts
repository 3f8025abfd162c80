import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';

/** A resting finger is never quite still. */
const TOLERANCE = 15;

/** What the touch manager knows of a finger that is down. */
export interface Finger {
  /** The place on the screen, now and at the start. */
  x: number;
  y: number;
  origx: number;
  origy: number;
  /** The place on the page at the last move. */
  pageX: number;
  pageY: number;
  /** The way of the last move event. */
  dx: number;
  dy: number;
  /** Whether it may still be a tap. */
  fireClick: boolean;
  startTarget: HyvDisplayable | null;
  currentObj: HyvDisplayable | null;
  touchMoved: boolean;
  /** What two fingers do, once it is clear; the first of them knows. */
  touchtype: 'scroll' | 'pinch' | null;
  startTouch: HyvTouch;
  /** Where the drawing stood then. */
  startTop: number | undefined;
  /** As its last event told it. */
  touch: HyvTouch;
  mode: 'defaultMode' | 'longPressMode';
  /** What its hover events told last. */
  prevHoverObj: HyvDisplayable | null;
}

export function createFinger(
  touch: HyvTouch,
  target: HyvDisplayable | null,
  startTop: number | undefined,
): Finger {
  const { screenX, screenY, pageX, pageY } = touch;
  return {
    x: screenX,
    y: screenY,
    origx: screenX,
    origy: screenY,
    pageX,
    pageY,
    dx: 0,
    dy: 0,
    fireClick: true,
    startTarget: target,
    currentObj: target,
    touchMoved: false,
    touchtype: null,
    startTouch: touch,
    startTop,
    touch,
    mode: 'defaultMode',
    prevHoverObj: null,
  };
}

/** Measured in the window: a finger that scrolls the page stays at its place of the page. */
export function hasLeftStart(start: HyvTouch, { clientX, clientY }: HyvTouch): boolean {
  return Math.hypot(clientX - start.clientX, clientY - start.clientY) > TOLERANCE;
}

export function hasMovedSideways(start: HyvTouch, { clientX }: HyvTouch): boolean {
  return Math.abs(clientX - start.clientX) > TOLERANCE;
}

/** A finger that goes up or down scrolls the page. */
export function isSideways(start: HyvTouch, { clientX, clientY }: HyvTouch): boolean {
  return Math.abs(clientX - start.clientX) > Math.abs(clientY - start.clientY);
}

export function average(fingers: Finger[], name: 'pageX' | 'pageY' | 'dx' | 'dy'): number {
  return fingers.reduce((sum, finger) => sum + finger[name], 0) / fingers.length;
}
