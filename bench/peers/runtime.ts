import { describeRow } from '../row-markup';
import type { Peer, Row } from './peer';

/** Ours goes the real road: the Java side pushes its changes into the page. */
const push = (event: object) => qiv.vq.api.processDataChangeEvent(event as never);

/** More than there ever are. */
const ALL = 1_000_000;

let shown: Row[] = [];

function set(rows: Row[], count = ALL): void {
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

/** The page asks which rows there are by now, and shows them with the answer. */
function answerKeys(): Promise<void> {
  const { exec } = phoneBridge;
  return new Promise((shows) => {
    phoneBridge.exec = (success) => {
      phoneBridge.exec = exec;
      setTimeout(() => {
        success(shown.map(({ id }) => id));
        shows();
      });
    };
  });
}

const runtime: Peer = {
  set: (rows) => set(rows),
  prepareAppend: (rows, more) => set([...rows, ...more], rows.length),
  update: (changed) => push({ providerChanges: { 'bench.rows': { providers: { update: changed } } } }),
  /** The rows are known by then, as they are after a tap on "Load more rows". */
  append: () => push({ variableChanges: { 'bench.shown': shown.length } }),
  insert(row, place) {
    shown = [...shown.slice(0, place), row, ...shown.slice(place)];
    const answer = answerKeys();
    push({ providerChanges: { 'bench.rows': { providers: { create: { [row.id]: row } } } } });
    return answer;
  },
  clear: () => set([]),
};
window.peer = runtime;
window.describeRow = describeRow;
