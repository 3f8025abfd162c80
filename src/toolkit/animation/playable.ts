/*
 * Gives playables one callback for their end and lets several listeners share it. The static
 * methods read the present callback, join it with another through `chain` and set the result, for
 * timed items as well as playables. Subclasses do the playing and call `DoEnd` when they are
 * through.
 */
import type { HyvContext } from '../context/context';
import { HyvObj } from '../object-model';
import { type Callback, call, HyvScheduled } from './scheduled';

type Run = Callback[0];

/**
 * Both playables and timed items fit this shape, so the end needs no `instanceof` check, unlike
 * start and init.
 */
interface EndReporter {
  getOnEnd(): Callback;
  setOnEnd(run: Run, owner?: unknown): void;
}

/** Anything that can be played and stopped and that reports its end. */
export class HyvPlayable extends HyvObj {
  protected readonly Context: HyvContext;
  private __onEnd: Callback = [null, null];

  constructor(context: HyvContext) {
    super();
    this.Context = context;
  }

  static appendOnEnd(target: EndReporter | null | undefined, run: Run, owner?: unknown): void {
    if (target && run) {
      // Goes through the setter, so `OnEndUpdated` hears of the change.
      target.setOnEnd(...chain(target.getOnEnd(), [run, owner]));
    }
  }

  static prependOnEnd(target: EndReporter | null | undefined, run: Run, owner?: unknown): void {
    if (target && run) {
      target.setOnEnd(...chain([run, owner], target.getOnEnd()));
    }
  }

  /** Only timed items report their start; playables pass over it, as over the next three. */
  static appendOnStart(target: unknown, run: Run, owner?: unknown): void {
    if (target instanceof HyvScheduled && run) {
      target.setOnStart(...chain(target.getOnStart(), [run, owner]));
    }
  }

  static prependOnStart(target: unknown, run: Run, owner?: unknown): void {
    if (target instanceof HyvScheduled && run) {
      target.setOnStart(...chain([run, owner], target.getOnStart()));
    }
  }

  static appendOnInit(target: unknown, run: Run, owner?: unknown): void {
    if (target instanceof HyvScheduled && run) {
      target.setOnInit(...chain(target.getOnInit(), [run, owner]));
    }
  }

  static prependOnInit(target: unknown, run: Run, owner?: unknown): void {
    if (target instanceof HyvScheduled && run) {
      target.setOnInit(...chain([run, owner], target.getOnInit()));
    }
  }

  getOnEnd(): Callback {
    return this.__onEnd;
  }

  /**
   * Replaces whatever was set, a whole chain included; to add a listener, use `appendOnEnd` or
   * `prependOnEnd`.
   */
  setOnEnd(run: Run, owner: unknown = null): void {
    this.__onEnd = [run, owner];
    this.OnEndUpdated();
  }

  /**
   * Lets a subclass react to a new end callback; it runs after the callback is stored.
   */
  protected OnEndUpdated(): void {}

  protected DoEnd(): void {
    call(this.__onEnd);
  }

  play(): void {}

  stop(_jumpToEnd?: boolean): void {}

  pause(): void {}
}

/**
 * An empty side drops out and the other is returned as it is. If the first callback throws, the
 * second isn't called.
 */
function chain(first: Callback, second: Callback): Callback {
  if (!first[0]) {
    return second;
  }
  if (!second[0]) {
    return first;
  }
  const both = () => {
    call(first);
    call(second);
  };
  // Each callback keeps its own owner inside the closure, so the joined one needs none.
  return [both, null];
}
