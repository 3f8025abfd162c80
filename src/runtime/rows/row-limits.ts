import type { ZuxNode } from '../tree/zux-node';

const UNBOUNDED = Number.POSITIVE_INFINITY;
const DEFAULT_FETCH_SIZE = 25;

/** The integer that a text begins with. After an update a bound number may be a text again. */
function readInteger(value: unknown): number {
  return value === UNBOUNDED ? UNBOUNDED : Number.parseInt(String(value), 10);
}

/** How many rows come at a time. */
export function getFetchSize(node: ZuxNode): number {
  const size = readInteger(node.getAttribute('fetchSize'));
  return size >= 0 ? size || DEFAULT_FETCH_SIZE : UNBOUNDED;
}

/** How many rows are shown at most. */
export function getMaxRows(node: ZuxNode): number {
  const rows = readInteger(node.getAttribute('maxRows'));
  return Number.isNaN(rows) ? getFetchSize(node) : rows;
}
