import { beforeEach, expect, test } from 'vitest';
import { type HyvContext, HyvText } from '../../../toolkit';
import { HyvAxisInfo, HyvDataAxisInfo } from '../../axis';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvChart } from '../chart';
import type { HyvChartAxis } from '../chart-axis';
import type { ChartData } from '../records';

beforeEach(() => document.body.replaceChildren());

const MONTHS = 'January February March April May June July August September October November December'.split(
  ' ',
);
const SIZES = [
  [120, 100],
  [160, 130],
  [360, 200],
  [120, 300],
];

function draw(type: string, data: ChartData, [width, height]: number[], options = {}): HyvChart {
  const context = createDrawing('chart', width, height);
  const chart = HyvChart.newInstance(context, null, null, { chart: { type }, ...options });
  context.getStage().addChild(chart);
  chart.render(data, width, height);
  return chart;
}

function getLabels(axis: HyvChartAxis | null): HyvText[] {
  const children = Array.from({ length: axis?.getNumChildren() ?? 0 }, (_, i) => axis?.getChildAt(i));
  return children.filter((child) => child instanceof HyvText);
}

/** Letters are this much lower than their boxes, above and below. */
const LEADING = 3;

function findOverlaps(labels: DOMRect[]): DOMRect[] {
  return labels.filter((a, i) =>
    labels
      .slice(0, i)
      .some(
        (b) =>
          Math.min(a.right, b.right) - Math.max(a.left, b.left) > 1 &&
          Math.min(a.bottom, b.bottom) - Math.max(a.top, b.top) > 2 * LEADING,
      ),
  );
}

test.each(['line', 'bar', 'horizontalBar', 'scatter'])(
  'no axis of a %s chart shows a part of a number or of a month, nor one over another',
  (type) => {
    for (const size of SIZES) {
      for (const scale of [0.001, 1, 10_000, 1e6]) {
        for (const isTime of [false, true]) {
          const getValues = (factor: number) =>
            MONTHS.map((_, i) => {
              const value = factor * (1 + Math.sin(i) / 2);
              return type === 'scatter' ? { x: value, y: value } : value;
            });
          const chart = draw(
            type,
            {
              groups: isTime ? MONTHS.map((_, i) => new Date(2025, i, 1).getTime()) : MONTHS,
              timeAxisType: isTime && type !== 'scatter' ? 'enabled' : null,
              series: [{ data: getValues(scale) }, { data: getValues(scale * 37), assignedToY2: isTime }],
            },
            size,
          );
          const labels = [chart.xAxis, chart.yAxis, chart.y2Axis].flatMap(getLabels);
          const name = `${size} ${scale} ${isTime}`;
          expect(
            labels.filter((label) => label.isTruncated()).map((label) => label.getText()),
            name,
          ).toEqual([]);
          expect(getLabels(chart.xAxis).length, name).toBeGreaterThan(0);
          if (type !== 'horizontalBar' && scale > 1) {
            expect(getLabels(chart.yAxis).length, name).toBeGreaterThan(1);
          }
          const boxes = [...document.querySelectorAll('text')].map((text) => text.getBoundingClientRect());
          const top = document.querySelector('svg')?.getBoundingClientRect().top ?? 0;
          expect(Math.min(...boxes.map((box) => box.top)) - top, name).toBeGreaterThan(-LEADING);
          expect(findOverlaps(boxes), name).toEqual([]);
          document.body.replaceChildren();
        }
      }
    }
  },
);

test('the last date stays in a drawing without an outer gap', () => {
  const groups = [0, 7, 14, 21].map((day) => new Date(2025, 0, day).getTime());
  const converter = { getAsString: (date: Date) => `${date.getDate()} December`, getAsObject: () => null };
  draw('line', { groups, timeAxisType: 'enabled', series: [{ data: [1, 2, 3, 4] }] }, [600, 200], {
    layout: { outerGapWidth: 0 },
    xAxis: { tickLabel: { converter } },
  });
  const dates = [...document.querySelectorAll('text')].filter((text) => /Dec/.test(text.textContent));
  const { right } = document.querySelector('svg')!.getBoundingClientRect();
  expect(dates).toHaveLength(4);
  expect(dates.at(-1)!.getBoundingClientRect().right).toBeLessThanOrEqual(right + 1);
});

test('both value axes have their numbers, which share the grid lines', () => {
  const groups = ['a', 'b', 'c'];
  for (const [first, second] of [
    [7, 0.0013],
    [0.2, 95_000],
    [8000, 123],
  ]) {
    const data = [0.3, 1, 0.6];
    const series = [first, second].map((scale, i) => ({
      data: data.map((value) => value * scale),
      assignedToY2: i === 1,
    }));
    const chart = draw('line', { groups, series }, [360, 200]);
    const counts = [chart.yAxis, chart.y2Axis].map((axis) => getLabels(axis).length);
    expect(counts[0]).toBeGreaterThan(2);
    expect(counts[1]).toBe(counts[0]);
  }
});

