import { isSuccessor } from './successor';
import type { ZuxNode } from './zux-node';

interface Entered {
  readonly node: ZuxNode;
  readonly name: string;
  readonly value: unknown;
}

/** What the user has entered and the model hasn't been sent yet, the latest last. */
const entered = new Set<Entered>();

/** Keeps the attribute's value as the user sees it, whatever the model says, until the answer is called. */
export function keepEntered(node: ZuxNode, name: string, value: unknown): () => void {
  const kept = { node, name, value };
  entered.add(kept);
  return () => entered.delete(kept);
}

/** The node may have been made anew since. */
export function findEntered(node: ZuxNode, name: string): { readonly value: unknown } | undefined {
  return entered.size > 0
    ? [...entered].filter((kept) => kept.name === name && isSuccessor(node, kept.node)).pop()
    : undefined;
}
