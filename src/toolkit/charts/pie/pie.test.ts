import { afterEach, beforeEach, expect, onTestFinished, test } from 'vitest';
import {
  HyvHideShowCategoryEvent,
  HyvObj,
  HyvSelectionEffectUtils,
  type HyvSelectionEvent,
  HyvSolidFill,
} from '../../../toolkit';
import { createCanvasDrawing } from '../../canvas/drawing.fixture';
import type { HyvBaseComponentEvent } from '../../interaction/events/component-event';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvChart } from '../chart';
import { _getLegendData } from '../layout/legend-data';
import type { ChartData } from '../records';
import { type HyvPieChart, HyvPieChartUtils, HyvPieRenderer, HyvPieSlice, HyvSliceInfo } from '.';
import { generateSliceLabelString } from './slice-text';

HyvObj.owner = { HyvPieChartUtils, HyvPieRenderer };
let events: HyvBaseComponentEvent[];

beforeEach(() => {
  document.body.replaceChildren();
  events = [];
});

afterEach(() => {
  document.documentElement.dir = 'ltr';
});

interface Options {
  chart?: object;
  styleDefaults?: object;
}

function draw(
  values: unknown[],
  { chart, styleDefaults = {} }: Options = {},
  width = 300,
  height = 230,
): HyvChart {
  const context = createDrawing('pie', width, height);
  const pie = HyvChart.newInstance(context, (event) => events.push(event), null, {
    chart: { type: 'pie', ...chart },
    styleDefaults,
  });
  context.getStage().addChild(pie);
  pie.render(createData(values), width, height);
  return pie;
}

function createData(values: unknown[]): ChartData {
  const series = values.map((value, index) => ({ name: `S${index}`, data: [value as number] }));
  return { series, groups: [''] };
}

function getPie(chart: HyvChart): HyvPieChart {
  return chart.pieChart as HyvPieChart;
}

function getLabels(chart: HyvChart): (string | null)[] {
  return getPie(chart).__getSlices().map(generateSliceLabelString);
}

/** The letters of a line without the room that its font keeps above and below them. */
function getInk(line: Element): DOMRect {
  const { x, y, width, height } = line.getBoundingClientRect();
  return new DOMRect(x, y + height * 0.2, width, height * 0.6);
}

/** Between the middle of the pie and a line beside it, in radii. */
function getDistance(pie: HyvPieChart, line: DOMRect): number {
  const edge = (document.querySelector('svg') as Element).getBoundingClientRect();
  const { x, y } = pie.getCenter();
  const nearest = (from: number, to: number, center: number) => Math.min(Math.max(center, from), to) - center;
  const dx = nearest(line.left, line.right, edge.left + x) / pie.getRadiusX();
  const distances = [0, pie.getDepth()].map((depth) =>
    Math.hypot(dx, nearest(line.top, line.bottom, edge.top + y + depth) / pie.getRadiusY()),
  );
  return Math.min(...distances);
}

const cases = ['ltr', 'rtl'].flatMap((dir) => ['off', 'on'].map((threeDEffect) => ({ dir, threeDEffect })));

test.each(cases)(
  'labels keep clear of each other, of the pie and of the edge: $dir, 3D $threeDEffect',
  ({ dir, threeDEffect }) => {
    document.documentElement.dir = dir;
    for (let count = 1; count <= 24; count += 1) {
      document.body.replaceChildren();
      const values = Array.from({ length: count }, (_, i) => 5 + ((i * 7) % 11));
      const pie = getPie(draw(values, { styleDefaults: { threeDEffect } }));
      const edge = (document.querySelector('svg') as Element).getBoundingClientRect();
      const lines = [...document.querySelectorAll('text')].map(getInk);
      expect(lines.length, `${count}`).toBeGreaterThanOrEqual(count);
      lines.forEach((line, i) => {
        expect(line.left, `${count}`).toBeGreaterThanOrEqual(edge.left);
        expect(line.right, `${count}`).toBeLessThanOrEqual(edge.right);
        expect(line.bottom, `${count}`).toBeLessThanOrEqual(edge.bottom);
        const meets = lines.slice(i + 1).some((other) => {
          return (
            other.left < line.right &&
            line.left < other.right &&
            other.top < line.bottom &&
            line.top < other.bottom
          );
        });
        expect(meets, `${count} ${i}`).toBe(false);
        expect(getDistance(pie, line), `${count} ${i}`).toBeGreaterThan(0.97);
      });
    }
  },
);

