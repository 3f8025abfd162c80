import { askAgain, findRefused, getLocalValue, isNull, openCollection, readAgain } from '../../core';
import { dropOvertaken, findEntered } from '../drafts/entered-values';
import type { ZuxTag } from '../tags/zux-tag';
import { ZuxNodeStates } from '../types';
import { isDesignTime } from '../util/design-time';
import { isValueTrue } from '../util/values';
import { clearFaults } from '../validation/faults';
import { convertValue, findConverterTag, setModelValue, setUpConverter } from './converter';
import { createChildren, preloadBesideRows } from './create-children';
import { addToIndex } from './data-change-index';
import { readAttribute, readValue } from './read-attribute';
import { createUniqueId } from './unique-id';
import type { ZuxNode } from './zux-node';

const { INITIAL, WAITING_ON_EL_EVALUATION, ABLE_TO_RENDER, UNRENDERED } = ZuxNodeStates;

/** What an evaluation has found missing in the cache. */
export interface Misses {
  cacheMiss: boolean;
  /** The rows aren't known, so no children can be made. */
  collectionModelMiss: boolean;
}

/** Reads the node's values and makes its children; what the cache hasn't got is asked for with the open batch. */
export function initNode(node: ZuxNode): void {
  const { tag, attr } = node;
  for (const [name, value] of tag.getLiteralAttributes()) {
    if (!attr.has(name)) {
      attr.set(name, value);
    }
  }
  node.id = createUniqueId(node);
  node.converterTag ??= findConverterTag(tag);
  addToIndex(node);

  if (!attr.has('rendered') && tag.isAttributeElBound('rendered')) {
    const rendered = readRendered(tag);
    if (rendered === undefined) {
      node.state = INITIAL;
      return;
    }
    attr.set('rendered', rendered);
    if (!rendered) {
      node.state = UNRENDERED;
      return;
    }
  }

  // Until here the former one reads what was being typed when the node vanished.
  node.converter = null;
  const misses: Misses = { cacheMiss: false, collectionModelMiss: false };
  for (const name of tag.getEvaluatedAttributes()) {
    if (name !== 'rendered') {
      evaluateAttribute(node, name, misses);
    }
  }
  if (misses.collectionModelMiss) {
    node.state = INITIAL;
  } else {
    node.state = misses.cacheMiss ? WAITING_ON_EL_EVALUATION : ABLE_TO_RENDER;
    createChildren(node);
  }
  // The renderer may have asked to be called again later.
  if (node.getState() === INITIAL) {
    preloadBesideRows(tag);
  } else {
    // The renderer may have given it one of its own.
    setUpConverter(node);
    convertValue(node);
  }
}

/** Undefined while the value isn't cached. */
export function readRendered(tag: ZuxTag): boolean | undefined {
  if (isDesignTime()) {
    return true;
  }
  const value = getLocalValue(tag.getAttribute('rendered') as string);
  return value === undefined ? undefined : isValueTrue(value);
}

/**
 * Reads an attribute anew, unless its value is known by now. A missing value leaves the old one in place; then the
 * answer is false. What the user has entered comes before what the model says.
 */
export function evaluateAttribute(node: ZuxNode, name: string, misses: Misses, known?: unknown): boolean {
  const text = node.tag.getAttribute(name) as string;
  const entered = findEntered(node, name);
  if (entered && !dropOvertaken(entered, text)) {
    node.attr.set(name, entered.value);
    return true;
  }
  if (entered) {
    clearFaults(node);
  }
  if (isDesignTime()) {
    node.attr.set(name, text);
    return true;
  }
  const value = known ?? readAttribute(node.tag, name);
  const isCollection = node.tag.isCollection(name);
  const refused = isCollection && !value && findRefused(text);
  if (refused) {
    askAgain(refused, () => readAgain(refused, true));
  }
  if (value === undefined) {
    misses.cacheMiss = true;
    misses.collectionModelMiss ||= isCollection;
  } else if (isCollection && value === '') {
    // So reads null in an expression of several parts.
    node.attr.set(name, null);
  } else if (isCollection && !Array.isArray(value) && !isNull(value)) {
    const rows = openCollection(value, text) ?? readValue(`${text.slice(0, -1)}.iterator}`);
    if (rows === undefined) {
      misses.collectionModelMiss = true;
      return false;
    }
    node.attr.set(name, rows);
  } else if (name === 'value') {
    setModelValue(node, value);
  } else {
    node.attr.set(name, value);
  }
  return value !== undefined;
}
