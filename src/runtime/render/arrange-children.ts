import type { ZuxNode } from '../tree/zux-node';
import type { ZuxDescendentChanges } from '../update/changes';
import { isShownDifferently } from '../update/closest-rendered';
import { findFormerElement } from '../update/former-rows';
import { arrange } from './arrange';
import { renderAndStart } from './queues';
import { drawNode } from './render-node';

/** Whether all that comes, goes or moves below the node are rows among its plain children. */
export function isArranged(node: ZuxNode, changes: ZuxDescendentChanges): boolean {
  const children = node.getChildren();
  return (
    node.getTypeHandler()?.laysSideBySide === true &&
    changes.getAffectedNodes().every((below) => {
      const child = findChildAround(node, below);
      return (child.isFlattenable() && children.includes(child)) || !isShownDifferently(below, changes);
    })
  );
}

function findChildAround(node: ZuxNode, below: ZuxNode): ZuxNode {
  const parent = below.parent as ZuxNode;
  return parent === node ? below : findChildAround(node, parent);
}

/**
 * Draws the children that aren't shown yet, and has all in their order; the others keep their elements. False when those
 * that are there don't tell where the new ones belong.
 */
export function arrangeChildren(node: ZuxNode): boolean {
  if (findFormerElement(node)) {
    return true;
  }
  const children = node.getRenderedChildren();
  const shown = children.flatMap(({ element }) => (element?.isConnected ? element : []));
  if (shown.length < 2) {
    return false;
  }
  // Each may have a holder, such as a cell.
  const hasHolder = shown[0].parentElement !== shown[1].parentElement;
  const partOf = (element: HTMLElement) => (hasHolder ? (element.parentElement as HTMLElement) : element);
  const pattern = partOf(shown[0]);
  const place = pattern.parentElement as HTMLElement;
  if (shown.some((element) => partOf(element).parentElement !== place)) {
    return false;
  }
  const drawPart = (child: ZuxNode) => {
    const element = drawNode(child);
    if (!element || !hasHolder) {
      return element;
    }
    const holder = pattern.cloneNode(false) as HTMLElement;
    holder.append(element);
    return holder;
  };
  const isChild = (part: Element) => (hasHolder ? part.firstElementChild : part)?.matches('.zux-node');
  const former = ([...place.children] as HTMLElement[]).filter(isChild);
  renderAndStart(() => {
    const wanted = children.flatMap((child) =>
      child.element?.isConnected ? partOf(child.element) : (drawPart(child) ?? []),
    );
    arrange(place, former, wanted, null);
  });
  return true;
}
