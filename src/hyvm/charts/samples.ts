import type { ChartData, ChartType, DataItem } from '../../toolkit/charts/records';

const LETTERS = ['A', 'B', 'C', 'D', 'E'];

function createSample(groupCount: number, ...values: DataItem[][]): ChartData {
  return {
    groups: LETTERS.slice(0, groupCount).map((letter) => `Group ${letter}`),
    series: values.map((data, index) => ({ name: `Series ${index + 1}`, data })),
  };
}

const points = (...places: number[][]) =>
  places.map(([x, y, z]) => (z === undefined ? { x, y } : { x, y, z }));

export const DEFAULT_AREA_DATA = createSample(
  4,
  [74, 42, 70, 46],
  [50, 58, 46, 54],
  [34, 22, 30, 32],
  [18, 6, 14, 22],
);
export const DEFAULT_BAR_DATA = createSample(2, [42, 34], [55, 30], [36, 50], [22, 46], [22, 46]);
export const DEFAULT_COMBO_DATA = DEFAULT_BAR_DATA;
export const DEFAULT_LINE_DATA = createSample(
  5,
  [74, 62, 70, 76, 66],
  [50, 38, 46, 54, 42],
  [34, 22, 30, 32, 26],
  [18, 6, 14, 22, 10],
  [3, 2, 3, 3, 2],
);
export const DEFAULT_BUBBLE_DATA = createSample(
  3,
  points([15, 25, 5], [25, 30, 12], [25, 45, 12]),
  points([15, 15, 8], [20, 35, 14], [40, 55, 35]),
  points([10, 10, 8], [18, 55, 10], [40, 50, 18]),
  points([8, 20, 6], [11, 30, 8], [30, 40, 15]),
);
export const DEFAULT_SCATTER_DATA = createSample(
  3,
  points([15, 15], [25, 43], [25, 25]),
  points([25, 15], [55, 45], [57, 47]),
  points([17, 36], [32, 52], [26, 28]),
  points([38, 22], [43, 43], [58, 36]),
);
export const DEFAULT_PIE_DATA: ChartData = {
  groups: [''],
  series: [42, 55, 36, 22, 22].map((value, index) => {
    const name = `Series ${index + 1}`;
    return { id: name, name, data: [value] };
  }),
};

const samples: Record<ChartType, ChartData> = {
  area: DEFAULT_AREA_DATA,
  bar: DEFAULT_BAR_DATA,
  horizontalBar: DEFAULT_BAR_DATA,
  combo: DEFAULT_COMBO_DATA,
  line: DEFAULT_LINE_DATA,
  bubble: DEFAULT_BUBBLE_DATA,
  scatter: DEFAULT_SCATTER_DATA,
  pie: DEFAULT_PIE_DATA,
};

/** What a chart shows while its page is being designed. */
export function getSampleData(type: ChartType): ChartData {
  return samples[type];
}