test('labels of three lines do not lie on a low pie, and none shows a part of a number', () => {
  const sliceLabel = { textType: 'textAndPercent' };
  for (const values of [
    [5, 30],
    [9, 30, 20],
    [30, 3],
  ]) {
    for (const width of [160, 250]) {
      document.body.replaceChildren();
      const chart = draw(values, { styleDefaults: { sliceLabel } }, width, 200);
      const { series = [], groups } = createData(values);
      const name = 'Regular maintenance visits';
      chart.render({ groups, series: (series ?? []).map((entry, id) => ({ ...entry, id, name })) });
      const lines = [...document.querySelectorAll('text')];
      expect(Math.min(...lines.map((line) => getDistance(getPie(chart), getInk(line))))).toBeGreaterThan(
        0.97,
      );
      expect(lines.filter((line) => /\d\.{3}/.test(line.textContent))).toEqual([]);
    }
  }
});

test('a name that is too long for its label is cut, the number behind it is not', () => {
  const styleDefaults = { sliceLabel: { textType: 'textAndPercent' } };
  const chart = draw([42, 30, 28], { styleDefaults }, 230, 150);
  const series = [42, 30, 28].map((value, id) => ({ id, name: 'Clothes, shoes and bags', data: [value] }));
  chart.render({ groups: [''], series });
  const labels = getPie(chart)
    .__getSlices()
    .map((slice) => slice.getSliceLabel()?.getTextString().replace(/\s/g, ''));
  expect(labels).toEqual([42, 30, 28].map((value) => expect.stringMatching(`^Clo.*,${value}[.]00%$`)));
  expect(labels.join()).toContain('...,');

  // Where the number is there, all words of the name are.
  series[0].name = 'Instandhaltungsarbeiten Heizungsanlagen';
  chart.render({ groups: [''], series });
  const getText = () => getPie(chart).__getSlices()[0].getSliceLabel()?.getTextString();
  expect(getText()).toMatch(/^Inst.*Heiz.*42.00%$/);

  // The rest of a long text makes no difference, nor does it take time.
  const getStart = (length: number) => {
    series[0].name = 'Clothes, shoes and bags for the summer. '.repeat(length);
    chart.render({ groups: [''], series });
    return getText();
  };
  expect(getStart(1000)).toBe(getStart(4));
  expect(getText()).toMatch(/^Clo.*42.00%$/);
});

test('the text of a label has its blanks, also where lines break', () => {
  const chart = draw([42, 58], { styleDefaults: { sliceLabel: { textType: 'text' } } }, 230, 150);
  const series = [42, 58].map((value) => ({ name: 'Clothes and shoes', data: [value] }));
  chart.render({ groups: [''], series });
  expect(getPie(chart).getSliceText(0)).toBe('Clothes and shoes');
});

test('a number stands closer to the pie where it would have no room otherwise, and is left out as a whole', () => {
  const write = (width: number) => {
    document.body.replaceChildren();
    draw([16.5, 9, 7.5, 3], { styleDefaults: { sliceLabel: { textType: 'value' } } }, width, 200);
    return [...document.querySelectorAll('text')].map((line) => line.textContent);
  };
  expect([write(165), write(120)]).toEqual([
    ['16.5', '9', '7.5', '3'],
    ['16.5', '9', '7.5', '3'],
  ]);
});

