interface SentModel {
  '.type': 'TreeBindings';
  treeNodeBindings: { keys: string[]; providers: Record<string, unknown> };
}

const isModel = (value: unknown): value is SentModel =>
  (value as Partial<SentModel> | null)?.['.type'] === 'TreeBindings';

/** What the page has read: it is told when any of it changes. */
class KnownValues {
  private readonly values = new Map<string, string>();

  note(expression: string, value: unknown): void {
    this.values.set(expression, JSON.stringify(value));
  }

  /** A row that the user is at isn't drawn anew for what he has just written into it. */
  refreshRows(written: string, read: (expression: string) => unknown): void {
    for (const expression of [...this.values.keys()]) {
      if (expression.endsWith('.collectionModel}') && written.startsWith(expression.slice(0, -1))) {
        this.tryToRead(expression, read);
      }
    }
  }

  forget(scope: string): void {
    for (const expression of [...this.values.keys()].filter((text) => text.startsWith(`#{${scope}.`))) {
      this.values.delete(expression);
    }
  }

  /** Pushes one event with all that is different now. */
  pushChanges(read: (expression: string) => unknown): void {
    const variableChanges: Record<string, unknown> = {};
    const providerChanges: Record<string, unknown> = {};
    for (const [expression, former] of [...this.values]) {
      const value = this.tryToRead(expression, read);
      const term = expression.slice(2, -1);
      if (value === undefined || JSON.stringify(value) === former) {
        continue;
      }
      const update = findChangedRows(JSON.parse(former), value);
      if (update) {
        providerChanges[term.replace(/\.collectionModel$/, '')] = { providers: { update } };
      } else {
        variableChanges[term] = value;
      }
    }
    if (Object.keys(variableChanges).length + Object.keys(providerChanges).length > 0) {
      qiv.vq.api.processDataChangeEvent({ variableChanges, providerChanges } as never);
    }
  }

  private tryToRead(expression: string, read: (expression: string) => unknown): unknown {
    try {
      return read(expression);
    } catch {
      // What it stood in is gone; the page will ask again if it still wants to know.
      this.values.delete(expression);
      return undefined;
    }
  }
}

/** The rows that differ between two states of a collection with the same rows; undefined for other changes. */
function findChangedRows(former: unknown, now: unknown): Record<string, unknown> | undefined {
  if (!isModel(former) || !isModel(now)) {
    return undefined;
  }
  const { keys, providers } = now.treeNodeBindings;
  if (keys.join('\n') !== former.treeNodeBindings.keys.join('\n')) {
    return undefined;
  }
  const isChanged = (key: string) =>
    JSON.stringify(providers[key]) !== JSON.stringify(former.treeNodeBindings.providers[key]);
  return Object.fromEntries(
    Object.keys(providers)
      .filter(isChanged)
      .map((key) => [key, providers[key]]),
  );
}

export const known = new KnownValues();
