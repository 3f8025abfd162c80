import type { HyvContext } from '../context/context';
import { HyvObj } from '../object-model';
import { type HyvScheduled, wantsStillness } from './scheduled';
import { HyvTimer } from './timer';

const INTERVAL = 1000 / 30;

/** Steps all animations of a context from one timer, which runs only as long as there are any. */
export class HyvScheduler extends HyvObj {
  private readonly __timer: HyvTimer;
  private readonly __items = new Set<HyvScheduled>();

  constructor(context: HyvContext) {
    super();
    this.__timer = new HyvTimer(context, INTERVAL, this.HandleTimer, this);
  }

  addScheduled(item: HyvScheduled): void {
    this.__items.add(item);
    this.play();
  }

  removeScheduled(item: HyvScheduled): void {
    this.__items.delete(item);
  }

  play(): void {
    if (!this.__timer.isRunning()) {
      this.__timer.start();
      for (const item of this.__items) {
        item.play();
      }
    }
  }

  pause(): void {
    if (this.__timer.isRunning()) {
      this.__timer.stop();
      for (const item of this.__items) {
        item.pause();
      }
    }
  }

  getInterval(): number {
    return this.__timer.getInterval();
  }

  setInterval(interval: number): void {
    this.pause();
    this.__timer.setInterval(interval);
    this.play();
  }

  /** Items that are added on the way, as by an end that starts the next one, are visited in the same pass. */
  HandleTimer(): void {
    const now = Date.now();
    const isStill = wantsStillness();
    for (const item of this.__items) {
      try {
        if (item.processTime(now, isStill) && !item.isRunning()) {
          this.__items.delete(item);
        }
      } catch (error) {
        console.error(error);
        this.__end(item);
      }
    }
    if (!this.__items.size) {
      this.pause();
    }
  }

  /** What waits for an item that has failed goes on. */
  private __end(item: HyvScheduled): void {
    try {
      item.stop();
    } catch (error) {
      console.error(error);
    }
  }
}
