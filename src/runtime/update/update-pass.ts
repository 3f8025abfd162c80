import { flushGetValueBatchRequest, perf, startGetValueBatchRequest } from '../../core';
import { byId } from '../../platform/dom';
import { buildVisitCallback } from '../tree/build-visit';
import { getPageRootNode } from '../tree/page-root';
import { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import { VisitResult, ZuxNodeChangeResult, ZuxNodeStates } from '../types';
import { ZuxNodeChangeTracker } from './change-tracker';
import { ZuxAttributeChange } from './changes';
import type { ZuxNodeUpdateArguments } from './update-arguments';

const { NONE, REFRESH, RERENDER, REPLACE } = ZuxNodeChangeResult;
const { INITIAL, UNRENDERED } = ZuxNodeStates;

/**
 * Reads the attributes anew, brings the node tree up to date and then the page. Each step is a walk, so that
 * row variables are set while a row's nodes are handled, and ancestors come before what is below them.
 */
export function updateNodes(request: ZuxNodeUpdateArguments): void {
  startGetValueBatchRequest();
  try {
    const tracker = new ZuxNodeChangeTracker();
    visitNodes(request.getAffectedNodes(), (node) => updateNode(node, request, tracker));
    recreateNodes(tracker);
    visitNodes([...tracker.descendentChanges.keys()], (node) => {
      const changes = tracker.descendentChanges.get(node)!;
      const action = node.__getDescendentChangeAction(changes);
      tracker.setDescendentChangesResult(node, action === REPLACE ? RERENDER : action);
      return VisitResult.ACCEPT;
    });
    // Before the page is first drawn there is nothing to change on it.
    if (!qiv.vq.internal.zux._pageBuildDeferred) {
      visitNodes([...tracker.affectedNodes], (node) => applyChange(node, tracker));
    }
  } catch (error) {
    report(error);
  }
  try {
    flushGetValueBatchRequest();
  } catch (error) {
    report(error);
  }
}

/** A component that fails doesn't keep the others from following the model. */
function visitNodes(nodes: ZuxNode[], callback: (node: ZuxNode) => VisitResult): void {
  if (nodes.length > 0) {
    const context = new VisitContext({ zuxNodes: nodes });
    getPageRootNode()?.visit(context, (_context, node) => {
      try {
        return callback(node);
      } catch (error) {
        report(error);
        return VisitResult.ACCEPT;
      }
    });
  }
}

function updateNode(
  node: ZuxNode,
  request: ZuxNodeUpdateArguments,
  tracker: ZuxNodeChangeTracker,
): VisitResult {
  const previousState = node.getState();
  const wasShown = isShown(node);
  const names = request.getAffectedAttributes(node.getId())!;
  const change = node.updateAttributes(names, request.getCollectionChanges(node.getId()));
  if (node.getState() === UNRENDERED) {
    tracker.addChangeResult(node, previousState, change, wasShown ? RERENDER : NONE);
    return VisitResult.REJECT;
  }
  const startsAnew = node.getState() === INITIAL;
  const result = startsAnew ? RERENDER : node.updateChildren(change);
  const hasNoRows = !startsAnew && node.getState() === INITIAL;
  tracker.addChangeResult(node, previousState, change, result);
  if (!hasNoRows && result !== REPLACE) {
    node.visit(new VisitContext(), buildVisitCallback);
  }
  const state = node.getState();
  perf.trace(
    'applyUpdatesToZuxNodeHierarchy',
    `${node.getId()} state: ${previousState}-${state} result: ${result}`,
  );
  return result === REPLACE || state === INITIAL || state === UNRENDERED
    ? VisitResult.REJECT
    : VisitResult.ACCEPT;
}

function isShown(node: ZuxNode): boolean {
  return node.isRendered() && byId(node.getId()) !== null;
}

/** Makes nodes anew from their tags, each while the variables of its row are set. */
function recreateNodes(tracker: ZuxNodeChangeTracker): void {
  const parents = new Set(tracker.nodesToRecreate.map(({ parent }) => parent as ZuxNode));
  visitNodes([...parents], (parent) => {
    for (const old of tracker.nodesToRecreate.filter((node) => node.parent === parent)) {
      const wasShown = isShown(old);
      const replacement = old.tag.buildZuxNode(parent, old.key)!;
      if (parent.replaceChild(old, replacement)) {
        parent.visitChildren(new VisitContext({ zuxNodes: [replacement] }), () => {
          replacement.visit(new VisitContext(), buildVisitCallback);
          return VisitResult.COMPLETE;
        });
        tracker.zuxNodeRecreated(old, replacement, wasShown);
        perf.trace('recreateRequestedZuxNodes', `${replacement.getId()} state: ${replacement.getState()}`);
      }
    }
    return VisitResult.ACCEPT;
  });
}

function applyChange(node: ZuxNode, tracker: ZuxNodeChangeTracker): VisitResult {
  const result = tracker.getChangeResult(node);
  perf.trace('applyRenderChanges', `${node.getId()} result: ${result}`);
  if (result === REFRESH) {
    const change = tracker.getAttributeChanges(node) ?? new ZuxAttributeChange();
    node.refresh(change, tracker.descendentChanges.get(node) ?? null);
  } else if (result === RERENDER) {
    node.rerenderNode();
  }
  return VisitResult.ACCEPT;
}

function report(error: unknown): void {
  qiv.vq.internal.zux.errorHandlerImpl(null, error);
}
