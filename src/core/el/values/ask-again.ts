import { logError } from '../../events/error-handlers';

/** How long after a refusal, in milliseconds: each time twice as long, up to the last. */
const FIRST_PAUSE = 2000;
const LAST_PAUSE = 60_000;

interface Refusal {
  time: number;
  pause: number;
  ask: () => void;
}

const refusals = new Map<string, Refusal>();

/** For what the model has refused to tell. Nobody else would ask for it, so the page does after a while. */
export function askAgain(name: string, ask: () => void): void {
  const time = performance.now();
  const last = refusals.get(name);
  const sinceAsked = last ? time - last.time - last.pause : LAST_PAUSE;
  if (sinceAsked >= 0) {
    const pause = last && sinceAsked < LAST_PAUSE ? Math.min(2 * last.pause, LAST_PAUSE) : FIRST_PAUSE;
    const refusal = { time, pause, ask };
    refusals.set(name, refusal);
    setTimeout(() => askQuietly(refusal.ask), pause);
  } else if (last) {
    // The former one may have been for another page.
    last.ask = ask;
  }
}

/** The user has been told the first time, and hasn't asked for anything since. */
function askQuietly(ask: () => void): void {
  const { internal } = qiv.vq;
  const handlers = internal.errorHandlers;
  internal.errorHandlers = [logError];
  try {
    ask();
  } finally {
    internal.errorHandlers = handlers;
  }
}
