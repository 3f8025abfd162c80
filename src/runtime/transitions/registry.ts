import type { ElementSet } from '../../platform/dom';

/**
 * Moves from one page to the next. What it answers settles when the leaving container is out of the document
 * and the entering one is "current".
 */
export type TransitionHandler = (leaving: ElementSet, entering: ElementSet, isBack: boolean) => unknown;

const handlers = new Map<string, TransitionHandler>();

export function registerTransitionHandler(name: string, handler: TransitionHandler): void {
  handlers.set(name, handler);
}

export function getTransitionHandler(name: string): TransitionHandler | undefined {
  return handlers.get(name);
}
