import {
  getLocalValue,
  messageOf,
  readAgain,
  setLocalValue,
  tokenSubsitution,
  watchMethods,
} from '../../core';
import { getInfoString } from '../../core/base';
import { type Result, resultOf } from '../../platform/dom';
import { ConverterError, translationTable } from '../../platform/locale';
import { leaveOutAround } from '../drafts/around-typed';
import { type Entered, findEntered, keepEntered } from '../drafts/entered-values';
import { isOfFormerRecord, keepAround, placeOf } from '../drafts/field';
import { noteWritten } from '../drafts/records';
import { NO_ANSWER } from '../indicator/wait';
import { noteEditedRow } from '../rows/plain-rows';
import { showConverted } from '../tree/converter';
import { visitOnPage } from '../tree/page-root';
import { findOnPage, isWithinPlainRow } from '../tree/successor';
import type { VisitContext } from '../tree/visit-context';
import { getTarget, writeAttribute } from '../tree/write-attribute';
import type { ZuxNode } from '../tree/zux-node';
import { isOutdated } from '../update/data-change-listener';
import { requestUpdate } from '../update/mark-node-for-update';
import { isSameValue } from '../util/same-value';
import { getObjectValue, getTextValue } from '../util/values';
import { addFault } from '../validation/faults';
import type { ComponentAction, UserAction } from './component-action';
import { ValueChangeEvent } from './event-objects';
import { isTyped } from './offers';

/** Turns what the user has typed into the model's kind of value; null when it can't be read, and stays for correction. */
export function readInput(given: UserAction, context: VisitContext): ComponentAction | null {
  const target = given.name ? getTargetInRow(given.node, given.name, context) : null;
  const modelValue = target && getLocalValue(target);
  const action = leaveOutAround(given, modelValue);
  const { node, name, value, event, refusal } = action;
  // Components store the new value on the node before they tell of it.
  const former = event instanceof ValueChangeEvent ? event.oldValue : name && node.attr.get(name);
  const input = { ...action, entered: value, former, target, modelValue };
  const converter = converterOf(action);
  const isUnchanged = () =>
    value === getTextValue(converter?.getAsString(getObjectValue(modelValue)) ?? modelValue);
  if (target && modelValue !== undefined && value !== modelValue && isUnchanged()) {
    // The value may hold more than its text tells. It is sent all the same: a silent model may have another one by now.
    return { ...input, value: modelValue };
  }
  if (name && Number.isNaN(value) && findEntered(node, name)) {
    // The user has corrected it meanwhile.
    return null;
  }
  const label = getTextValue(node.getAttribute('label'));
  const object = converter ? converter.getAsObject(value, label, modelValue) : value;
  const reason = converter?.failed
    ? (converter.message ?? '')
    : Number.isNaN(value)
      ? tellInvalid(label)
      : null;
  if (name && reason !== null) {
    // Of a value that the model has refused before, listeners have heard.
    const replaced = refusal?.isLost === false ? former : modelValue;
    keepRefused(node, name, value, { reason, modelValue, isLost: false }, replaced);
    return null;
  }
  return { ...input, value: object };
}

/** For a text that the web view gives to nobody, since it is no number. */
function tellInvalid(label: string): string {
  const error = new ConverterError('', [label, translationTable()?.INVALID_VALUE].filter(Boolean).join(': '));
  qiv.vq.internal.zux.errorHandlerImpl(null, error);
  return error.detail;
}

function getTargetInRow(node: ZuxNode, name: string, { _map: rows }: VisitContext): string | null {
  const expression = getTarget(node, name);
  return expression && rows ? tokenSubsitution(expression, rows) : expression;
}

/**
 * Where the value has its place by now, since rows of a plain list move. Undefined while the page doesn't show yet what
 * the model has sent in place of such a list.
 */
function findTarget({ node, name, target }: ComponentAction): string | null | undefined {
  const present = name && findOnPage(node);
  let found = target;
  if (present) {
    visitOnPage(present, (context) => {
      found = getTargetInRow(present, name, context);
    });
  }
  return found && isWithinPlainRow(node) && isOutdated(found) ? undefined : found;
}

/** Writes the changed attribute. The node goes on showing the value as text. */
export function writeInput(action: ComponentAction): Result {
  const { node, name, value, former, target } = action;
  if (!name) {
    return resultOf(undefined);
  }
  const written = writeAttribute(node, name, value, { former, target });
  noteEditedRow(node);
  noteWritten(target ?? '');
  if (converterOf(action) && written.state() !== 'rejected') {
    showConverted(node, value);
  }
  return written;
}

/** What the model has told while the value was on its way may be older than that. */
export function confirmInput(action: ComponentAction): void {
  const { node, value, modelValue } = action;
  // Another row may stand in the place of one that has gone.
  const target = isWithinPlainRow(node) && !findOnPage(node) ? null : findTarget(action);
  const told = target && getLocalValue(target);
  const isOlder = !isSameValue(told, value) && isSameValue(told, modelValue);
  if (target && isOlder && !isOfFormerRecord(node)) {
    setLocalValue({ name: target, value }, () => {}, null);
    readAgain(target);
  }
}

/**
 * For a value that the model hasn't taken: the page shows again what the model has. Only in its own field a text stays
 * for correction, and so does what a validation holds the user to or what may be sent again.
 */
export function takeBack(action: ComponentAction, isValidated: boolean, error: unknown): void {
  const { node, name, value, entered, modelValue } = action;
  const isLost = error === NO_ANSWER;
  if (!name || !action.target) {
    return;
  }
  const target = findTarget(action);
  // The model may have changed it meanwhile.
  if (target && getLocalValue(target) === value) {
    setLocalValue({ name: target, value: modelValue }, () => {}, null);
  }
  if (!isValidated && !isLost && !isTyped(node)) {
    requestUpdate(node, name);
  } else {
    const present = target && getLocalValue(target);
    keepRefused(node, name, entered, { reason: describe(error), modelValue: present, isLost });
  }
  if (isLost && target) {
    // It may have been stored all the same.
    readAgain(target);
  }
}

/** Keeps a value for correction, unless the user has entered another one there since. */
function keepRefused(
  node: ZuxNode,
  name: string,
  value: unknown,
  refusal: NonNullable<Entered['refusal']>,
  former?: unknown,
): void {
  keepAround(node);
  if (!findEntered(node, name)) {
    const place = placeOf(node, name);
    keepEntered({ node, name, value, former, refusal, place, isToldAnew: watchMethods() });
    node.setAttributeResolvedValue(name, value);
    addFault(node, refusal.reason);
  }
}

/** As the user has been told. */
function describe(error: unknown): string {
  return (error === NO_ANSWER && getInfoString('ZUXInfoBundle', 'MSG_NO_ANSWER')) || messageOf(error);
}

function converterOf({ node, type, name }: UserAction) {
  return type === 'valueChange' && name === 'value' ? node.getConverter() : null;
}
