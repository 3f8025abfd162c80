import { Deferred, type Result } from '../../platform/dom';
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

/** Sets an attribute on the node and writes it to the model. */
export function writeAttribute(
  node: ZuxNode,
  name: string,
  value: unknown,
  { former = node.attr.get(name), target = getTarget(node, name) }: WriteOptions = {},
): Result {
  const written = new Deferred();
  node.attr.set(name, value);
  if (!target) {
    return written.resolve();
  }
  setElValue({ name: target, value })
    .done(() => written.resolve())
    .fail((_request, error) => {
      node.attr.set(name, former);
      written.reject(error);
    });
  return written;
}
