import { afterEach, describe, expect, it, test } from 'vitest';
import { HyvRectangle } from '../../toolkit';
import { getVisibleTip } from '../interaction/touches.fixture';
import { createDrawing } from '../svg/drawing.fixture';
import { HyvAxis, HyvAxisInfo, HyvChartBundle, HyvLinearScaleAxisValueFormatter } from '.';
import type { AxisData, AxisOptions } from './records';

const LENGTH = 300;
const DAY = 86_400_000;
const context = createDrawing('axes');
const stage = context.getStage();

afterEach(() => {
  document.documentElement.dir = 'ltr';
});

function draw(position: string, data: AxisData, options: AxisOptions = {}, depth = 60): HyvAxis {
  const axis = new HyvAxis(context, null, null, { position, ...options });
  stage.removeChildren();
  stage.addChild(axis);
  const isHorizontal = position === 'bottom';
  axis.render(data, isHorizontal ? LENGTH : depth, isHorizontal ? depth : LENGTH);
  return axis;
}

/** The labels on the page, in the order of drawing. */
function read(): { text: string; box: DOMRect }[] {
  const left = context.__getRoot().getBoundingClientRect().x;
  return [...context.__getRoot().querySelectorAll('text')].map((element) => {
    const { x, y, width, height } = element.getBoundingClientRect();
    return { text: element.textContent ?? '', box: new DOMRect(x - left, y, width, height) };
  });
}

function drawTexts(...args: Parameters<typeof draw>): string[] {
  draw(...args);
  return read().map(({ text }) => text);
}

function times(start: Date, count: number, next: (date: Date, i: number) => void): AxisData {
  const groups = Array.from({ length: count }, (_, i) => {
    const date = new Date(start);
    next(date, i);
    return date.getTime();
  });
  return { timeAxisType: 'enabled', groups, minDataValue: groups[0], maxDataValue: groups[count - 1] };
}

const wholeNumbers = {
  getAsString: (value: unknown, digits = 0) => String(Number(Number(value).toFixed(digits))),
  getAsObject: Number,
};

test.each<[string, AxisData, AxisOptions, string]>([
  ['whole steps', { minDataValue: 0, maxDataValue: 100 }, {}, '0 20 40 60 80 100 120'],
  ['texts', { minDataValue: '0', maxDataValue: '100' }, {}, '0 20 40 60 80 100 120'],
  ['fractions', { minDataValue: 0, maxDataValue: 0.5 }, {}, '0.0 0.1 0.2 0.3 0.4 0.5 0.6'],
  ['a step of 1.5', { minDataValue: 0, maxDataValue: 9 }, {}, '0.0 1.5 3.0 4.5 6.0 7.5 9.0 10.5'],
  [
    'the steps of the page',
    { minDataValue: 0, maxDataValue: 1 },
    { maxValue: 1, majorIncrement: 0.25 },
    '0.0 0.3 0.5 0.8 1.0',
  ],
  [
    'steps and an end that are given as texts',
    { minDataValue: 0, maxDataValue: 1 },
    { maxValue: '1', majorIncrement: '0.25' },
    '0.0 0.3 0.5 0.8 1.0',
  ],
  [
    'thousands',
    { minDataValue: 0, maxDataValue: 9000 },
    { tickLabel: { scaling: 'auto' } },
    '0.0K 1.5K 3.0K 4.5K 6.0K 7.5K 9.0K 10.5K',
  ],
  [
    'a converter',
    { minDataValue: 0, maxDataValue: 100 },
    { tickLabel: { converter: { getAsString: (value) => `${value}%`, getAsObject: Number } } },
    '0% 20% 40% 60% 80% 100% 120%',
  ],
  [
    'the ends of no values',
    { minDataValue: Number.POSITIVE_INFINITY, maxDataValue: Number.NEGATIVE_INFINITY },
    {},
    '0 10 20 30 40 50 60 70 80 90 100',
  ],
  [
    'a converter that writes whole numbers',
    { minDataValue: 0, maxDataValue: 3 },
    { tickLabel: { converter: wholeNumbers } },
    '0 1 2 3',
  ],
  [
    'a converter that would write the same everywhere',
    { minDataValue: 0, maxDataValue: 0.3 },
    { tickLabel: { converter: wholeNumbers } },
    '0 0.05 0.1 0.15 0.2 0.25 0.3 0.35',
  ],
  [
    'large ones, of which zero stays',
    { minDataValue: -5, maxDataValue: 3 },
    { tickLabel: { style: 'font-size: 30px' } },
    '-4 -2 0 2 4',
  ],
])('numbers are written true to their ticks: %s', (_, data, options, expected) => {
  expect(drawTexts('left', data, options).join(' ')).toBe(expected);
});

