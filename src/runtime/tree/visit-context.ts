import type { ZuxNode } from './zux-node';

/**
 * Which rows a walk goes to: those whose values are known, so that they can be read, or only the unfinished ones among them;
 * with them those that are only to be fetched again; or all that the user sees.
 */
export type RowsToVisit = 'known' | 'unfinished' | 'stale' | 'all';

/** What one walk over the node tree is after: every node, or some nodes with the way to them. */
export class VisitContext {
  readonly nodesToVisit: Set<ZuxNode> | null = null;
  /** The nodes to visit with all their ancestors. */
  readonly nodesToWalk: Set<ZuxNode> | null = null;
  readonly rows: RowsToVisit;
  /** Of a build: whether no node waits for a value. */
  _allNodesReadyToRender = true;
  /** Kept by iterators: what the variables of the rows around the walk stand for, innermost first. */
  _map: Record<string, string>[] | null = null;
  /** What the walk has collected. */
  readonly found: ZuxNode[] = [];

  constructor(options?: { zuxNodes?: readonly ZuxNode[]; rows?: RowsToVisit }) {
    this.rows = options?.rows ?? (options?.zuxNodes ? 'known' : 'all');
    if (options?.zuxNodes) {
      this.nodesToVisit = new Set(options.zuxNodes);
      this.nodesToWalk = new Set();
      for (let node of options.zuxNodes as readonly (ZuxNode | null)[]) {
        while (node && !this.nodesToWalk.has(node)) {
          this.nodesToWalk.add(node);
          node = node.parent;
        }
      }
    }
  }

  visits(node: ZuxNode): boolean {
    return !this.nodesToVisit || this.nodesToVisit.has(node);
  }

  walks(node: ZuxNode): boolean {
    return !this.nodesToWalk || this.nodesToWalk.has(node);
  }
}
