/*
 * Checks how a drag passes from one scroll area to the one around it. The inner one can move 30
 * pixels, 130 less 100.
 */
import { expect, it } from 'vitest';
import { make } from '../../platform/dom';
import '../../runtime';
import { touch } from '../../../test/touch';
import { scrollByDrag } from './drag-scroll';

function makeArea(size: number, ...children: HTMLElement[]): HTMLElement {
  const style = `height: ${size}px; width: 100px; overflow: auto`;
  return make('div', { class: 'zux-scrollable', style }, ...children);
}

it('scrolls the inner area to its end, and then the one around it', () => {
  const inner = makeArea(100, make('p', { style: 'height: 130px; margin: 0' }));
  const outer = makeArea(150, inner, make('div', { style: 'height: 200px' }));
  document.body.replaceChildren(outer);
  scrollByDrag();
  const positions = () => [inner.scrollTop, outer.scrollTop];

  // 14 pixels stay below the threshold of 15.
  touch(inner, [9, 99], [9, 85]);
  expect(positions()).toEqual([0, 0]);
  touch(inner, [9, 99], [9, 79]);
  expect(positions()).toEqual([20, 0]);
  // The first move takes the inner area from 20 to its end at 30 and loses the rest; the next two,
  // of 10 each, go to the outer one.
  touch(inner, [9, 99], [9, 79], [9, 69], [9, 59]);
  expect(positions()).toEqual([30, 20]);

  window.androidHackForListViewReorder = true;
  touch(inner, [9, 9], [9, 99]);
  window.androidHackForListViewReorder = null;
  expect(positions()).toEqual([30, 20]);
});
