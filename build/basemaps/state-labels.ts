import type { Box } from './maps';

/** A box that a label may use when the ones before are too narrow, with the line that joins it to the state. */
export type LabelEntry = Box | [Box, number[]];

const [width, height] = [268, 102];

/**
 * Small states on the east coast have their labels in the sea: the first box, the corner of the one in the sea, how
 * far left of it and above it another one stands, and the line.
 */
const coast: Record<string, { first: Box; sea: [number, number]; next?: [number, number]; line: number[] }> =
  {
    RI: {
      first: [7457, 1437, 38, 99],
      sea: [7791, 1612],
      next: [28, 0],
      line: [7482, 1493, 7652, 1663, 7761, 1663],
    },
    VT: { first: [7144, 911, 135, 270], sea: [7080, 490], next: [0, 0], line: [7214, 960, 7214, 624] },
    DE: { first: [7059, 2133, 71, 65], sea: [7290, 2062], next: [28, 10], line: [7060, 2093, 7260, 2093] },
    MD: {
      first: [6787, 2020, 137, 122],
      sea: [7270, 2342],
      next: [28, 0],
      line: [7075, 2245, 7233, 2403, 7240, 2403],
    },
    MA: { first: [7205, 1342, 348, 74], sea: [7791, 1264], line: [7520, 1315, 7761, 1315] },
    NH: { first: [7292, 1010, 129, 284], sea: [7858, 1089], next: [28, 0], line: [7380, 1140, 7828, 1140] },
    NJ: { first: [7069, 1676, 107, 147], sea: [7470, 1883], next: [28, 0], line: [7140, 1934, 7440, 1934] },
    CT: {
      first: [7226, 1473, 218, 91],
      sea: [7580, 1753],
      next: [25, 0],
      line: [7260, 1540, 7524, 1804, 7550, 1804],
    },
    DC: {
      first: [6852, 2157, 10, 12],
      sea: [7323, 2198],
      next: [38, 0],
      line: [6857, 2163, 6938, 2244, 7293, 2244],
    },
  };

export const stateLabels: Record<string, LabelEntry[]> = {
  TX: [[2936, 3443, 1439, 645]],
  // Between the islands.
  HI: [[1750, 4470, 600, 340]],
  ...Object.fromEntries(
    Object.entries(coast).map(
      ([
        id,
        {
          first,
          sea: [x, y],
          next,
          line,
        },
      ]): [string, LabelEntry[]] => {
        const later: LabelEntry[] = next ? [[[x - next[0], y - next[1], width, height], line]] : [];
        return [id, [first, [[x, y, width, height], line], ...later]];
      },
    ),
  ),
};
