import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { send, touch } from '../../../test/touch';
import { ElementSet, make } from '../../platform/dom';
import '..';

const showError = vi.fn();
let heard: string[];
let element: HTMLElement;

beforeEach(() => {
  vi.useFakeTimers();
  qiv.vq.internal.zux.errorHandlerImpl = showError;
  qiv.vq.internal.zux._showLoadingCalls = 0;
  heard = [];
  element = make('div', { class: 'row' }, make('input'));
  document.body.replaceChildren(make('div', { id: 'zux-loading' }), make('div', null, element));
  const list = new ElementSet(element.parentElement as HTMLElement);
  const note = (name: string) => () => {
    heard.push(name);
  };
  list.tap('.row', note('tap')).drag('.row', { start: note('start'), drag: note('drag'), end: note('end') });
});
afterEach(() => {
  vi.useRealTimers();
});

it.each<[string, [number, number][], string[]]>([
  [
    'no further than 5 pixels',
    [
      [50, 50],
      [55, 50],
    ],
    ['tap'],
  ],
  [
    'to the side',
    [
      [50, 50],
      [56, 50],
      [70, 52],
    ],
    ['start', 'drag', 'drag', 'end'],
  ],
  [
    'up',
    [
      [50, 50],
      [50, 30],
    ],
    ['start', 'drag', 'end'],
  ],
  [
    'across',
    [
      [50, 50],
      [60, 60],
      [90, 60],
    ],
    ['start', 'drag', 'drag', 'end'],
  ],
])('a finger that moves %s', (_case, path, expected) => {
  touch(element, ...path);
  expect(heard).toEqual(expected);
});

it.each<[string, [number, number][], string[]]>([
  [
    'to the side, then down',
    [
      [50, 50],
      [56, 50],
      [70, 52],
      [70, 99],
    ],
    ['swipeRight'],
  ],
  [
    'up',
    [
      [50, 50],
      [50, 30],
    ],
    ['swipeUp'],
  ],
  [
    'across, then to the side',
    [
      [50, 50],
      [60, 60],
      [90, 60],
    ],
    [],
  ],
])('a swipe that begins %s', (_case, path, expected) => {
  const swipes: string[] = [];
  new ElementSet(element).swipe((_event, { swipeType }) => {
    swipes.push(swipeType);
  });
  touch(element, ...path);
  expect(swipes).toEqual(expected);
});

it('a touch that is taken away ends its drag and is no tap', () => {
  send(element, 'touchstart', [50, 50]);
  send(element, 'touchcancel', [50, 50]);
  send(element, 'touchend', [50, 50]);
  send(element, 'touchstart', [50, 50]);
  send(element, 'touchmove', [80, 50]);
  send(element, 'touchcancel', [80, 50]);
  send(element, 'touchmove', [120, 50]);
  expect(heard).toEqual(['start', 'drag', 'end']);
});

it('a press of 800 ms is a hold, and then no tap when the handler takes it', () => {
  let answer: 'consumeTapHold' | undefined;
  new ElementSet(element).tapHold(() => {
    heard.push('hold');
    return answer;
  });
  for (answer of [undefined, 'consumeTapHold'] as const) {
    send(element, 'touchstart', [50, 50]);
    vi.advanceTimersByTime(799);
    expect(heard).not.toContain(answer && 'hold');
    vi.advanceTimersByTime(1);
    send(element, 'touchend', [50, 50]);
    expect(heard).toEqual(answer ? ['hold'] : ['hold', 'tap']);
    heard = [];
  }
});

it('a handler that fails leaves no indicator over the page', () => {
  new ElementSet(element).tap(() => {
    throw new Error('broken');
  });
  touch(element);
  expect(showError).toHaveBeenCalledWith(null, new Error('broken'));
  expect(qiv.vq.internal.zux._showLoadingCalls).toBe(0);
});

it('lets the click on a field in a row through', () => {
  touch(element.querySelector('input') as Element);
  const cover = document.getElementById('zux-loading') as HTMLElement;
  expect(cover.style.pointerEvents).toBe('none');
  vi.advanceTimersByTime(400);
  expect(cover.style.pointerEvents).toBe('');
});
