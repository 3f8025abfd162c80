import { VisitResult, ZuxNodeStates } from '../types';
import { dropChildren } from './create-children';
import { VisitContext } from './visit-context';
import type { ZuxNode } from './zux-node';

const { INITIAL, WAITING_ON_EL_EVALUATION, UNRENDERED } = ZuxNodeStates;

/** Brings the node and all below it to life, as far as their values are known; true when all of them are. */
export function buildNodes(node: ZuxNode): boolean {
  const context = new VisitContext({ rows: 'unfinished' });
  node.visit(context, buildVisitCallback);
  return context._allNodesReadyToRender;
}

/** Initialises the nodes that are new or must start anew; the walk goes on into the children made by that. */
export function buildVisitCallback(context: VisitContext, node: ZuxNode): VisitResult {
  if (node.state === INITIAL) {
    try {
      node.init();
    } catch (error) {
      // The page can do without this node, but not without all that come after it.
      qiv.vq.internal.zux.errorHandlerImpl(null, error);
      dropChildren(node);
      node.state = INITIAL;
      return VisitResult.REJECT;
    }
    // `init` has changed the state, which the compiler doesn't see.
    const state = node.getState();
    if (state === INITIAL || state === WAITING_ON_EL_EVALUATION) {
      context._allNodesReadyToRender = false;
    }
    return state === INITIAL || state === UNRENDERED ? VisitResult.REJECT : VisitResult.ACCEPT;
  }
  return node.state === UNRENDERED ? VisitResult.REJECT : VisitResult.ACCEPT;
}
