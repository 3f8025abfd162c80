import { beforeEach, expect, test } from 'vitest';
import {
  HyvChartSeriesFocusHandler,
  HyvFont,
  HyvHideShowCategoryEvent,
  HyvPoint,
  type HyvSelectionEvent,
} from '../../toolkit';
import type { HyvBaseComponentEvent } from '../interaction/events/component-event';
import { createDrawing } from '../svg/drawing.fixture';
import { HyvChart } from './chart';
import { HyvChartDCEH } from './cursor';
import type { HyvChartDataItem } from './interaction/data-item';
import './legend';
import type { ChartData, DataItem, Series } from './records';
import { getColor } from './rules/styles';

let events: HyvBaseComponentEvent[];

beforeEach(() => {
  document.body.replaceChildren();
  events = [];
});

function createChart(options: object, data?: ChartData, width = 400, height = 300): HyvChart {
  const context = createDrawing('chart', width, height);
  const chart = HyvChart.newInstance(context, (event) => events.push(event), null, options);
  context.getStage().addChild(chart);
  chart.render(data, width, height);
  return chart;
}

function createData(...values: DataItem[][]): ChartData {
  const series: Series[] = values.map((data, index) => ({ name: `S${index}`, data }));
  return { series, groups: values[0].map((_, index) => `G${index}`) };
}

/** Top and bottom of each bar. */
function getBars(chart: HyvChart): [number, number][] {
  return chart._currentMarkers.map(({ y, height }) => [y - height / 2, y + height / 2]);
}

function getLines(): string[] {
  return [...document.querySelectorAll('polyline')].map((line) => line.getAttribute('points') ?? '');
}

const types = ['bar', 'horizontalBar', 'line', 'area', 'combo', 'scatter', 'bubble'];
const oddValues: [string, DataItem[]][] = [
  ['missing', [null, { x: 1 }, { y: 'none', x: 2 }, 4]],
  ['zero', [0, 0, 0]],
  ['equal', [730, 730]],
  ['negative', [-4, -4, -1]],
  ['huge', [1e15, -1e15, 1]],
  ['texts', ['30', '12']],
];

