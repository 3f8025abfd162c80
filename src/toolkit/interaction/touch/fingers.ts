import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';

/** A resting finger is never quite still. */
const TOLERANCE = 15;
/** A control that follows the finger shows sooner that it doesn't rest. */
const TOLERANCE_OF_CONTROLS = 5;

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
  /** Whether it has moved a control. */
  isDragging: boolean;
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
    isDragging: false,
    touchtype: null,
    startTouch: touch,
    startTop,
    touch,
    mode: 'defaultMode',
    prevHoverObj: null,
  };
}

/** Measured in the window: a finger that scrolls the page stays at its place of the page. */
export function hasLeftStart(start: HyvTouch, touch: HyvTouch): boolean {
  return getWay(start, touch) > TOLERANCE;
}

export function hasMovedControls(start: HyvTouch, touch: HyvTouch): boolean {
  return getWay(start, touch) > TOLERANCE_OF_CONTROLS;
}

function getWay(start: HyvTouch, { clientX, clientY }: HyvTouch): number {
  return Math.hypot(clientX - start.clientX, clientY - start.clientY);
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
