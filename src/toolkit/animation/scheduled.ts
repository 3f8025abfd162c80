/*
 * Runs one timed item through its life: initialize, start, steps, end. `play` prepares the item
 * and hands it to the scheduler, which drives it through `processTime`; that turns the clock into
 * progress, and `ProcessStep` takes off the delay and applies the easing. State, running flag and
 * progress together decide whether `play` begins afresh or goes on after a pause. Subclasses fill
 * in the empty hooks, and callbacks report the same moments to the outside.
 */
import type { HyvContext } from '../context/context';
import { HyvObj } from '../object-model';
import { numberOr } from '../plain-values';
import { cubicInOut, type Easing } from './easing';
import type { HyvScheduler } from './scheduler';

/** A function and the object that it is called on. */
export type Callback<Args extends unknown[] = []> = [
  run: ((...args: Args) => void) | null | undefined,
  owner: unknown,
];

const DEFAULT_DURATION = 0.5;

/** Something that takes its time: its scheduler steps it until it has ended. Times are in seconds. */
export class HyvScheduled extends HyvObj {
  /**
   * `play` moves an item from here through BEGIN to RUN. Its end leads back to BEGIN, so playing
   * again skips the initialization unless `reset` was called.
   */
  static readonly _STATE_INITIALIZE = 0;
  static readonly _STATE_BEGIN = 1;
  static readonly _STATE_RUN = 2;

  private readonly __scheduler: HyvScheduler;
  private __duration = DEFAULT_DURATION;
  private __delay = 0;
  private __easing: Easing = cubicInOut;
  private __state: number = HyvScheduled._STATE_INITIALIZE;
  private __running = false;
  private __startTime = 0;
  /** The part of delay and duration that has passed. */
  private __progress = 0;
  private __onInit: Callback = [null, null];
  private __onStart: Callback = [null, null];
  private __onStep: Callback<[progress: number]> = [null, null];
  private __onEnd: Callback = [null, null];

  constructor(
    _context: HyvContext,
    scheduler: HyvScheduler,
    duration?: number | null,
    delay?: number | null,
    easing?: Easing | null,
  ) {
    super();
    this.__scheduler = scheduler;
    this.setDuration(duration);
    this.setDelay(delay);
    this.setEasing(easing);
  }

  /** How far a value lies between two others; 0.5 when these are the same. */
  static CalcProgress(value: number, start: number, end: number): number {
    // Capped at 1 but not at 0: a value before the start gives a negative result, by which
    // `ProcessStep` knows that the delay isn't over.
    return start === end ? 0.5 : Math.min((value - start) / (end - start), 1);
  }

  getDuration(): number {
    return this.__duration;
  }

  setDuration(duration?: number | null): void {
    const seconds = numberOr(duration, 0);
    // A duration of 0 or less becomes the default, so the total is above 0 and can be divided by.
    this.__duration = seconds > 0 ? seconds : DEFAULT_DURATION;
  }

  getDelay(): number {
    return this.__delay;
  }

  setDelay(delay?: number | null): void {
    this.__delay = Math.max(numberOr(delay, 0), 0);
  }

  GetTotalDuration(): number {
    return this.__delay + this.__duration;
  }

  getEasing(): Easing {
    return this.__easing;
  }

  setEasing(easing?: Easing | null): void {
    this.__easing = easing ?? cubicInOut;
  }

  getOnInit(): Callback {
    return this.__onInit;
  }

  setOnInit(run: Callback[0], owner: unknown = null): void {
    this.__onInit = [run, owner];
  }

  getOnStart(): Callback {
    return this.__onStart;
  }

  setOnStart(run: Callback[0], owner: unknown = null): void {
    this.__onStart = [run, owner];
  }

  getOnStep(): Callback<[progress: number]> {
    return this.__onStep;
  }

  setOnStep(run: Callback<[progress: number]>[0], owner: unknown = null): void {
    this.__onStep = [run, owner];
  }

  getOnEnd(): Callback {
    return this.__onEnd;
  }

  setOnEnd(run: Callback[0], owner: unknown = null): void {
    this.__onEnd = [run, owner];
  }

  isRunning(): boolean {
    return this.__running;
  }

  play(): void {
    if (!this.__running) {
      this.__running = true;
      // Comes after the flag is set, so that a callback that stops the item finds it running and
      // its end is reported.
      this.ProcessPlay();
      // A callback may have stopped it right away.
      if (this.__running) {
        this.__scheduler.addScheduled(this);
      }
    }
  }

