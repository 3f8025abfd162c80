import { HyvParallelPlayable, HyvSequentialPlayable } from '../../animation/groups';
import type { HyvPlayable } from '../../animation/playable';
import type { HyvContext } from '../../context/context';
import type { HyvContainer } from '../../display/container';
import { HyvObj } from '../../object-model';
import type { LogicalObject } from '../logical-object';

type Item = LogicalObject | null | undefined;

/** Leads from one drawing to the next, item by item: each adds how it changes, comes or goes. */
export class HyvDataAnimationHandler extends HyvObj {
  /** What plays together; each phase waits for the one before. */
  private readonly __phases: HyvPlayable[][] = [];

  /** @param __deleteContainer takes the shapes of items that go, for as long as they are in sight */
  constructor(
    private readonly __context: HyvContext,
    private readonly __deleteContainer: HyvContainer,
  ) {
    super();
  }

  constructAnimation(oldItems: Item[], newItems: Item[]): void {
    const added = newItems.filter((item) => !!item);
    for (const old of oldItems) {
      if (old) {
        const id = old.getId?.();
        const index = added.findIndex((item) => isSame(id, item.getId?.()));
        if (index < 0) {
          old.animateDelete?.(this, this.__deleteContainer);
        } else {
          added.splice(index, 1)[0].animateUpdate?.(this, old);
        }
      }
    }
    for (const item of added) {
      item.animateInsert?.(this);
    }
  }

  add(playable?: HyvPlayable | null, phase?: number | null): void {
    if (playable) {
      while (this.__phases.length <= (phase ?? 0)) {
        this.__phases.push([]);
      }
      this.__phases[phase ?? 0].push(playable);
    }
  }

  getAnimation(): HyvSequentialPlayable {
    const filled = this.__phases.filter((playables) => playables.length);
    return new HyvSequentialPlayable(
      this.__context,
      filled.map((playables) => new HyvParallelPlayable(this.__context, playables)),
    );
  }

  /** 0 when nothing has been added. */
  getNumPlayables(): number {
    return this.__phases.length;
  }
}

/** Unlike the ids that a host gives, those of two drawings have the same form. */
function isSame(old: unknown, id: unknown): boolean {
  return old === id || !!(old as { equals?(id: unknown): boolean } | null)?.equals?.(id);
}