test.each([
  { minDataValue: 0, maxDataValue: 3 },
  times(new Date(2025, 0, 1), 40, (date, i) => date.setDate(1 + i * 7)),
])('half a converter counts as none', (data) => {
  const converter = { getAsString: (value: unknown) => `${value}`.slice(0, 3) };
  expect(drawTexts('bottom', data, { tickLabel: { converter } })).toEqual(drawTexts('bottom', data));
});

test('an axis that shares the ticks of another keeps them, with exact labels, when it is drawn again', () => {
  const data = { minDataValue: 0, maxDataValue: 7 };
  const axis = draw('left', data);
  const info = axis.__getInfo();
  info?.setMajorTickCount(6);
  info?.setMinorTickCount(2);
  axis.__getOptions().majorIncrement = info?.getMajorIncrement();
  axis.render(data, 60, LENGTH);
  expect(
    read()
      .map(({ text }) => text)
      .join(' '),
  ).toBe('0.0 1.3 2.7 4.0 5.3 6.7 8.0');
  expect(axis.__getInfo()?.getGridLines(context)).toHaveLength(7);
});

test('values and places lead to each other, in both reading directions', () => {
  const options = { position: 'bottom', minValue: -50, maxValue: 50 };
  const place = (dir: string) => {
    document.documentElement.dir = dir;
    const info = HyvAxisInfo.newInstance({ minDataValue: 0 }, options, new HyvRectangle(0, 0, LENGTH, 20));
    return [
      info.getCoordAt(-50),
      info.getCoordAt(51),
      info.getBoundedCoordAt(999),
      info.getBaselineCoord(),
      info.getValueAt(30),
      info.getValueAt(-1),
      info.getBoundedValueAt(-1),
    ];
  };
  expect(place('ltr')).toEqual([0, null, 300, 150, -40, null, -50]);
  expect(place('rtl')).toEqual([300, null, 0, 150, 40, null, 50]);
});

test('a negative number keeps its minus in front where the page reads from the right', () => {
  document.documentElement.dir = 'rtl';
  expect(drawTexts('right', { minDataValue: -50, maxDataValue: -10 })[0]).toBe('\u200E-50');
  const label = context.__getRoot().querySelector('text') as SVGTextElement;
  expect(label.getExtentOfChar(1).x).toBeLessThan(label.getExtentOfChar(2).x);
  const converter = {
    getAsString: (value: unknown) => `${value} ${'metres '.repeat(20)}`,
    getAsObject: Number,
  };
  const labels = drawTexts('bottom', { minDataValue: -50, maxDataValue: -10 }, { tickLabel: { converter } });
  expect(labels.filter((text) => !text.startsWith('\u200E'))).toEqual([]);
  expect(labels.length).toBeGreaterThan(1);
});

test('words in place of numbers are shortened to their room, and a finger shows them whole', async () => {
  const words = [
    'Very dissatisfied',
    'Neither satisfied nor dissatisfied',
    'Very satisfied',
    'Level 1 of 20',
  ];
  const converter = { getAsString: (value: unknown) => words[Number(value)], getAsObject: Number };
  const data = { minDataValue: 0, maxDataValue: 3 };
  const options = { maxValue: 3, majorIncrement: 1, tickLabel: { converter } };
  const cut = [/^Very .*\.\.\.$/, /^Neit.*\.\.\.$/, /^Very sat.*/].map((text) => expect.stringMatching(text));
  expect(drawTexts('left', data, options)).toEqual(cut);
  const label = context.__getRoot().querySelectorAll('text')[1];
  label.dispatchEvent(new MouseEvent('mousemove', { bubbles: true }));
  await expect.poll(getVisibleTip).toBe(words[1]);
});

test('labels get their room also where their size depends on the page', () => {
  const axis = new HyvAxis(context, null, null, {
    position: 'left',
    tickLabel: { style: 'font-size: 2em' },
  });
  stage.addChild(axis);
  const { width } = axis.getPreferredSize({ minDataValue: 0, maxDataValue: 9000 }, 200, LENGTH);
  expect(width).toBeGreaterThan(50);
});