  /** The end is reported only when the item was running. */
  stop(jumpToEnd = false): void {
    this.__scheduler.removeScheduled(this);
    if (jumpToEnd) {
      // An item that was never played is initialized first, since its last step may need what
      // `Initialize` prepares.
      if (this.__state === HyvScheduled._STATE_INITIALIZE) {
        this.ProcessInitialize();
      }
      this.ProcessStep(1);
    }
    // Follows the jump, so that listeners to the end find the final values in place.
    this.ProcessEnd();
  }

  /**
   * Only the flag changes. State and progress stay, so the next `play` goes on from the same
   * point.
   */
  pause(): void {
    this.__running = false;
  }

  /**
   * Makes the next `play` initialize again; it neither stops the item nor moves its values.
   */
  reset(): void {
    this.__state = HyvScheduled._STATE_INITIALIZE;
  }

  /** Whether the item has come to its end with this step. */
  processTime(now: number, isStill = wantsStillness()): boolean {
    const elapsed = now - this.__startTime;
    if (!this.__running || elapsed < 0) {
      return false;
    }
    // The clock is in milliseconds, the total in seconds. With a delay and a duration of 0.5 each,
    // 750 ms give 0.75. The cap makes the last step exactly 1, which the comparisons below rely
    // on.
    const progress = isStill ? 1 : Math.min(elapsed / (1000 * this.GetTotalDuration()), 1);
    this.ProcessStep(progress);
    if (progress === 1) {
      this.ProcessEnd();
    }
    return progress === 1;
  }

  protected ProcessPlay(): void {
    if (this.__state === HyvScheduled._STATE_INITIALIZE) {
      this.ProcessInitialize();
    }
    // Also true right after the initialization above, which leaves the state at BEGIN.
    if (this.__state === HyvScheduled._STATE_BEGIN) {
      this.__startTime = Date.now();
      this.ProcessStart();
    } else {
      // Sets the start back by the time already played: paused at 0.4 of one second, the item
      // counts as started 400 ms ago, and the pause itself doesn't count.
      this.__startTime = Date.now() - 1000 * this.__progress * this.GetTotalDuration();
    }
    this.__state = HyvScheduled._STATE_RUN;
  }

  protected ProcessInitialize(): void {
    // Called before `Initialize`, so a listener can still change what that reads.
    call(this.__onInit);
    this.Initialize();
    this.__state = HyvScheduled._STATE_BEGIN;
  }

  protected ProcessStart(): void {
    this.__progress = 0;
    this.Start();
    call(this.__onStart);
  }

  protected ProcessStep(progress: number): void {
    this.__progress = progress;
    // With a delay of 0.5 in a total of 1, progress 0.75 gives (0.75 - 0.5) / 0.5 = 0.5, and 0.25
    // gives -0.5, for which no step is made.
    const past = this.__delay
      ? HyvScheduled.CalcProgress(progress, this.__delay / this.GetTotalDuration(), 1)
      : progress;
    if (past >= 0) {
      const eased = this.__easing(past);
      this.Step(eased);
      // Listeners get the eased progress, which can lie outside 0 to 1 with an easing that
      // overshoots.
      call(this.__onStep, eased);
    }
  }

  protected ProcessEnd(): void {
    if (this.__running) {
      // Cleared before the hook and the callback, so that a listener may call `play` again at
      // once; the state is back at BEGIN by then, so that run starts from the beginning.
      this.__running = false;
      this.__progress = 1;
      this.End();
      this.__state = HyvScheduled._STATE_BEGIN;
      call(this.__onEnd);
    }
  }

  protected Initialize(): void {}

  protected Start(): void {}

  protected Step(_progress: number): void {}

  protected End(): void {}
}

/** Whether the user wants no motion: all that moves is at its end at once. */
export function wantsStillness(): boolean {
  // Asked anew whenever `processTime` is called without its second argument, so a change of the
  // setting takes effect in the middle of a run. The delay is then skipped too.
  return matchMedia('(prefers-reduced-motion: reduce)').matches;
}

/**
 * Does nothing when no function is set; otherwise the owner becomes its `this`.
 */
export function call<Args extends unknown[]>([run, owner]: Callback<Args>, ...args: Args): void {
  run?.apply(owner, args);
}
