/** How long after a refusal, in milliseconds: each time twice as long, up to the last. */
const FIRST_PAUSE = 2000;
const LAST_PAUSE = 60_000;

const pauses = new Map<string, number>();
const waiting = new Set<string>();

/** For what the model has refused to tell. Nobody else would ask for it, so the page does after a while. */
export function askAgain(name: string, ask: () => void): void {
  if (waiting.has(name)) {
    return;
  }
  const pause = pauses.get(name) ?? FIRST_PAUSE;
  pauses.set(name, Math.min(2 * pause, LAST_PAUSE));
  waiting.add(name);
  setTimeout(() => {
    waiting.delete(name);
    ask();
  }, pause);
}
