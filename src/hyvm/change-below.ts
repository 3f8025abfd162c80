import { isInRowOf, type Renderer, ZuxNodeChangeResult, type ZuxNodeState, ZuxNodeStates } from '../runtime';

const { ABLE_TO_RENDER, RENDERED } = ZuxNodeStates;
const { NONE, REFRESH, RERENDER } = ZuxNodeChangeResult;

/**
 * Data items, axes and thresholds have no elements by which the runtime could tell that they come or go. What changes in rows
 * is data; an axis that goes must leave nothing behind.
 */
export function getDescendentChangeAction(
  ...[node, changes]: Parameters<NonNullable<Renderer['getDescendentChangeAction']>>
): ZuxNodeChangeResult {
  const seen = changes.getAffectedNodes().filter((below) => {
    const previous = changes.getPreviousNodeState(below) as ZuxNodeState;
    return below.isRendered() || (previous >= ABLE_TO_RENDER && previous <= RENDERED);
  });
  const isData = seen.every((below) => isInRowOf(node, below));
  return seen.length === 0 ? NONE : isData ? REFRESH : RERENDER;
}
