import { Deferred, type Result } from '../../platform/dom';
import { findEntered } from '../drafts/entered-values';
import { setElValue } from '../util/el-values';
import type { ZuxNode } from './zux-node';

interface WriteOptions {
  /** What the attribute goes back to when the model refuses the value. */
  former?: unknown;
  /** Where the value goes, when the node's own expression only holds in its row. */
  target?: string | null;
}

/** The expression through which the attribute is written; null for one with a literal value. */
export function getTarget(node: ZuxNode, name: string): string | null {
  const { tag, modifiableEl } = node;
  return (
    modifiableEl?.get(name) ?? (tag.isAttributeElBound(name) ? (tag.getAttribute(name) as string) : null)
  );
}

/** Writes an attribute to the model. The node shows it too, unless the user has entered another value there since. */
export function writeAttribute(
  node: ZuxNode,
  name: string,
  value: unknown,
  { former = node.attr.get(name), target = getTarget(node, name) }: WriteOptions = {},
): Result {
  const written = new Deferred();
  const show = (shown: unknown) => {
    const later = findEntered(node, name);
    node.attr.set(name, later ? later.value : shown);
  };
  show(value);
  if (!target) {
    return written.resolve();
  }
  setElValue({ name: target, value })
    .done(() => written.resolve())
    .fail((_request, error) => {
      show(former);
      written.reject(error);
    });
  return written;
}
