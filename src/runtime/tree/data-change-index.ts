import { commonSpelling, parse } from '../../core';
import { addDependencies, type ZuxTag } from '../tags/zux-tag';
import type { ZuxNode } from './zux-node';

const nodesByTerm = new Map<string, Set<ZuxNode>>();
const NO_NODES: ReadonlySet<ZuxNode> = new Set();

/**
 * Notes what the node's attributes read. Row variables stand for the row that is current now, so each node
 * keeps terms of its own.
 */
export function addToIndex(node: ZuxNode): void {
  removeFromIndex(node);
  node.dependencies = new Map();
  addTerms(node.dependencies, node.tag, '');
  if (node.converterTag) {
    addTerms(node.dependencies, node.converterTag, 'converter_');
  }
  for (const term of node.dependencies.keys()) {
    const nodes = nodesByTerm.get(term);
    if (nodes) {
      nodes.add(node);
    } else {
      nodesByTerm.set(term, new Set([node]));
    }
  }
}

function addTerms(dependencies: Map<string, string[]>, tag: ZuxTag, prefix: string): void {
  for (const name of tag.getEvaluatedAttributes()) {
    const terms = parse(tag.getAttribute(name) as string)
      .dependencies()
      .map(commonSpelling);
    addDependencies(dependencies, terms, prefix + name);
    if (tag.isCollection(name)) {
      // The cursor over the rows may have to be asked for after the collection.
      addDependencies(
        dependencies,
        terms.map((term) => `${term}.iterator`),
        name,
      );
    }
  }
}

export function removeFromIndex(node: ZuxNode): void {
  for (const term of node.dependencies?.keys() ?? []) {
    const nodes = nodesByTerm.get(term);
    nodes?.delete(node);
    if (nodes?.size === 0) {
      nodesByTerm.delete(term);
    }
  }
  node.dependencies = null;
}

/** The nodes that read a term, in any spelling of it. */
export function getNodesDependentOn(term: string): ReadonlySet<ZuxNode> {
  return nodesByTerm.get(commonSpelling(term)) ?? NO_NODES;
}

export function clearBindings(): void {
  nodesByTerm.clear();
}
