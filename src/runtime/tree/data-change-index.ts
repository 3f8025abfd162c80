import {
  commonSpelling,
  findMovingIndex,
  findRowKey,
  findRowTerm,
  parse,
  quoteRowKeys,
  type RowTerm,
  spellTarget,
  writeRowTerm,
} from '../../core';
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
/**
 * Terms that read a member which another value names, and those that no expression can write as they are spelled here, such
 * as a number behind a dot -> the same as the page writes them.
 */
const writtenTerms = new Map<string, string>();
/** The nodes whose terms in rows aren't in there: they are added once such a term is asked for. */
const nodesInRows = new Set<ZuxNode>();

/** One attribute can be read as `row.name`, `row.dataProvider.name`, `row.bindings.name` and `row.bindings.name.inputValue`. */
function spell(term: string): string {
  return commonSpelling(term).replace(/\.(?:bindings|dataProvider)(?=[.[])|\.inputValue$/g, '');
}

function findTarget(term: string): string {
  return spell(spellTarget(writtenTerms.get(term) ?? term));
}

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

/** For a node in a row that has changed: what it reads may hang on what the row says. */
export function renewInIndex(node: ZuxNode): void {
  if (node.dependencies.some(({ term }) => typeof term === 'string')) {
    addToIndex(node);
  }
}

function addTerms(node: ZuxNode, tag: ZuxTag, prefix: string): void {
  const variables = qiv.vq.internal.context.getVariableMapper();
  for (const name of tag.getEvaluatedAttributes()) {
    const expression = parse(tag.getAttribute(name) as string);
    const isCollection = tag.isCollection(name);
    const rowTerm = isCollection ? undefined : findRowTerm(expression);
    if (rowTerm) {
      addDependency(node, rowTerm, prefix + name);
      nodesInRows.add(node);
      continue;
    }
    // The component that shows a plain list hears of its rows.
    const terms = expression.dependencies().filter((term) => !variables.isOfPlainRow(term));
    // The cursor over the rows may have to be asked for after the collection.
    for (const text of isCollection ? terms.flatMap((term) => [term, `${term}.iterator`]) : terms) {
      const term = spell(text);
      addDependency(node, term, prefix + name);
      addTerm(node, term);
      if (findMovingIndex(term) >= 0 || quoteRowKeys(term) !== text) {
        writtenTerms.set(term, text);
      }
    }
  }
}

/** The list is copied: as it is made it takes no more room than it needs. */
function addDependency(node: ZuxNode, term: string | RowTerm, attribute: string): void {
  node.dependencies = [...node.dependencies, { term, attribute }];
}

function textOf(term: string | RowTerm): string {
  return typeof term === 'string' ? term : spell(writeRowTerm(term));
}

function addTerm(node: ZuxNode, term: string): void {
  const nodes = nodesByTerm.get(term);
  if (nodes instanceof Set) {
    nodes.add(node);
  } else if (nodes !== node) {
    nodesByTerm.set(term, nodes ? new Set([nodes, node]) : node);
  }
  if (!nodes) {
    for (const holder of findHolders(term)) {
      termsWithin.set(holder, (termsWithin.get(holder) ?? new Set()).add(term));
    }
  }
}

/** The records and lists that the term surely leads through; in a collection, from the row on. */
function findHolders(term: string): string[] {
  const index = findMovingIndex(term);
  const fixed = index < 0 ? term : term.slice(0, index + 1);
  const holders: string[] = [];
  for (let end = findRowKey(fixed) + 1; end < fixed.length; end++) {
    if (fixed[end] === '.' || fixed[end] === '[') {
      holders.push(fixed.slice(0, end));
    }
  }
  return holders;
}

/** A term of the index as an expression. */
export function toExpression(term: string): string {
  return `#{${writtenTerms.get(term) ?? quoteRowKeys(term)}}`;
}

/** The term, and those whose values change with it. */
export function getTermsWithin(term: string): string[] {
  const spelled = lookUp(term);
  return [spelled, ...(termsWithin.get(spelled) ?? [])];
}

/** The same for a value that the page itself has written: also where an index leads to it at this moment. */
export function getTermsBehind(term: string): string[] {
  const target = findTarget(term);
  const leadsThere = (read: string) =>
    target.startsWith(read.split('[', 1)[0]) && findTarget(read) === target;
  const behind = [...writtenTerms.keys()].filter(leadsThere);
  return [...new Set([spell(term), target, ...behind].flatMap(getTermsWithin))];
}

/**
 * What the changes reach without naming it: records and lists that are read as a whole, and members that an index leads to.
 * With each term goes what has changed within it.
 */
export function findTermsAround(changed: readonly string[]): Map<string, readonly string[]> {
  const targets = new Set(changed.map(findTarget));
  const changesIn = new Map<string, string[]>();
  for (const target of targets) {
    for (const holder of findHolders(target)) {
      const changes = changesIn.get(holder) ?? [];
      changesIn.set(holder, changes);
      changes.push(target);
    }
  }
  const reached = new Set([...targets].flatMap(getTermsWithin));
  for (const holder of changesIn.keys()) {
    reached.add(holder).add(`${holder}.length`);
  }
  for (const term of writtenTerms.keys()) {
    const index = findMovingIndex(term);
    if (index >= 0 && changesIn.has(term.slice(0, index))) {
      const target = findTarget(term);
      if ([target, ...findHolders(target)].some((read) => targets.has(read)) || changesIn.has(target)) {
        reached.add(term);
      }
    }
  }
  return new Map([...reached].map((term) => [term, changesIn.get(term) ?? []]));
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
    writtenTerms.delete(term);
    for (const holder of findHolders(term)) {
      const terms = termsWithin.get(holder);
      terms?.delete(term);
      if (terms?.size === 0) {
        termsWithin.delete(holder);
      }
    }
  }
}

/** The nodes that read a term, in any spelling of it. */
export function getNodesDependentOn(term: string): ZuxNode[] {
  const nodes = nodesByTerm.get(lookUp(term));
  return nodes ? toNodes(nodes) : [];
}

/** As the term stands in the index, which has those in rows from the first time on that one of them is asked for. */
function lookUp(term: string): string {
  const spelled = spell(term);
  if (findRowKey(spelled) >= 0) {
    for (const node of nodesInRows) {
      for (const dependency of node.dependencies) {
        addTerm(node, textOf(dependency.term));
      }
    }
    nodesInRows.clear();
  }
  return spelled;
}

/** What attributes of these names read on the page, less what is read in rows of collections or for a text to look at. */
export function listReadBy(names: readonly string[]): string[] {
  const isRead = ({ tag, dependencies }: ZuxNode, term: string) =>
    tag.name !== 'outputText' &&
    dependencies.some((known) => known.term === term && names.includes(known.attribute));
  return [...nodesByTerm]
    .filter(([term, nodes]) => findRowKey(term) < 0 && toNodes(nodes).some((node) => isRead(node, term)))
    .map(([term]) => toExpression(term));
}

const toNodes = (nodes: ZuxNode | Set<ZuxNode>) => (nodes instanceof Set ? [...nodes] : [nodes]);

/** The node's attributes that read the term, in any spelling of it. */
export function getAttributesDependentOn(node: ZuxNode, term: string): string[] {
  const spelled = spell(term);
  return node.dependencies
    .filter((known) => textOf(known.term) === spelled)
    .map(({ attribute }) => attribute);
}

export function clearBindings(): void {
  nodesByTerm.clear();
  termsWithin.clear();
  writtenTerms.clear();
  nodesInRows.clear();
}
