/** How long after a refusal, in milliseconds: each time twice as long, up to the last. */
const FIRST_PAUSE = 2000;
const LAST_PAUSE = 60_000;

const pauses = new Map<string, number>();
const waiting = new Set<string>();

/** For a collection of which the model has refused to tell. Nobody else would ask for it, so the page does after a while. */
export function askAgain(path: string, ask: () => void): void {
  if (waiting.has(path)) {
    return;
  }
  const pause = pauses.get(path) ?? FIRST_PAUSE;
  pauses.set(path, Math.min(2 * pause, LAST_PAUSE));
  waiting.add(path);
  setTimeout(() => {
    waiting.delete(path);
    ask();
  }, pause);
}
