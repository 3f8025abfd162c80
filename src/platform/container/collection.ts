import { warnOnce } from '../../core/base';

export type Row = Record<string, unknown>;

export interface CollectionOptions {
  /** The member that tells the rows apart. */
  key?: string;
  /** How many rows travel at a time. */
  rangeSize?: number;
}

/** Rows that the page gets set by set. They may be changed, moved, added and removed at any time. */
export class Collection {
  readonly key: string;
  readonly rangeSize: number;
  /** The rows that the page has got, which may have changed places since. */
  private readonly sentKeys = new Set<string>();
  /** What paths into the rows go through. */
  readonly collectionModel: { treeNodeBindings: { keys: string[]; providers: Record<string, Row> } };

  constructor(
    public rows: Row[],
    { key = 'id', rangeSize = 25 }: CollectionOptions = {},
  ) {
    this.key = key;
    this.rangeSize = rangeSize;
    const keys = () => this.keys();
    const providers = () => this.toRecord(this.rows);
    this.collectionModel = {
      treeNodeBindings: {
        get keys() {
          return keys();
        },
        get providers() {
          return providers();
        },
      },
    };
  }

  keyOf(row: Row): string {
    return String(row[this.key]);
  }

  keys(): string[] {
    return this.rows.map((row) => this.keyOf(row));
  }

  find(key: unknown): Row | undefined {
    return this.rows.find((row) => this.keyOf(row) === String(key));
  }

  remove(key: unknown): void {
    const position = this.keys().indexOf(String(key));
    if (position >= 0) {
      this.rows.splice(position, 1);
    }
  }

  /** Puts a row before another one, or last. */
  move(key: unknown, before: unknown): void {
    const row = this.find(key);
    if (row) {
      this.remove(key);
      const position = this.keys().indexOf(String(before));
      this.rows.splice(position < 0 ? this.rows.length : position, 0, row);
    }
  }

  /** All keys, with the rows that the page has got so far. */
  toModel(path: string): object {
    const keys = this.keys();
    const seen = new Set<string>();
    const shared = keys.find((key) => seen.size === seen.add(key).size);
    if (shared !== undefined) {
      const problem = `Several rows have the ${this.key} "${shared}": all of them show the last one.`;
      warnOnce('zux', 'model', `#{${path}}: ${problem}`);
    }
    return {
      '.type': 'TreeBindings',
      id: path,
      treeNodeBindings: {
        keys,
        providers: this.send((row, index) => index < this.rangeSize || this.sentKeys.has(this.keyOf(row))),
        columnBindings: {},
      },
    };
  }

  /** One set of rows, from the asked one on. */
  fetch(direction: string, key: string): Record<string, Row> {
    const index = Math.max(this.keys().indexOf(key), 0);
    const start = direction === 'previous' ? Math.max(index - this.rangeSize + 1, 0) : index;
    return this.send((_row, place) => place >= start && place < start + this.rangeSize);
  }

  private send(isWanted: (row: Row, index: number) => boolean): Record<string, Row> {
    const rows = this.rows.filter(isWanted);
    for (const row of rows) {
      this.sentKeys.add(this.keyOf(row));
    }
    return this.toRecord(rows);
  }

  private toRecord(rows: readonly Row[]): Record<string, Row> {
    return Object.fromEntries(rows.map((row) => [this.keyOf(row), row]));
  }
}
