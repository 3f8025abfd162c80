import type { ZuxNode } from './zux-node';

/** What the user has entered and the model hasn't been sent yet. A node that is made anew finds it by its id. */
const entered = new Map<string, { value: unknown }>();

const keyOf = (node: ZuxNode, name: string) => `${name} ${node.getId()}`;

/** Keeps the attribute's value as the user sees it, whatever the model says, until the answer is called. */
export function keepEntered(node: ZuxNode, name: string, value: unknown): () => void {
  const key = keyOf(node, name);
  const kept = { value };
  entered.set(key, kept);
  return () => {
    // He may have changed it again since.
    if (entered.get(key) === kept) {
      entered.delete(key);
    }
  };
}

export function findEntered(node: ZuxNode, name: string): { value: unknown } | undefined {
  return entered.size > 0 ? entered.get(keyOf(node, name)) : undefined;
}
