import { isRightToLeft } from '../util/reading-direction';

/** What a child tag reacts to: "action" when it doesn't say, and swipes by the direction of the text. */
export function resolveEventType(type: string | undefined): string {
  return _getEventTypeResolvedForBidi(type ?? 'action');
}

export function _getEventTypeResolvedForBidi(type: string): string {
  if (type === 'swipeStart') {
    return isRightToLeft() ? 'swipeRight' : 'swipeLeft';
  }
  if (type === 'swipeEnd') {
    return isRightToLeft() ? 'swipeLeft' : 'swipeRight';
  }
  return type;
}
