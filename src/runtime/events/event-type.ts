import { isRightToLeft } from '../util/reading-direction';

/** What a child tag reacts to: "action" when it doesn't say, and swipes by the direction of the text. */
export function resolveEventType(type = 'action'): string {
  const [start, end] = isRightToLeft() ? ['swipeRight', 'swipeLeft'] : ['swipeLeft', 'swipeRight'];
  return type === 'swipeStart' ? start : type === 'swipeEnd' ? end : type;
}