describe('groups', () => {
  const regions = ['North America', 'Latin America', 'Middle East and Africa', 'Asia', 'Oceania'];
  const offsets = { startGroupOffset: 0.5, endGroupOffset: 0.5 };

  it('stand in the middle of equal parts', () => {
    const info = draw('bottom', { groups: ['Q1', { name: 'Q2' }, 'Q3'] }, offsets).__getInfo();
    expect([0, 1, 2].map((i) => info?.getCoordAt(i))).toEqual([50, 150, 250]);
    expect([info?.getValueAt(110), info?.isLabelRotated()]).toEqual([1, false]);
  });

  it('show the whole of a shortened name to who points at it', async () => {
    draw('bottom', { groups: regions }, offsets);
    const label = [...context.__getRoot().querySelectorAll('text')][2];
    label.dispatchEvent(new MouseEvent('mousemove', { bubbles: true }));
    await expect.poll(getVisibleTip).toBe(regions[2]);
  });

  it('turn their names where these overlap, and shorten them to the room', () => {
    const axis = draw('bottom', { groups: regions }, offsets);
    expect(axis.__getInfo()?.isLabelRotated()).toBe(true);
    const labels = read();
    expect([labels[2].text, labels[3].text]).toEqual([expect.stringMatching(/^Middle.*\.\.\.$/), 'Asia']);
    for (const { box } of labels) {
      expect(box.height).toBeLessThanOrEqual(61);
    }
    const options = { ...offsets, tickLabel: { rotation: 'none' } };
    expect(drawTexts('bottom', { groups: regions }, options)).toEqual([regions[0], regions[2], regions[4]]);
  });

  it('name only the group above each label where large letters leave no room for all', () => {
    const write = (fontSize: number) => {
      const tickLabel = { rotation: 'auto', style: `font-size: ${fontSize}px` };
      const axis = draw('bottom', { groups: regions.slice(0, 4) }, { ...offsets, tickLabel }, 35);
      return read().map(({ text, box }) => [
        text.slice(0, 3),
        axis.__getInfo()?.getValueAt(box.left + box.width / 2),
      ]);
    };
    expect([write(32), write(80)]).toEqual([
      [
        ['Nor', 0],
        ['Mid', 2],
      ],
      [],
    ]);
  });

  it.each(['ltr', 'rtl'])('keep long names at the ends inside the drawing (%s)', (dir) => {
    document.documentElement.dir = dir;
    const names = ['The first group of them', 'Second', 'The last group, which has a very long name indeed'];
    for (const groups of [names, [names.join(' ')]]) {
      draw('bottom', { groups });
      const labels = read();
      expect(labels).toHaveLength(groups.length);
      expect(labels.at(-1)?.text).toMatch(/\.\.\.$/);
      for (const { box } of labels) {
        expect(box.left).toBeGreaterThan(-25.5);
        expect(box.right).toBeLessThan(LENGTH + 25.5);
      }
    }
  });
});

