import type { HyvContext } from '../context/context';
import { HyvObj } from '../object-model';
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
  static readonly _STATE_INITIALIZE = 0;
  static readonly _STATE_BEGIN = 1;
  static readonly _STATE_RUN = 2;

  private readonly scheduler: HyvScheduler;
  private duration = DEFAULT_DURATION;
  private delay = 0;
  private easing: Easing = cubicInOut;
  private state: number = HyvScheduled._STATE_INITIALIZE;
  private running = false;
  private startTime = 0;
  /** The part of delay and duration that has passed. */
  private progress = 0;
  private onInit: Callback = [null, null];
  private onStart: Callback = [null, null];
  private onStep: Callback<[progress: number]> = [null, null];
  private onEnd: Callback = [null, null];

  constructor(
    _context: HyvContext,
    scheduler: HyvScheduler,
    duration?: number | null,
    delay?: number | null,
    easing?: Easing | null,
  ) {
    super();
    this.scheduler = scheduler;
    this.setDuration(duration);
    this.setDelay(delay);
    this.setEasing(easing);
  }

  /** How far a value lies between two others; 0.5 when these are the same. */
  static CalcProgress(value: number, start: number, end: number): number {
    return start === end ? 0.5 : Math.min((value - start) / (end - start), 1);
  }

  getDuration(): number {
    return this.duration;
  }

  setDuration(duration?: number | null): void {
    this.duration = duration && duration > 0 ? duration : DEFAULT_DURATION;
  }

  getDelay(): number {
    return this.delay;
  }

  setDelay(delay?: number | null): void {
    this.delay = delay && delay > 0 ? delay : 0;
  }

  GetTotalDuration(): number {
    return this.delay + this.duration;
  }

  getEasing(): Easing {
    return this.easing;
  }

  setEasing(easing?: Easing | null): void {
    this.easing = easing ?? cubicInOut;
  }

  getOnInit(): Callback {
    return this.onInit;
  }

  setOnInit(run: Callback[0], owner: unknown = null): void {
    this.onInit = [run, owner];
  }

  getOnStart(): Callback {
    return this.onStart;
  }

  setOnStart(run: Callback[0], owner: unknown = null): void {
    this.onStart = [run, owner];
  }

  getOnStep(): Callback<[progress: number]> {
    return this.onStep;
  }

  setOnStep(run: Callback<[progress: number]>[0], owner: unknown = null): void {
    this.onStep = [run, owner];
  }

  getOnEnd(): Callback {
    return this.onEnd;
  }

  setOnEnd(run: Callback[0], owner: unknown = null): void {
    this.onEnd = [run, owner];
  }

  isRunning(): boolean {
    return this.running;
  }

  play(): void {
    if (!this.running) {
      this.running = true;
      this.ProcessPlay();
      // A callback may have stopped it right away.
      if (this.running) {
        this.scheduler.addScheduled(this);
      }
    }
  }

  /** The end is reported only when the item was running. */
  stop(jumpToEnd = false): void {
    this.scheduler.removeScheduled(this);
    if (jumpToEnd) {
      if (this.state === HyvScheduled._STATE_INITIALIZE) {
        this.ProcessInitialize();
      }
      this.ProcessStep(1);
    }
    this.ProcessEnd();
  }

  pause(): void {
    this.running = false;
  }

  reset(): void {
    this.state = HyvScheduled._STATE_INITIALIZE;
  }

  /** Whether the item has come to its end with this step. */
  processTime(now: number, isStill = wantsStillness()): boolean {
    const elapsed = now - this.startTime;
    if (!this.running || elapsed < 0) {
      return false;
    }
    const progress = isStill ? 1 : Math.min(elapsed / (1000 * this.GetTotalDuration()), 1);
    this.ProcessStep(progress);
    if (progress === 1) {
      this.ProcessEnd();
    }
    return progress === 1;
  }

  protected ProcessPlay(): void {
    if (this.state === HyvScheduled._STATE_INITIALIZE) {
      this.ProcessInitialize();
    }
    if (this.state === HyvScheduled._STATE_BEGIN) {
      this.startTime = Date.now();
      this.ProcessStart();
    } else {
      this.startTime = Date.now() - 1000 * this.progress * this.GetTotalDuration();
    }
    this.state = HyvScheduled._STATE_RUN;
  }

  protected ProcessInitialize(): void {
    call(this.onInit);
    this.Initialize();
    this.state = HyvScheduled._STATE_BEGIN;
  }

  protected ProcessStart(): void {
    this.progress = 0;
    this.Start();
    call(this.onStart);
  }

  protected ProcessStep(progress: number): void {
    this.progress = progress;
    const past = this.delay
      ? HyvScheduled.CalcProgress(progress, this.delay / this.GetTotalDuration(), 1)
      : progress;
    if (past >= 0) {
      const eased = this.easing(past);
      this.Step(eased);
      call(this.onStep, eased);
    }
  }

  protected ProcessEnd(): void {
    if (this.running) {
      this.running = false;
      this.progress = 1;
      this.End();
      this.state = HyvScheduled._STATE_BEGIN;
      call(this.onEnd);
    }
  }

  protected Initialize(): void {}

  protected Start(): void {}

  protected Step(_progress: number): void {}

  protected End(): void {}
}

/** Whether the user wants no motion: all that moves is at its end at once. */
export function wantsStillness(): boolean {
  return matchMedia('(prefers-reduced-motion: reduce)').matches;
}

export function call<Args extends unknown[]>([run, owner]: Callback<Args>, ...args: Args): void {
  run?.apply(owner, args);
}