test.each([0, 1])(
  'an axis whose series is hidden has no numbers, and leaves those of the other round (%d)',
  (hidden) => {
    const series = [
      [3000, 6000],
      [12, 18],
    ].map((data, i) => ({
      data,
      assignedToY2: i === 1,
      visibility: i === hidden ? ('hidden' as const) : undefined,
    }));
    const { yAxis, y2Axis } = draw('bar', { groups: ['a', 'b'], series }, [360, 200], {
      chart: { type: 'bar', hideAndShowBehavior: 'withRescale' },
      yAxis: { majorIncrement: 1000 },
    });
    const numbers = [yAxis, y2Axis].map((axis) =>
      getLabels(axis).map((label) => Number(label.getTextString())),
    );
    expect(numbers[hidden]).toEqual([]);
    expect(numbers[1 - hidden]).toEqual([0, 1, 2, 3, 4, 5, 6, 7].map((i) => i * [3, 1000][hidden ? 1 : 0]));
  },
);

test('names are turned as they were measured, though a longer one among them is left out', () => {
  const groups = Array.from({ length: 40 }, (_, i) => (i === 1 ? 'Maximilian' : `Ann ${i}`));
  const { xAxis } = draw('bar', { groups, series: [{ data: groups.map((_, i) => i + 1) }] }, [320, 240]);
  expect(xAxis?.__getInfo()?.isLabelRotated()).toBe(true);
});

test.each([160, 358])(
  'in a low chart each name and number stands at its own place, as far as it is read (%d)',
  (width) => {
    const groups = ['North Rhine-Westphalia', 'Bavaria', 'Baden-Württemberg', 'Hesse', 'Berlin'];
    const converter = {
      getAsString: (value: number) => `${value} of the usual measure`,
      getAsObject: () => null,
    };
    const data = { title: 'Shares', groups, series: [{ data: [18, 13, 11, 6, 4] }] };
    for (const type of ['bar', 'horizontalBar']) {
      document.body.replaceChildren();
      const { xAxis, yAxis } = draw(type, data, [width, 200], { yAxis: { tickLabel: { converter } } });
      const names = getLabels(xAxis).map((label) => label.getTextString());
      expect(names.map((name) => name.slice(0, 3))).toEqual(groups.map((name) => name.slice(0, 3)));
      const numbers = getLabels(yAxis).map((label) => label.getTextString());
      expect(numbers.length).toBeGreaterThan(1);
      expect(numbers.filter((number) => !/^\d+ of /.test(number))).toEqual([]);
    }
  },
);

test('an axis has its title, also beside smaller labels or none', () => {
  const data = { groups: ['a', 'b'], xAxis: { title: 'Month' }, series: [{ data: [1, 2] }] };
  for (const xAxis of [{ titleStyle: 'font-size: 20px' }, { tickLabel: { rendered: false } }]) {
    document.body.replaceChildren();
    draw('bar', data, [360, 200], { xAxis });
    expect(document.body.textContent).toContain('Month');
  }
});

test('an application may bring an axis of its own', () => {
  const { newInstance } = HyvAxisInfo;
  class Logarithmic extends HyvDataAxisInfo {
    override getUnboundedCoordAt(value: number): number {
      return this._minCoord + (Math.log10(Math.max(value, 1)) / 4) * (this._maxCoord - this._minCoord);
    }

    override getLabels(context: HyvContext, level = 0): HyvText[] {
      const values = level ? [] : [1, 1e4];
      return values.map((value) => this.CreateLabel(context, `${value}`, this.getUnboundedCoordAt(value)));
    }
  }
  HyvAxisInfo.newInstance = (data, options, space) =>
    options.position === 'left' ? new Logarithmic(data, options, space) : newInstance(data, options, space);
  const chart = draw('bar', { groups: ['a', 'b'], series: [{ data: [10, 1000] }] }, [360, 200]);
  HyvAxisInfo.newInstance = newInstance;
  const [low, high] = chart.getObjects().map((bar) => bar.getDisplayables()[0].getDimensions()?.h ?? 0);
  expect(high / low).toBeCloseTo(3, 1);
  expect(getLabels(chart.yAxis).map((label) => label.getTextString())).toEqual(['1', '10000']);
});

test('ticks of a second axis are round numbers', () => {
  const series = [{ data: [130, 80] }, { data: [75, 12], assignedToY2: true }];
  const { y2Axis } = draw('bar', { groups: ['a', 'b'], series }, [360, 200]);
  expect(getLabels(y2Axis).map((label) => Number(label.getTextString()))).toEqual([
    0, 12, 24, 36, 48, 60, 72, 84,
  ]);
});
