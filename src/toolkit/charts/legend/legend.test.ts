import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import {
  HyvAgent,
  HyvCategoryRolloverEvent,
  type HyvHideShowCategoryEvent,
  HyvMarker,
  HyvObj,
  HyvPoint,
  type HyvRectangle,
  HyvText,
} from '../../../toolkit';
import { HyvChart } from '../../charts';
import type { HyvBaseComponentEvent } from '../../interaction/events/component-event';
import { HyvHandle, HyvScrollableLegend } from '../../interaction/scrolling';
import { Hand } from '../../interaction/touches.fixture';
import { createDrawing } from '../../svg/drawing.fixture';
import { HyvLegend } from '.';
import type { LegendData, LegendItem, LegendSection } from './records';
import { shareSpace } from './share-space';

const hand = new Hand();
const names = ['North America', 'Europe', 'Asia', 'South America and the Caribbean', 'Africa', 'Oceania'];

beforeEach(() => {
  document.body.replaceChildren();
  document.body.style.margin = '0';
  HyvObj.owner = { HyvHandle, HyvScrollableLegend };
});

afterEach(() => {
  vi.restoreAllMocks();
  document.documentElement.removeAttribute('dir');
  HyvObj.owner = undefined;
});

function createItems(count: number, item: LegendItem = {}): LegendItem[] {
  return Array.from({ length: count }, (_, i) => ({
    id: `s${i}`,
    text: names[i % 6],
    color: '#ff0000',
    ...item,
  }));
}

function drawLegend(options: object, data: LegendData, maxWidth: number, maxHeight: number) {
  const events: HyvBaseComponentEvent[] = [];
  const context = createDrawing('legend', 800, 600);
  const legend = HyvLegend.newInstance(context, (event) => events.push(event), null, options);
  context.getStage().addChild(legend);
  const size = legend.getPreferredSize(data, maxWidth, maxHeight);
  expect(legend.getNumChildren()).toBe(0);
  legend.render(data, size.width, size.height);
  return { legend, size, events };
}

function getParts<Part>(legend: HyvLegend, type: abstract new (...args: never[]) => Part): Part[] {
  const parts: Part[] = [];
  const iterator = legend.getIterator(true);
  for (let part = iterator.getNext(); part; part = iterator.getNext()) {
    if (part instanceof type) {
      parts.push(part);
    }
  }
  return parts;
}

function getBox(part: { getDimensions(): HyvRectangle | null }): HyvRectangle {
  return part.getDimensions() as HyvRectangle;
}

test('an empty legend takes its outer gaps and draws nothing', () => {
  const { legend, size } = drawLegend({ backgroundColor: '#ffffff' }, {}, 300, 100);
  expect(size).toEqual({ width: 6, height: 6 });
  expect(legend.getNumChildren()).toBe(0);
  legend.setOptions({ layout: { gapRatio: 0.5 } });
  expect(legend.getPreferredSize(null, 300, 100)).toEqual({ width: 4, height: 4 });
});

test.each([
  [[40, 100, 200], 300, [40, 100, 160]],
  [[50, 150, 150], 300, [50, 125, 125]],
  [[10, 20], 300, [10, 20]],
  [[], 300, []],
])('sections that need %j share a height of %i', (needs, space, shares) => {
  expect(shareSpace(needs, space)).toEqual(shares);
});

const layouts: [string, object, LegendSection[], number, number][] = [
  ['a row', {}, [{ items: createItems(3) }], 360, 60],
  ['columns', {}, [{ items: createItems(6) }], 460, 60],
  [
    'sections of different widths',
    {},
    [{ items: createItems(1, { text: names[3] }) }, { items: createItems(2) }],
    390,
    60,
  ],
  [
    'a section beside one that leaves room',
    {},
    [{ items: createItems(6) }, { items: [{ text: 'Target of the year' }] }],
    390,
    120,
  ],
  [
    'headings',
    {},
    [
      { title: 'Heading', sections: [{ title: 'First', items: createItems(1) }, { items: createItems(2) }] },
      { items: createItems(1) },
    ],
    500,
    100,
  ],
  [
    'titles that are wider than their items',
    {},
    [
      { title: 'A long title', items: createItems(1, { text: 'A' }) },
      { title: 'Another one', items: createItems(1) },
    ],
    300,
    60,
  ],
  [
    'a column',
    { orientation: 'vertical' },
    [{ title: 'One', items: createItems(6) }, { items: createItems(2) }],
    300,
    200,
  ],
  ['two columns', { orientation: 'vertical' }, [{ items: createItems(6) }], 460, 70],
];

