import { Deferred, type Result } from './deferred';

/**
 * Resolves when the element's own transitions are over, at once when none runs. Wait for this and not for
 * the end event, which never comes when a style has no transition or the element isn't displayed.
 */
export function transitionsOver(element: Element): Result {
  const over = new Deferred();
  const wait = () => {
    const running = element.getAnimations().filter((animation) => animation instanceof CSSTransition);
    if (running.length === 0) {
      over.resolve();
      return;
    }
    // A cancelled transition may have given way to a new one, so look again.
    Promise.all(running.map((transition) => transition.finished.catch(() => {}))).then(wait);
  };
  wait();
  return over;
}

/** How many milliseconds a movement may take: none for users who want things to keep still. */
export function timeToMove(usual: number): number {
  return matchMedia('(prefers-reduced-motion: reduce)').matches ? 0 : usual;
}
