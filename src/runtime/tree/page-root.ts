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
