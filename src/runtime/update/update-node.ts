import { findEntered } from '../drafts/entered-values';
import { giveWay } from '../drafts/field';
import { convertValue, getModelValue, setModelValue, setUpConverter } from '../tree/converter';
import { createChildren, dropChildren } from '../tree/create-children';
import { evaluateAttribute, type Misses, readRendered } from '../tree/init-node';
import { readAttribute } from '../tree/read-attribute';
import type { ZuxNode } from '../tree/zux-node';
import { ZuxNodeChangeResult, ZuxNodeStates } from '../types';
import { isSameValue } from '../util/same-value';
import { clearFaults } from '../validation/faults';
import { ZuxAttributeChange, type ZuxCollectionChange } from './changes';

const { INITIAL, WAITING_ON_EL_EVALUATION, ABLE_TO_RENDER, UNRENDERED } = ZuxNodeStates;

/** Names of attributes, or these with the values that they are known to have now. */
export type AffectedAttributes = ReadonlySet<string> | ReadonlyMap<string, unknown>;

/**
 * Reads the affected attributes anew and tells what has become of them. What is on the page never goes back to waiting: a
 * value that is missing now has been asked for, and until it is there the former one stays.
 */
export function updateAttributes(
  node: ZuxNode,
  affected: AffectedAttributes,
  collectionChanges?: Map<string, ZuxCollectionChange>,
): ZuxAttributeChange {
  const change = new ZuxAttributeChange();
  if (affected.has('rendered') && updateRendered(node, change)) {
    return change;
  }
  if (node.state === UNRENDERED) {
    return change;
  }

  const stands = node.isRendered();
  const misses: Misses = { cacheMiss: false, collectionModelMiss: false };
  let isConverterAffected = false;
  let isValueRead = false;
  const evaluated = node.tag.getEvaluatedAttributes();
  const values = affected instanceof Map ? affected : null;
  for (const name of affected.keys()) {
    if (name.startsWith('converter_')) {
      isConverterAffected = true;
    } else if (name !== 'rendered') {
      const oldValue = node.attr.get(name);
      const isBound = evaluated.includes(name);
      const isRead = isBound && evaluateAttribute(node, name, misses, values?.get(name));
      isValueRead ||= isRead && name === 'value';
      if (isRead || !isBound || !stands) {
        change.__addChangedAttribute(name, oldValue, collectionChanges?.get(name));
      }
    }
  }
  if (isConverterAffected && node.converterTag) {
    renewConverter(node, affected, change);
  } else if (isValueRead) {
    convertValue(node);
  }
  giveWay(node);
  const { __attrToValidate: checked } = node;
  if (
    checked &&
    affected.has(checked) &&
    !isSameValue(change.getOldValue(checked), node.getAttribute(checked))
  ) {
    // What was wrong with the former value says nothing of this one.
    clearFaults(node);
  }

  if (stands) {
    return change;
  }
  if (misses.collectionModelMiss) {
    dropChildren(node);
    node.state = INITIAL;
  } else if (evaluated.every((name) => node.attr.get(name) !== undefined)) {
    node.state = ABLE_TO_RENDER;
  }
  return change;
}

/** The attributes that read differently now, with their values. A list or record may have changed inside. */
export function findChangedAttributes({ tag, attr, converterTag }: ZuxNode): Map<string, unknown> | null {
  let changed: Map<string, unknown> | null = null;
  for (const name of tag.getEvaluatedAttributes()) {
    const value = name === 'rendered' ? readRendered(tag) : readAttribute(tag, name);
    if (value !== attr.get(name) || (typeof value === 'object' && value !== null)) {
      changed ??= new Map();
      changed.set(name, value);
    }
  }
  for (const name of converterTag?.getEvaluatedAttributes() ?? []) {
    changed ??= new Map();
    changed.set(`converter_${name}`, undefined);
  }
  return changed;
}

/** True when nothing else is to be read: the node has vanished or starts anew. */
function updateRendered(node: ZuxNode, change: ZuxAttributeChange): boolean {
  const oldValue = node.attr.get('rendered');
  const rendered = readRendered(node.tag);
  if (rendered === oldValue || rendered === undefined) {
    return false;
  }
  change.__addChangedAttribute('rendered', oldValue);
  node.attr.set('rendered', rendered);
  if (rendered) {
    node.state = INITIAL;
  } else {
    dropChildren(node);
    node.state = UNRENDERED;
  }
  return true;
}

function renewConverter(node: ZuxNode, affected: AffectedAttributes, change: ZuxAttributeChange): void {
  const { converter, state } = node;
  node.converter = null;
  if (!setUpConverter(node)) {
    Object.assign(node, { converter, state });
  } else {
    const oldValue = node.attr.get('value');
    if (!affected.has('value') && !findEntered(node, 'value')) {
      // The value on the node is the text that the former converter made of it.
      setModelValue(node, getModelValue(node));
    }
    convertValue(node);
    change.__addChangedAttribute('value', oldValue);
  }
}

/** Tells how much of the node must be drawn anew. */
export function updateChildren(node: ZuxNode, change: ZuxAttributeChange): ZuxNodeChangeResult {
  if (node.isRendered() && change.getSize() === 0) {
    return ZuxNodeChangeResult.NONE;
  }
  if (node.childrenCreated) {
    return node.getTypeHandler()?.updateChildren?.(node, change) ?? ZuxNodeChangeResult.RERENDER;
  }
  if (node.state === WAITING_ON_EL_EVALUATION || node.state === ABLE_TO_RENDER) {
    createChildren(node);
  }
  return ZuxNodeChangeResult.RERENDER;
}
