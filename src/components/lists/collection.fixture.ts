import { addVariable } from '../../core';

type Row = Record<string, unknown>;

/** A collection as the Java side sends it, under `#{name.collectionModel}`; only the first rows may be there yet. */
export function setCollection(name: string, rows: Row[], cached = rows.length): void {
  addVariable(name, { collectionModel: collectionModel(name, rows, cached) });
}

export function collectionModel(id: string, rows: Row[], cached = rows.length): object {
  const keys = rows.map((_row, index) => `K${index}`);
  return {
    '.type': 'TreeBindings',
    id,
    treeNodeBindings: { keys, providers: toProviders(rows.slice(0, cached)), columnBindings: {} },
  };
}

/** By key, as row sets travel. */
export function toProviders(rows: Row[], start = 0): Record<string, Row> {
  return Object.fromEntries(rows.map((row, index) => [`K${start + index}`, row]));
}
