import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '..';
import { ElementSet, make, type Result } from '../../platform/dom';
import { getTransitionHandler } from './registry';

let leaving: HTMLElement;
let entering: HTMLElement;

beforeEach(() => {
  leaving = make('div', { class: 'zux-view-container current' }, make('button', null, 'Pressed'));
  entering = make('div', { class: 'zux-view-container new' });
  const skin = `
    .zux-view-container { position: absolute; inset: 0; }
    .new { opacity: 0; }
    .transitioning { transition: transform 0.1s; }
    .transitioning-slow { transition: transform 0.1s, opacity 0.1s; }
    .face.transitioning-slow { transition: transform 0.1s, opacity 0s 0.05s; }`;
  const body = make('div', { id: 'bodyPage', style: 'position: relative; width: 300px; height: 500px' });
  body.append(leaving, entering);
  document.body.replaceChildren(make('style', null, skin), body);
});

afterEach(() => {
  document.documentElement.dir = '';
});

function run(name: string, isBack = false): Result<unknown> {
  const handler = getTransitionHandler(name)!;
  return handler(new ElementSet(leaving), new ElementSet(entering), isBack) as Result<unknown>;
}

/** Where the new page comes from, as the side of the old one. */
function side(): string {
  const [from, to] = [entering, leaving].map((page) => page.getBoundingClientRect());
  return [
    from.left > to.left && 'right',
    from.left < to.left && 'left',
    from.top > to.top && 'bottom',
    from.top < to.top && 'top',
  ]
    .filter(Boolean)
    .join();
}

it.each([
  ['slide', 'ltr', false, 'right'],
  ['slide', 'ltr', true, 'left'],
  ['slideStart', 'rtl', false, 'left'],
  ['slideEnd', 'rtl', false, 'right'],
  ['slideRight', 'rtl', false, 'left'],
  ['slideUp', 'ltr', false, 'bottom'],
  ['slideDown', 'ltr', false, 'top'],
  ['slideDown', 'ltr', true, 'bottom'],
])('%s, %s, back %s: the new page comes from the %s', (name, dir, isBack, expected) => {
  document.documentElement.dir = dir;
  run(name, isBack);
  expect(side()).toBe(expected);
});

it.each(['slide', 'flipUp', 'fadeOut'])('%s leaves the new page alone and current', async (name) => {
  const over = run(name);
  expect(entering.classList).toContain('showing');
  expect(over.state()).toBe('pending');
  await over;
  expect([...document.querySelectorAll('.zux-view-container')]).toEqual([entering]);
  expect(entering.className).toBe('zux-view-container current');
  expect(entering.style).toHaveLength(0);
  expect(document.getElementById('bodyPage')?.className).toBe('');
});

it('turns over only what faces the user', () => {
  run('flip');
  const seen = (time: number) => {
    for (const animation of document.getAnimations()) {
      animation.pause();
      animation.currentTime = time;
    }
    return [leaving, entering].map((page) => getComputedStyle(page).opacity);
  };
  expect([seen(40), seen(60)]).toEqual([
    ['1', '0'],
    ['0', '1'],
  ]);
});

it('tells the page of its new size when the phone was turned meanwhile', async () => {
  const heard = vi.fn();
  entering.addEventListener('resize', heard);
  const over = run('slide');
  document.getElementById('bodyPage')!.style.width = '500px';
  expect(entering.offsetWidth).toBe(300);
  await over;
  expect([entering.offsetWidth, heard.mock.calls.length]).toEqual([500, 1]);
});

it('ends without a skin, too', () => {
  document.body.querySelector('style')?.remove();
  expect(run('flip').state()).toBe('resolved');
  expect(entering.className).toBe('zux-view-container current');
});
