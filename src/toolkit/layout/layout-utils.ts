import { HyvAgent } from '../agent/agent';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvRectangle } from '../geometry/values';
import { numberOr } from '../plain-values';
import { isLocaleR2L } from '../styles/reading-direction';
import type { HyvText } from '../text/text';

type Absent = null | undefined;

/** Puts an object to the middle of an edge, and takes its room and a gap away from the space. */
export function position(
  space: HyvRectangle,
  edge: string | Absent,
  object: HyvDisplayable | Absent,
  ...sizes: [width: number, height: number, gap: number]
): void {
  const [width, height, gap] = sizes.map((size) => numberOr(size, 0));
  const taken = width * height > 0 ? gap : 0;
  const middleX = space.x + space.w / 2 - width / 2;
  const middleY = space.y + space.h / 2 - height / 2;
  switch (object && edge) {
    case 'top':
      move(object, middleX, space.y);
      space.y += height + taken;
      space.h -= height + taken;
      break;
    case 'bottom':
      move(object, middleX, space.y + space.h - height);
      space.h -= height + taken;
      break;
    case 'left':
      move(object, space.x, middleY);
      space.x += width + taken;
      space.w -= width + taken;
      break;
    case 'right':
      move(object, space.x + space.w - width, middleY);
      space.w -= width + taken;
      break;
  }
}

function move(object: HyvDisplayable | Absent, x: number, y: number): void {
  object?.setTranslateX(x);
  object?.setTranslateY(y);
}

export function align(
  { x, w }: HyvRectangle,
  side: string | Absent,
  object: { setX(x: number): void } | Absent,
  width: number,
): void {
  const isAtRight = side === 'right' || side === (isLocaleR2L() ? 'start' : 'end');
  if (isAtRight) {
    object?.setX(x + w - width);
  } else if (side === 'center') {
    object?.setX(x + w / 2 - width / 2);
  } else if (side === 'left' || side === 'start' || side === 'end') {
    object?.setX(x);
  }
}

/** Keeps a text to the right of its place whichever way the page reads. */
export function alignTextStart(text: HyvText): void {
  if (isAnchoredLeft(text)) {
    text.alignStart();
  } else {
    text.alignEnd();
  }
}

export function alignTextEnd(text: HyvText): void {
  if (isAnchoredLeft(text)) {
    text.alignEnd();
  } else {
    text.alignStart();
  }
}

/** In Gecko and on a canvas the start of a text is on the left even where the page reads from the right. */
function isAnchoredLeft(text: HyvText): boolean {
  return HyvAgent.getAgent().isGecko() || !isLocaleR2L() || text.getContext().__backend === 'canvas';
}
