import type { HyvContext } from '../context/context';
import type { TimerPeer } from '../context/peers';
import { HyvObj } from '../object-model';

/** Calls back at an interval, for ever or a number of times. */
export class HyvTimer extends HyvObj {
  private readonly __callback: (() => void) | null | undefined;
  private readonly __owner: unknown;
  private readonly __repeatCount: number;
  private readonly __peer: TimerPeer | null;
  private __interval: number;
  private __running = false;
  private __ticks = 0;

  /** @param interval in milliseconds */
  constructor(
    context: HyvContext,
    interval: number,
    callback?: (() => void) | null,
    owner?: unknown,
    repeatCount = 0,
  ) {
    super();
    this.__interval = interval;
    this.__callback = callback;
    this.__owner = owner;
    this.__repeatCount = repeatCount;
    this.__peer = context.getImplFactory().newTimer();
  }

  isRunning(): boolean {
    return this.__running;
  }

  start(): void {
    if (!this.__running) {
      this.__running = true;
      this.StartTimer();
    }
  }

  /** Keeps the count of its ticks; only `reset` clears it. */
  stop(): void {
    if (this.__running) {
      this.__running = false;
      this.StopTimer();
    }
  }

  reset(): void {
    this.stop();
    this.__ticks = 0;
  }

  getInterval(): number {
    return this.__interval;
  }

  setInterval(interval: number): void {
    const running = this.__running;
    this.stop();
    this.__interval = Math.max(interval, 0);
    if (running) {
      this.start();
    }
  }

  HandleTimer(): void {
    try {
      this.__callback?.call(this.__owner);
    } finally {
      if (this.__repeatCount) {
        this.__ticks += 1;
        if (this.__ticks >= this.__repeatCount) {
          this.stop();
        }
      }
    }
  }

  protected StartTimer(): void {
    this.__peer?.startTimer?.(this.__interval, this.HandleTimer, this);
  }

  protected StopTimer(): void {
    this.__peer?.stopTimer?.();
  }
}
