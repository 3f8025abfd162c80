import type { HyvContext } from '../context/context';
import type { TimerPeer } from '../context/peers';
import { HyvObj } from '../object-model';

/** Calls back at an interval, for ever or a number of times. */
export class HyvTimer extends HyvObj {
  private readonly callback: (() => void) | null | undefined;
  private readonly owner: unknown;
  private readonly repeatCount: number;
  private readonly peer: TimerPeer | null;
  private interval: number;
  private running = false;
  private ticks = 0;

  /** @param interval in milliseconds */
  constructor(
    context: HyvContext,
    interval: number,
    callback?: (() => void) | null,
    owner?: unknown,
    repeatCount = 0,
    peer: TimerPeer | null = context.getImplFactory().newTimer(),
  ) {
    super();
    this.interval = interval;
    this.callback = callback;
    this.owner = owner;
    this.repeatCount = repeatCount;
    this.peer = peer;
  }

  isRunning(): boolean {
    return this.running;
  }

  start(): void {
    if (!this.running) {
      this.running = true;
      this.StartTimer();
    }
  }

  /** Keeps the count of its ticks; only `reset` clears it. */
  stop(): void {
    if (this.running) {
      this.running = false;
      this.StopTimer();
    }
  }

  reset(): void {
    this.stop();
    this.ticks = 0;
  }

  getInterval(): number {
    return this.interval;
  }

  setInterval(interval: number): void {
    const { running } = this;
    this.stop();
    this.interval = Math.max(interval, 0);
    if (running) {
      this.start();
    }
  }

  HandleTimer(): void {
    try {
      this.callback?.call(this.owner);
    } finally {
      if (this.repeatCount) {
        this.ticks += 1;
        if (this.ticks >= this.repeatCount) {
          this.stop();
        }
      }
    }
  }

  protected StartTimer(): void {
    this.peer?.startTimer?.(this.interval, this.HandleTimer, this);
  }

  protected StopTimer(): void {
    this.peer?.stopTimer?.();
  }
}
