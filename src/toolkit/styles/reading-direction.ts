import { HyvAgent } from '../agent/agent';

export function isLocaleR2L(): boolean {
  return HyvAgent.getAgent().isRightToLeft();
}

/** Where a line of the page begins, or where it ends. */
export function getReadingSide(isAtEnd: boolean): 'left' | 'right' {
  return isAtEnd === isLocaleR2L() ? 'left' : 'right';
}

/**
 * Where the page reads from the right, a minus would else stand behind its number. WebKit doesn't take the direction of
 * a drawn text from what it begins with, so an invisible character tells it.
 */
export function keepMinusInFront(number: string): string {
  return isLocaleR2L() ? `\u200E${number}` : number;
}
