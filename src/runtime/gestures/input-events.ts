export function hasTouch(): boolean {
  return 'ontouchstart' in window;
}

/** The events of one press: by finger where there is touch, else by mouse. */
export function inputEvents(): { start: string; move: string; end: string } {
  return zux.hasTouch()
    ? { start: 'touchstart', move: 'touchmove', end: 'touchend' }
    : { start: 'mousedown', move: 'mousemove', end: 'mouseup' };
}

export interface Position {
  pageX: number;
  pageY: number;
}

/** A touch that has ended stands in the list of changed touches only. */
export function positionOf(event: Event): Position {
  const { touches, changedTouches } = event as TouchEvent;
  const { pageX, pageY } = touches?.[0] ?? changedTouches?.[0] ?? (event as MouseEvent);
  return { pageX, pageY };
}
