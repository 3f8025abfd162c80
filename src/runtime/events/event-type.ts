import { isRightToLeft } from '../util/reading-direction';

/** What a child tag reacts to: "action" when it doesn't say, and swipes by the direction of the text. */
export function resolveEventType(type = 'action'): string {
  if (type === 'swipeStart') {
    return isRightToLeft() ? 'swipeRight' : 'swipeLeft';
  }
  if (type === 'swipeEnd') {
    return isRightToLeft() ? 'swipeLeft' : 'swipeRight';
  }
  return type;
}
