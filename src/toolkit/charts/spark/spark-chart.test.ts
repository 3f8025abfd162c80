import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { HyvAgent, HyvObj, HyvParallelPlayable } from '../../../toolkit';
import { HyvChart } from '../../charts';
import { getVisibleTip, Hand } from '../../interaction/touches.fixture';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvSparkChart } from '.';
import type { SparkData } from './records';

beforeEach(() => {
  document.body.replaceChildren();
  HyvObj.owner = { HyvChart };
});

afterEach(() => {
  vi.restoreAllMocks();
  HyvObj.owner = undefined;
});

function createSpark(options: object, data: SparkData): HyvSparkChart {
  const context = createDrawing('spark', 100, 40);
  const spark = HyvSparkChart.newInstance(context, null, null, options);
  context.getStage().addChild(spark);
  spark.render(data, 100, 40);
  return spark;
}

/** The colours of the marked items by their place. */
function getMarks(spark: HyvSparkChart): [number, unknown][] {
  const items = spark.__getChart().getData().series?.at(-1)?.data ?? [];
  return items.flatMap((item, index) =>
    typeof item === 'object' && item?.markerDisplayed ? [[index, item.color] as [number, unknown]] : [],
  );
}

const colors = { firstColor: 'red', lastColor: 'green', highColor: 'blue', lowColor: 'yellow' };

test.each<[string, SparkData['items'], [number, unknown][]]>([
  [
    'all four',
    [3, 7, 7, 1, 5],
    [
      [0, 'red'],
      [1, 'blue'],
      [3, 'yellow'],
      [4, 'green'],
    ],
  ],
  [
    'the first is the highest',
    [9, 2, 5],
    [
      [0, 'blue'],
      [1, 'yellow'],
      [2, 'green'],
    ],
  ],
  [
    'texts, a missing value and a colour of its own',
    ['10', null, { value: '9', color: 'black' }],
    [
      [0, 'blue'],
      [2, 'black'],
    ],
  ],
])('items stand out: %s', (_, items, marks) => {
  const spark = createSpark(colors, { items });
  expect(getMarks(spark)).toEqual(marks);
  expect(spark.__getChart().getTranslateX()).toBe(2.5);
});

test('a chart without markers takes the whole size, and draws its data again in a new one', () => {
  const spark = createSpark(
    { color: '#ff0000' },
    { items: [{ value: 1, markerDisplayed: 'true' }, 2], tooltip: 'Sales' },
  );
  const chart = spark.__getChart();
  expect([chart.getTranslateX(), chart.Width, chart.Height]).toEqual([2.5, 95, 35]);
  spark.render({ items: [{ value: 1, markerDisplayed: 'false' }, 2, 3], tooltip: 'Costs' }, 100, 40);
  expect([chart.getTranslateX(), chart.Width, chart.Height]).toEqual([0, 100, 40]);
  spark.render(null, 60, 20);
  expect([chart.Width, chart.Height, chart.getData().series?.[0]?.data?.length]).toEqual([60, 20, 3]);
  expect(spark.getAriaProperty('label')).toBe('Costs');
});

test('what has only got another size stands there at once', () => {
  const spark = createSpark({ animationOnDataChange: 'auto' }, { items: [1, 2] });
  const isMoving = (data: SparkData | null, width: number) => {
    const play = vi.spyOn(HyvParallelPlayable.prototype, 'play');
    spark.render(data, width, 40);
    return play.mock.calls.length > 0;
  };
  expect([isMoving(null, 60), isMoving({ items: [2, 1] }, 60)]).toEqual([false, true]);
});

test('floating bars stand on bars that cannot be seen', () => {
  const items = [{ value: 5, floatValue: '2' }, { value: 3 }, 4];
  const chart = createSpark({ type: 'floatingBar' }, { items }).__getChart();
  expect(
    chart
      .getData()
      .series?.map((series) => series?.data?.map((item) => (typeof item === 'object' ? item?.y : item))),
  ).toEqual([
    [2, 0, 0],
    [5, 3, 4],
  ]);
  expect(chart._currentMarkers.length).toBeGreaterThan(0);
});

test('dates place the items in time', () => {
  const days = [1, 2, 5].map((day) => new Date(2024, 0, day));
  const dates = [days[0], '2024-01-02', String(days[2].getTime())];
  const chart = createSpark({}, { items: dates.map((date, value) => ({ date, value })) }).__getChart();
  expect(chart.getData().timeAxisType).toBe('enabled');
  const places = chart.getData().series?.[0]?.data?.map((item) => typeof item === 'object' && item?.x);
  expect(places).toEqual(days.map(Number));
  const seconds = [0, 10].map((date) => ({ date, value: 1 }));
  const items = createSpark({}, { items: seconds }).__getChart().getData().series?.[0]?.data;
  expect(items).toMatchObject([{ x: 0 }, { x: 10 }]);
});

test('a finger that rests anywhere on it shows the tip of the latest data', async () => {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  const spark = createSpark({}, { items: [1, 2], tooltip: 'Sales' });
  spark.render({ items: [3, 2], tooltip: 'Costs' }, 100, 40);
  const { left, top } = (document.querySelector('svg') as Element).getBoundingClientRect();
  const hand = new Hand();
  hand.down(left + 90, top + 5);
  await vi.waitFor(() => expect(getVisibleTip()).toBe('Costs'));
  hand.up();
  await vi.waitFor(() => expect(getVisibleTip()).toBeNull());
});
