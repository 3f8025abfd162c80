import { beforeEach, expect, test } from 'vitest';
import { type HyvDisplayable, HyvRect, HyvRectangle } from '../../../toolkit';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvChart } from '../chart';
import type { DataItem } from '../records';
import { HyvChartDCEH, HyvDataCursorVertical, HyvDCEH } from '.';
import type { Match } from './base-handler';

beforeEach(() => document.body.replaceChildren());

type Item = [series: number, group: number];

function createReader(chartOptions: object, values: DataItem[][]) {
  const context = createDrawing();
  const chart = HyvChart.newInstance(context, null, null, { chart: { dataCursor: 'on', ...chartOptions } });
  context.getStage().addChild(chart);
  chart.render({ series: values.map((data) => ({ data })), groups: ['A', 'B'] }, 400, 300);
  const handler = new HyvChartDCEH(chart);
  const plot = handler.getPlotRect() as HyvRectangle;
  /** Places are parts of the plot area, from its lower left corner. */
  const read = (x: number, y: number, target: HyvDisplayable = chart): Item | null => {
    const match = handler.getClosestMatch(plot.x + x * plot.w, plot.y + (1 - y) * plot.h, target, plot);
    return match && [match.sidx, match.gidx];
  };
  return { chart, read };
}

test.each<[string, object, DataItem[][], [x: number, y: number, read: Item][]]>([
  [
    'of bars side by side, the one whose middle is nearest across',
    { type: 'bar' },
    [
      [8, 8],
      [2, 8],
    ],
    [
      [0.33, 0.9, [1, 0]],
      [0.2, 0.05, [0, 0]],
      [0.8, 0.9, [1, 1]],
    ],
  ],
  [
    'of stacked bars, the part that is nearest upwards',
    { type: 'bar', stack: 'on' },
    [
      [5, 5],
      [5, 5],
    ],
    [
      [0.2, 0.1, [0, 0]],
      [0.33, 0.9, [1, 0]],
      [0.8, 0.2, [0, 1]],
    ],
  ],
  [
    'of bars that lie, the one at the height of the finger',
    { type: 'horizontalBar' },
    [[8, 8]],
    [
      [0.9, 0.9, [0, 0]],
      [0.1, 0.1, [0, 1]],
    ],
  ],
  [
    'of points, those nearest across, and of these the one nearest upwards',
    { type: 'scatter' },
    [
      [
        { x: 0, y: 0 },
        { x: 10, y: 0 },
      ],
      [{ x: 10, y: 10 }],
    ],
    [
      [0.1, 0.9, [0, 0]],
      [0.9, 0.9, [1, 0]],
      [0.9, 0.1, [0, 1]],
    ],
  ],
])('a finger reads %s', (_rule, chartOptions, values, places) => {
  const { read } = createReader(chartOptions, values);
  expect(places.map(([x, y]) => read(x, y))).toEqual(places.map(([, , item]) => item));
});

test('a finger on an area reads the points of that area', () => {
  const { chart, read } = createReader({ type: 'area' }, [
    [9, 9],
    [5, 5],
  ]);
  const [upper, lower] = chart._currentAreas;
  expect([upper, lower, chart].map((target) => read(0, 1, target))).toEqual([
    [0, 0],
    [1, 0],
    [0, 0],
  ]);
});

test('a graph of an application says what the cursor reads and shows', () => {
  const context = createDrawing();
  const [stage, area] = [context.getStage(), new HyvRectangle(0, 0, 300, 200)];
  const target = new HyvRect(context, 0, 0, 300, 200);
  const cursor = new HyvDataCursorVertical(context);
  stage.addChild(target);
  stage.addChild(cursor);
  class Plan extends HyvDCEH {
    override getActionablePlotRect(x: number, y: number) {
      return area.containsPoint(x, y) ? area : null;
    }
    override findMatches(_x: number, _y: number, _target: unknown, matches: Match[]) {
      for (const gidx of [0, 1, 2]) {
        matches.push({ matchRegion: new HyvRectangle(100 * gidx, 50, 20, 20), sidx: 0, gidx });
      }
      return null;
    }
    override getTooltipText({ gidx }: Match) {
      return gidx === 2 ? null : `Room ${gidx}`;
    }
  }
  const plan = new Plan(context, cursor);
  const { left, top } = (document.querySelector('svg') as SVGElement).getBoundingClientRect();
  const heard = [10, 120, 210, 350].map((x) => {
    const isInside = plan.processMove(left + scrollX + x, top + scrollY + 9, target);
    const box = document.querySelector<SVGElement>('#dcTextContainer');
    return [isInside, box?.checkVisibility({ visibilityProperty: true }) ? box.textContent : null];
  });
  expect(heard).toEqual([
    [true, 'Room 0'],
    [true, 'Room 1'],
    [true, null],
    [false, null],
  ]);
});
