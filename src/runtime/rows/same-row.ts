type Rows = readonly unknown[];

/** While a list is made anew, one row is looked for again and again. */
let last: { former: Rows; place: number; now: Rows; found: number | null } | undefined;

/**
 * Where a row of a plain list stands in the list as it is now; null when nobody can tell. Such rows have no keys: they
 * are known by what they hold, or at least by their texts, since figures are worked out anew all the time.
 */
export function findRow(former: Rows, place: number, now: Rows): number | null {
  if (former === now) {
    return place;
  }
  if (last?.former !== former || last.place !== place || last.now !== now) {
    const found = findEqual(former, place, now, JSON.stringify) ?? findEqual(former, place, now, textsOf);
    last = { former, place, now, found };
  }
  return last.found;
}

/** Among equal rows it is the one in the same turn, as long as there are as many of them. */
function findEqual(
  former: Rows,
  place: number,
  now: Rows,
  write: (row: unknown) => string | undefined,
): number | null {
  const content = write(former[place]);
  if (content === undefined) {
    return null;
  }
  const placesIn = (rows: Rows) => [...rows.keys()].filter((key) => write(rows[key]) === content);
  const [before, after] = [placesIn(former), placesIn(now)];
  return before.length === after.length ? after[before.indexOf(place)] : null;
}

/** Undefined for a row without any. */
function textsOf(row: unknown): string | undefined {
  let hasText = false;
  const texts = JSON.stringify(row, (name, value) => {
    // What the user has typed may be a figure too.
    const isText = typeof value === 'string' && Number.isNaN(Number(value)) && !name.startsWith('.');
    hasText ||= isText;
    return isText || typeof value === 'object' ? value : undefined;
  });
  return hasText ? texts : undefined;
}
