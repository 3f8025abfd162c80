import { expect, test } from 'vitest';
import { HyvMatrix, HyvObj, HyvPoint } from '.';

test('an outside function extends a class through Init', () => {
  interface Mine extends HyvPoint {
    label: string;
  }
  function Marked(this: Mine, x: number) {
    (Marked as unknown as { superclass: { Init: (...args: unknown[]) => void } }).superclass.Init.call(
      this,
      x,
      2,
    );
    this.label = `at ${this.x}`;
  }
  HyvObj.createSubclass(Marked, HyvPoint, 'Marked');
  const mine = new (Marked as unknown as new (x: number) => Mine)(7);
  expect([mine.x, mine.y, mine.label, mine.getTypeName()]).toEqual([7, 2, 'at 7', 'Marked']);
  expect(mine).toBeInstanceOf(HyvPoint);
  expect(new HyvMatrix().getTypeName()).toBe('HyvMatrix');
});

test('classes stand in the register of their host, also without a type name', () => {
  const { owner } = HyvObj;
  HyvObj.owner = {};
  class Unnamed extends HyvObj {}
  HyvObj.createSubclass(Unnamed, HyvObj);
  HyvObj.createSubclass(HyvPoint, HyvPoint, 'Point');
  expect(HyvObj.owner).toEqual({ Unnamed, Point: HyvPoint });
  expect([new Unnamed().getTypeName(), new Unnamed().clone()]).toEqual(['Unnamed', null]);
  HyvObj.owner = owner;
});
