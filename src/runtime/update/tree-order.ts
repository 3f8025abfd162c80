import type { ZuxNode } from '../tree/zux-node';

/** Sorts nodes as a walk over the tree meets them: ancestors first, facets before plain children. */
export function sortNodesByDepth(nodes: ZuxNode[]): void {
  nodes.sort(compareNodes);
}

function compareNodes(a: ZuxNode, b: ZuxNode): number {
  const wayToA = wayTo(a);
  const wayToB = wayTo(b);
  if (wayToA[0] !== wayToB[0]) {
    throw new Error('Failed to sort the nodes in nodeCompare');
  }
  let level = 0;
  while (wayToA[level] && wayToA[level] === wayToB[level]) {
    level++;
  }
  return wayToA[level] && wayToB[level]
    ? compareSiblings(wayToA[level], wayToB[level])
    : wayToA.length - wayToB.length;
}

function wayTo(node: ZuxNode): ZuxNode[] {
  const way: ZuxNode[] = [];
  for (let step: ZuxNode | null = node; step; step = step.parent) {
    way.unshift(step);
  }
  return way;
}

function compareSiblings(a: ZuxNode, b: ZuxNode): number {
  const { childNodes } = a.parent as ZuxNode;
  if (String(a.key) !== String(b.key)) {
    return compareTexts(String(a.key), String(b.key));
  }
  const placeOfA = childNodes.find(a);
  const placeOfB = childNodes.find(b);
  if (!placeOfA || !placeOfB) {
    return 0;
  }
  if (placeOfA.facetName === placeOfB.facetName) {
    return placeOfA.index - placeOfB.index;
  }
  if (placeOfA.facetName === null || placeOfB.facetName === null) {
    return placeOfA.facetName === null ? 1 : -1;
  }
  return compareTexts(placeOfA.facetName, placeOfB.facetName);
}

function compareTexts(a: string, b: string): number {
  return a < b ? -1 : Number(a > b);
}
