import { VisitResult } from '../types';
import { VisitContext } from './visit-context';
import type { ZuxNode } from './zux-node';

let root: ZuxNode | null = null;

/** The root of the page that was built last, even while an older one is still on the screen. */
export function getPageRootNode(): ZuxNode | null {
  return root;
}

export function isOfPage(node: ZuxNode): boolean {
  return node.parent ? isOfPage(node.parent) : node === root;
}

export function setPageRootNode(node: ZuxNode | null): void {
  root = node;
}

/** For what the user does to a node: runs the step while the variables of its row are set; false when it has gone. */
export function visitOnPage(node: ZuxNode, step: (context: VisitContext) => void): boolean {
  let isReached = false;
  root?.visit(new VisitContext({ zuxNodes: [node], rows: 'stale' }), (context) => {
    isReached = true;
    step(context);
    return VisitResult.COMPLETE;
  });
  return isReached;
}
