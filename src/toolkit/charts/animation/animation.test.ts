/*
 * Draws charts into the test document and compares what they become under animation with charts
 * drawn at once. Some tests let a movement end and match the markup with a fresh drawing, others
 * measure the first frame or count the arrows on the way. The chart tests share the document body,
 * which is emptied before each test and whenever a second chart must be read alone. The last tests
 * hand small lists straight to the functions that place, pair and compare points and groups.
 */
import { beforeEach, expect, test } from 'vitest';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvDCUtils } from '..';
import { HyvChart } from '../chart';
import type { ChartData, DataItem } from '../records';
import { _getMeanPoints } from './on-display';
import { pairPoints } from './pair-points';

beforeEach(() => {
  document.body.replaceChildren();
});

/**
 * The waits below are built on this number: half of it, 45 ms, falls within a movement, and twice
 * it, 180 ms, lies past the end.
 */
const DURATION = 90;
const types = ['bar', 'horizontalBar', 'line', 'area', 'combo', 'scatter', 'bubble'];

function createChart(type: string, animation: string, data: ChartData, stack = 'off'): HyvChart {
  const context = createDrawing('chart');
  const chart = HyvChart.newInstance(context, null, null, {
    chart: { type, stack, animationOnDisplay: animation, animationOnDataChange: animation },
    styleDefaults: { animationDuration: DURATION, markerDisplayed: true },
  });
  context.getStage().addChild(chart);
  chart.render(data, 400, 300);
  return chart;
}

/**
 * Each list becomes one series. The place in the list is x, and z is y + 1, so 3 in first place
 * gives x 0, y 3, z 4. A null stays null and makes a gap.
 */
function createData(groups: string[], ...values: DataItem[][]): ChartData {
  const series = values.map((items, index) => ({
    name: `S${index}`,
    data: items.map((y, x) => (y === null ? null : { x, y: Number(y), z: Number(y) + 1 })),
  }));
  return { series, groups };
}

/** All that is drawn, without the names that differ between drawings and what changes nothing. */
function read(): string {
  // An identity matrix or full opacity that a movement leaves behind looks the same as no
  // attribute at all, so both are cut out before the markup is compared.
  return document.body.innerHTML
    .replace(/<defs>.*?<\/defs>/g, '')
    .replace(/ transform="matrix\(1,0,0,1,0,0\)"| opacity="1"/g, '')
    .replace(/ (id|clip-path)="[^"]*"/g, '')
    .replace(/url\([^)]*\)/g, '');
}

const wait = (time: number) => new Promise((resolve) => setTimeout(resolve, time));

test.each(types)(
  'a %s chart that has grown or changed is the same as one that is drawn afresh',
  async (type) => {
    const first = createData(['a', 'b', 'c', 'd'], [1, 5, 3, 4], [4, 2, 8, 1]);
    // In turn: a value goes missing in unchanged groups; groups are reordered, one leaves, one
    // arrives and a third series joins; then both groups and series shrink to fewer.
    const changes = [
      createData(['a', 'b', 'c', 'd'], [3, 1, null, 9], [4, 2, 8, 1]),
      createData(['a', 'c', 'new', 'b'], [3, 1, 4, 9], [4, 2, 8, 1], [7, 7, 7, 7]),
      createData(['x', 'y'], [3, 1]),
    ];
    const chart = createChart(type, 'auto', first);
    // Read in the same tick as the drawing, before a timer can run, so it holds the first frame.
    const start = read();
    for (const [index, data] of [first, ...changes].entries()) {
      // Round 0 checks the growth that createChart has already begun; the later rounds change the
      // same chart again.
      if (index > 0) {
        chart.render(data);
      }
      await wait(DURATION / 2);
      expect(read()).not.toMatch(/NaN|Infinity|undefined/);
      await wait(2 * DURATION);
      const moved = read();
      // The animated chart is set aside while a fresh one is drawn and read alone. It is put back
      // at the end of the round, as the next change must start from it.
      const [drawn] = document.body.children;
      document.body.replaceChildren();
      createChart(type, 'none', data);
      expect(moved, `${index}`).toBe(read());
      expect(moved).not.toBe(start);
      document.body.replaceChildren(drawn);
    }
  },
);

