/*
 * Checks the two ways outside code extends the toolkit's classes: a plain function that calls its
 * base's `Init`, and a class that overrides `Init`. Both end in a base constructor filling an
 * object that exists already. The register `HyvObj.owner` is shared by all tests here, so those
 * that swap it put the host's back.
 */
import { expect, test } from 'vitest';
import { HyvContainer, HyvMatrix, HyvObj, HyvPoint, publishClasses } from '.';
import { createDrawing } from './svg/drawing.fixture';

test('an outside function extends a class through Init', () => {
  interface Mine extends HyvPoint {
    label: string;
  }
  function Marked(this: Mine, x: number) {
    // A class constructor can't be called without `new`, so the base is run on `this` through its
    // `Init`.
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

test('a class runs its own Init once, and that of its base through it', () => {
  const owner: Record<string, unknown> = {};
  const { owner: host } = HyvObj;
  HyvObj.owner = owner;
  publishClasses({ HyvContainer });
  // `publishClasses` has written to the substitute register by now.
  HyvObj.owner = host;
  const Base = owner.HyvContainer as new (
    ...args: unknown[]
  ) => HyvContainer & { Init(...args: unknown[]): void };
  const calls: unknown[] = [];
  class Plan extends Base {
    override Init(...[context, name]: unknown[]): void {
      super.Init(context, `plan of ${name}`, 'more than it takes');
      calls.push(name);
    }
  }
  class House extends Plan {
    rooms = 3;
  }
  const house = new House(createDrawing(), 'a house');
  // `rooms` is set after `Init` has returned, on the same object; a single entry in `calls` shows
  // that `Init` ran once.
  expect([house.getId(), house.rooms, house.getTypeName(), calls]).toEqual([
    'plan of a house',
    3,
    'House',
    ['a house'],
  ]);
  expect(house).toBeInstanceOf(HyvContainer);
});

test('classes stand in the register of their host, also without a type name', () => {
  const { owner } = HyvObj;
  HyvObj.owner = {};
  class Unnamed extends HyvObj {}
  HyvObj.createSubclass(Unnamed, HyvObj);
  // With a class as its own base, only the register changes.
  HyvObj.createSubclass(HyvPoint, HyvPoint, 'Point');
  expect(HyvObj.owner).toEqual({ Unnamed, Point: HyvPoint });
  expect([new Unnamed().getTypeName(), new Unnamed().clone()]).toEqual(['Unnamed', null]);
  HyvObj.owner = owner;
});
