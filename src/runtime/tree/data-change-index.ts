import { commonSpelling, parse } from '../../core';
import type { ZuxTag } from '../tags/zux-tag';
import type { ZuxNode } from './zux-node';

/** A term that one of a node's attributes reads. */
export interface Dependency {
  term: string;
  /** The name of a converter's attribute has "converter_" before it. */
  attribute: string;
}

/** Most terms are those of a row, which one node reads. */
const nodesByTerm = new Map<string, ZuxNode | Set<ZuxNode>>();

/**
 * Notes what the node's attributes read. Row variables stand for the row that is current now, so each node
 * keeps terms of its own.
 */
export function addToIndex(node: ZuxNode): void {
  removeFromIndex(node);
  addTerms(node, node.tag, '');
  if (node.converterTag) {
    addTerms(node, node.converterTag, 'converter_');
  }
}

function addTerms(node: ZuxNode, tag: ZuxTag, prefix: string): void {
  for (const name of tag.getEvaluatedAttributes()) {
    for (const text of parse(tag.getAttribute(name) as string).dependencies()) {
      const term = commonSpelling(text);
      addTerm(node, term, prefix + name);
      if (tag.isCollection(name)) {
        // The cursor over the rows may have to be asked for after the collection.
        addTerm(node, `${term}.iterator`, name);
      }
    }
  }
}

function addTerm(node: ZuxNode, term: string, attribute: string): void {
  node.dependencies.push({ term, attribute });
  const nodes = nodesByTerm.get(term);
  if (nodes instanceof Set) {
    nodes.add(node);
  } else if (nodes !== node) {
    nodesByTerm.set(term, nodes ? new Set([nodes, node]) : node);
  }
}

export function removeFromIndex(node: ZuxNode): void {
  for (const { term } of node.dependencies) {
    const nodes = nodesByTerm.get(term);
    if (nodes instanceof Set) {
      nodes.delete(node);
    }
    if (nodes === node || (nodes instanceof Set && nodes.size === 0)) {
      nodesByTerm.delete(term);
    }
  }
  node.dependencies = [];
}

/** The nodes that read a term, in any spelling of it. */
export function getNodesDependentOn(term: string): ZuxNode[] {
  const nodes = nodesByTerm.get(commonSpelling(term));
  return nodes instanceof Set ? [...nodes] : nodes ? [nodes] : [];
}

export function clearBindings(): void {
  nodesByTerm.clear();
}
