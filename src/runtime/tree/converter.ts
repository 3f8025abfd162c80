import { CORE_NAMESPACE } from '../tags/tag-names';
import type { ZuxTag } from '../tags/zux-tag';
import { ZuxNodeStates } from '../types';
import { isDesignTime } from '../util/design-time';
import { preload } from './create-children';
import { findEntered } from './entered-values';
import type { ZuxNode } from './zux-node';

export interface Converter {
  getAsString(value: unknown, fractionDigits?: number): unknown;
  /** The label names the field when the text can't be read. */
  getAsObject(text: unknown, label?: string): unknown;
  /** Whether the last conversion failed. Its result then stands for nothing, and the user has a message. */
  readonly failed: boolean;
  /** That message. */
  readonly message?: string;
}

/** Comes with the converters' own script, which a page without converter tags doesn't load. */
export type ConverterFactory = (tag: ZuxTag) => Converter | undefined;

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

export function findConverterTag(tag: ZuxTag): ZuxTag | null {
  return tag.children.find((child) => child.namespace === CORE_NAMESPACE && child.name in CONVERTERS) ?? null;
}

/** Makes the node's converter once all that it depends on is there; true when one was made. */
export function setUpConverter(node: ZuxNode): boolean {
  if (node.converter || !node.converterTag || isDesignTime()) {
    return false;
  }
  const { factory, attributes } = CONVERTERS[node.converterTag.name as keyof typeof CONVERTERS];
  const create = (zux as { [name in typeof factory]?: ConverterFactory })[factory];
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
  const value = node.attr.get('value');
  // While the value is missing the node must go on waiting for it. What the user has entered is text already.
  if (node.converter && value !== undefined && !findEntered(node, 'value')) {
    node.attr.set('value', node.converter.getAsString(value));
  }
}
