import { flushGetValueBatchRequest, perf, startGetValueBatchRequest } from '../../core';
import { keepFocus, nameDocument } from '../gestures/focus-place';
import { isArranged } from '../render/arrange-children';
import { keepReadingPlace } from '../render/reading-place';
import { refresh } from '../render/render-node';
import { upkeepOf } from '../render/upkeep';
import { buildNodes } from '../tree/build-visit';
import { renewInIndex } from '../tree/data-change-index';
import { getPageRootNode } from '../tree/page-root';
import { VisitContext } from '../tree/visit-context';
import type { ZuxNode } from '../tree/zux-node';
import { type StampKey, type VisitCallback, VisitResult, ZuxNodeChangeResult, ZuxNodeStates } from '../types';
import { ZuxNodeChangeTracker } from './change-tracker';
import { ZuxAttributeChange, type ZuxCollectionChange } from './changes';
import type { ZuxNodeUpdateArguments } from './update-arguments';
import {
  type AffectedAttributes,
  findChangedAttributes,
  updateAttributes,
  updateChildren,
} from './update-node';

const { NONE, REFRESH, RERENDER, REPLACE } = ZuxNodeChangeResult;
const { INITIAL, UNRENDERED } = ZuxNodeStates;

/** What the update under way has found out. */
let tracker = new ZuxNodeChangeTracker();

/**
 * Reads the attributes anew, brings the node tree up to date and then the page. Each step is a walk, so that
 * row variables are set while a row's nodes are handled, and ancestors come before what is below them.
 */
export function updateNodes(request: ZuxNodeUpdateArguments): void {
  keepFocus(() => keepReadingPlace(() => updateInTurn(request)));
  nameDocument();
}

function updateInTurn(request: ZuxNodeUpdateArguments): void {
  startGetValueBatchRequest();
  try {
    visitNodes(request.getAffectedNodes(), (node) => {
      const id = node.getId();
      return updateNode(node, request.getAffectedAttributes(id)!, request.getCollectionChanges(id));
    });
    recreateNodes();
    visitNodes([...tracker.descendentChanges.keys()], (node) => {
      const changes = tracker.descendentChanges.get(node)!;
      const action = node.__getDescendentChangeAction(changes);
      if (action === RERENDER && tracker.getChangeResult(node) !== RERENDER && isArranged(node, changes)) {
        // Its attributes may have changed as well: their result stays.
        tracker.nodesToArrange.add(node);
        tracker.affectedNodes.add(node);
      } else {
        tracker.setDescendentChangesResult(node, action === REPLACE ? RERENDER : action);
      }
      return VisitResult.ACCEPT;
    });
    // Before the page is first drawn there is nothing to change on it.
    if (!qiv.vq.internal.zux._pageBuildDeferred) {
      visitNodes([...tracker.affectedNodes], applyChange);
    }
  } catch (error) {
    report(error);
  }
  tracker = new ZuxNodeChangeTracker();
  try {
    flushGetValueBatchRequest();
  } catch (error) {
    report(error);
  }
}

function visitNodes(nodes: ZuxNode[], callback: (node: ZuxNode) => VisitResult): void {
  if (nodes.length > 0) {
    getPageRootNode()?.visit(new VisitContext({ zuxNodes: nodes }), withReport(callback));
  }
}

/** A component that fails doesn't keep the others from following the model. */
function withReport(callback: (node: ZuxNode) => VisitResult): VisitCallback {
  return (_context, node) => {
    try {
      return callback(node);
    } catch (error) {
      report(error);
      return VisitResult.ACCEPT;
    }
  };
}

/** Made once: while an object of a kind lives, the browser keeps its compiled code for that kind. */
const wholeRow = new VisitContext({ rows: 'known' });
const noChange = new ZuxAttributeChange();

/** Brings the nodes of a row up to date, while the row's variable is set. */
export function updateRow(node: ZuxNode, key: StampKey, facetNames: (string | null)[] | null): void {
  node.visitStampedChildren(key, facetNames, null, wholeRow, updateChangedNode);
}

const updateChangedNode = withReport((node) => {
  renewInIndex(node);
  const changed = findChangedAttributes(node);
  return changed ? updateNode(node, changed) : VisitResult.ACCEPT;
});

function updateNode(
  node: ZuxNode,
  affected: AffectedAttributes,
  collectionChanges?: Map<string, ZuxCollectionChange>,
): VisitResult {
  const previousState = node.getState();
  const wasShown = isShown(node);
  const change = updateAttributes(node, affected, collectionChanges);
  const newState = node.getState();
  if (newState === UNRENDERED) {
    tracker.addChangeResult(node, previousState, change, wasShown ? RERENDER : NONE);
    return VisitResult.REJECT;
  }
  const startsAnew = newState === INITIAL;
  const result = startsAnew ? RERENDER : updateChildren(node, change);
  const isAlone = wasShown && node.isRendered() && node.childNodes.isEmpty();
  if (result === REFRESH && isAlone && !qiv.vq.internal.zux._pageBuildDeferred) {
    // Nothing below it can ask for more than that, so it needn't wait for the others.
    refresh(node, change, null);
    return VisitResult.REJECT;
  }
  const hasNoRows = !startsAnew && node.getState() === INITIAL;
  tracker.addChangeResult(node, previousState, change, result);
  // With nothing to do there are no new nodes either, and a list would be walked through for nothing.
  if (!hasNoRows && result !== REPLACE && result !== NONE) {
    buildNodes(node);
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
  return node.isRendered() && node.getElement() !== null;
}

/** Makes nodes anew from their tags, each while the variables of its row are set. */
function recreateNodes(): void {
  const parents = new Set(tracker.nodesToRecreate.map(({ parent }) => parent as ZuxNode));
  visitNodes([...parents], (parent) => {
    for (const old of tracker.nodesToRecreate.filter((node) => node.parent === parent)) {
      const wasShown = isShown(old);
      const replacement = old.tag.buildZuxNode(parent, old.key)!;
      if (parent.replaceChild(old, replacement)) {
        parent.visitChildren(new VisitContext({ zuxNodes: [replacement] }), () => {
          buildNodes(replacement);
          return VisitResult.COMPLETE;
        });
        tracker.zuxNodeRecreated(old, replacement, wasShown);
        perf.trace('recreateRequestedZuxNodes', `${replacement.getId()} state: ${replacement.getState()}`);
      }
    }
    return VisitResult.ACCEPT;
  });
}

function applyChange(node: ZuxNode): VisitResult {
  const result = tracker.getChangeResult(node);
  perf.trace('applyRenderChanges', `${node.getId()} result: ${result}`);
  if (tracker.nodesToArrange.has(node)) {
    upkeepOf(node).arrange!(node.getElement()!, node);
  }
  if (result === REFRESH) {
    const change = tracker.getAttributeChanges(node) ?? noChange;
    refresh(node, change, tracker.descendentChanges.get(node) ?? null);
  } else if (result === RERENDER) {
    node.rerenderNode();
  }
  return VisitResult.ACCEPT;
}

function report(error: unknown): void {
  qiv.vq.internal.zux.errorHandlerImpl(null, error);
}
