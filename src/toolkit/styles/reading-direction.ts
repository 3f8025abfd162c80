import { HyvAgent } from '../agent/agent';

export function isLocaleR2L(): boolean {
  return HyvAgent.getAgent().isRightToLeft();
}

/**
 * Where the page reads from the right, a minus would else stand behind its number. WebKit doesn't take the direction of
 * a drawn text from what it begins with, so an invisible character tells it.
 */
export function keepMinusInFront(number: string): string {
  return isLocaleR2L() ? `\u200E${number}` : number;
}
