import { commonSpelling, findRowTerm, leadsIntoRow, parse, type RowTerm, writeRowTerm } from '../../core';
import type { ZuxTag } from '../tags/zux-tag';
import type { ZuxNode } from './zux-node';

/** A term that one of a node's attributes reads. */
export interface Dependency {
  readonly term: string | RowTerm;
  /** The name of a converter's attribute has "converter_" before it. */
  readonly attribute: string;
}

export const NO_DEPENDENCIES: readonly Dependency[] = [];

/** Most terms are read by one node. */
const nodesByTerm = new Map<string, ZuxNode | Set<ZuxNode>>();
/** Record or list -> terms that lead into it. Collections tell of their rows themselves. */
const termsWithin = new Map<string, Set<string>>();
/** The nodes whose terms in rows aren't in there: they are added once such a term is asked for. */
const nodesInRows = new Set<ZuxNode>();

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
    const expression = parse(tag.getAttribute(name) as string);
    const isCollection = tag.isCollection(name);
    const rowTerm = isCollection ? undefined : findRowTerm(expression);
    if (rowTerm) {
      addDependency(node, rowTerm, prefix + name);
      nodesInRows.add(node);
      continue;
    }
    for (const text of expression.dependencies()) {
      const term = commonSpelling(text);
      addDependency(node, term, prefix + name);
      addTerm(node, term);
      if (isCollection) {
        // The cursor over the rows may have to be asked for after the collection.
        addDependency(node, `${term}.iterator`, name);
        addTerm(node, `${term}.iterator`);
      }
    }
  }
}

/** The list is copied: as it is made it takes no more room than it needs. */
function addDependency(node: ZuxNode, term: string | RowTerm, attribute: string): void {
  node.dependencies = [...node.dependencies, { term, attribute }];
}

function textOf(term: string | RowTerm): string {
  return typeof term === 'string' ? term : writeRowTerm(term);
}

function addTerm(node: ZuxNode, term: string): void {
  const nodes = nodesByTerm.get(term);
  if (nodes instanceof Set) {
    nodes.add(node);
  } else if (nodes !== node) {
    nodesByTerm.set(term, nodes ? new Set([nodes, node]) : node);
  }
  if (!nodes && !leadsIntoRow(term)) {
    for (const { index } of term.matchAll(/[.[]/g)) {
      const holder = term.slice(0, index);
      termsWithin.set(holder, (termsWithin.get(holder) ?? new Set()).add(term));
    }
  }
}

/** The term, and those whose values change with it. */
export function getTermsWithin(term: string): string[] {
  return [term, ...(termsWithin.get(commonSpelling(term)) ?? [])];
}

export function removeFromIndex(node: ZuxNode): void {
  const isWaiting = nodesInRows.delete(node);
  for (const { term } of node.dependencies) {
    if (typeof term === 'string' || !isWaiting) {
      removeTerm(node, textOf(term));
    }
  }
  node.dependencies = NO_DEPENDENCIES;
}

function removeTerm(node: ZuxNode, term: string): void {
  const nodes = nodesByTerm.get(term);
  if (nodes instanceof Set) {
    nodes.delete(node);
  }
  if (nodes === node || (nodes instanceof Set && nodes.size === 0)) {
    nodesByTerm.delete(term);
  }
}

/** The nodes that read a term, in any spelling of it. */
export function getNodesDependentOn(term: string): ZuxNode[] {
  const spelled = commonSpelling(term);
  if (leadsIntoRow(spelled)) {
    addTermsInRows();
  }
  const nodes = nodesByTerm.get(spelled);
  return nodes instanceof Set ? [...nodes] : nodes ? [nodes] : [];
}

function addTermsInRows(): void {
  for (const node of nodesInRows) {
    for (const { term } of node.dependencies) {
      addTerm(node, textOf(term));
    }
  }
  nodesInRows.clear();
}

/** The node's attributes that read the term, in any spelling of it. */
export function getAttributesDependentOn(node: ZuxNode, term: string): string[] {
  const spelled = commonSpelling(term);
  return node.dependencies
    .filter((known) => textOf(known.term) === spelled)
    .map(({ attribute }) => attribute);
}

export function clearBindings(): void {
  nodesByTerm.clear();
  termsWithin.clear();
  nodesInRows.clear();
}