describe('times', () => {
  const start = new Date(2024, 0, 1);
  const cases: [string, AxisData, first: RegExp, second: string[] | null][] = [
    ['months', times(start, 24, (date, i) => date.setMonth(i)), /^Jan/, ['2024', '2025']],
    ['days', times(start, 90, (date, i) => date.setDate(1 + i)), /^1 /, ['Jan 2024', 'Feb', 'Mar']],
    ['days of one month', times(start, 20, (date, i) => date.setDate(1 + i)), /^1 .*\d$/, ['Jan 2024']],
    ['minutes', times(start, 40, (date, i) => date.setMinutes(i)), /^00:00 /, ['1 Jan']],
    ['hours', times(start, 60, (date, i) => date.setHours(i)), /^00:00 /, ['1 Jan', '2', '3']],
    ['years', times(start, 4, (date, i) => date.setFullYear(2020 + i)), /^2020 2021 2022 2023$/, null],
    ['a single time', times(start, 1, () => {}), /^1$/, ['Jan 2024']],
    [
      'days, one of 23 hours',
      times(start, 9, (date, i) => date.setHours(i * 24 + (i ? 0 : 1))),
      /^1 2 .*9$/,
      ['Jan 2024'],
    ],
    ['a year of days', times(start, 365, (date, i) => date.setDate(1 + i)), /^Jan (\w{3} )+Dec$/, ['2024']],
  ];

  it.each(cases)('are written as briefly as their distance allows: %s', (_, data, first, second) => {
    const info = draw('bottom', data).__getInfo();
    const [above, below] = [0, 1].map(
      (level) => info?.getLabels(context, level)?.flatMap((label) => label?.getTextString() ?? []) ?? null,
    );
    expect(above?.join(' ')).toMatch(first);
    expect(below).toEqual(second);
  });

  it('are named in the order of time, whatever the order of the rows', () => {
    for (const [, data] of cases) {
      const groups = data.groups ?? [];
      const named = drawTexts('bottom', data);
      const mixed = [...groups.filter((_, i) => i % 2), ...groups.filter((_, i) => i % 2 === 0)];
      expect(drawTexts('bottom', { ...data, groups: [...mixed, groups[0]] })).toEqual(named);
    }
  });

  it.each<[string, AxisData, string]>([
    [
      'half hours',
      times(new Date(2024, 0, 1, 10, 30), 13, (date, i) => date.setMinutes(30 + i * 12)),
      '10:30 11:30 12:30',
    ],
    [
      'hours',
      times(new Date(2024, 0, 1, 1), 23, (date, i) => date.setHours(1 + i)),
      '03:00 06:00 09:00 12:00 15:00 18:00 21:00',
    ],
    ['weeks', times(start, 75, (date, i) => date.setDate(1 + i)), '1 8 15 22 29 5 12 19 26 4 11'],
    [
      'a day that stands alone',
      {
        ...times(start, 22, (date, i) => date.setDate(1 + i)),
        groups: [1, 2, 3, 9, 20, 21, 22].map((day) => +new Date(2024, 0, day)),
      },
      '1 3 9 20 22',
    ],
    [
      'irregular readings',
      {
        ...times(new Date(2024, 0, 1, 3, 15), 14, (date, i) => date.setHours(3 + i)),
        groups: [195, 340, 420, 570, 650, 735, 810, 855, 920, 975].map(
          (min) => +new Date(2024, 0, 1, 0, min),
        ),
      },
      '03:15 05:40 09:30 12:15 14:15 16:15',
    ],
    [
      'readings across midnight',
      times(start, 7, (date, i) => date.setMinutes([720, 1020, 1080, 1275, 1290, 1500, 1560][i])),
      '12:00 17:00 21:30 02:00',
    ],
    [
      'some days of six weeks',
      times(start, 16, (date, i) =>
        date.setDate([1, 3, 10, 12, 17, 19, 22, 25, 26, 27, 32, 33, 35, 40, 42, 43][i]),
      ),
      '1 10 17 22 25 1 4 9 12',
    ],
    [
      'months with a long gap',
      times(start, 11, (date, i) => date.setMonth([1, 5, 7, 9, 12, 14, 16, 19, 20, 29, 30][i])),
      'Feb Jun Oct Jan May Aug Jun',
    ],
  ])('stand where people expect them: %s', (_, data, expected) => {
    const first = draw('bottom', data).__getInfo()?.getLabels(context, 0);
    expect(first?.flatMap((label) => label?.getTextString() ?? []).join(' ')).toBe(expected);
  });

  it('are two at least where these have room', () => {
    const weeks = times(start, 12, (date, i) => date.setDate(1 + i * 7));
    const converter = {
      getAsString: (date: unknown) => (date as Date).toLocaleDateString('en'),
      getAsObject: Number,
    };
    const labels = drawTexts('bottom', weeks, { tickLabel: { converter, style: 'font-size: 26px' } });
    expect(labels).toHaveLength(2);
  });

  it.each(['ltr', 'rtl'])('begin both rows at the same edge (%s)', (dir) => {
    document.documentElement.dir = dir;
    draw('bottom', cases[0][1]);
    const labels = read();
    const edge = (text: string) => {
      const box = labels.find((label) => label.text === text)?.box;
      return dir === 'rtl' ? box?.right : box?.left;
    };
    expect(edge('2024')).toBeCloseTo(edge('Jan') ?? 0, -1);
  });

  it('never write over each other beside a vertical axis', () => {
    for (const [, data] of cases) {
      draw('left', data);
      const boxes = read()
        .map(({ box }) => box)
        .sort((a, b) => a.y - b.y);
      for (const [i, box] of boxes.slice(1).entries()) {
        expect(box.y).toBeGreaterThan(boxes[i].bottom - 2);
      }
    }
  });

  it('name a month at its first day, and stand at even steps', () => {
    draw(
      'bottom',
      times(new Date(2025, 10, 28), 45, (date, i) => date.setDate(28 + i)),
    );
    const labels = read();
    expect(labels.filter(({ text }) => /[a-z]/.test(text)).map(({ text }) => text)).toEqual([
      'Dec 2025',
      'Jan 2026',
    ]);
    const days = labels.filter(({ text }) => /^\d+$/.test(text));
    const middles = days.map(({ box }) => box.left + box.width / 2);
    const steps = middles.slice(1).map((middle, i) => middle - middles[i]);
    expect(steps.length).toBeGreaterThan(5);
    expect(Math.max(...steps) - Math.min(...steps)).toBeLessThan(1);
  });

  it.each([13, 22])('never stand above the name of another month (%d px)', (size) => {
    for (let day = 1; day <= 92; day += 1) {
      const first = new Date(2025, 9, day);
      const data = times(first, 36, (date, i) => date.setDate(date.getDate() + i));
      const info = draw('bottom', data, { tickLabel: { style: `font-size: ${size}px` } }).__getInfo();
      const labels = read();
      const names = labels.filter(({ text }) => /[a-z]/.test(text));
      for (const { text, box } of labels.filter((label) => !names.includes(label))) {
        const time = new Date((info?.getValueAt(box.left + box.width / 2) ?? 0) + DAY / 2);
        const name = names.filter((other) => other.box.left < box.left + 2).at(-1)?.text;
        const month = time.toLocaleDateString('en', { month: 'short' });
        expect(name?.slice(0, 3) ?? month, `${text} from ${first.toDateString()}`).toBe(month);
      }
    }
  });

  it('take the middle when there is only one', () => {
    const info = draw('bottom', cases[6][1]).__getInfo();
    expect(info?.getCoordAt(start.getTime())).toBe(LENGTH / 2);
    expect(info?.getCoordAt(start.getTime() + DAY)).toBeNull();
  });
});

