import { type StampKey, type VisitCallback, VisitResult } from '../types';
import { VisitContext } from './visit-context';
import type { ZuxNode } from './zux-node';

export type NodeFilter = (node: ZuxNode, stampKey: StampKey, child: ZuxNode) => boolean;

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
  const visitAll = (children: readonly ZuxNode[]) =>
    children.some(
      (child) =>
        context.walks(child) && (!filter || filter(node, stampKey, child)) && visit(child, context, callback),
    );
  if (facetNames) {
    return facetNames.some((name) => visitAll(node.getChildren(name, stampKey)));
  }
  for (const children of node.getFacets(stampKey).values()) {
    if (visitAll(children)) {
      return true;
    }
  }
  return visitAll(node.getChildren(null, stampKey));
}

/** The children that can be drawn; in place of one without an element of its own stand its own children. */
export function getRenderedChildren(
  node: ZuxNode,
  facetName?: string | null,
  stampKey?: StampKey,
): ZuxNode[] {
  const rendered: ZuxNode[] = [];
  const context = new VisitContext();
  const collect: VisitCallback = (_context, found) => {
    if (!found.isRendered()) {
      return VisitResult.REJECT;
    }
    if (found.isFlattenable()) {
      return VisitResult.ACCEPT;
    }
    rendered.push(found);
    return VisitResult.REJECT;
  };
  for (const child of node.getChildren(facetName, stampKey)) {
    visit(child, context, collect);
  }
  return rendered;
}
