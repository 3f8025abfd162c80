import { afterEach, beforeEach, expect, it } from 'vitest';
import { make } from './make';
import { transitionsOver } from './transitions';

let box: HTMLElement;
beforeEach(() => {
  box = make('div', { style: 'opacity: 1; transition: opacity 60ms' }, make('b', null, 'text'));
  document.body.append(box);
  box.getBoundingClientRect();
});
afterEach(() => box.remove());

it('resolves at once when nothing runs, else at the end of the transition', async () => {
  expect(transitionsOver(box).state()).toBe('resolved');
  box.style.opacity = '0';
  const over = transitionsOver(box);
  expect(over.state()).toBe('pending');
  await over;
  expect(getComputedStyle(box).opacity).toBe('0');
});

it('waits for the transition that replaced a running one', async () => {
  box.style.opacity = '0';
  const over = transitionsOver(box);
  await new Promise((resolve) => setTimeout(resolve, 30));
  box.style.opacity = '1';
  await over;
  expect(getComputedStyle(box).opacity).toBe('1');
});

it.each([
  ['removed', () => box.remove()],
  ['hidden', () => box.style.setProperty('display', 'none')],
])('resolves when the element is %s meanwhile', async (_how, leave) => {
  box.style.opacity = '0';
  const over = transitionsOver(box);
  leave();
  await over;
});
