interface Place {
  x: number;
  y: number;
}

interface Size {
  width: number;
  height: number;
}

/** What is in sight of the page. */
export type View = Place & Size;

/** The room between a tip and the window's edge. */
const MARGIN = 2;

/** Above the finger, which hides what is below it. */
export function offsetFromFinger({ width, height }: Size): Place {
  return { x: -width / 2, y: -30 - height };
}

/** Values stand above the pointer and beside it, explanations right below it. */
export function offsetFromPointer({ width, height }: Size, isValue: boolean, isRightToLeft: boolean): Place {
  const x = isValue ? 12 : 0;
  return { x: isRightToLeft ? -x - width : x, y: isValue ? -12 - height : 22 };
}

/** Moves a tip into sight. What is too large for that shows its beginning. */
export function pushIntoView({ x, y }: Place, { width, height }: Size, view: View): Place {
  return {
    x: Math.max(Math.min(x, view.x + view.width - width - MARGIN), view.x + MARGIN),
    y: Math.max(Math.min(y, view.y + view.height - height - MARGIN), view.y + MARGIN),
  };
}

/** Turns a tip that would leave the sight to the other side of the pointer, which must stay free. */
export function flipIntoView({ x, y }: Place, { width, height }: Size, view: View, pointer: Place): Place {
  return {
    x: flip(x, width, view.x, view.width, pointer.x),
    y: flip(y, height, view.y, view.height, pointer.y),
  };
}

function flip(start: number, size: number, viewStart: number, viewSize: number, pointer: number): number {
  const fits = start >= viewStart && start + size <= viewStart + viewSize;
  return fits ? start : Math.max(2 * pointer - start - size, viewStart);
}
