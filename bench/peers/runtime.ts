import { describeRow } from '../row-markup';
import type { Peer, Row } from './peer';

/** Ours goes the real road: the Java side pushes its changes into the page. */
const push = (event: object) => qiv.vq.api.processDataChangeEvent(event as never);

let shown: Row[] = [];

function set(rows: Row[], count = rows.length): void {
  shown = rows;
  // A list that is drawn anew keeps its length; this one starts again.
  qiv.vq.api.zux.setClientState('rows', undefined);
  const keys: string[] = [];
  const providers: Record<string, Row> = {};
  for (const row of rows) {
    keys.push(row.id);
    providers[row.id] = row;
  }
  const model = { '.type': 'TreeBindings', id: 'bench.rows', treeNodeBindings: { keys, providers } };
  push({ variableChanges: { 'bench.shown': count, 'bench.rows.collectionModel': model } });
}

const runtime: Peer = {
  set: (rows) => set(rows),
  prepareAppend: (rows, more) => set([...rows, ...more], rows.length),
  update: (changed) => push({ providerChanges: { 'bench.rows': { providers: { update: changed } } } }),
  /** The rows are known by then, as they are after a tap on "Load more rows". */
  append: () => push({ variableChanges: { 'bench.shown': shown.length } }),
  clear: () => set([]),
};
window.peer = runtime;
window.describeRow = describeRow;
