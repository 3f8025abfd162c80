/*
 * Checks that shapes return what was set, whichever form the value was given in.
 */
import { expect, it } from 'vitest';
import { HyvCircle, HyvOval, HyvPath, HyvRect, HyvRectangle } from '..';
import { createDrawing } from '../svg/drawing.fixture';

it('keeps the two forms of an outline alike', () => {
  const path = new HyvPath(createDrawing(), ['M', 0, 0, 'L', 10, 5]);
  expect(path.getCmds()).toBe('M 0 0 L 10 5');
  // The text read above is cached by now, so this shows that a new text replaces it and the list
  // follows.
  path.setCmds('M1,2Z');
  expect(path.getCommands()).toEqual(['M', 1, 2, 'Z']);
  // Here the list changes and the text must follow, giving 'M 3 4'.
  path.setCommands(['M', 3, 4]);
  expect([path.getCmds(), path.getCommands()]).toEqual(['M 3 4', ['M', 3, 4]]);
});

it('takes sizes in each form', () => {
  const context = createDrawing();
  const oval = new HyvOval(context, 0, 0, 1, 1);
  oval.setRadius(3, 4);
  const circle = new HyvCircle(context, 0, 0, 1);
  circle.setRadius(3);
  expect([oval.getRx(), oval.getRy(), circle.getRadius()]).toEqual([3, 4, 3]);
  for (const rect of [new HyvRect(context), new HyvRect(context)]) {
    rect.setRect(new HyvRectangle(1, 2, 3, 4));
    // Reads x back as 1 and sets it to 2 with the four-number form, so both forms have to work for
    // the final x to be 2.
    rect.setRect(rect.getX() + 1, 2, 3, 4);
    expect(rect.getDimensions()).toMatchObject({ x: 2, y: 2, w: 3, h: 4 });
  }
});
