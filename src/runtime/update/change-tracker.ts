import type { ZuxNode } from '../tree/zux-node';
import { ZuxNodeChangeResult, type ZuxNodeState } from '../types';
import { type ZuxAttributeChange, ZuxDescendentChanges } from './changes';

interface Change {
  previousState: ZuxNodeState;
  attributes: ZuxAttributeChange;
}

/** What one update pass has found out so far. */
export class ZuxNodeChangeTracker {
  /** The nodes whose elements may have to change. */
  readonly affectedNodes = new Set<ZuxNode>();
  readonly nodesToRecreate: ZuxNode[] = [];
  /** By the closest node around them that is on the screen. */
  readonly descendentChanges = new Map<ZuxNode, ZuxDescendentChanges>();
  /** Those of them among whose children some only come, go or move. */
  readonly nodesToArrange = new Set<ZuxNode>();
  private readonly results = new Map<ZuxNode, ZuxNodeChangeResult>();
  private readonly changes = new Map<ZuxNode, Change>();

  getChangeResult(node: ZuxNode): ZuxNodeChangeResult | undefined {
    return this.results.get(node);
  }

  getAttributeChanges(node: ZuxNode): ZuxAttributeChange | undefined {
    return this.changes.get(node)?.attributes;
  }

  /** A node in a row may have its turn with the row and again by itself: then the page still shows how it was before both. */
  addChangeResult(
    node: ZuxNode,
    state: ZuxNodeState,
    attributes: ZuxAttributeChange,
    result: ZuxNodeChangeResult,
  ): void {
    const earlier = this.changes.get(node);
    const previousState = earlier?.previousState ?? state;
    if (earlier) {
      attributes.__addEarlierChange(earlier.attributes);
    }
    this.changes.set(node, { previousState, attributes });
    if (result === ZuxNodeChangeResult.REPLACE) {
      this.nodesToRecreate.push(node);
    }
    const closest = node.__getClosestRenderedNode(true);
    if (!closest) {
      return;
    }
    if (result !== ZuxNodeChangeResult.NONE) {
      this.affectedNodes.add(closest);
    }
    if (closest === node) {
      this.raiseResult(node, result);
    } else if (result !== ZuxNodeChangeResult.NONE || !node.isFlattenable() || node.state !== previousState) {
      // An iterator that has only updated its rows would seem to have just come: it has no element.
      this.reportTo(closest, node, previousState, attributes);
    }
  }

  /** The new node is drawn where the old one was shown; otherwise the nodes around it decide. */
  zuxNodeRecreated(old: ZuxNode, replacement: ZuxNode, wasShown: boolean): void {
    if (this.affectedNodes.delete(old)) {
      this.affectedNodes.add(replacement);
    }
    if (wasShown && replacement.isRendered()) {
      this.results.set(replacement, ZuxNodeChangeResult.RERENDER);
      return;
    }
    const closest = replacement.__getClosestRenderedNode(true);
    const change = this.changes.get(old);
    if (wasShown && closest && change) {
      this.affectedNodes.add(closest);
      this.reportTo(closest, replacement, change.previousState, change.attributes);
    }
  }

  setDescendentChangesResult(node: ZuxNode, result: ZuxNodeChangeResult): void {
    this.raiseResult(node, result);
    if (result !== ZuxNodeChangeResult.NONE) {
      this.affectedNodes.add(node);
    }
  }

  /** Of two results for one node the one that does more wins. */
  private raiseResult(node: ZuxNode, result: ZuxNodeChangeResult): void {
    const known = this.results.get(node);
    if (known === undefined || result > known) {
      this.results.set(node, result);
    }
  }

  private reportTo(
    ancestor: ZuxNode,
    node: ZuxNode,
    previousState: ZuxNodeState,
    change: ZuxAttributeChange,
  ): void {
    const changes = this.descendentChanges.get(ancestor) ?? new ZuxDescendentChanges();
    this.descendentChanges.set(ancestor, changes);
    changes.__addZuxNode(node, previousState, change);
  }
}
