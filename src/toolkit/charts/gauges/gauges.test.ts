import { afterEach, expect, test, vi } from 'vitest';
import { HyvAgent, type HyvContainer, HyvText } from '../../../toolkit';
import { Hand } from '../../interaction/touches.fixture';
import { type GaugeArguments, HyvGauge } from './gauge';
import { createGauge, getShapes, getTexts } from './gauges.fixture';
import { HyvLedGauge } from './led/led-gauge';
import { getPlotAreaColor } from './status-meter/plot-area';
import { HyvStatusMeterGauge } from './status-meter/status-meter-gauge';
import { getColor } from './thresholds';

afterEach(() => {
  vi.restoreAllMocks();
  vi.useRealTimers();
});

const [red, yellow, green] = ['#D62800', '#FFCF21', '#84AE31'];

test.each<[string, unknown[], [value: unknown, color: string][]]>([
  [
    'in any order',
    [80, 20, null],
    [
      [50, yellow],
      [20, red],
      [95, green],
    ],
  ],
  [
    'around zero',
    [0, 20, -20],
    [
      [-30, red],
      [-5, yellow],
      [0, yellow],
      [12, green],
      [99, green],
    ],
  ],
  [
    'as texts',
    ['9', '20'],
    [
      ['12', yellow],
      [8, red],
    ],
  ],
])('a value takes the colour of its threshold: bounds %s', (_, bounds, expected) => {
  const thresholds = bounds.map((maxValue) => ({ maxValue }));
  for (const [value, color] of expected) {
    const { gauge } = createGauge(HyvLedGauge, {}, { value, thresholds });
    expect([getColor(gauge), getPlotAreaColor(gauge)], String(value)).toEqual([color, color]);
  }
});

