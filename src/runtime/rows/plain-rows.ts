import type { NodePlace } from '../tree/successor';
import type { ZuxNode } from '../tree/zux-node';
import { readId } from '../util/record-id';
import { contentOf } from '../util/same-value';
import { type Write, WrittenRows } from './written-rows';

type Rows = readonly unknown[];
type Row = Record<string, unknown>;

/**
 * The rows of a plain list as the model has sent them. They have no keys: from one list to the next, a row is known by
 * its `id`. As long as it has none it is known by what it holds, or at least by its texts, since figures are worked out anew
 * all the time.
 */
export class PlainRows {
  /** The list that has taken the place of this one. */
  next?: PlainRows;
  /** Where other rows stand now than in the list before. */
  readonly shifted = new Set<number>();
  private readonly received: WrittenRows;
  /** By the ids, unless rows share one. */
  private readonly places: ReadonlyMap<string, number> | null;
  /** With what the user has changed since. */
  private readonly afterEdits: WrittenRows;
  private readonly edited = new Set<number>();
  /** And with what the model has changed by its place since. It may have meant the next list already. */
  private readonly afterPushes: WrittenRows;
  private readonly pushed = new Set<number>();
  private readonly successors = new Map<number, number | null>();

  constructor(private readonly list: Rows) {
    const rows = list.map(copy);
    this.received = new WrittenRows(rows);
    this.afterEdits = new WrittenRows([...rows]);
    this.afterPushes = new WrittenRows([...rows]);
    const named = list.flatMap((row, place): [string, number][] => {
      const id = idOf(row);
      return id === undefined ? [] : [[id, place]];
    });
    const places = new Map(named);
    this.places = places.size === named.length ? places : null;
  }

  isOf(list: Rows): boolean {
    return list === this.list;
  }

  noteEdited(place: number, row: unknown): void {
    this.edited.add(place);
    this.afterEdits.change(place, copy(row));
    this.afterPushes.change(place, copy(row));
  }

  notePushed(place: number, row: unknown): void {
    this.pushed.add(place);
    this.afterPushes.change(place, copy(row));
  }

  /** Where a row stands in a later list; null when it has gone, or nobody can tell. */
  find(place: number, later: PlainRows): number | null {
    if (this === later) {
      return place;
    }
    if (!this.isBefore(later)) {
      // A list within a row takes the place of another one when its row moves.
      return this.findIn(later, place);
    }
    // A row may be followed all day long, which would keep every list that has come since.
    while (this.next !== later) {
      this.dropNext();
    }
    return this.findSuccessor(place);
  }

  private isBefore(later: PlainRows): boolean {
    let { next } = this;
    while (next && next !== later) {
      next = next.next;
    }
    return next === later;
  }

  /** Remembers where the rows that are followed stand in the list after the next one. */
  private dropNext(): void {
    const next = this.next as PlainRows;
    for (const [place, found] of this.successors) {
      this.successors.set(place, found === null ? null : next.findSuccessor(found));
    }
    this.next = next.next;
  }

  private findSuccessor(place: number): number | null {
    let found = this.successors.get(place);
    if (found === undefined) {
      found = this.findIn(this.next as PlainRows, place);
      this.successors.set(place, found);
    }
    return found;
  }

  private findIn(later: PlainRows, place: number): number | null {
    // The user may have changed that as well.
    const ids = [this.afterEdits, this.received].flatMap(({ rows }) => idOf(rows[place]) ?? []);
    if (this.places && later.places?.size && ids.length > 0) {
      const found = later.places.get(ids[0]) ?? later.places.get(ids[1]);
      // With what he has entered, it may have been stored under another one.
      if (found !== undefined || !this.edited.has(place)) {
        return found ?? null;
      }
    }
    return (
      (this.edited.size > 0 ? this.findEdited(later, place) : null) ??
      findAlike(this.received, later.received, place) ??
      (this.pushed.has(place) ? findAlike(this.afterPushes, later.received, place) : null)
    );
  }

  private findEdited({ received }: PlainRows, place: number): number | null {
    const found = findAlike(this.afterEdits, received, place);
    if (found !== null || !this.edited.has(place)) {
      return found;
    }
    // The model may have made something else of what has been entered, or not taken it.
    const [former, edited] = [this.received, this.afterEdits].map(({ rows }) => Object(rows[place]) as Row);
    const editedNames = Object.keys(edited).filter((name) => edited[name] !== former[name]);
    const writeKept: Write = (row) => textsOf(row, editedNames);
    return new WrittenRows(this.afterEdits.rows).find(place, new WrittenRows(received.rows), writeKept);
  }
}

