import { readFileSync } from 'node:fs';

type Table = 'countries' | 'cities' | 'regions' | 'us-states' | 'us-cities' | 'us-counties';

/** The first two columns of a table of place names: id and English name, or the name alone. */
export function readNames(table: Table): [string, string][] {
  return readFileSync(`src/place-names/${table}.tsv`, 'utf8')
    .trimEnd()
    .split('\n')
    .slice(1)
    .map((line) => line.split('\t'))
    .map(([first, second]) =>
      table === 'us-cities' || table === 'us-counties' ? [toId(first), first] : [first, second],
    );
}

/** How a place is called in its id. */
function toId(name: string): string {
  return name.toUpperCase().replace(/[^A-Z0-9]/g, '_');
}
