/*
 * Drives scrollbars, a gripper and scrollable containers in a drawing from `createBars` and checks
 * thumb places, events, sizes and offsets. The `hand` presses, moves and lifts at given
 * coordinates. Many expected numbers follow from the 15 pixels before the scroll area of a
 * scrollbar, and from 14 + 2 pixels for a scrollbar and its gap beside the content.
 */
import { expect, it, vi } from 'vitest';
import { HyvPoint, HyvRect, HyvSolidFill } from '../..';
import { createBars, useFakeTime } from '../../interaction/touches.fixture';
import { HyvScrollableContainer, HyvScrollbar, type HyvScrollbarEvent, HyvScrollbarGripper } from '..';

// A held arrow repeats by timers, which the first test advances itself.
useFakeTime();

it('a scrollbar tells how its thumb moves by arrows, track and fingers', () => {
  const { context, root, hand } = createBars();
  const bar = new HyvScrollbar(context, 300, 0, 20, 200, false);
  const moves: (number | undefined)[] = [];
  let stops = 0;
  bar.addEventListener('scrollbarMove', (event) => moves.push((event as HyvScrollbarEvent).getMovedDelta()));
  bar.addEventListener('scrollbarMoveComplete', () => stops++);
  root.addChild(bar);
  expect([bar.getThumbStart(), bar.getThumbLength()]).toEqual([15, 170]);
  bar.setLogicalThumbStartAndLength(0, 50);
  // 10 percent of the track of 170, hence the 17 below.
  bar.move(10, true);
  hand.down(310, 190);
  // Three steps of 10 in this half second take the thumb from 17 to 47.
  vi.advanceTimersByTime(500);
  hand.up();
  expect([moves, stops]).toEqual([[17, 10, 10, 10], 1]);
  // Moves by the thumb's length of 50, from 47 to 97.
  bar.processBackgroundClick(new HyvPoint(310, 180));
  // On a line of the grip.
  hand.down(310, 132);
  // The finger goes up by 100, but the thumb has just 97 to the start.
  hand.move(310, 32);
  hand.up();
  expect(moves.slice(4)).toEqual([50, -97]);
  expect([bar.getLogicalThumbStart(), stops]).toEqual([0, 3]);
});

it('a gripper makes the thumb longer, and a click on it nothing', () => {
  const { context, root } = createBars();
  const bar = new HyvScrollbar(context, 0, 0, 300, 20, true, true);
  const told: string[] = [];
  for (const type of ['scrollbarResize', 'scrollbarResizeComplete']) {
    bar.addEventListener(type, () => told.push(type));
  }
  root.addChild(bar);
  bar.setLogicalThumbStartAndLength(100, 100);
  const gripper = new HyvScrollbarGripper(bar.getScrollbarThumb(), HyvScrollbarGripper.TYPE_LEFT);
  expect([gripper.getWidth(), gripper.getHeight()]).toEqual([8, 20]);
  const at = (clientX: number) => new MouseEvent('mousemove', { clientX, clientY: 10 });
  bar.handleGripDragStart(gripper, at(120));
  // Ended where it began, this drag reports no `scrollbarResizeComplete`.
  bar.handleGripDragEnd(gripper, at(120));
  expect(told).toEqual(['scrollbarResize']);
  // 30 to the left of the start at 120: the left end goes from 100 to 70 and the length from 100
  // to 130, so the right end stays at 200.
  bar.handleGripDragMove(gripper, at(90));
  bar.handleGripDragEnd(gripper, at(90));
  expect([bar.getLogicalThumbStart(), bar.getThumbLength(), told.length]).toEqual([70, 130, 3]);
});

it('a container scrolls what does not fit, and stays where it was when its content changes', () => {
  const { context, root } = createBars();
  const container = new HyvScrollableContainer(context, 0, 0, 200, 100, 2, 'box');
  root.addChild(container);
  const content = new HyvRect(context, 0, 0, 150, 90);
  content.setFill(new HyvSolidFill('red'));
  const measure = (width: number, height: number) => {
    content.setWidth(width);
    content.setHeight(height);
    // Adding the child again makes the container measure its new size.
    container.addChild(content);
    const { w, h } = container.getDimensions();
    return [container.hasHorizontalScrollbar(), container.hasVerticalScrollbar(), w, h];
  };
  expect(measure(150, 90)).toEqual([false, false, 150, 90]);
  // 190 exceeds the 184 left beside a scrollbar, while 60 stays within 84, so the height is 60 +
  // 16 = 76.
  expect(measure(190, 60)).toEqual([true, false, 200, 76]);
  expect(measure(190, 90)).toEqual([true, true, 200, 100]);
  expect(measure(150, 300)).toEqual([false, true, 166, 100]);
  container.setVerticalThumbPosition(20);
  const pane = content.getParent();
  // 200 pixels are out of sight, and the thumb has 40 of its 70 to go.
  expect(pane?.getTranslateY()).toBe(-100);
  // Lies within the present content, but `refresh` still builds a new scrollbar, which must take
  // up the old thumb place.
  container.addChild(new HyvRect(context, 0, 0, 10, 10));
  expect([container.getVerticalThumbPosition(), pane?.getTranslateY()]).toEqual([20, -100]);
  expect([measure(150, 90), pane?.getTranslateY()]).toEqual([[false, false, 150, 90], 0]);
});

it.each([60, 31, 10])('a container of %i pixels scrolls to its end', (size) => {
  const { context, root } = createBars();
  const containers = [0, 1].map(() => new HyvScrollableContainer(context, 0, 0, 300, size, 2));
  const content = new HyvRect(context, 0, 40, 50, 160);
  content.setFill(new HyvSolidFill('red'));
  for (const container of containers) {
    root.addChild(container);
    container.addChild(content);
  }
  // Asks for more than the thumb's way, so it stops at the end. The content reaches from 40 to
  // 200, and at a size of 60 its offset is 60 - 200 = -140.
  containers[1].setVerticalThumbPosition(size);
  expect(content.getParent()?.getTranslateY()).toBeCloseTo(size - 200);
  expect(containers[0].getId()).not.toBe(containers[1].getId());
});

it('a scrollbar in a drawing without an event manager follows a finger', () => {
  const { context, root, manager, hand } = createBars();
  manager.removeListeners(root);
  const bar = new HyvScrollbar(context, 300, 0, 20, 200, false);
  root.addChild(bar);
  bar.setLogicalThumbStartAndLength(0, 50);
  // The thumb spans 15 to 65 here, so the finger lands on it and takes it along by 30.
  hand.down(310, 30);
  hand.move(310, 60);
  hand.up();
  expect(bar.getLogicalThumbStart()).toBe(30);
});
