export type Write = (row: unknown) => string | undefined;

/** What rows hold, and the places of each content. */
interface Written {
  contents: readonly (string | undefined)[];
  places: ReadonlyMap<string | undefined, readonly number[]>;
}

/** Rows to find by what they hold. Each way of writing that is used once for all that are looked for. */
export class WrittenRows {
  private readonly written = new Map<Write, Written>();

  constructor(readonly rows: unknown[]) {}

  change(place: number, row: unknown): void {
    this.rows[place] = row;
    this.written.clear();
  }

  /** Where a row stands in a later list. Among equal ones it is the one in the same turn, as long as there are as many of them. */
  find(place: number, later: WrittenRows, write: Write): number | null {
    const { contents, places } = this.write(write);
    const content = contents[place];
    const before = places.get(content) ?? [];
    const after = later.write(write).places.get(content) ?? [];
    return content !== undefined && before.length === after.length ? after[before.indexOf(place)] : null;
  }

  private write(write: Write): Written {
    let written = this.written.get(write);
    if (!written) {
      const contents = this.rows.map((row) => write(row));
      const places = new Map<string | undefined, number[]>();
      for (const [place, content] of contents.entries()) {
        const equal = places.get(content) ?? [];
        equal.push(place);
        places.set(content, equal);
      }
      written = { contents, places };
      this.written.set(write, written);
    }
    return written;
  }
}
