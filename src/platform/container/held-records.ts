import { Collection } from './collection';

/** The records through which a path of plain names leads, and the value itself. What top-level variables hold stays. */
function listPlaces(expression: string): string[] {
  const names = /^#\{(\w+(?:\.\w+)+)\}$/.exec(expression)?.[1].split('.') ?? [];
  return names.slice(1).map((_name, i) => names.slice(0, i + 2).join('.'));
}

const isRecord = (value: unknown) =>
  typeof value === 'object' &&
  !Array.isArray(value) &&
  !(value instanceof Date || value instanceof Collection);

/** Which records stood where the page has read something: another one is told of as a whole, however alike the two are. */
export class HeldRecords {
  private readonly records = new Map<string, unknown>();

  constructor(private readonly evaluate: (expression: string) => unknown) {}

  note(expression: string): void {
    for (const term of listPlaces(expression)) {
      const value = this.records.has(term) ? undefined : this.find(term);
      if (isRecord(value)) {
        this.records.set(term, value);
      }
    }
  }

  forget(scope: string): void {
    for (const term of [...this.records.keys()].filter((each) => each.startsWith(`${scope}.`))) {
      this.records.delete(term);
    }
  }

  /** Whether the record is the one that stood there before, with other members at most. */
  isSame(term: string): boolean {
    return this.records.has(term) && this.records.get(term) === this.find(term);
  }

  /** Where another one stands now; what stands in that isn't named by itself. */
  findReplaced(): string[] {
    const replaced: string[] = [];
    for (const [term, former] of [...this.records]) {
      const value = this.find(term);
      if (value === former) {
        continue;
      }
      this.records.delete(term);
      // What is made anew for each reader doesn't tell them apart.
      if (value === this.find(term) && !replaced.some((other) => term.startsWith(`${other}.`))) {
        replaced.push(term);
      }
    }
    return replaced;
  }

  private find(term: string): unknown {
    try {
      return this.evaluate(`#{${term}}`) ?? null;
    } catch {
      return undefined;
    }
  }
}
