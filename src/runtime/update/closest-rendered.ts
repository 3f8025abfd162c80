import type { ZuxNode } from '../tree/zux-node';
import { ZuxNodeChangeResult, type ZuxNodeState, ZuxNodeStates } from '../types';
import type { ZuxDescendentChanges } from './changes';

const { ABLE_TO_RENDER, PARTIALLY_RENDERED, RENDERED } = ZuxNodeStates;

/** The node itself or the closest one around it that is on the screen. */
export function getClosestRenderedNode(start: ZuxNode, acceptAbleToRender: boolean): ZuxNode | null {
  const lowest = acceptAbleToRender ? ABLE_TO_RENDER : PARTIALLY_RENDERED;
  for (let node: ZuxNode | null = start; node; node = node.parent) {
    if (node.state >= lowest && node.state <= RENDERED && node.getElement()) {
      return node;
    }
  }
  return null;
}

/** By default a node is drawn anew when something below it appears or vanishes. */
export function getDescendentChangeAction(node: ZuxNode, changes: ZuxDescendentChanges): ZuxNodeChangeResult {
  const renderer = node.getTypeHandler();
  if (renderer?.getDescendentChangeAction) {
    return renderer.getDescendentChangeAction(node, changes);
  }
  return changes.getAffectedNodes().some((below) => isShownDifferently(below, changes))
    ? ZuxNodeChangeResult.RERENDER
    : ZuxNodeChangeResult.NONE;
}

/** Whether a node below one on the screen is to appear or to vanish. */
export function isShownDifferently(below: ZuxNode, changes: ZuxDescendentChanges): boolean {
  const previous = changes.getPreviousNodeState(below) as ZuxNodeState;
  const wasRendered = previous >= ABLE_TO_RENDER && previous <= RENDERED;
  if (below.isFlattenable()) {
    // It has no element by which one could tell what of it is shown.
    return wasRendered || below.isRendered();
  }
  return (wasRendered && below.getElement() !== null) !== below.isRendered();
}
