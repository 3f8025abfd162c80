/*
 * Checks the scrolling of a legend by finger, by button and by category, with one set of sizes for
 * nearly all tests. Each end of the window gives up 16 for its button, which leaves 68 for the
 * rows. They start at 16, and 300 of rows can move up to 16 - 300 + 68 = -216. The expected places
 * below come from these numbers and a row height of 15.
 */
import { expect, it, vi } from 'vitest';
import {
  HyvCategoryRolloverEvent,
  HyvContainer,
  HyvEventManager,
  HyvRect,
  HyvRectangle,
  HyvSolidFill,
} from '../..';
import { createBars, useFakeTime } from '../touches.fixture';
import { HyvHandle, HyvScrollableLegend } from '.';

useFakeTime();

/** 20 rows, 15 high, with words at their start, in a window from 100 to 200. An axis is made after the legend. */
function createLegend() {
  const { context, root, hand } = createBars();
  const legend = new HyvContainer(context, 'legend');
  const handle = new HyvHandle(context, 'rows', null, new HyvRectangle(0, 100, 100, 100), 'legend_0');
  const scrollable = new HyvScrollableLegend(context, 0, 100, 100, 100, 300, handle, 20);
  legend.addChild(handle);
  legend.addChild(scrollable);
  // Comes after the legend's constructor, which sets the clip rectangle that is drawn here.
  handle.render();
  for (let i = 0; i < 20; i++) {
    const row = new HyvRect(context, 0, 100 + i * 15, 40, 15);
    row.setFill(new HyvSolidFill(i % 2 ? 'white' : 'silver'));
    handle.addChild(row);
    // Row 5 stands for no item, so the rows after it are right only because their place is passed
    // along.
    if (i !== 5) {
      scrollable.__registerObject({ getCategories: () => [`row ${i}`] }, i);
    }
  }
  root.addChild(legend);
  const manager = new HyvEventManager(context);
  manager.addListeners(legend);
  const axis = new HyvContainer(context);
  root.addChild(axis);
  new HyvEventManager(context).addListeners(axis);
  return { hand, handle, manager, scrollable };
}

it('rows follow a finger, and stay within their ends', () => {
  const { hand, handle } = createLegend();
  hand.down(50, 170);
  hand.move(50, 150);
  vi.advanceTimersByTime(300);
  hand.move(50, 120);
  // From 170 to 120 the finger has gone up by 50 in two moves, and the rows with it.
  expect(handle.getY()).toBe(16 - 50);
  hand.move(50, 180);
  // Going down by 60 would put the rows at 26, so they stop at their start.
  expect(handle.getY()).toBe(16);
  hand.move(50, -200);
  expect(handle.getY()).toBe(-216);
  hand.up();
  vi.runAllTimers();
});

it('a legend may wait for its rows', () => {
  const legend = new HyvScrollableLegend(createBars().context, 0, 0, 100, 100, 300, null, 20);
  legend.processClickBottomScroller();
  // One row down puts the rows at 1, below their start of 16, so the upper button has work to do.
  expect(legend.isTopScrollerDisabled()).toBe(false);
});

it('rows at their end leave the finger to the page, unless it has moved them', () => {
  const { hand } = createLegend();
  const prevented: boolean[] = [];
  document.body.addEventListener('touchmove', (event) => prevented.push(event.defaultPrevented));
  hand.down(50, 150);
  hand.move(50, 180);
  hand.up();
  hand.down(50, 180);
  hand.move(50, 170);
  hand.move(50, 190);
  hand.move(50, 195);
  hand.up();
  // The first gesture pulls down rows that are at their start and moves nothing. The second moves
  // them up and back again, so even its last move, which finds them at their start, is kept from
  // the page.
  expect(prevented).toEqual([false, true, true, true]);
  vi.runAllTimers();
});

it('a tap on a button moves the rows by one', () => {
  const { hand, handle } = createLegend();
  const places = [192, 192, 108].map((y) => {
    hand.tap(50, y);
    vi.runAllTimers();
    return handle.getY();
  });
  // The lower button covers 186 to 196 and the upper one 104 to 114, so two steps of 15 go down
  // and one comes back.
  expect(places).toEqual([1, -14, 1]);
});

it('a held button scrolls faster and faster, until it is released or the legend goes', () => {
  const { hand, handle, manager } = createLegend();
  const release = [() => hand.up(), () => manager.destroy()];
  for (const end of release) {
    const start = handle.getY();
    hand.down(50, 192);
    vi.advanceTimersByTime(50);
    // The first tick moves by 7 * 0.05 = 0.35.
    expect(start - handle.getY()).toBeCloseTo(0.35);
    vi.advanceTimersByTime(450);
    // Ten ticks add up to 0.35 * 55 = 19.25, more than a row, so letting go adds no step for a
    // tap.
    expect(start - handle.getY()).toBeGreaterThan(15);
    end();
    vi.advanceTimersByTime(1);
    const stopped = handle.getY();
    vi.advanceTimersByTime(500);
    expect(handle.getY()).toBe(stopped);
  }
  // The second round ends without lifting the finger, so destroying the manager alone has to stop
  // the timer.
  expect(vi.getTimerCount()).toBe(0);
});

it('the row of a category comes into sight', () => {
  const { handle, scrollable } = createLegend();
  const show = (name: string) => {
    scrollable.processCategoryRollover(new HyvCategoryRolloverEvent('categoryRollOver', name));
    return handle.getY();
  };
  const rows = ['row 2', 'row 19', 'row 18', 'row 5', 'row 6', 'row 0'].map(show);
  // Row 2 is in sight already. Row 19 needs 285 + 15 - 68 = 232, which also shows row 18; row 5
  // has no item, and rows 6 and 0 come to the top.
  expect(rows).toEqual([16, -216, -216, -216, 16 - 90, 16]);
  expect([scrollable.isTopScrollerDisabled(), scrollable.isBottomScrollerDisabled()]).toEqual([true, false]);
});
