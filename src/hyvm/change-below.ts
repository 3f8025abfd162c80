import { type Renderer, ZuxNodeChangeResult, type ZuxNodeState, ZuxNodeStates } from '../runtime';

const { ABLE_TO_RENDER, RENDERED } = ZuxNodeStates;

/** Data items, axes and thresholds have no elements by which the runtime could tell that they come or go. */
export function getDescendentChangeAction(
  ...[, changes]: Parameters<NonNullable<Renderer['getDescendentChangeAction']>>
): ZuxNodeChangeResult {
  const isSeen = changes.getAffectedNodes().some((below) => {
    const previous = changes.getPreviousNodeState(below) as ZuxNodeState;
    return below.isRendered() || (previous >= ABLE_TO_RENDER && previous <= RENDERED);
  });
  return isSeen ? ZuxNodeChangeResult.RERENDER : ZuxNodeChangeResult.NONE;
}
