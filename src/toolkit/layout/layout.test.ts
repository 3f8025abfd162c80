/*
 * Checks how an object takes room at the edge of a space, how it aligns within one, and on which
 * side of its place a text stays in both reading directions.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { HyvContainer, HyvLayoutUtils, HyvRectangle, HyvText } from '..';
import { createCanvasDrawing } from '../canvas/drawing.fixture';
import { createDrawing } from '../svg/drawing.fixture';

// The direction is set on the document element, which outlives a test, so "rtl" would leak into
// the next one.
afterEach(() => document.documentElement.removeAttribute('dir'));

// With a width of 20, "top" puts x at 50 - 10 = 40 and takes 10 + 5 = 15 off the height. With a
// width of 0 the gap is dropped, but the height of 10 is still taken.
it.each([
  ['top', 20, [40, 0], [0, 15, 100, 35]],
  ['bottom', 20, [40, 40], [0, 0, 100, 35]],
  ['left', 20, [0, 20], [25, 0, 75, 50]],
  ['right', 20, [80, 20], [0, 0, 75, 50]],
  ['top', 0, [50, 0], [0, 10, 100, 40]],
  ['none', 20, [0, 0], [0, 0, 100, 50]],
])('takes room away at the %s for a width of %i', (edge, width, place, rest) => {
  const object = new HyvContainer(createDrawing());
  const space = new HyvRectangle(0, 0, 100, 50);
  HyvLayoutUtils.position(space, edge, object, width, 10, 5);
  expect([object.getTranslateX(), object.getTranslateY()]).toEqual(place);
  expect(space).toEqual(HyvRectangle.create(rest));
});

it('aligns by the reading direction', () => {
  const space = new HyvRectangle(10, 0, 100, 50);
  const align = (sides: string[]) =>
    sides.map((side) => {
      const setX = vi.fn();
      HyvLayoutUtils.align(space, side, { setX }, 20);
      // Undefined when setX wasn't called, as for the unknown side "other".
      return setX.mock.calls[0]?.[0];
    });
  const sides = ['left', 'center', 'right', 'start', 'end', 'other'];
  expect(align(sides)).toEqual([10, 50, 90, 10, 90, undefined]);
  document.documentElement.dir = 'rtl';
  // Only "start" and "end" swap; the other sides ignore the direction.
  expect(align(sides)).toEqual([10, 50, 90, 90, 10, undefined]);
});

it.each([
  ['in SVG', createDrawing],
  ['on a canvas', createCanvasDrawing],
])('%s a text stays on its side of its place, whichever way the page reads', (_, create) => {
  const context = create();
  for (const dir of ['ltr', 'rtl']) {
    document.documentElement.dir = dir;
    const text = new HyvText(context, 'text', 100, 50);
    context.getStage().addChild(text);
    HyvLayoutUtils.alignTextStart(text);
    expect(text.getDimensions()?.x).toBe(100);
    HyvLayoutUtils.alignTextEnd(text);
    expect(text.getDimensions()?.getCenter().x).toBeLessThan(100);
  }
});
