import { type StampKey, type VisitCallback, VisitResult } from '../types';
import { VisitContext } from './visit-context';
import type { ZuxNode } from './zux-node';

export type NodeFilter = (node: ZuxNode, stampKey: StampKey, child: ZuxNode) => boolean;

/** Of a node without facets. */
const PLAIN = [null];

/** Walks the node and what is below it; true when the callback has ended the walk. */
export function visit(node: ZuxNode, context: VisitContext, callback: VisitCallback): boolean {
  const renderer = node.getTypeHandler();
  if (renderer?.visit) {
    return renderer.visit(context, callback);
  }
  if (context.visits(node)) {
    const result = callback(context, node);
    if (result !== VisitResult.ACCEPT) {
      return result === VisitResult.COMPLETE;
    }
  }
  return visitChildren(node, context, callback);
}

export function visitChildren(node: ZuxNode, context: VisitContext, callback: VisitCallback): boolean {
  const renderer = node.getTypeHandler();
  return renderer?.visitChildren
    ? renderer.visitChildren(node, context, callback)
    : visitStampedChildren(node, null, null, null, context, callback);
}

/** Walks the children of one row: those of the named facets, or of all and then the plain ones. */
export function visitStampedChildren(
  node: ZuxNode,
  stampKey: StampKey,
  facetNames: (string | null)[] | null,
  filter: NodeFilter | null,
  context: VisitContext,
  callback: VisitCallback,
): boolean {
  const facets = node.getFacets(stampKey);
  for (const name of facetNames ?? (facets.size > 0 ? [...facets.keys(), null] : PLAIN)) {
    const children = node.getChildren(name, stampKey);
    // Those that are added meanwhile aren't visited.
    for (let index = 0, end = children.length; index < end && index < children.length; index++) {
      const child = children[index];
      const isWanted = context.walks(child) && (!filter || filter(node, stampKey, child));
      if (isWanted && visit(child, context, callback)) {
        return true;
      }
    }
  }
  return false;
}

/** The children that can be drawn; in place of one without an element of its own stand its own children. */
export function getRenderedChildren(
  node: ZuxNode,
  facetName?: string | null,
  stampKey?: StampKey,
): ZuxNode[] {
  const context = new VisitContext();
  for (const child of node.getChildren(facetName, stampKey)) {
    visit(child, context, collectRendered);
  }
  return context.found;
}

function collectRendered(context: VisitContext, node: ZuxNode): VisitResult {
  if (!node.isRendered()) {
    return VisitResult.REJECT;
  }
  if (node.isFlattenable()) {
    return node.attr.get('rendered') === false ? VisitResult.REJECT : VisitResult.ACCEPT;
  }
  context.found.push(node);
  return VisitResult.REJECT;
}
