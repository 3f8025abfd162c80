/*
 * Runs the data change handler and the named transitions on a drawing from the fixture. The first
 * test sends stub items through constructAnimation, reads the order of their calls from one shared
 * list and then looks at the phases that result. The second makes animations for each name and
 * checks where a sliding container stands before anything is played.
 */
import { afterEach, expect, it } from 'vitest';
import {
  HyvBlackBoxAnimationHandler,
  HyvContainer,
  HyvDataAnimationHandler,
  type HyvParallelPlayable,
  HyvPlayable,
  HyvRectangle,
} from '../..';
import { createDrawing } from '../../svg/drawing.fixture';
import type { LogicalObject } from '../logical-object';

afterEach(() => {
  document.body.replaceChildren();
});

it('items change, go and come by their ids, in phases', () => {
  const context = createDrawing();
  const handler = new HyvDataAnimationHandler(context, new HyvContainer(context));
  const calls: string[] = [];
  const playable = new HyvPlayable(context);
  const createItem = (id: unknown, name: string): LogicalObject => ({
    getId: () => id,
    animateUpdate: (animation, old) => {
      calls.push(`${name} updates ${String(old.getId?.())}`);
      animation.add(playable, 2);
    },
    animateDelete: () => calls.push(`${name} goes`),
    animateInsert: (animation) => {
      calls.push(`${name} comes`);
      animation.add(null);
    },
  });
  // Two old items have the id 'b' but only one new item does: the first takes it, so the second
  // finds no partner and goes.
  const old = [createItem('a', 'a'), null, createItem('b', 'b'), createItem('b', 'second b')];
  handler.constructAnimation(old, [createItem('c', 'c'), createItem('b', 'new b')]);
  expect(calls).toEqual(['a goes', 'new b updates b', 'second b goes', 'c comes']);
  // One playable in phase 2 creates the phases 0, 1 and 2, hence 3. The empty ones are then left
  // out of the animation.
  expect(handler.getNumPlayables()).toBe(3);
  const [phase, ...others] = handler.getAnimation().getPlayables() as HyvParallelPlayable[];
  expect([phase.getPlayables(), others]).toEqual([[playable], []]);
});

it('every named transition is there; what slides in starts beside its place', () => {
  const context = createDrawing();
  const bounds = new HyvRectangle(0, 0, 400, 300);
  const { getInAnimation, getCombinedAnimation, isSupported } = HyvBlackBoxAnimationHandler;
  const names = Object.values(HyvBlackBoxAnimationHandler).filter((name) => typeof name === 'string');
  expect(names).toHaveLength(12);
  for (const name of names) {
    const [old, next] = [new HyvContainer(context), new HyvContainer(context)];
    expect(isSupported(name)).toBe(true);
    expect(getInAnimation(context, name, [next], bounds, 1), name).toBeInstanceOf(HyvPlayable);
    expect(getCombinedAnimation(context, name, old, next, bounds, 1), name).toBeInstanceOf(HyvPlayable);
  }
  // A plain object would find 'constructor' by inheritance, so the names must be looked up in
  // something that has only its own entries.
  expect([isSupported('none'), getInAnimation(context, 'constructor', null, bounds)]).toEqual([false, null]);
  const content = new HyvContainer(context);
  // Bounds 400 wide and a move to the left put the content at +400 at once.
  getInAnimation(context, 'slideToLeft', [content, [null]], bounds);
  expect(content.getTranslateX()).toBe(400);
});
