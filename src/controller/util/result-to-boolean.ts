/** The truth of a model value: true, 1, "1" and "true" in any letter case. */
export function resultToBoolean(value: unknown): boolean {
  return value === 1 || value === '1' || String(value).toLowerCase() === 'true';
}