test.each([
  ['bar', 'off', 'width'],
  ['bar', 'on', 'width'],
  ['horizontalBar', 'off', 'height'],
  ['horizontalBar', 'on', 'height'],
] as const)('a %s, stacked %s, grows out of the baseline in its full thickness', (type, stack, thickness) => {
  const data = createData(['a', 'b'], [1, 5], [3, 2]);
  // Measures right after drawing, without a wait: 'none' yields the final bars and 'auto' the
  // first frame.
  const measure = (animation: string) => {
    document.body.replaceChildren();
    createChart(type, animation, data, stack);
    const bars = [...document.querySelectorAll<SVGGraphicsElement>('polygon')].map((bar) => bar.getBBox());
    // Turns both directions into the same terms, so that the checks below need not know whether
    // bars stand or lie.
    return bars.map(({ x, y, width, height }) =>
      thickness === 'width'
        ? { place: x, width, length: height, foot: y }
        : { place: y, width: height, length: width, foot: x },
    );
  };
  const drawn = measure('none');
  const first = measure('auto');
  expect(first.map(({ place, width }) => [place, width])).toEqual(
    drawn.map(({ place, width }) => [place, width]),
  );
  // One distinct pair of foot and length means that all bars start on the same line, stacked ones
  // included.
  expect(new Set(first.map(({ foot, length }) => [foot, length].join())).size).toBe(1);
  // Two series of two groups make four bars.
  expect([first[0].length, drawn.length]).toEqual([0, 4]);
});

test('arrows show where values go, and leave with the movement', async () => {
  const chart = createChart('bar', 'auto', createData(['a', 'b'], [1, 5]));
  // The growth must be over, or the change would start from bars that are still moving.
  await wait(2 * DURATION);
  chart.render(createData(['a', 'b'], [2, 4]));
  const getArrows = () => document.querySelectorAll('path').length;
  // Both values change, 1 to 2 and 5 to 4, so each bar has an arrow. Bars are polygons, which
  // leaves path elements to the arrows.
  expect(getArrows()).toBe(2);
  await expect.poll(getArrows).toBe(0);
});

test('a line starts flat at its mean height', () => {
  // The heights are 10, 20, 60 and 30. Without the lowest and the highest, 50 is left for two
  // points, hence 25.
  expect(_getMeanPoints([0, 10, 10, 20, 20, 60, 30, 30])).toEqual([0, 25, 10, 25, 20, 25, 30, 25]);
  // With two points nothing would be left, so the first height counts, and both points start at
  // the first x.
  expect(_getMeanPoints([0, 10, 10, 20])).toEqual([0, 10, 0, 10]);
});

test('new points come out of the old line, and old ones sink into the new one', () => {
  // Here b leaves while new and n arrive. The joint order is new, a, b, n, c: n starts at 15,
  // halfway between b and c, and b ends at 7, halfway between a and n.
  const old = { names: ['a', 'b', 'c'], points: [0, 0, 10, 10, 20, 20] };
  const next = { names: ['new', 'a', 'n', 'c'], points: [0, 1, 5, 5, 9, 9, 25, 25] };
  expect(pairPoints(old, next)).toEqual({
    from: [0, 0, 0, 0, 10, 10, 15, 15, 20, 20],
    to: [0, 1, 5, 5, 7, 7, 9, 9, 25, 25],
  });
});

test('what has changed between data is told by groups and values', () => {
  // The null among the new groups is not reported as inserted.
  expect(HyvDCUtils.compareGroups(['G1', 'G2', 'G3'], ['G1', 'G3', 'G4', null])).toEqual([
    ['G1', 'G3'],
    ['G4'],
    ['G2'],
  ]);
  const owner = (...values: DataItem[]) => ({ getData: () => ({ series: [{ data: values }] }) });
  const { DIR_DOWN, DIR_NOCHANGE, DIR_UP, getDirection } = HyvDCUtils;
  const old = owner(1, 5, 2, null);
  const next = owner(3, 5, 0, 4);
  // Group 3 goes from null to 4 and counts as up; group 4 exists in neither list and counts as
  // unchanged.
  expect([0, 1, 2, 3, 4].map((group) => getDirection(old, 0, group, next, 0, group))).toEqual([
    DIR_UP,
    DIR_NOCHANGE,
    DIR_DOWN,
    DIR_UP,
    DIR_NOCHANGE,
  ]);
});