test.each(['off', 'on'])(
  'short names beside a pie keep their numbers at all ordinary sizes (3D %s)',
  (threeDEffect) => {
    const shares = { Rent: 28, Food: 22, Travel: 15, Clothes: 12, Savings: 9, Gifts: 7, Books: 7 };
    const series = Object.entries(shares).map(([name, share]) => ({ id: name, name, data: [share] }));
    const styleDefaults = { threeDEffect, sliceLabel: { textType: 'textAndPercent' } };
    for (const width of [240, 280, 320, 360, 400]) {
      for (const height of [170, 200, 230, 260, 300]) {
        document.body.replaceChildren();
        const chart = draw([1], { styleDefaults }, width, height);
        chart.render({ series });
        const labels = getPie(chart)
          .__getSlices()
          .map((slice) => slice.getSliceLabel()?.getTextString().replace(/\s/g, ''));
        const whole = series.map(({ name, data }) => `${name},${data[0].toFixed(data[0] < 10 ? 3 : 2)}%`);
        expect(labels, `${width} by ${height}`).toEqual(whole);
      }
    }
  },
);

test('a pie becomes small before its largest slice loses a label in large letters', () => {
  const sliceLabel = { textType: 'value', style: 'font-size: 26px' };
  draw([16.5, 9, 7.5, 3], { styleDefaults: { sliceLabel } }, 170, 140);
  expect([...document.querySelectorAll('text')].map((line) => line.textContent)).toContain('16.5');
});

test('of more labels than a side has room for, those of the largest slices stay', () => {
  const small = Array.from({ length: 40 }, (_, i) => i + 1);
  draw([820, ...small], { styleDefaults: { sliceLabel: { textType: 'value' } } }, 360, 200);
  const shown = [...document.querySelectorAll('text')].map((line) => Number(line.textContent));
  expect(shown.length).toBeGreaterThan(10);
  expect(shown.sort((a, b) => b - a)).toEqual([820, ...small.reverse()].slice(0, shown.length));
});

test.each([
  { size: 320, threeDEffect: 'off', position: 'outside' },
  { size: 320, threeDEffect: 'on', position: 'outside' },
  { size: 220, threeDEffect: 'off', position: 'outside' },
  { size: 320, threeDEffect: 'off', position: 'inside' },
])('no large slice is without its name and share: $size, 3D $threeDEffect, $position', (options) => {
  const { size, threeDEffect, position } = options;
  const sliceLabel = { textType: 'textAndPercent', position };
  const chart = draw([1], { styleDefaults: { threeDEffect, sliceLabel } }, size, size);
  const shares = { Germany: 40, France: 25, Italy: 20, Spain: 15 };
  chart.render({
    series: Object.entries(shares).map(([name, share]) => ({ id: name, name, data: [share] })),
  });
  const slices = getPie(chart).__getSlices();
  const labels = slices.map((slice) => slice.getSliceLabel()?.getTextString().replace(/\s/g, ''));
  expect(labels).toEqual(Object.entries(shares).map(([name, share]) => `${name},${share}.00%`));
});

test('a label in a slice is black or white and has room there', () => {
  const options = {
    styleDefaults: { sliceLabel: { position: 'inside' }, colors: ['#003366', '#ffcc33', '#000'] },
  };
  const [dark] = getPie(draw([50, 50, 1], options)).__getSlices();
  const labels = () =>
    [...document.querySelectorAll('text')].map((line) => [line.textContent, getComputedStyle(line).fill]);
  const black = ['49.50%', 'rgb(0, 0, 0)'];
  const white = ['49.50%', 'rgb(255, 255, 255)'];
  expect(labels()).toEqual([white, black]);
  // On Android the slice is white then.
  const { DEFAULT_SEL_TYPE, SEL_TYPE_STROKE_NO_FILTERS } = HyvSelectionEffectUtils;
  HyvSelectionEffectUtils.DEFAULT_SEL_TYPE = SEL_TYPE_STROKE_NO_FILTERS;
  onTestFinished(() => {
    HyvSelectionEffectUtils.DEFAULT_SEL_TYPE = DEFAULT_SEL_TYPE;
  });
  dark.setSelected(true);
  expect(labels()).toEqual([black, black]);
  dark.setSelected(false);
  expect(labels()).toEqual([white, black]);
});

