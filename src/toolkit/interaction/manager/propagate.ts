import type { HyvDisplayable } from '../../display/displayable';
import type { MouseInput } from '../input';
import type { LogicalObject } from '../logical-object';
import type { HyvEventManager } from './event-manager';

type Shape = HyvDisplayable | null | undefined;

/** Mouse and touch events name what they hit in different fields. */
export interface TargetedEvent {
  type: string;
  targetObj?: HyvDisplayable | null;
  target?: HyvDisplayable | null;
}

/** What becomes of an event on its way from the innermost item outwards. */
export interface Propagation {
  currentTarget: HyvDisplayable;
  tooltipDisplayed?: boolean;
  popupDisplayed?: boolean;
}

/** The shapes that stand for items, and these, from the given shape outwards. */
export function* getItems(
  manager: HyvEventManager,
  shape: Shape,
): Generator<[HyvDisplayable, LogicalObject]> {
  for (let object = shape; object; object = object.getParent()) {
    const item = manager.GetLogicalObject(object, true);
    if (item) {
      yield [object, item];
    }
  }
}

/** Serves an event for each item that it passes before the last one, and once where there is none. */
export function propagate<Event extends TargetedEvent>(
  manager: HyvEventManager,
  event: Event,
  serve: (event: Event) => void,
  last?: LogicalObject | null,
): void {
  const target = manager.GetTargetFromEvent(event);
  if (!target || !manager.GetLogicalObject(target)) {
    serve.call(manager, event);
    return;
  }
  const propagation = { currentTarget: target };
  during(manager, propagation, () => {
    for (const [shape, item] of getItems(manager, target)) {
      if (item === last) {
        return;
      }
      propagation.currentTarget = shape;
      serve.call(manager, event);
      if (!manager.IsPropagationEnabled(event.type, event, shape)) {
        return;
      }
    }
  });
}

/** A host that draws anew in its callback may cause events within this one. */
function during(manager: HyvEventManager, propagation: Propagation, run: () => void): void {
  const outer = manager.__propagation;
  manager.__propagation = propagation;
  try {
    run();
  } finally {
    manager.__propagation = outer;
  }
}

/** Of all items that an event passes, one shows its tip, and one opens its popup. */
export function showOnce(
  { __propagation: propagation }: HyvEventManager,
  what: 'tooltipDisplayed' | 'popupDisplayed',
  show: () => boolean,
): boolean {
  const isShown = !propagation?.[what] && show();
  if (isShown && propagation) {
    propagation[what] = true;
  }
  return isShown;
}

/** Serves the event when the mouse comes to another item of those that take part in roll-over. */
export function rollOver(
  manager: HyvEventManager,
  event: MouseInput,
  serve: (event: MouseInput) => void,
): void {
  const currentTarget = findRollover(manager, event.target);
  if (currentTarget && currentTarget !== findRollover(manager, event.relatedTarget)) {
    during(manager, { currentTarget }, () => serve.call(manager, event));
  }
}

function findRollover(manager: HyvEventManager, target: Shape): HyvDisplayable | undefined {
  const types = [...manager.__rolloverTypes];
  const found = [...getItems(manager, target)].find(([, item]) => types.some((type) => item instanceof type));
  return found?.[0];
}