test('an axis asks for the depth of its title and labels, also while it is in a closed panel', () => {
  const data = { title: 'Amount', minDataValue: 0, maxDataValue: 100 };
  const measure = (position: string, more: AxisOptions = {}) =>
    new HyvAxis(context, null, null, { position, ...more }).getPreferredSize(data, 200, 100);
  const open = [measure('bottom'), measure('left')];
  expect(open).toEqual([
    { width: 200, height: expect.closeTo(35, -1) },
    { width: expect.closeTo(50, -1), height: 100 },
  ]);
  expect(measure('bottom', { tickLabel: { rendered: false } }).height).toBeLessThan(open[0].height / 2);
  const component = context.__getRoot().parentElement as HTMLElement;
  component.style.display = 'none';
  expect([measure('bottom'), measure('left')]).toEqual(open);
  component.style.display = '';
});

test.each<[value: number | string, scale: string, precision: string, expected: string]>([
  [1500, 'thousand', 'off', '1.5K'],
  [1500, 'thousand', 'on', '2K'],
  [2_500_000, 'auto', 'off', '2.5M'],
  [7, 'none', 'off', '7'],
  ['n/a', 'thousand', 'on', 'n/a'],
])('%s in the scale %s with precision %s reads %s', (value, scale, precision, expected) => {
  const bundle = new HyvChartBundle();
  const formatter = new HyvLinearScaleAxisValueFormatter(bundle, 0, 5e6, 1000, scale, precision);
  expect(formatter.format(value)).toBe(expected);
});

test.each([
  [50, 6],
  [30, 3],
  [15, 2],
])('of labels 40 pixels wide, every %d pixels, an axis of an application keeps %d', (step, count) => {
  class Own extends HyvAxisInfo {
    select(): number {
      const labels = [0, 1, 2, 3, 4, 5].map((i) => this.CreateLabel(context, String(i), i * step));
      expect(labels[0].getCSSStyle()?.getFontSize()).toBe('9px');
      const boxes = this.GetLabelDims(labels, stage).map(
        (box) => box && new HyvRectangle(box.x, box.y, 40, 9),
      );
      expect(this.IsOverlapping(boxes, 0)).toBe(count < 6);
      return this.SkipLabels(labels, boxes).length;
    }
  }
  const options = { position: 'bottom', tickLabel: { style: 'font-size: 9px' } };
  expect(new Own({}, options, new HyvRectangle(0, 0, 300, 50)).select()).toBe(count);
});
