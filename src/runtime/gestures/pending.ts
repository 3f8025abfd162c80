/**
 * The gestures that a touch may still become, by their ids. One that is recognised drops the others by putting
 * empty registries in place, so look here each time.
 */
export const pending = {
  taps: new Set<string>(),
  holds: new Set<string>(),
  /** With what tells those who follow a drag that another gesture has taken it over. */
  drags: new Map<string, () => void>(),
};

export function dropTapsAndHolds(): void {
  pending.taps = new Set();
  pending.holds = new Set();
}

export function dropDrags(): void {
  const dropped = pending.drags;
  pending.drags = new Map();
  for (const tell of dropped.values()) {
    tell();
  }
}
