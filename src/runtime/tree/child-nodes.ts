import type { StampKey } from '../types';
import { removeFromIndex } from './data-change-index';
import type { ZuxNode } from './zux-node';

const NO_FACETS: ReadonlyMap<string, ZuxNode[]> = new Map();

/** A node's children: by the row under which they were made, and by facet. */
export class ChildNodes {
  // Lists have a great many rows, and the nodes in these mostly a few plain children or none.
  private plain: ZuxNode[] | null = null;
  /** Has all rows, in their order; those with facets only have no plain children. */
  private rows: Map<string, ZuxNode[]> | null = null;
  private facets: Map<string | null, Map<string, ZuxNode[]>> | null = null;

  get(facetName?: string | null, stampKey?: StampKey): ZuxNode[] {
    const key = textOf(stampKey);
    if (facetName != null) {
      return this.getFacets(key).get(facetName) ?? [];
    }
    return (key === null ? this.plain : this.rows?.get(key)) ?? [];
  }

  getFacets(stampKey?: StampKey): ReadonlyMap<string, ZuxNode[]> {
    return this.facets?.get(textOf(stampKey)) ?? NO_FACETS;
  }

  add(node: ZuxNode, facetName?: string | null): void {
    const key = textOf(node.key);
    if (facetName != null) {
      if (key !== null && !this.hasRow(key)) {
        this.rows = (this.rows ?? new Map()).set(key, []);
      }
      this.facets ??= new Map();
      const facets = this.facets.get(key) ?? new Map<string, ZuxNode[]>();
      this.facets.set(key, facets);
      append(facets, facetName, node);
    } else if (key !== null) {
      this.rows ??= new Map();
      append(this.rows, key, node);
    } else if (this.plain) {
      this.plain.push(node);
    } else {
      this.plain = [node];
    }
  }

  isEmpty(): boolean {
    return !this.plain && !this.rows && !this.facets;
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

  /** The keys of the rows that children were made for, as texts. */
  getRowKeys(): string[] {
    return this.rows ? [...this.rows.keys()] : [];
  }

  hasRow(key: StampKey): boolean {
    return this.rows?.has(String(key)) ?? false;
  }

  /** Those of all facets, and the plain ones. */
  ofRow(key: StampKey): ZuxNode[] {
    const plain = this.get(null, key);
    return this.facets ? [...this.getFacets(key).values(), plain].flat() : plain;
  }

  /** Keeps only the rows with these keys, which then stand in this order. */
  keepRows(keys: readonly string[]): void {
    const former = this.rows;
    if (!former) {
      return;
    }
    const rows = new Map<string, ZuxNode[]>();
    for (const key of keys) {
      const nodes = former.get(key);
      if (nodes) {
        rows.set(key, nodes);
      }
    }
    for (const key of former.keys()) {
      if (!rows.has(key)) {
        this.ofRow(key).forEach(removeTreeFromIndex);
        this.facets?.delete(key);
      }
    }
    this.rows = rows;
  }

  clear(): void {
    this.forEach(removeTreeFromIndex);
    this.plain = this.rows = this.facets = null;
  }

  forEach(step: (node: ZuxNode) => void): void {
    this.facets?.forEach((facets) => {
      for (const nodes of facets.values()) {
        nodes.forEach(step);
      }
    });
    this.plain?.forEach(step);
    this.rows?.forEach((nodes) => {
      nodes.forEach(step);
    });
  }
}

/** Rows are told apart by the text of their key. */
function textOf(key: StampKey = null): string | null {
  return key === null ? null : String(key);
}

function append(lists: Map<string, ZuxNode[]>, key: string, node: ZuxNode): void {
  const list = lists.get(key);
  if (list) {
    list.push(node);
  } else {
    lists.set(key, [node]);
  }
}

function removeTreeFromIndex(node: ZuxNode): void {
  removeFromIndex(node);
  node.childNodes.forEach(removeTreeFromIndex);
}
