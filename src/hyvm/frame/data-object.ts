import { isNull } from '../../core';
import { readModelDate } from '../../platform/formatting';
import type { ZuxNode } from '../../runtime';
import { toolkit } from '../toolkit';

/** A copy of what the model brings for a whole drawing; an empty object where it brings nothing. */
export function readDataObject<Data extends object>(node: ZuxNode): Partial<Data> {
  return (fromModel(toolkit.HyvJSONUtils.clone(node.getAttribute('data'))) ?? {}) as Partial<Data>;
}

/** Nulls and dates in it have come as records. */
function fromModel(value: unknown): unknown {
  if (Array.isArray(value)) {
    return value.map(fromModel);
  }
  if (!value || Object.getPrototypeOf(value) !== Object.prototype) {
    return value;
  }
  if (isNull(value)) {
    return null;
  }
  const members = Object.entries(value).map(([name, member]) => [name, fromModel(member)]);
  return readModelDate(value)?.getTime() ?? Object.fromEntries(members);
}
