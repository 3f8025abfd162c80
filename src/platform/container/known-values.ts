import type { HeldRecords } from './held-records';

interface SentModel {
  '.type': 'TreeBindings';
  treeNodeBindings: { keys: string[]; providers: Record<string, unknown> };
}

const isModel = (value: unknown): value is SentModel =>
  (value as Partial<SentModel> | null)?.['.type'] === 'TreeBindings';

/** What the page has read: it is told when any of it changes. */
export class KnownValues {
  private readonly values = new Map<string, string>();

  constructor(private readonly records: HeldRecords) {}

  note(expression: string, value: unknown): void {
    this.values.set(expression, JSON.stringify(value));
    this.records.note(expression);
  }

  /**
   * The page shows what it has written, and the model may have made something else of it. A value that it has read
   * before is pushed back in any case, for all else that shows it.
   */
  noteWritten(expression: string, value: unknown): void {
    this.note(expression, this.values.has(expression) ? null : value);
  }

  forget(scope: string): void {
    for (const expression of [...this.values.keys()].filter((text) => text.startsWith(`#{${scope}.`))) {
      this.values.delete(expression);
    }
    this.records.forget(scope);
  }

  /** Pushes one event with all that is different now. */
  pushChanges(read: (expression: string) => unknown): void {
    const values = new Map<string, unknown>();
    const providerChanges: Record<string, unknown> = {};
    const known = [...this.values];
    const replaced = this.records.findReplaced();
    for (const term of replaced) {
      const value = this.tryToRead(`#{${term}}`, read);
      if (value !== undefined) {
        values.set(term, value);
      }
    }
    for (const [expression, former] of known) {
      const value = this.tryToRead(expression, read);
      const term = expression.slice(2, -1);
      const isTold = replaced.some((record) => `${term}.`.startsWith(`${record}.`));
      if (isTold || value === undefined || JSON.stringify(value) === former) {
        continue;
      }
      // A record may say of itself that it is a collection.
      const providers = term.endsWith('.collectionModel') && findRowChanges(JSON.parse(former), value);
      if (providers) {
        providerChanges[term.replace(/\.collectionModel$/, '')] = { providers };
      } else {
        const changes = this.records.isSame(term)
          ? listChanges(term, JSON.parse(former), value)
          : [[term, value] as const];
        for (const [name, member] of changes) {
          values.set(name, member);
        }
      }
    }
    if (values.size + Object.keys(providerChanges).length > 0) {
      // What holds others goes after them.
      const variableChanges = Object.fromEntries([...values].sort(([a], [b]) => b.length - a.length));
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

/** The members of a record that have changed; the record itself where members have come or gone. */
function listChanges(term: string, former: unknown, now: unknown): (readonly [string, unknown])[] {
  if (!isRecord(former) || !isRecord(now) || Object.keys(former).join('\n') !== Object.keys(now).join('\n')) {
    return [[term, now]];
  }
  const changed = Object.keys(now).filter(
    (name) => JSON.stringify(now[name]) !== JSON.stringify(former[name]),
  );
  return changed.every((name) => /^[a-z_]\w*$/i.test(name))
    ? changed.flatMap((name) => listChanges(`${term}.${name}`, former[name], now[name]))
    : [[term, now]];
}

const isRecord = (value: unknown): value is Record<string, unknown> =>
  typeof value === 'object' && value !== null && !Array.isArray(value) && !('.type' in value);

type Rows = Record<string, unknown>;

/**
 * How a collection's rows differ from those that the page knows. Undefined when it must get the collection anew: when
 * rows have changed places, when it knows none of them, or when a new one isn't among those that are sent.
 */
function findRowChanges(
  former: unknown,
  now: unknown,
): { create: Rows; update: Rows; remove: Rows } | undefined {
  if (!isModel(former) || !isModel(now)) {
    return undefined;
  }
  const { keys, providers } = now.treeNodeBindings;
  const { keys: formerKeys, providers: formerProviders } = former.treeNodeBindings;
  const [sent, formerlySent] = [providers, formerProviders].map((rows) => new Map(Object.entries(rows)));
  const [present, known] = [new Set(keys), new Set(formerKeys)];
  const created = keys.filter((key) => !known.has(key));
  const removed = formerKeys.filter((key) => !present.has(key));
  const stayed = keys.filter((key) => known.has(key));
  const isInOrder = stayed.join('\n') === formerKeys.filter((key) => present.has(key)).join('\n');
  if (!isInOrder || stayed.length === 0 || !created.every((key) => sent.has(key))) {
    return undefined;
  }
  const isChanged = (key: string) =>
    sent.has(key) && JSON.stringify(sent.get(key)) !== JSON.stringify(formerlySent.get(key));
  const pick = (names: string[]) => Object.fromEntries(names.map((key) => [key, sent.get(key) ?? null]));
  return { create: pick(created), update: pick(stayed.filter(isChanged)), remove: pick(removed) };
}
