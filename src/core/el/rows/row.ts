/** What a row variable holds: a row of a collection. Its class looks for its values by expressions, which read rows. */
export abstract class Row {
  /** The row's full path, or the short name that stands for it. */
  abstract getAlias(compress?: boolean): string;
  abstract read(property: string): unknown;
}