test.each(layouts)(
  '%s: every label is whole, beside its sample and inside',
  (_, options, sections, width, height) => {
    for (const dir of ['ltr', 'rtl']) {
      document.documentElement.dir = dir;
      const { legend, size } = drawLegend(options, { title: 'Regions', sections }, width, height);
      const texts = getParts(legend, HyvText);
      expect(texts.filter((text) => text.isTruncated()).map((text) => text.getText())).toEqual([]);
      const boxes = texts.map(getBox);
      boxes.forEach((box, i) => {
        expect(box.x).toBeGreaterThanOrEqual(2.5);
        expect(box.x + box.w).toBeLessThanOrEqual(size.width - 2.5);
        expect(box.y + box.h).toBeLessThanOrEqual(size.height - 2);
        const meets = boxes.slice(i + 1).some((other) => {
          return Math.abs(other.y - box.y) < 5 && other.x < box.x + box.w && box.x < other.x + other.w;
        });
        expect(meets).toBe(false);
      });
      for (const peer of legend.__getObjects()) {
        const [sample, label] = peer.getDisplayables().map(getBox);
        const gap = dir === 'rtl' ? sample.x - (label.x + label.w) : label.x - (sample.x + sample.w);
        expect(gap).toBeCloseTo(5, 0);
      }
    }
  },
);

test('labels share the room of a row, and those that are shortened tell their text', () => {
  const data = { sections: [{ items: createItems(12) }] };
  const { legend, size } = drawLegend({}, data, 300, 30);
  expect(size.width).toBeLessThanOrEqual(306);
  expect(size.height).toBeLessThanOrEqual(36);
  const peers = legend.__getObjects();
  expect(peers.map((peer) => peer.getTooltip() ?? null)).toContain(names[3]);
  for (const peer of peers) {
    const label = getParts(legend, HyvText).find((text) => text === peer.getDisplayables()[1]);
    const isWhole = !!label && !label.isTruncated();
    expect(peer.getTooltip() ?? null).toBe(isWhole ? null : peer.getData().text);
  }
});

test('a low legend lists its first row rather than its title', () => {
  const data = { title: 'Regions', sections: [{ items: createItems(2) }] };
  const getTexts = (height: number) =>
    getParts(drawLegend({}, data, 600, height).legend, HyvText).map((text) => text.getTextString());
  expect([getTexts(20), getTexts(60)]).toEqual([names.slice(0, 2), ['Regions', ...names.slice(0, 2)]]);
});

test('rows that do not fit scroll below their title, and a series that is rolled over comes into view', () => {
  const options = { orientation: 'vertical', scrolling: 'asNeeded', rolloverBehavior: 'none' };
  const sections = [
    { title: 'Scrolls', items: createItems(20) },
    { title: 'After', items: createItems(1) },
  ];
  const { legend, size, events } = drawLegend(options, { sections }, 120, 200);
  const [viewport, ...others] = getParts(legend, HyvScrollableLegend);
  expect(others).toEqual([]);
  const [title, after] = ['Scrolls', 'After'].map((text) =>
    getBox(getParts(legend, HyvText).find((part) => part.getText() === text) as HyvText),
  );
  expect(viewport.getY()).toBeGreaterThanOrEqual(title.y + title.h);
  expect(viewport.getY() + viewport.getHeight()).toBeLessThanOrEqual(after.y);
  expect(after.y + after.h).toBeLessThan(size.height);

  legend.processEvent(new HyvCategoryRolloverEvent('categoryRollOver', 's19'), {});
  expect(viewport.isBottomScrollerDisabled()).toBe(true);
  const last = legend.__getObjects()[19].getDisplayables()[0];
  const bottom = (last.getParent()?.getTranslateY() ?? 0) + getBox(last).y + getBox(last).h;
  // Below the rows stands a button of 10 pixels with its margins.
  expect(viewport.getY() + viewport.getHeight() - bottom).toBeCloseTo(17.5, 0);
  expect(events).toEqual([]);
  expect(
    getParts(
      drawLegend({ ...options, scrolling: 'off' }, { sections }, 120, 200).legend,
      HyvScrollableLegend,
    ),
  ).toEqual([]);
});

async function tap(x: number, y: number): Promise<void> {
  hand.tap(x, y);
  await new Promise((resolve) => setTimeout(resolve, 20));
}

test('a tap on an item hides its series, and the next one shows it again', async () => {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  const data = {
    sections: [{ items: [...createItems(1, { id: 0 }), { text: 'Target', color: '#00ff00' }] }],
  };
  const { legend, events } = drawLegend({ hideAndShowBehavior: 'withoutRescale' }, data, 300, 100);
  const [marker] = getParts(legend, HyvMarker);
  await tap(8, 9);
  expect(marker.isHollow()).toBe(true);
  await tap(30, 9);
  expect(marker.isHollow()).toBe(false);
  // An item that stands for no series.
  await tap(110, 9);
  const heard = events.map((event) => [event.getType(), (event as HyvHideShowCategoryEvent).getCategory()]);
  expect(heard).toEqual([
    ['hideCategory', 0],
    ['showCategory', 0],
  ]);
  expect(data.sections[0].items[0].visibility).toBeUndefined();
  legend.setOptions({});
  await tap(8, 9);
  expect(events).toHaveLength(2);
});

