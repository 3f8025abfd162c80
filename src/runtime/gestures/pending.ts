/** The gestures that a touch may still become. One that is recognised drops the others. */
export const pending = {
  taps: new Set<object>(),
  holds: new Set<object>(),
  /** What tells those who follow a drag that another gesture has taken it over. */
  drags: new Set<() => void>(),
};

export function dropTapsAndHolds(): void {
  pending.taps.clear();
  pending.holds.clear();
}

export function dropDrags(): void {
  for (const tell of pending.drags) {
    pending.drags.delete(tell);
    tell();
  }
}
