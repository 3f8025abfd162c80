import { findEntered } from '../drafts/entered-values';
import { CORE_NAMESPACE } from '../tags/tag-names';
import type { ZuxTag } from '../tags/zux-tag';
import { ZuxNodeStates } from '../types';
import { isDesignTime } from '../util/design-time';
import { getObjectValue } from '../util/values';
import { preload } from './create-children';
import type { ZuxNode } from './zux-node';

export interface Converter {
  getAsString(value: unknown, fractionDigits?: number): unknown;
  /** The label names the field when the text can't be read. What a text leaves out stays as in the former value. */
  getAsObject(text: unknown, label?: string, former?: unknown): unknown;
  /** The number that its text stands for. */
  round?(value: number): number;
  /** Whether the last conversion failed. Its result then stands for nothing, and the user has a message. */
  readonly failed?: boolean;
  /** That message. */
  readonly message?: string;
}

const CONVERTERS = {
  convertNumber: {
    factory: 'createNumberConverter',
    attributes: [
      'currencyCode',
      'currencySymbol',
      'groupingUsed',
      'integerOnly',
      'maxFractionDigits',
      'maxIntegerDigits',
      'minFractionDigits',
      'minIntegerDigits',
      'type',
    ],
  },
  convertDateTime: {
    factory: 'createDateTimeConverter',
    attributes: ['dateStyle', 'pattern', 'timeStyle', 'type'],
  },
} as const;

/** Of a node with a converter, whose `value` is a text. */
const MODEL_VALUE = '_modelValue';

export function findConverterTag(tag: ZuxTag): ZuxTag | null {
  return tag.children.find((child) => child.namespace === CORE_NAMESPACE && child.name in CONVERTERS) ?? null;
}

/** Makes the node's converter once all that it depends on is there; true when one was made. */
export function setUpConverter(node: ZuxNode): boolean {
  if (node.converter || !node.converterTag || isDesignTime()) {
    return false;
  }
  const { factory, attributes } = CONVERTERS[node.converterTag.name as keyof typeof CONVERTERS];
  // It comes with the converters' own script.
  const create = zux[factory];
  if (!create) {
    return false;
  }
  if (preload(node.converterTag, attributes)) {
    node.state = ZuxNodeStates.WAITING_ON_EL_EVALUATION;
    return false;
  }
  node.converter = create(node.converterTag) ?? null;
  return node.converter !== null;
}

export function convertValue(node: ZuxNode): void {
  const value = node.converter ? node.attr.get('value') : undefined;
  // While the value is missing the node must go on waiting for it. What the user has entered is text already.
  if (value !== undefined && !findEntered(node, 'value')) {
    showConverted(node, value);
  }
}

/** Has the node show the value as the converter writes it, unless the user has entered another text there since. */
export function showConverted(node: ZuxNode, value: unknown): void {
  node.attr.set(MODEL_VALUE, value);
  if (!findEntered(node, 'value')) {
    node.attr.set('value', node.converter?.getAsString(getObjectValue(value)));
  }
}

/** The value as the model has it, however it is written. */
export function getModelValue({ attr }: ZuxNode): unknown {
  return attr.get(MODEL_VALUE) ?? attr.get('value');
}

/** For components that don't write the value out: as the model has it, or as the user has chosen it since. */
export function getUnconvertedValue(node: ZuxNode): unknown {
  const { converter } = node;
  const value = node.getAttribute('value');
  const told = getObjectValue(getModelValue(node));
  return converter && converter.getAsString(told) === value ? told : value;
}

/** For a value that has just been read, and isn't converted yet. */
export function setModelValue({ attr }: ZuxNode, value: unknown): void {
  attr.delete(MODEL_VALUE);
  attr.set('value', value);
}