function findAlike(rows: WrittenRows, later: WrittenRows, place: number): number | null {
  const findBy = (write: Write) => rows.find(place, later, write);
  return findBy(contentOf) ?? findBy(membersOf) ?? findBy(textsOf);
}

function copy(row: unknown): unknown {
  const isRecord = typeof row === 'object' && row !== null && Object.getPrototypeOf(row) === Object.prototype;
  return isRecord ? { ...row } : row;
}

/** By the ids of the components that show them. */
const latest = new Map<string, PlainRows>();

/**
 * For a component whose list may be another one now: drops the nodes of rows that have gone, or stand in another place, and
 * tells whether there were any.
 */
export function followPlainRows(node: ZuxNode): boolean {
  const value = node.getAttribute('value');
  const former = getPlainRows(node);
  if (!Array.isArray(value) || former?.isOf(value)) {
    return false;
  }
  const rows = new PlainRows(value);
  const known = latest.get(node.getId());
  if (known) {
    known.next = rows;
  }
  latest.set(node.getId(), rows);
  const keys = node.childNodes.getRowKeys();
  const stays = (key: string) => former?.find(Number(key), rows) === Number(key);
  const gone = keys.filter((key) => !stays(key));
  // The next one may come into sight.
  for (const place of [...gone.map(Number), keys.length]) {
    const now = former?.find(place, rows) ?? place;
    if (now !== place) {
      rows.shifted.add(place).add(now);
    }
  }
  for (const child of gone.flatMap((key) => node.childNodes.ofRow(key))) {
    dropped.set(child, former as PlainRows);
  }
  node.childNodes.keepRows(keys.filter(stays));
  node.setAttributeResolvedValue('_plainRows', rows);
  return gone.length > 0;
}

/** For a new page, which may use the same ids. */
export function clearPlainRows(): void {
  latest.clear();
}

export function getPlainRows(node: NodePlace | null): PlainRows | undefined {
  return node?.attr.get('_plainRows') as PlainRows | undefined;
}

/** Whether another row stood in the node's place before; undefined outside of plain lists. What nobody knows again has changed. */
export function isShifted({ key, parent }: NodePlace): boolean | undefined {
  return typeof key === 'number' ? getPlainRows(parent)?.shifted.has(key) : undefined;
}

/** The keys that rows of a component have by now; those of a plain list are places, which others may have taken. */
export function followKeys<Key>(
  keys: Key[],
  former: PlainRows | undefined,
  node: NodePlace,
): (Key | number)[] {
  const rows = getPlainRows(node);
  return former && rows ? keys.flatMap((key) => former.find(Number(key), rows) ?? []) : keys;
}

/** The lists that rows stood in whose nodes have been dropped, by node. */
const dropped = new WeakMap<NodePlace, PlainRows>();

/** The rows that the node's own was among when the node was made. */
export function getRowsAround(node: NodePlace): PlainRows | undefined {
  return dropped.get(node) ?? getPlainRows(node.parent);
}

/** Called when the user has changed the row that the node stands in. */
export function noteEditedRow({ key, parent }: ZuxNode): void {
  if (parent) {
    if (typeof key === 'number') {
      getPlainRows(parent)?.noteEdited(key, (parent.getAttribute('value') as Rows)[key]);
    }
    noteEditedRow(parent);
  }
}

function idOf(row: unknown): string | undefined {
  return readId((row as Row | null | undefined)?.id);
}

/** Less the `id`, which it gets when it is stored. */
function membersOf(row: unknown): string | undefined {
  return contentOf({ ...(row as Row), id: null });
}

/** Undefined for a row without any. */
function textsOf(row: unknown, ignored: readonly string[] = []): string | undefined {
  let hasText = false;
  const texts = JSON.stringify(row, (name, value) => {
    // What the user has typed may be a figure too.
    const isText = typeof value === 'string' && Number.isNaN(Number(value));
    if (name.startsWith('.') || name === 'id' || ignored.includes(name)) {
      return undefined;
    }
    hasText ||= isText;
    return isText || typeof value === 'object' ? value : undefined;
  });
  return hasText ? texts : undefined;
}