test('a meter that gets new values shows what a new one does, and keeps what need not change', () => {
  const thresholds = [{ maxValue: 50 }, {}];
  const look = { plotArea: { rendered: 'on' }, readOnly: false };
  const label = { metricLabel: { rendered: true } };
  document.documentElement.style.setProperty('--skin', 'red');
  // Each as the next step of one meter, and for a meter of its own.
  const steps: [options: object | null, data: object, width: number, isKept: boolean][] = [
    [{}, { value: 30 }, 200, false],
    [null, { value: 40 }, 200, true],
    [null, { value: 0 }, 200, false],
    [null, { value: 10 }, 200, false],
    [null, { value: 10, thresholds }, 200, false],
    [null, { value: 50, thresholds }, 200, true],
    [null, { value: 60, thresholds }, 200, false],
    [look, { value: 60, thresholds }, 200, false],
    [null, { value: 70, thresholds }, 200, true],
    [null, { value: 70, thresholds, shortDesc: 'Seventy' }, 200, false],
    [null, { value: 70, thresholds, shortDesc: 'Seventy' }, 100, false],
    [null, { value: null }, 100, false],
    [null, { value: 20, minValue: -50 }, 100, false],
    [null, { value: -20, minValue: -50 }, 100, true],
    [label, { value: -20, minValue: -50 }, 100, false],
    [null, { value: 20, minValue: -50 }, 100, false],
    [{ color: 'var(--skin)' }, { value: 20 }, 100, false],
    [null, { value: 30 }, 100, false],
  ];
  const read = () => getShapes('g')[0].innerHTML.replace(/#?Gr\d+|id="[^"]*"/g, '');
  let options = {};
  const fresh = steps.map(([given, data, width]) => {
    options = given ?? options;
    createGauge(HyvStatusMeterGauge, options, data, width);
    return read();
  });
  const { gauge } = createGauge(HyvStatusMeterGauge, {}, { value: 1 }, 200);
  steps.forEach(([given, data, width, isKept], step) => {
    if (given) {
      gauge.setOptions(given);
    }
    const former = getShapes('g > g')[0];
    gauge.render(data, width, 42);
    expect([read(), getShapes('g > g')[0] === former], `step ${step}`).toEqual([fresh[step], isKept]);
  });
});

test.each([undefined, null, 'many', ''])(
  'a gauge without a number (%j) says so and takes no value',
  (value) => {
    const { changes } = createGauge(HyvStatusMeterGauge, { readOnly: false }, { value }, 300);
    new Hand().tap(100, 20);
    expect([getTexts(), changes]).toEqual([['No data to display'], []]);
  },
);

test.each<[string, object, object, string]>([
  ['whole on a hundred', {}, { value: 65.4 }, '65'],
  ['with a decimal on ten', {}, { value: 6.54, maxValue: 10 }, '6.5'],
  ['in thousands', { scaling: 'auto' }, { value: 2500, maxValue: 5000 }, '2.500K'],
  [
    'by the page',
    { converter: { getAsString: (v: number) => `${v} %`, getAsObject: Number } },
    { value: 7 },
    '7 %',
  ],
  [
    'by itself, where the page brings half a converter',
    { converter: { getAsString: () => '?' } },
    { value: 7 },
    '7',
  ],
])('writes a value %s', (_, label, data, text) => {
  createGauge(HyvLedGauge, { metricLabel: { rendered: true, ...label } }, data, 100, 100);
  expect(getTexts()).toEqual([text]);
});

test('a lamp has the size and direction of its data', () => {
  const getBox = (type: string, data: object) => {
    createGauge(HyvLedGauge, { type, visualEffects: 'none' }, { value: 1, ...data }, 102, 102);
    const { x, y, width, height } = getShapes('circle, path')[0].getBBox();
    return [x, y, width, height].map(Math.round);
  };
  expect(getBox('unknown', { size: 0.25 })).toEqual([26, 26, 50, 50]);
  expect(getBox('unknown', { size: 2 })).toEqual([1, 1, 100, 100]);
  const [pointsRight, pointsUp] = [
    getBox('triangle', { rotation: 45 }),
    getBox('triangle', { rotation: '90' }),
  ];
  expect(pointsRight).toEqual([7, 1, 87, 100]);
  expect(pointsUp).toEqual([1, 7, 100, 87]);
});

const isValueBar = (shape: Element) => getComputedStyle(shape).fill === 'rgb(49, 56, 66)';

/** Left and right end of the bar that shows the value. */
function getBar(): number[] {
  const bar = getShapes('rect').find(isValueBar) as SVGGraphicsElement;
  const { x, width } = bar.getBBox();
  return [x, x + width].map(Math.round);
}

test.each<[string, object, object, number[]]>([
  ['from the start', {}, { value: 40 }, [1, 81]],
  ['up to the end', {}, { value: 150 }, [1, 201]],
  ['from zero downwards', {}, { value: -25, minValue: -50, maxValue: 50 }, [51, 101]],
  [
    'from the minimum on the plot area',
    { plotArea: { rendered: 'on' } },
    { value: 0, minValue: -50, maxValue: 50 },
    [1, 101],
  ],
])('the bar of a status meter runs %s', (_, options, data, ends) => {
  createGauge(HyvStatusMeterGauge, { visualEffects: 'none', ...options }, data);
  expect(getBar()).toEqual(ends);
});

test('each threshold colours its own part of the meter, also below zero', () => {
  const thresholds = [{ maxValue: -20 }, { maxValue: 0 }, {}];
  const data = { value: 10, minValue: -50, maxValue: 50, thresholds };
  createGauge(HyvStatusMeterGauge, { thresholdDisplay: 'all' }, data);
  const clips = [...document.querySelectorAll('clipPath rect')].map((rect) =>
    ['x', 'width'].map((name) => Number(rect.getAttribute(name))),
  );
  expect(clips).toEqual([
    [1, 100],
    [1, 60],
  ]);
});

test('a negative value has room beside the bar', () => {
  const data = { value: -20, minValue: -50, maxValue: 50 };
  createGauge(HyvStatusMeterGauge, { metricLabel: { rendered: true } }, data);
  expect(getTexts()).toEqual(['-20']);
});

test('a finger drags the value, and the page hears of one change', () => {
  const { gauge, changes } = createGauge(HyvStatusMeterGauge, { readOnly: false }, { value: 10 });
  const hand = new Hand();
  hand.down(101, 20);
  expect(gauge.__getData().value).toBe(50);
  hand.down(181, 20, 1);
  hand.move(181, 20, 1);
  expect(gauge.__getData().value).toBe(50);
  hand.up(1);
  hand.move(151, 20);
  expect([gauge.__getData().value, getBar()]).toEqual([75, [1, 151]]);
  hand.move(999, 20);
  hand.up();
  expect(changes).toEqual([[10, 100]]);
  hand.tap(1, 20);
  expect(changes).toEqual([
    [10, 100],
    [100, 0],
  ]);
});

test('a gauge away from the corner follows finger and mouse, which may let go beside it', () => {
  const readOnly = false;
  const { gauge, changes } = createGauge(HyvStatusMeterGauge, { readOnly }, { value: 10 }, 302);
  gauge.setTranslateX(100);
  gauge.render(null, 102, 42);
  new Hand().tap(151, 20);
  expect(changes).toEqual([[10, 50]]);

  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(false);
  const mouse = HyvStatusMeterGauge.newInstance(gauge.getContext(), () => changes.push([]), null, {
    readOnly,
  });
  gauge.getContext().getStage().addChild(mouse);
  mouse.setTranslateX(100);
  mouse.render({ value: 10 }, 102, 42);
  const send = (type: string, x: number, button = 0) => {
    const target = type === 'mousedown' ? getShapes('rect').at(-1) : document.body;
    target?.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX: x, clientY: 20, button }));
  };
  send('mousedown', 191, 2);
  expect(mouse.__getData().value).toBe(10);
  for (const end of ['mouseup', 'contextmenu']) {
    send('mousedown', 121);
    send('mousemove', 181);
    expect(mouse.__getData().value).toBe(80);
    send(end, 171);
    send('mousemove', 121);
    expect(mouse.__getData().value).toBe(70);
  }
  expect(changes).toHaveLength(3);
});

