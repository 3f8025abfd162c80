import type { ZuxNode } from '../tree/zux-node';
import type { ZuxDescendentChanges } from '../update/changes';
import { isShownDifferently } from '../update/closest-rendered';
import { arrange } from './arrange';
import { renderAndStart } from './queues';
import { drawNode } from './render-node';
import { upkeepOf } from './upkeep';

/** Whether all that comes, goes or moves below the node stands in its rows or plain children, which it can arrange. */
export function isArranged(node: ZuxNode, changes: ZuxDescendentChanges): boolean {
  const canStay = (below: ZuxNode) => {
    const child = findChildAround(node, below);
    return child.key !== null || node.getChildren().includes(child);
  };
  return (
    upkeepOf(node).arrange !== undefined &&
    changes.getAffectedNodes().every((below) => !isShownDifferently(below, changes) || canStay(below))
  );
}

function findChildAround(node: ZuxNode, below: ZuxNode): ZuxNode {
  const parent = below.parent as ZuxNode;
  return parent === node ? below : findChildAround(node, parent);
}

/**
 * For a layout in which the plain children stand side by side, before the next element there. Each may be put into a holder,
 * such as a cell; null leaves it out.
 */
export function arrangeChildren(
  place: Element,
  node: ZuxNode,
  hold?: (child: HTMLElement) => HTMLElement | null,
  next: Element | null = null,
): void {
  const isChild = (part: Element) =>
    (part.matches('.zux-node') ? part : part.firstElementChild)?.matches('.zux-node');
  const former = ([...place.children] as HTMLElement[]).filter(isChild);
  const partOf = (element: HTMLElement) => former.find((part) => part.contains(element));
  renderAndStart(() => {
    const wanted = node.getRenderedChildren().flatMap((child) => {
      const part = child.element?.isConnected && partOf(child.element);
      const drawn = part ? null : drawNode(child);
      return part || (drawn && hold ? hold(drawn) : drawn) || [];
    });
    arrange(place, former, wanted, next);
  });
}