test('labels tell the share in five characters, or what the options ask for', () => {
  expect(getLabels(draw([29, 71]))).toEqual(['29.00%', '71.00%']);
  expect(getLabels(draw([1, 2]))).toEqual(['33.33%', '66.66%']);
  expect(getLabels(draw([1, 1e9]))).toEqual(['0.000%', '99.99%']);
  expect(getLabels(draw([7]))).toEqual(['100.0%']);
  const getLabel = (sliceLabel: object) => getLabels(draw([1, 3], { styleDefaults: { sliceLabel } }))[0];
  expect(getLabel({ textType: 'text' })).toBe('S0');
  expect(getLabel({ textType: 'value' })).toBe('1');
  expect(getLabel({ textType: 'textAndPercent' })).toBe('S0, 25.00%');
  const converter = { getAsString: (value: number) => `<${value}>`, getAsObject: Number };
  expect(getLabel({ converter })).toBe('<0.25>');
  expect(getLabel({ converter: { ...converter, getAsObject: null } })).toBe('25.00%');
  expect(getLabel({ position: 'none' })).toBeNull();
});

test('slices follow clockwise from the top, and the front of a tilted pie is painted last', () => {
  const pie = getPie(draw([1, 1, 2]));
  const angles = pie.__getSlices().map((slice) => [slice.getAngleStart(), slice.getAngleExtent()]);
  expect(angles).toEqual([
    [0, 90],
    [270, 90],
    [90, 180],
  ]);
  const shapes = getPie(draw([1, 1, 1, 1, 1], { styleDefaults: { threeDEffect: 'on' } }));
  const order = shapes.__getSlices().map((slice) => {
    return shapes.__getShapesContainer().getChildIndex(slice.getTopSurface()[0]);
  });
  expect(Math.max(...order)).toBe(order[2]);
});

test('small series share a slice, which the user hides, shows and selects as one', () => {
  const options = { otherThreshold: 0.1, dataSelection: 'multiple', hideAndShowBehavior: 'withRescale' };
  const chart = draw([30, 50, 15, 3, 2], { chart: { ...options, sorting: 'on' } });
  const getTexts = () =>
    getPie(chart)
      .__getSlices()
      .map((slice) => slice.getSliceInfo().getText());
  expect(getTexts()).toEqual(['S1', 'S0', 'S2', 'Other']);
  expect(_getLegendData(chart).sections[0].items?.map(({ text }) => text)).toEqual(getTexts());

  chart.getEventManager().ProcessSelectionEventHelper(getPie(chart).__getSlices()[3]);
  const selected = (events[0] as HyvSelectionEvent).getSelection();
  expect(selected).toMatchObject([{ series: 'S3' }, { series: 'S4' }]);
  chart.render(null, 280, 200);
  expect(
    getPie(chart)
      .__getSlices()
      .map((slice) => slice.isSelected()),
  ).toEqual([false, false, false, true]);

  chart.processEvent(new HyvHideShowCategoryEvent('hideCategory', '_hyvOther'));
  expect(getTexts()).toEqual(['S1', 'S0', 'S2']);
  chart.processEvent(new HyvHideShowCategoryEvent('showCategory', '_hyvOther'));
  expect(getTexts()).toHaveLength(4);
});

test('a slice is selected by the id of its item, whichever has its name by now, and else by its name', () => {
  const chart = draw([], { chart: { dataSelection: 'multiple' } });
  const series = ['Bob', 'Ann', 'Cat'].map((name, id) => ({ name, data: [{ id: String(id), y: 1 }] }));
  const selection = [
    { id: '0', series: 'Ann', group: '' },
    { id: 'gone', series: 'Cat', group: '' },
  ];
  chart.render({ series, groups: [''], selection }, 300, 200);
  const ids = chart.getSelectionHandler()?.getSelectedIds();
  expect(ids).toMatchObject([{ series: 'Bob' }, { series: 'Cat' }]);
});

