import type { ZuxNode } from './zux-node';

/** What one walk over the node tree is after: every node, or some nodes with the way to them. */
export class VisitContext {
  readonly nodesToVisit: Set<ZuxNode> | null = null;
  /** The nodes to visit with all their ancestors. */
  readonly nodesToWalk: Set<ZuxNode> | null = null;
  /** Whether it also goes to rows whose values are to be fetched again, since the user still sees them. */
  readonly visitsStaleRows: boolean;
  /** Of a build: whether no node waits for a value. */
  _allNodesReadyToRender = true;
  /** Kept by iterators: what the variables of the rows around the walk stand for, innermost first. */
  _map: Record<string, string>[] | null = null;
  /** What the walk has collected. */
  readonly found: ZuxNode[] = [];

  constructor(options?: { zuxNodes?: readonly ZuxNode[]; visitsStaleRows?: boolean }) {
    this.visitsStaleRows = options?.visitsStaleRows ?? false;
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
