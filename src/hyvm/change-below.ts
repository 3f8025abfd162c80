import { type Renderer, ZuxNodeChangeResult } from '../runtime';

/** Data items, axes and thresholds have no elements by which the runtime could tell that they come or go. */
export function getDescendentChangeAction(
  ...[, changes]: Parameters<NonNullable<Renderer['getDescendentChangeAction']>>
): ZuxNodeChangeResult {
  const isSeen = changes.getAffectedNodes().some((below) => {
    const previous = changes.getPreviousNodeState(below) ?? 0;
    return below.isRendered() || (previous >= 2 && previous <= 4);
  });
  return isSeen ? ZuxNodeChangeResult.RERENDER : ZuxNodeChangeResult.NONE;
}
