import { readFileSync } from 'node:fs';

type Table = 'countries' | 'cities' | 'regions' | 'us-states' | 'us-cities' | 'us-counties';

/** A cell by the name of its column. */
export type Row = Record<string, string>;

export function readTable(name: string): Row[] {
  const [head, ...lines] = readFileSync(`src/place-names/${name}.tsv`, 'utf8').replace(/\n$/, '').split('\n');
  const columns = head.split('\t');
  return lines.map((line) => Object.fromEntries(line.split('\t').map((cell, i) => [columns[i], cell])));
}

/** The id and the English name of each place; some tables have only the name. */
export function readNames(table: Table): [id: string, name: string][] {
  return readTable(table).map(({ id, English }) => [id ?? toId(English), English]);
}

/** How a place is called in its id. */
export function toId(name: string): string {
  return name.toUpperCase().replace(/[^A-Z0-9]/g, '_');
}
