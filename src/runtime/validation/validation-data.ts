import { getInfoString } from '../../core/base';
import { type ElementLike, elementOf, getData } from '../../platform/dom';
import { findEntered } from '../drafts/entered-values';
import { findOnPage } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { isSameValue } from '../util/same-value';
import { getElsFromString, getTextValue, isValueTrue } from '../util/values';
import { isNodeRendered } from './node-visibility';
import { isValidating } from './validating';

export interface ValidationData {
  /** Which groups hold controls that are bound to an expression, as written in the page. */
  el: Map<string, string[]>;
  /** What the user is told of the controls of each group that are empty though required, or not written. */
  required: Map<string, string[]>;
  controls: Control[];
}

export interface Control {
  node: ZuxNode;
  /** What it is bound to, as written in the page. */
  expression: string;
  /** What is wrong with its value, if anything. */
  fault?: string;
  /** Whether it still holds what has been looked at. */
  isUnchanged(): boolean;
}

/** The groups of each view that have been validated or filled in: only these complain of empty controls. */
const visited = new Map<string, Set<string>>();

function visitedGroups(): Set<string> {
  const view = qiv.vq.internal.controller.ViewHistory.peek()?.viewId ?? '';
  const groups = visited.get(view) ?? new Set<string>();
  visited.set(view, groups);
  return groups;
}

/** From now on the group's empty controls count when the page is looked at. */
export function requiredControlValueChanged(group: ElementLike): void {
  const element = elementOf(group);
  const node = element && getData(element, 'zuxNode');
  if (node && !isValidating()) {
    visitedGroups().add(node.getId());
  }
}

export function gatherValidationData(groups: HTMLElement[], mark: boolean): ValidationData {
  const data: ValidationData = { el: new Map(), required: new Map(), controls: [] };
  for (const group of groups) {
    const id = getData(group, 'zuxNode')!.getId();
    if (mark) {
      visitedGroups().add(id);
    }
    gather(group, id, visitedGroups().has(id), data);
  }
  return data;
}

function gather(parent: Element, groupId: string, checksRequired: boolean, data: ValidationData): void {
  for (const element of parent.children) {
    if (element.classList.contains('zux-node')) {
      const node = getData(element, 'zuxNode');
      if (!node || !isNodeRendered(node)) {
        continue;
      }
      check(node, groupId, checksRequired, data);
    }
    gather(element, groupId, checksRequired, data);
  }
}

function check(
  node: ZuxNode,
  groupId: string,
  checksRequired: boolean,
  { el, required, controls }: ValidationData,
): void {
  const name = node.__attrToValidate;
  if (!name) {
    return;
  }
  const text = node.tag.getAttribute(name) ?? '';
  if (getElsFromString(text).length > 0) {
    const groups = el.get(text) ?? [];
    el.set(text, groups.includes(groupId) ? groups : [...groups, groupId]);
  }
  const value = node.getAttribute(name);
  const entered = findEntered(node, name);
  const isMissing = isValueTrue(node.getAttribute('required')) && isEmpty(value);
  const complaint =
    (checksRequired && (isMissing ? describeMissing(node) : entered?.refusal?.reason)) || undefined;
  const isUnchanged = () => {
    const present = findOnPage(node) ?? node;
    return findEntered(present, name) === entered && isSameValue(present.getAttribute(name), value);
  };
  controls.push({ node, expression: text, fault: complaint, isUnchanged });
  if (complaint) {
    required.set(groupId, [...(required.get(groupId) ?? []), complaint]);
  }
}

function isEmpty(value: unknown): boolean {
  return Array.isArray(value) ? value.length === 0 : getTextValue(value) === '';
}

function describeMissing(node: ZuxNode): string {
  const isChoice = ['zux:selectOneChoice', 'zux:selectManyChoice'].includes(node.tag.prefixedName);
  const key = isChoice ? 'MSG_MAKE_A_SELECTION' : 'MSG_ENTER_A_VALUE';
  return `${getTextValue(node.getAttribute('label'))}: ${getInfoString('ZUXInfoBundle', key)}`;
}
