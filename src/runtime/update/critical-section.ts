import { perf } from '../../core';

interface Entry {
  // biome-ignore lint/suspicious/noExplicitAny: whatever the queued function takes
  run: (...args: any[]) => unknown;
  self: unknown;
  args: unknown[];
  /** Whether it just brings the page up to date. */
  isUpdate?: boolean;
}

const queue: Entry[] = [];
let isHeld = false;
/** Whether whoever holds the section lets updates of the page through. */
let isOpen = false;
let isUpdating = false;
let pauses = 0;
/** What goes on inside the section once no component pauses updates any more. */
const pausedSteps: (() => void)[] = [];

/** Whether a build, an update or an event is under way, or a component has paused updates. */
export function isInsideCriticalSection(): boolean {
  return isHeld || isUpdating || pauses > 0;
}

/** Whether the model is at work on what the user has done, or on a new page. */
export function isEventAtWork(): boolean {
  return isHeld;
}

export function enterCriticalSection(): void {
  if (isHeld) {
    throw new Error('Illegal attempt to access the critical section');
  }
  isHeld = true;
  perf.trace('zux._enterCriticalSection');
}

/**
 * Runs what waits: first what brings the page up to date, since the others decide by what it shows. When one of these enters in
 * its turn, the next one waits until it leaves.
 */
export function leaveCriticalSection(): void {
  isHeld = isOpen = false;
  perf.trace('zux._leaveCriticalSection', `queue: ${queue.length} pauses: ${pauses}`);
  runNext();
}

/** Runs the function now, or in its turn when something else is under way. */
export function runWhenFree<A extends unknown[]>(run: (...args: A) => unknown, ...args: A): void {
  if (isInsideCriticalSection()) {
    queueCriticalSectionFunction(run, null, ...args);
  } else {
    run(...args);
  }
}

/** For whoever waits so long inside the section that the user would take the page for up to date. */
export function letUpdatesThrough(): void {
  isOpen = true;
  runNext();
}

/** Changes the page, now or in its turn; everything else waits meanwhile. */
export function updatePage(change: () => void): void {
  const run = () => {
    isUpdating = true;
    try {
      change();
    } finally {
      isUpdating = false;
    }
  };
  queue.push({ run, self: null, args: [], isUpdate: true });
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
  perf.trace('zux._queueCriticalSectionFunction', `queue: ${queue.length}`);
}

/** For a component's own animation: until it is over, everything that would change the page waits. */
export function pauseUIChanges(): void {
  pauses++;
  perf.trace('zux.pauseUIChanges', String(pauses));
}

export function resumeUIChanges(): void {
  pauses = Math.max(0, pauses - 1);
  perf.trace('zux.resumeUIChanges', String(pauses));
  while (pauses === 0 && pausedSteps.length > 0) {
    pausedSteps.shift()!();
  }
  runNext();
}

/** For whoever has waited inside the section, and is to change the page now: a component may have paused updates meanwhile. */
export function afterPause(step: () => void): void {
  if (pauses > 0) {
    pausedSteps.push(step);
  } else {
    step();
  }
}

/** Takes what the user does as a whole. What has waited to change the page comes after it, and shows it. */
export function holdPage(step: () => void): void {
  pauseUIChanges();
  try {
    step();
  } finally {
    resumeUIChanges();
  }
}

function runNext(): void {
  for (let next = takeNext(); next; next = takeNext()) {
    const { run, self, args } = next;
    try {
      run.apply(self, args);
    } catch (error) {
      // Not a failure of whoever has just left.
      qiv.vq.internal.zux.errorHandlerImpl(null, error);
    }
  }
}

function takeNext(): Entry | undefined {
  if (isUpdating || pauses > 0 || (isHeld && !isOpen)) {
    return undefined;
  }
  const position = queue.findIndex(({ isUpdate }) => isUpdate);
  if (position >= 0) {
    return queue.splice(position, 1)[0];
  }
  return isHeld ? undefined : queue.shift();
}