test('a selected slice rises above the others, and an exploded one moves no farther than the frame allows', () => {
  const pie = getPie(draw([1, 2, 3]));
  const [first, second] = pie.__getSlices();
  const getPlace = (slice: typeof first) =>
    pie.__getShapesContainer().getChildIndex(slice.getTopSurface()[0]);
  first.setSelected(true);
  second.showHoverEffect();
  expect(getPlace(second)).toBeGreaterThan(getPlace(first));
  second.hideHoverEffect();
  expect(getPlace(second)).toBeLessThan(getPlace(first));
  second.explodeSlice(100);
  const { w, h } = pie.__getFrame();
  const distance = Math.hypot(second.__getExplodeOffsetX(), second.__getExplodeOffsetY());
  expect(distance).toBeCloseTo(0.047 * Math.min(w, h));
});

test('a slice has the value that an outside function answers for it', () => {
  type Info = HyvSliceInfo & { Init(): void };
  const Own = function (this: Info) {
    this.Init();
  } as unknown as new () => Info;
  HyvObj.createSubclass(Own, HyvSliceInfo, 'Own');
  Own.prototype.getValue = () => 3;
  const pie = getPie(draw([1]));
  const own = pie.addSliceInfo(new Own());
  pie.render();
  expect([own.getAngleExtent(), own.getExplode()]).toEqual([270, 0]);
});

test('an outside function says where a slice stands, also without labels', () => {
  const pie = getPie(draw([1, 3], { styleDefaults: { sliceLabel: { position: 'none' } } }));
  const [slice] = pie.__getSlices();
  slice.explodeSlice = () => slice.getTopSurface()[0].setTranslateX(7);
  pie.render();
  expect(slice.getTopSurface()[0].getTranslateX()).toBe(7);
});

test('a surface that is drawn anew stands where its slice is, and answers for it', () => {
  const pie = getPie(draw([1, 3], { styleDefaults: { threeDEffect: 'on' } }));
  const [slice] = pie.__getSlices();
  slice.explodeSlice(10);
  const { createCrust, createLeftSide, createRightSide, createTopSurface } = HyvPieSlice;
  for (const create of [createTopSurface, createLeftSide, createRightSide, createCrust]) {
    const [shape] = create(slice, new HyvSolidFill('red'));
    expect(shape.getTranslateX()).toBe(slice.__getExplodeOffsetX());
    expect(pie.__getEventManager().GetLogicalObject(shape)).toBe(slice);
  }
});

test('on a canvas, where nothing moves, a pie has its labels at once', () => {
  const context = createCanvasDrawing();
  const chart = HyvChart.newInstance(context, null, null, {
    chart: { type: 'pie', animationOnDisplay: 'auto' },
  });
  context.getStage().addChild(chart);
  chart.render(createData([1, 2]), 300, 230);
  const labels = getPie(chart)
    .__getSlices()
    .map((slice) => slice.getSliceLabel());
  expect(labels.map((label) => label?.getAlpha())).toEqual([1, 1]);
});

test('odd values and sizes leave no broken number in the drawing', () => {
  for (const threeDEffect of ['on', 'off']) {
    for (const values of [[0, -1], [null], ['3', '4'], [1e15, 1e-9, 2]]) {
      draw(values, { styleDefaults: { threeDEffect } }, 400, 20);
      draw(values, { styleDefaults: { threeDEffect } }, 0, 0);
      draw(values, { styleDefaults: { threeDEffect } });
    }
  }
  expect(document.body.innerHTML).not.toMatch(/NaN|Infinity|undefined|(width|height)="-/);
});

test('after a change of data the pie is the same as one that is drawn afresh', async () => {
  const options = { chart: { animationOnDataChange: 'auto' }, styleDefaults: { animationDuration: 150 } };
  const chart = draw([1, 2, 3, 4], options);
  const data = createData([4, 0, 2, 5, 1]);
  chart.render(data);
  expect(getPie(chart).__getSlices()).toHaveLength(5);
  await expect.poll(() => getPie(chart).__getSlices().length).toBe(4);
  const read = (root: Element | null) =>
    [...(root?.querySelectorAll('path, text') ?? [])].map(
      (element) => `${element.getAttribute('d')} ${element.textContent}`,
    );
  const changed = read(document.querySelector('svg'));
  document.body.replaceChildren();
  draw([4, 0, 2, 5, 1], options);
  expect(changed).toEqual(read(document.querySelector('svg')));
});
