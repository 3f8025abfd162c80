/**
 * The gestures that a touch may still become, by their ids. One that is recognised drops the others by putting
 * empty registries in place, so look here each time.
 */
export const pending = {
  taps: new Set<string>(),
  holds: new Map<string, number>(),
  drags: new Set<string>(),
};

export function dropTapsAndHolds(): void {
  pending.taps = new Set();
  pending.holds = new Map();
}

export function dropDrags(): void {
  pending.drags = new Set();
}
