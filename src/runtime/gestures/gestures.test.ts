import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { cdp } from 'vitest/browser';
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
  // The page is being scrolled.
  element.dispatchEvent(new PointerEvent('pointercancel', { bubbles: true }));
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

it('of rows inside one another the innermost is tapped, and none is held after the finger has left', () => {
  const inner = make('i', { class: 'row' });
  element.append(inner);
  const tapped: Element[] = [];
  const list = new ElementSet(element.parentElement as HTMLElement);
  list.tap('.row', (_event, row) => tapped.push(row)).tapHold('.row', () => void heard.push('hold'));
  touch(inner);
  vi.advanceTimersByTime(1000);
  expect(tapped).toEqual([inner]);
  expect(heard).toEqual(['tap']);
});

it('a row is not held when something in it has kept the tap to itself', () => {
  const button = make('b');
  element.append(button);
  new ElementSet(button).tap((event) => event.stopPropagation());
  new ElementSet(element).tapHold(() => void heard.push('hold'));
  touch(button);
  vi.advanceTimersByTime(1000);
  expect(heard).toEqual([]);
});

it('a drag whose end never came, because its element has gone, is over at the next touch', () => {
  const gone = make('i');
  element.append(gone);
  send(gone, 'touchstart', [50, 50]);
  send(gone, 'touchmove', [80, 50]);
  gone.remove();
  send(gone, 'touchend', [80, 50]);
  expect(heard).toEqual(['start', 'drag']);
  touch(element, [50, 90], [52, 90]);
  expect(heard).toEqual(['start', 'drag', 'end', 'tap']);
});

it('a swipe that is taken reaches nothing else, and the next drag can be a swipe again', () => {
  const outer = new ElementSet(element.parentElement as HTMLElement);
  outer.swipe((_event, { swipeType }) => void heard.push(`outer ${swipeType}`));
  new ElementSet(element).swipe((_event, { swipeType }) => {
    heard.push(swipeType);
    return swipeType === 'swipeLeft' ? 'consumeSwipe' : undefined;
  });
  heard = [];
  touch(element, [50, 50], [20, 50], [10, 50]);
  touch(element, [50, 50], [90, 50]);
  expect(heard.filter((name) => name.includes('swipe'))).toEqual([
    'swipeLeft',
    'swipeRight',
    'outer swipeRight',
  ]);
});

it('a touched field in a tapped row gets the focus, though the indicator covers the page', async () => {
  vi.useRealTimers();
  const cover = document.getElementById('zux-loading') as HTMLElement;
  cover.style.cssText = 'position: fixed; inset: 0; visibility: hidden';
  // An event is under way until long after the browser's click.
  new ElementSet(element).tap(() => {
    cover.style.visibility = 'visible';
  });
  const field = element.querySelector('input') as HTMLElement;
  const frame = window.frameElement?.getBoundingClientRect() as DOMRect;
  const box = field.getBoundingClientRect();
  const scale = frame.width / window.innerWidth;
  const point = { x: frame.x + (box.x + 9) * scale, y: frame.y + (box.y + 9) * scale };
  await cdp().send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [point] });
  await cdp().send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  await vi.waitFor(() => expect(document.activeElement).toBe(field));
  expect(cover.style.visibility).toBe('visible');
});