test('a tap on a label counts where the browser takes it for one beside the next sample', async () => {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  const data = { sections: [{ items: createItems(2) }] };
  const { legend, events } = drawLegend({ hideAndShowBehavior: 'withRescale' }, data, 300, 100);
  const [, label] = legend.__getObjects()[0].getDisplayables();
  const { x, y, w } = getBox(label);
  const gap = document.elementFromPoint(x + w + 2, y + 5);
  vi.spyOn(document, 'elementFromPoint').mockReturnValueOnce(gap);
  await tap(x + w - 2, y + 5);
  expect(events.map((event) => (event as HyvHideShowCategoryEvent).getCategory())).toEqual(['s0']);
});

test('a legend without a chart dims what the finger does not rest on', async () => {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  const data = { sections: [{ items: createItems(2) }] };
  const { legend } = drawLegend({ rolloverBehavior: 'dim' }, data, 300, 100);
  const markers = getParts(legend, HyvMarker);
  hand.down(8, 9);
  await expect.poll(() => markers.map((marker) => marker.getAlpha())).toEqual([1, 0.35]);
  hand.up();
  await expect.poll(() => markers.map((marker) => marker.getAlpha())).toEqual([1, 1]);
});

test('a finger drags rows that scroll, and a tap on one hides its series', async () => {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  const options = { orientation: 'vertical', scrolling: 'asNeeded', hideAndShowBehavior: 'withRescale' };
  const { legend, events } = drawLegend(options, { sections: [{ items: createItems(20) }] }, 120, 150);
  const rows = legend.__getObjects()[0].getDisplayables()[0].getParent();
  const top = rows?.getTranslateY() ?? 0;
  hand.down(30, 100);
  hand.move(30, 80);
  hand.move(30, 60);
  hand.up();
  await new Promise((resolve) => setTimeout(resolve, 20));
  expect(rows?.getTranslateY()).toBe(top - 40);
  expect(events).toEqual([]);
  const { x, y } = legend
    .__getObjects()[5]
    .getDisplayables()[0]
    .localToStage(new HyvPoint(8, 5 * 13 + 9));
  await tap(x, y);
  expect(events.map((event) => (event as HyvHideShowCategoryEvent).getCategory())).toEqual(['s5']);
});

test('a tap in the legend of a chart hides a series and leaves the selection', async () => {
  vi.spyOn(HyvAgent.getAgent(), 'isTouchDevice').mockReturnValue(true);
  HyvObj.owner = { HyvLegend };
  const context = createDrawing('chart', 400, 300);
  const heard: string[] = [];
  const chart = HyvChart.newInstance(context, (event) => heard.push(event.getType()), null, {
    chart: { type: 'bar', dataSelection: 'multiple', hideAndShowBehavior: 'withRescale' },
    legend: { position: 'bottom' },
  });
  context.getStage().addChild(chart);
  chart.render(
    {
      groups: ['G'],
      series: ['A', 'B'].map((id) => ({ id, name: id, data: [5] })),
      selection: [{ series: 'A', group: 'G' }],
    },
    400,
    300,
  );
  const isHidden = () => chart.getData().series?.map((series) => series?.visibility === 'hidden');
  const tapItem = async (index: number) => {
    const sample = (chart.legend as unknown as HyvLegend).__getObjects()[index].getDisplayables()[0];
    const { x, y } = sample.localToStage(getBox(sample).getCenter());
    await tap(x, y);
  };
  await tapItem(1);
  expect(isHidden()).toEqual([false, true]);
  await tapItem(1);
  expect(isHidden()).toEqual([false, false]);
  // As keys and screen readers press, long after the finger.
  const click = new MouseEvent('click', { bubbles: true, cancelable: true });
  Object.defineProperty(click, 'timeStamp', { value: click.timeStamp + 1000 });
  document.querySelector('[aria-label=B]')?.dispatchEvent(click);
  const buttons = [...document.querySelectorAll('[role=button]')].map(
    (button) => `${button.getAttribute('aria-label')?.slice(0, 9)} ${button.getAttribute('aria-pressed')}`,
  );
  expect(buttons).toEqual(['A true', 'B false', 'Series: A true']);
  expect(chart.getSelectionHandler()?.getSelectedCount()).toBe(1);
  expect(heard).toEqual([]);
  // What still waits for the context to go would hold the chart.
  chart.getEventManager().destroy();
  expect(Reflect.get(context, '__releases').size).toBeGreaterThan(0);
  chart.destroy();
  expect(Reflect.get(context, '__releases').size).toBe(0);
});