test.each<[string, [x: number, y: number][], string, unknown[]]>([
  ['up scrolls the page', [[101, 0]], 'touchend', []],
  [
    'up and then sideways still scrolls it',
    [
      [101, 0],
      [181, 0],
    ],
    'touchend',
    [],
  ],
  [
    'sideways and then up sets the value',
    [
      [151, 20],
      [181, 0],
    ],
    'touchend',
    [[10, 90]],
  ],
  ['sideways and is taken away by the phone sets nothing', [[151, 20]], 'touchcancel', []],
])('a finger that goes %s', (_, way, end, expected) => {
  const { gauge, changes } = createGauge(HyvStatusMeterGauge, { readOnly: false }, { value: 10 });
  const hand = new Hand();
  hand.down(101, 20);
  for (const [x, y] of way) {
    hand.move(x, y);
  }
  hand.up(0, end);
  expect([changes, gauge.__getData().value]).toEqual([expected, expected.length ? 90 : 10]);
});

test('only the boolean false lets a finger change the value', () => {
  const { changes } = createGauge(HyvStatusMeterGauge, { readOnly: 'false' }, { value: 10 });
  new Hand().tap(101, 20);
  expect(changes).toEqual([]);
});

test('the bar grows at first, then moves on from where it is, and nothing old is left behind', () => {
  vi.useFakeTimers();
  const animated = { animationOnDisplay: 'auto', animationOnDataChange: 'auto', visualEffects: 'none' };
  const { gauge } = createGauge(HyvStatusMeterGauge, animated, { value: 50 });
  expect(getBar()).toEqual([1, 1]);
  vi.advanceTimersByTime(1100);
  expect(getBar()).toEqual([1, 101]);
  gauge.render({ value: 100 });
  expect(getBar()).toEqual([1, 101]);
  vi.advanceTimersByTime(1100);
  expect(getBar()).toEqual([1, 201]);
  gauge.setOptions({ ...animated, animationOnDataChange: 'alphaFade' });
  gauge.render({ value: 0 });
  expect(gauge.getNumChildren()).toBe(3);
  vi.advanceTimersByTime(1600);
  expect(gauge.getNumChildren()).toBe(2);
});

test.each([HyvGauge, HyvStatusMeterGauge as typeof HyvGauge])(
  'a gauge that an application makes of one of ours hands its options on and draws each value',
  (Base) => {
    class Own extends Base {
      static newInstance(...args: GaugeArguments): Own {
        return new Own(...args);
      }

      protected override Render(container: HyvContainer, width: number, height: number): void {
        super.Render(container, width, height);
        container.addChild(new HyvText(this.getContext(), String(this.Data.value)));
      }
    }
    const { gauge } = createGauge(Own, { readOnly: true }, { value: 7 });
    gauge.render({ value: 8 });
    expect([getTexts(), gauge.__getOptions().readOnly]).toEqual([['8'], true]);
  },
);
