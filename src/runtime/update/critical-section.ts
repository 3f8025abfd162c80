import { perf } from '../../core';

interface Entry {
  // biome-ignore lint/suspicious/noExplicitAny: whatever the queued function takes
  run: (...args: any[]) => unknown;
  self: unknown;
  args: unknown[];
}

const queue: Entry[] = [];
let isHeld = false;
let pauses = 0;

/** Whether a build, an update or an event is under way, or a component has paused updates. */
export function isInsideCriticalSection(): boolean {
  return isHeld || pauses > 0;
}

export function enterCriticalSection(): void {
  if (isHeld) {
    throw new Error('Illegal attempt to access the critical section');
  }
  isHeld = true;
  perf.trace('zux._enterCriticalSection');
}

/** Runs the first thing that waits; it enters in its turn, so that one follows the other. */
export function leaveCriticalSection(): void {
  isHeld = false;
  perf.trace('zux._leaveCriticalSection', `queue: ${queue.length} pauses: ${pauses}`);
  runNext();
}

export function queueCriticalSectionFunction<A extends unknown[]>(
  run: (...args: A) => unknown,
  self: unknown,
  ...args: A
): void {
  if (!isInsideCriticalSection()) {
    throw new Error('Attempt to queue critical section code when not inside a critical section');
  }
  queue.push({ run, self, args });
}

/** For a component's own animation: until it is over, everything that would change the page waits. */
export function pauseUIChanges(): void {
  pauses++;
  perf.trace('zux.pauseUIChanges', String(pauses));
}

export function resumeUIChanges(): void {
  const wasPaused = pauses > 0;
  pauses = Math.max(0, pauses - 1);
  perf.trace('zux.resumeUIChanges', String(pauses));
  if (wasPaused && !isHeld) {
    runNext();
  }
}

function runNext(): void {
  if (pauses === 0) {
    const next = queue.shift();
    try {
      next?.run.apply(next.self, next.args);
    } catch (error) {
      // Not a failure of whoever has just left.
      qiv.vq.internal.zux.errorHandlerImpl(null, error);
    }
  }
}