test.each(types)('a %s chart of any values and size has no broken number in its drawing', (type) => {
  for (const [name, values] of oddValues) {
    for (const [width, height] of [
      [400, 300],
      [3, 2],
      [0, 0],
    ]) {
      for (const stack of ['on', 'off']) {
        const items = values.map((item, x) =>
          typeof item === 'object' ? item : { x: x * 10, y: item, z: Number(item) },
        );
        createChart({ chart: { type, stack } }, createData(items, values), width, height);
        const markup = document.body.innerHTML;
        expect(markup, `${name} ${width}`).not.toMatch(/NaN|Infinity|undefined|(width|height)="-/);
      }
    }
  }
});

test('bars stand on the baseline of their own axis, in a stack on each other', () => {
  const data = createData([10, 20], [30, 40]);
  const [a, , b] = getBars(createChart({ chart: { stack: 'on' } }, data));
  expect(b[1]).toBeCloseTo(a[0]);
  const [c, , d] = getBars(createChart({}, data));
  expect(d[1]).toBeCloseTo(c[1]);
  const mixed = createChart({ chart: { stack: 'on' } }, createData([8], [-12], [4], [-2]));
  const places = getBars(mixed).map((bar) => bar.map((y) => mixed.yAxis?.getValueAt(y)?.toFixed()).join());
  expect(places).toEqual(['8,0', '0,-12', '12,8', '-12,-14']);

  const negative: Series = { name: 'second', data: [-4, -2], assignedToY2: true };
  const chart = createChart({}, { series: [{ name: 'first', data: [5, 7] }, negative] });
  const baseline = chart.y2Axis?.getBaselineCoord() ?? 0;
  expect(getBars(chart)[2][0]).toBeCloseTo(baseline);
});

test('an area in a stack stands above zero or hangs from it, and changes sides where its value does', () => {
  const read = (...values: number[][]) => {
    const chart = createChart({ chart: { type: 'area', stack: 'on' } }, createData(...values));
    return chart._currentAreas.map((area) => {
      const heights = area.getPoints().filter((_, i) => i % 2);
      return heights.slice(0, -2).map((y) => Math.round(Number(chart.yAxis?.getBoundedValueAt(y))));
    });
  };
  // Painted from the top of the stack.
  expect(read([8, 8], [-2, -4], [6, -6])).toEqual([
    [14, 8, -3, -10],
    [-2, -4],
    [8, 8],
  ]);
  expect(read([30, -30], [-20, 20])).toEqual([
    [-20, 0, 0, 20],
    [30, 0, 0, -30],
  ]);
});

test('the legend stands beside the plot, or below it where its names have more room there', () => {
  const series = ['Repairs', 'Reports'].map((name) => ({ name, data: [1, 2] }));
  const places = [400, 160].map((width) => {
    const { legend } = createChart({}, { series }, width, 120);
    return [(legend?.getTranslateX() ?? 0) > width / 2, (legend?.getTranslateY() ?? 0) > 60];
  });
  expect(places).toEqual([
    [true, false],
    [false, true],
  ]);
  expect(document.body.textContent).not.toContain('...');
});

test.each([
  [358, 200, 14, 14],
  [160, 160, 5, 5],
  [160, 160, 14, 0],
])('a legend in %d by %d pixels shows the names of %d series, or none', (width, height, count, shown) => {
  const names = Array.from({ length: count }, (_, i) => `Region ${i + 10}`);
  createChart({}, { series: names.map((name) => ({ name, data: [1, 2] })) }, width, height);
  const texts = [...document.querySelectorAll('text')].map((text) => text.textContent);
  expect(texts.filter((text) => names.includes(text))).toHaveLength(shown);
});

test.each(['auto', 'end'])(
  'names in a legend (%s) are told apart, also where it takes another row',
  (position) => {
    const names = ['north', 'south', 'west'].map((part) => `Number of repairs in the ${part}`);
    const data = { series: names.map((name) => ({ name, data: [1, 2] })), groups: ['a', 'b'] };
    createChart({ legend: { position } }, data, 300, 110);
    const texts = [...document.querySelectorAll('text')].map((text) => text.textContent);
    expect(texts).toEqual(expect.arrayContaining(names));
  },
);

test('a legend takes more of a low chart only where its names then stand whole', () => {
  const heights = ['morning', 'first half of the year'].map((time) => {
    const series = ['evening', time].map((part) => ({ name: `Number of repairs in the ${part}`, data: [1] }));
    const legend = { position: 'bottom', textStyle: 'font-size: 16px' };
    return createChart({ legend }, { series, groups: ['a'] }, 290, 80).legend?.getDimensions()?.h ?? 0;
  });
  expect(heights[0]).toBeGreaterThan(30);
  expect(heights[1]).toBeLessThan(30);
});

test('beside lying bars a legend that would cut its names and theirs goes below', () => {
  const series = [{ name: 'Working hours in this period', data: [3, 2] }];
  const options = { chart: { type: 'horizontalBar' }, legend: { position: 'end' } };
  createChart(options, { series, groups: ['Maintenance visits', 'Repairs'] }, 280, 200);
  const texts = [...document.querySelectorAll('text')].map((text) => text.textContent);
  expect(texts).toEqual(expect.arrayContaining([series[0].name, expect.stringMatching('^Maintena')]));
});

test('a thousand series in a stack are drawn in a moment', () => {
  const names = Array.from({ length: 1000 }, (_, i) => `${i}`);
  const series = names.map((name, i) => ({ name, data: names.map((_, group) => (group === i ? 1 : null)) }));
  const start = performance.now();
  const chart = createChart(
    { chart: { stack: 'on' }, legend: { rendered: false } },
    { series, groups: names },
  );
  expect(chart._currentMarkers).toHaveLength(1000);
  expect(performance.now() - start).toBeLessThan(5000);
});

test('a single value at the edge of the plot is a whole dot', () => {
  createChart({ chart: { type: 'line' }, styleDefaults: { lineWidth: 8 } }, createData([1, null, 4, 5]));
  expect(getLines()[0]).toMatch(/^0[ ,]/);
  expect(Number(document.querySelector('clipPath rect')?.getAttribute('x'))).toBe(-4);
});

test('a low chart shows the whole label at its top, and a bar at a single time', () => {
  const data: ChartData = { series: [{ data: [4] }], groups: [86_400_000], timeAxisType: 'enabled' };
  const chart = createChart({ yAxis: { maxValue: 5 } }, data, 300, 100);
  const top = document.querySelector('svg')?.getBoundingClientRect().top ?? 0;
  const labels = [...document.querySelectorAll('text')].map((text) => text.getBoundingClientRect().top);
  expect(Math.min(...labels)).toBeGreaterThan(top - 1);
  expect(chart._currentMarkers[0].width).toBeGreaterThan(50);
});

test.each(['line', 'area'])('a value that no %s reaches shows a marker', (type) => {
  const options = { chart: { type }, styleDefaults: { markerColor: '#010203' } };
  const count = (...values: DataItem[]) => {
    document.body.replaceChildren();
    createChart(options, createData(values));
    return document.querySelectorAll('[fill="rgb(1,2,3)"]').length;
  };
  expect([count(7), count(3, null, 5, null, 6, 7), count(6, 7)]).toEqual([1, 2, 0]);
});

test('the smallest bar has a height, also where the axis follows the data', () => {
  const chart = createChart({ yAxis: { scaledFromBaseline: 'off' } }, createData([12, 14, 13, 18, 12, 16]));
  expect(Math.min(...getBars(chart).map(([top, bottom]) => bottom - top))).toBeGreaterThan(10);
});

test('a series and its name in a section of the legend hide and show together', () => {
  const data = createData([1, 2], [3, 4]);
  data.legend = { sections: [{ items: [{ id: 'S1', text: 'S1' }] }] };
  const chart = createChart({ chart: { type: 'scatter', hideAndShowBehavior: 'withoutRescale' } }, data);
  for (const [type, visibility] of [
    ['hideCategory', 'hidden'],
    ['showCategory', 'visible'],
    ['hideCategory', 'hidden'],
  ] as const) {
    chart.processEvent(new HyvHideShowCategoryEvent(type, 'S1'));
    const { series, legend } = chart.getData();
    expect([series?.[1]?.visibility, legend?.sections?.[0].items?.[0].visibility]).toEqual([
      visibility,
      visibility,
    ]);
  }
});

test('a series that the user has hidden stays so until the data say otherwise', () => {
  const chart = createChart({ chart: { hideAndShowBehavior: 'withRescale' } }, createData([1, 2], [3, 4]));
  const draw = (visibility?: 'visible' | 'hidden') => {
    const data = createData([1, 2], [3, 4]);
    Object.assign(data.series?.[1] ?? {}, { visibility });
    chart.render(data);
    return chart.getData().series?.[1]?.visibility;
  };
  chart.processEvent(new HyvHideShowCategoryEvent('hideCategory', 'S1'));
  expect([draw(), draw('visible'), draw()]).toEqual(['hidden', 'visible', undefined]);
});

test('bars at times are as narrow as the closest of them need it', () => {
  const groups = [1, 2, 3, 20].map((day) => new Date(2026, 1, day).getTime());
  const chart = createChart({}, { series: [{ data: [1, 2, 3, 4] }], groups, timeAxisType: 'enabled' });
  const [first, second] = chart._currentMarkers;
  expect(second.x - first.x).toBeGreaterThan(first.width);
});

test.each(['on', 'off'])('two dates share the plot equally (stacked %s)', (stack) => {
  const groups = [1, 2].map((day) => day * 86_400_000);
  const data: ChartData = { ...createData([3, 5]), groups, timeAxisType: 'enabled' };
  const chart = createChart({ chart: { stack } }, data);
  const { Width = 0 } = chart.xAxis ?? {};
  expect(groups.map((time) => (chart.xAxis?.getCoordAt(time) ?? 0) / Width)).toEqual([
    expect.closeTo(0.25, 1),
    expect.closeTo(0.75, 1),
  ]);
  expect(chart._currentMarkers[0].width).toBeGreaterThan(Width / 6);
});

test('a missing value breaks a line, a date that belongs to another series does not', () => {
  const chart = createChart({ chart: { type: 'line' } }, createData([1, 2, null, 4, 5]));
  expect(getLines()).toHaveLength(2);
  const day = 86_400_000;
  const own = [{ x: day, y: 1 }, null, { x: 3 * day, y: 2 }, { x: 4 * day }, { x: 5 * day, y: 3 }];
  chart.render({ series: [{ data: own }], timeAxisType: 'mixedFrequency' });
  expect(getLines().map((points) => points.trim().split(/[ ,]+/).length)).toEqual([4, 4]);
});

test('plain numbers take the times of their groups', () => {
  const day = 86_400_000;
  const chart = createChart(
    { chart: { type: 'line' } },
    { series: [{ data: [1, 2, 3] }], groups: [day, 2 * day, 5 * day] },
  );
  expect(chart.xAxis?.isTimeAxis()).toBe(false);
  chart.render({ series: [{ data: [1, 2, 3] }], groups: [day, 2 * day, 5 * day], timeAxisType: 'enabled' });
  expect(chart.xAxis?.isTimeAxis()).toBe(true);
  const [x1, , x2, , x3] = getLines()[0].trim().split(/[ ,]+/).map(Number);
  expect(x3 - x2).toBeCloseTo(3 * (x2 - x1));
  chart.render({ series: [{ data: [1, 2] }], groups: ['a', 'b'], timeAxisType: 'enabled' });
  expect(chart.xAxis?.isGroupAxis()).toBe(true);
});

test('a line goes from time to time, whatever the order of its rows', () => {
  const groups = [3, 1, 2, 5, 4].map((day) => day * 86_400_000);
  for (const timeAxisType of ['enabled', 'mixedFrequency'] as const) {
    const series = [{ data: groups.map((x, y) => ({ x, y })) }];
    createChart({ chart: { type: 'line' } }, { groups, series, timeAxisType });
    const places = getLines()[0]
      .trim()
      .split(/[ ,]+/)
      .map(Number)
      .filter((_, i) => i % 2 === 0);
    expect(places).toEqual([...places].sort((a, b) => a - b));
    document.body.replaceChildren();
  }
});

test('a selection stays through a new size, new options and a hidden series', () => {
  const options = { chart: { dataSelection: 'multiple', hideAndShowBehavior: 'withRescale' } };
  const chart = createChart(options, createData([1, 2], [3, 4]));
  const getSelected = () =>
    chart
      .getObjects()
      .filter((peer) => peer.isSelected())
      .map((peer) => peer.getSeries());
  const bar = chart.getObjects()[3];
  chart.getEventManager().ProcessSelectionEventHelper(bar);
  expect(events.map((event) => event.getType())).toEqual(['selection']);
  expect((events[0] as HyvSelectionEvent).getSelection()).toMatchObject([{ series: 'S1', group: 'G1' }]);

  chart.setOptions(options);
  chart.setOptions(options);
  chart.render(null, 300, 200);
  expect(getSelected()).toEqual(['S1']);
  chart.processEvent(new HyvHideShowCategoryEvent('hideCategory', 'S1'));
  expect(getSelected()).toEqual([]);
  expect(chart.getObjects()).toHaveLength(2);
  chart.processEvent(new HyvHideShowCategoryEvent('hideCategory', 'S0'));
  expect(chart.getObjects()).toHaveLength(2);
  chart.processEvent(new HyvHideShowCategoryEvent('showCategory', 'S1'));
  expect(getSelected()).toEqual(['S1']);
  expect(events).toHaveLength(1);
});

test('a series keeps its colour when another one leaves', () => {
  const series = [0, 1].map((id) => ({ id, data: [1] }));
  const chart = createChart({ styleDefaults: { colors: ['#010101', '#020202'] } }, { series });
  chart.render({
    series: [
      { id: '1', data: [2] },
      { name: 'new', data: [3] },
    ],
  });
  expect([getColor(chart, 0), getColor(chart, 1)]).toEqual(['#020202', '#010101']);
});

test('a target or a range without a text has its values in its tip', () => {
  const referenceObjects = [
    { type: 'line', color: 'red', lineValue: 2 },
    { type: 'area', color: 'red', lowValue: 1, highValue: 3 },
  ];
  createChart({}, { ...createData([4]), yAxis: { referenceObjects } });
  const names = [...document.querySelectorAll('[role=img]')].map((shape) => shape.getAttribute('aria-label'));
  expect(names).toEqual(expect.arrayContaining(['Value: 2', 'Low: 1; High: 3']));
});

test('the tip of an item names series, group and value, and texts stay texts', () => {
  const chart = createChart({}, { series: [{ name: '<b>S</b>', data: [12.345] }], title: '<i>T</i>' });
  expect(chart.getObjects()[0].getDatatip(null)).toBe('Series: <b>S</b>\nGroup: Group 1\nValue: 12.35');
  expect(document.querySelector('b, i')).toBeNull();
});

test.each([
  [0.0007, '0.0007'],
  [0.01234, '0.0123'],
  [12.345, '12.35'],
  [-1234.5678, '-1234.57'],
])('a tip writes %d as %s', (value, text) => {
  // Half a converter counts as none.
  const y1Format = { converter: { getAsString: () => 'half' } };
  expect(
    createChart({ styleDefaults: { y1Format } }, createData([value]))
      .getObjects()[0]
      .getDatatip(null),
  ).toContain(`Value: ${text}`);
});

test('numbers are names and texts like any other, 0 as well', () => {
  const items = [{ y: 1, tooltip: 0 as unknown as string }, { y: 2 }];
  const series = [0, 2026].map((name) => ({ name: name as unknown as string, data: items }));
  const options = { chart: { dataSelection: 'single' }, legend: { position: 'top' } };
  const chart = createChart(options, { series, groups: [0, 1], shortDesc: 5 as unknown as string });
  const [bar, next] = chart.getObjects();
  expect([bar.isSelectable(), bar.getDatatip(null)]).toEqual([true, '0']);
  expect(next.getDatatip(null)).toBe('Series: 0\nGroup: 1\nValue: 2');
  expect(document.querySelector('[aria-label="5"]')).not.toBeNull();
});

test('the host selects series by numbers as well, and hears of them as it named them', () => {
  const data = { ...createData([1, 2], [3, 4]), selection: [null, { series: 2, group: 'G1' }] };
  data.series = data.series?.map((series, index) => ({ ...series, id: index + 1 }));
  const chart = createChart(
    { chart: { dataSelection: 'multiple', hideAndShowBehavior: 'withRescale' } },
    data as ChartData,
  );
  chart.getEventManager().ProcessSelectionEventHelper(chart.getObjects()[0], true);
  const selected = (events[0] as HyvSelectionEvent).getSelection() as HyvChartDataItem[];
  expect(selected.map((item) => item.getSeries())).toEqual([2, 1]);
  chart.processEvent(new HyvHideShowCategoryEvent('hideCategory', '1'));
  chart.render(null, 300, 200);
  expect(chart.getObjects().filter((item) => item.isSelected())).toHaveLength(1);
});

test('the selection that a host hears of can be shown in another chart', () => {
  const options = { chart: { dataSelection: 'multiple' } };
  const data = createData([1, 2], [3, 4]);
  const chart = createChart(options, data);
  chart.getEventManager().ProcessSelectionEventHelper(chart.getObjects()[2], true);
  const selection = (events[0] as HyvSelectionEvent).getSelection() as HyvChartDataItem[];
  const other = createChart(options, { ...data, selection });
  expect(other.getObjects().map((item) => item.isSelected())).toEqual([false, false, true, false]);
});

test('a finger that slides over lines reads the nearest point, and the box stays in the chart', () => {
  const options = { chart: { type: 'line', dataCursor: 'on' }, legend: { rendered: false } };
  const chart = createChart(options, createData([1, 2, 3], [7, 8, 9]));
  const svg = document.querySelector('svg') as SVGSVGElement;
  const { left, top, right } = svg.getBoundingClientRect();
  const cursor = new HyvChartDCEH(chart);
  const move = (x: number, y: number) => cursor.processMove(left + scrollX + x, top + scrollY + y, chart);
  move(370, 40);
  const box = document.querySelector('[id^=dcTextContainer]') as Element;
  expect(box.textContent).toContain('S1');
  expect(box.textContent).toContain('9');
  expect(box.getBoundingClientRect().right).toBeLessThanOrEqual(right);
  move(370, 220);
  expect(document.querySelector('[id^=dcTextContainer]')?.textContent).toContain('S0');
  cursor.getTooltipText = ({ sidx, gidx }) => `Own ${sidx} ${gidx}`;
  cursor.findMatches = (x, y) => ({ matchRegion: { x, y, w: 0, h: 0 }, sidx: 0, gidx: 2 });
  chart._dataCursor?.setLineColor('rgb(1, 2, 3)');
  chart._dataCursor?.setFont(new HyvFont(20, 'red'));
  move(370, 220);
  const text = document.querySelector('[id^=dcTextContainer] text');
  expect([text?.textContent, text && getComputedStyle(text).fontSize]).toEqual(['Own 0 2', '20px']);
  const fills = [...document.querySelectorAll('rect')].map((rect) => getComputedStyle(rect).fill);
  expect(fills).toContain('rgb(1, 2, 3)');
  cursor.processOut(new HyvPoint(370, 220));
  expect(chart._dataCursor?.getVisible()).toBe(true);
  cursor.processOut(new HyvPoint(-5, 220));
  expect(chart._dataCursor?.getVisible()).toBe(false);
});

test.each([
  [18, 18],
  [300, 10],
])('each of %d points on a line with a data cursor is described', (count, least) => {
  const values = Array.from({ length: count }, (_, i) => i + 0.5);
  createChart({ chart: { type: 'line', dataCursor: 'on' } }, createData(values), 340);
  const labels = [...document.querySelectorAll('[role=img][aria-label]')].map((shape) => shape.ariaLabel);
  expect(labels.length).toBeGreaterThanOrEqual(least);
  const isMissing = (value: number, i: number) =>
    !new RegExp(`G${i}\\b[^G]* ${value}\\b`).test(labels.join('\n'));
  expect(values.filter(isMissing)).toEqual([]);
});

test('the data cursor goes with the mouse, and is no more than a dot where an item has no tip', () => {
  const styleDefaults = { seriesTooltipType: 'none', groupTooltipType: 'none', valueTooltipType: 'none' };
  const items = [{ y: 1, tooltip: 'One' }, 2, 3];
  createChart({ chart: { type: 'line', dataCursor: 'on' }, styleDefaults }, createData(items));
  const line = document.querySelector('polyline') as SVGPolylineElement;
  const { left, right, top } = line.getBoundingClientRect();
  const parts = [...(document.querySelector('[id^=dc]')?.children ?? [])];
  const isSeen = (part: Element) => part.checkVisibility({ visibilityProperty: true });
  const countSeen = (type: string, clientX: number) => {
    const place = { bubbles: true, clientX, clientY: top + 50, relatedTarget: document.body };
    line.dispatchEvent(new MouseEvent(type, place));
    return parts.filter((part) => [part, ...part.querySelectorAll('*')].some(isSeen)).length;
  };
  const moves = [left + 5, right - 5, left + 5, right - 5];
  const seen = moves.map((x) => [countSeen('mousemove', x), countSeen('mouseout', x)]);
  expect(seen).toEqual([
    [3, 0],
    [1, 0],
    [3, 0],
    [1, 0],
  ]);
});

test('new data fades in, and then the old drawing has left', async () => {
  const options = {
    chart: { animationOnDataChange: 'alphaFade' },
    styleDefaults: { animationDuration: 100 },
  };
  const chart = createChart(options, createData([1, 2]));
  expect(chart.getNumChildren()).toBe(1);
  chart.render(createData([3, 4]));
  expect(chart.getNumChildren()).toBe(2);
  await expect.poll(() => chart.getNumChildren()).toBe(1);
  expect(chart.getChildAt(0)?.getAlpha()).toBe(1);
  chart.render();
  expect(chart.getNumChildren()).toBe(1);
});

test('a series that is tapped is read alone until new data lacks it', () => {
  const data = createData([1, 2], [3, 4]);
  const chart = createChart({ chart: { type: 'line', dataCursor: 'on' } }, data);
  const getDimmed = () =>
    chart
      .getObjects()
      .filter((peer) => peer.getGroup() === null && peer.getDisplayables()[0].getAlpha() < 1)
      .map((peer) => peer.getSeries());
  new HyvChartSeriesFocusHandler(chart).processSeriesFocus(new HyvPoint(0, 0), chart.getObjects()[0]);
  expect(getDimmed()).toEqual(['S1']);
  chart.render(data);
  expect(getDimmed()).toEqual(['S1']);
  chart.render({ ...data, series: data.series?.slice(1) });
  expect(getDimmed()).toEqual([]);
});
