import { FIRST_PAUSE, LAST_PAUSE } from '../../base/times.data';
import { logError } from '../../events/error-handlers';

export interface Refusal {
  readonly pause: number;
  /** Null once it has been asked. What it belongs to may have left the page since, and would be kept with it. */
  ask: (() => void) | null;
}

const refusals = new Map<string, Refusal>();

/**
 * For what the model has refused to tell. Nobody else would ask for it, so the page does after a while: once for all who
 * lack it.
 */
export function askAgain(name: string, ask: () => void): Refusal {
  const last = refusals.get(name);
  if (last?.ask) {
    // The former one may have been for another page.
    last.ask = ask;
    return last;
  }
  const refusal: Refusal = { pause: last ? Math.min(2 * last.pause, LAST_PAUSE) : FIRST_PAUSE, ask };
  refusals.set(name, refusal);
  setTimeout(() => {
    const latest = refusal.ask as () => void;
    refusal.ask = null;
    setTimeout(() => refusals.get(name) === refusal && refusals.delete(name), LAST_PAUSE);
    askQuietly(latest);
  }, refusal.pause);
  return refusal;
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
