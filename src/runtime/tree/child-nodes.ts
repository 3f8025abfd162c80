import type { StampKey } from '../types';
import { removeFromIndex } from './data-change-index';
import type { ZuxNode } from './zux-node';

const textOf = (key: StampKey = null) => (key === null ? null : String(key));

/** A node's children: by the row under which they were made, and by facet. */
export class ChildNodes {
  // Most nodes have no children.
  private plain?: Map<string | null, ZuxNode[]>;
  private facets?: Map<string | null, Map<string, ZuxNode[]>>;

  get(facetName?: string | null, stampKey?: StampKey): ZuxNode[] {
    const key = textOf(stampKey);
    return (facetName == null ? this.plain?.get(key) : this.facets?.get(key)?.get(facetName)) ?? [];
  }

  getFacets(stampKey?: StampKey): Map<string, ZuxNode[]> {
    return this.facets?.get(textOf(stampKey)) ?? new Map();
  }

  add(node: ZuxNode, facetName?: string | null): void {
    const key = textOf(node.key);
    if (facetName == null) {
      this.plain ??= new Map();
      append(this.plain, key, node);
      return;
    }
    this.facets ??= new Map();
    const facets = this.facets.get(key) ?? new Map<string, ZuxNode[]>();
    this.facets.set(key, facets);
    append(facets, facetName, node);
  }

  /** Where the child stands; undefined when it isn't one. */
  find(node: ZuxNode): { facetName: string | null; siblings: ZuxNode[]; index: number } | undefined {
    const facets = [...this.getFacets(node.key)];
    for (const [facetName, siblings] of [[null, this.get(null, node.key)] as const, ...facets]) {
      const index = siblings.indexOf(node);
      if (index >= 0) {
        return { facetName, siblings, index };
      }
    }
    return undefined;
  }

  /** Takes the child out; the replacement, if there is one, stands where it stood. */
  replace(node: ZuxNode, replacement?: ZuxNode): boolean {
    const place = this.find(node);
    if (!place) {
      return false;
    }
    removeTreeFromIndex(node);
    place.siblings.splice(place.index, 1, ...(replacement ? [replacement] : []));
    return true;
  }

  clear(): void {
    for (const node of this.all()) {
      removeTreeFromIndex(node);
    }
    this.plain = this.facets = undefined;
  }

  *all(): Iterable<ZuxNode> {
    for (const facets of this.facets?.values() ?? []) {
      for (const nodes of facets.values()) {
        yield* nodes;
      }
    }
    for (const nodes of this.plain?.values() ?? []) {
      yield* nodes;
    }
  }
}

function append<K>(lists: Map<K, ZuxNode[]>, key: K, node: ZuxNode): void {
  const list = lists.get(key);
  if (list) {
    list.push(node);
  } else {
    lists.set(key, [node]);
  }
}

function removeTreeFromIndex(node: ZuxNode): void {
  removeFromIndex(node);
  for (const child of node.childNodes.all()) {
    removeTreeFromIndex(child);
  }
}
