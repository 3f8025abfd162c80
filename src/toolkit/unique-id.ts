let last = 0;

/** A number for an id that the whole page shares: no two drawings ever get the same one. */
export function uniqueNumber(): number {
  last += 1;
  return last;
}
