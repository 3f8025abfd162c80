import { afterEach, beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import { cdp, userEvent } from 'vitest/browser';
import { send, touch } from '../../../test/touch';
import { ElementSet, make } from '../../platform/dom';
import '..';
import { hideLoadingIndicator, showLoadingIndicator } from '../indicator/loading-indicator';
import { onDrag } from './drag';
import { noteArrival } from './second-tap';
import { onSwipe } from './swipe';
import { onTap } from './tap';
import { onTapHold } from './tap-hold';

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
  const list = element.parentElement as HTMLElement;
  const note = (name: string) => () => {
    heard.push(name);
  };
  onTap(list, '.row', note('tap'));
  onDrag(list, '.row', { start: note('start'), drag: note('drag'), end: note('end') });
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
  onSwipe(element, (_event, { swipeType }) => {
    swipes.push(swipeType);
  });
  touch(element, ...path);
  expect(swipes).toEqual(expected);
});

it("tells who drives the browser that a drag isn't the browser's own", () => {
  const isTaken = vi.fn((event: Event) => event.defaultPrevented);
  window.addEventListener('dragstart', isTaken, { once: true });
  touch(element, [50, 50], [70, 50]);
  expect(isTaken).toHaveReturnedWith(true);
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

it('a press of 800 ms is a hold, and then neither tap nor click when the handler takes it', () => {
  let answer: 'consumeTapHold' | undefined;
  const ends: Event[] = [];
  element.addEventListener('touchend', (event) => ends.push(event));
  onTapHold(element, () => {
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
  // What the hold has opened may have taken the row away.
  send(element, 'touchstart', [50, 50]);
  vi.advanceTimersByTime(800);
  element.remove();
  send(element, 'touchend', [50, 50]);
  touch(element);
  expect(ends.map(({ defaultPrevented }) => defaultPrevented)).toEqual([false, true, true, false]);
});

it.each([
  [[50, 65], ['tap']],
  [[50, 66], []],
  [[34, 50], []],
])('a finger that comes down at 50, 50 and is lifted at %j, without a word between', (end, expected) => {
  send(element, 'touchstart', [50, 50]);
  send(element, 'touchend', end as [number, number]);
  expect(heard).toEqual(expected);
});

it("applications watch all elements of a wrapper, or those in them, by the wrapper's own gestures", () => {
  const other = make('i', null, make('b'));
  document.body.append(other);
  type Watch = (...args: unknown[]) => Wrapper;
  type Wrapper = ElementSet & Record<'tap' | 'tapHold' | 'drag' | 'swipe', Watch>;
  const wrapper = new ElementSet(element, other) as Wrapper;
  const note = (name: string) => (_event: Event, target: Element) => void heard.push(name + target.tagName);
  wrapper.tap(note('tap '), false).tap('b', note('tap '));
  wrapper.tapHold(note('hold ')).drag({ cancel: note('cancel ') });
  wrapper.swipe(null, (event: Event, { swipeType }: { swipeType: string }, target: Element) => {
    note(`${swipeType} `)(event, target);
    return 'consumeSwipe';
  });
  heard = [];
  touch(other.firstElementChild as Element);
  expect(heard.splice(0)).toEqual(['tap B', 'tap I']);
  touch(other, [50, 50], [90, 50]);
  expect(heard.splice(0)).toEqual(['swipeRight I', 'cancel I']);
  send(element, 'touchstart', [50, 50]);
  vi.advanceTimersByTime(800);
  expect(heard).toEqual(['hold DIV']);
});

it('a handler that fails leaves no indicator over the page', () => {
  onTap(element, () => {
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
  const list = element.parentElement as HTMLElement;
  onTap(list, '.row', (_event, row) => tapped.push(row));
  onTapHold(list, '.row', () => void heard.push('hold'));
  touch(inner);
  vi.advanceTimersByTime(1000);
  expect(tapped).toEqual([inner]);
  expect(heard).toEqual(['tap']);
});

it('a row that leaves its list under the finger is tapped, and not held', () => {
  onTapHold(element.parentElement as HTMLElement, '.row', () => void heard.push('hold'));
  send(element, 'touchstart', [50, 50]);
  element.remove();
  send(element, 'touchend', [50, 50]);
  vi.advanceTimersByTime(1000);
  expect(heard).toEqual(['tap']);
});

it('a row is not held when something in it has kept the tap to itself', () => {
  const button = make('b');
  element.append(button);
  onTap(button, (event) => event.stopPropagation());
  onTapHold(element, () => void heard.push('hold'));
  touch(button);
  vi.advanceTimersByTime(1000);
  expect(heard).toEqual([]);
});

it('a drag is over with its touch though its element has gone, and at the next one when its end never came', () => {
  for (const type of ['touchend', 'none']) {
    const gone = make('i');
    element.append(gone);
    send(gone, 'touchstart', [50, 50]);
    send(gone, 'touchmove', [80, 50]);
    gone.remove();
    send(gone, type, [80, 50]);
    expect(heard).toEqual(type === 'touchend' ? ['start', 'drag', 'end'] : ['start', 'drag']);
    touch(element, [50, 90], [52, 90]);
    expect(heard.splice(0)).toEqual(['start', 'drag', 'end', 'tap']);
  }
});

it('nothing holds on to a page that a tap has left, although the tap has kept its event to itself', async () => {
  type Reference = new <T>(target: T) => { deref(): T | undefined };
  const { WeakRef: Reference } = window as unknown as { WeakRef: Reference };
  const tapButton = () => {
    const button = make('b');
    document.body.append(button);
    onTap(button, (event) => event.stopPropagation());
    onDrag(button, {});
    touch(button);
    button.remove();
    return new Reference(button);
  };
  const button = tapButton();
  vi.useRealTimers();
  // The web view may still hold on to it itself, and a failure that names it would do so too.
  await vi.waitFor(async () => {
    await cdp().send('HeapProfiler.collectGarbage');
    expect(button.deref() === undefined).toBe(true);
  }, 5000);
});

it('a drag leaves a finger alone that something inside follows, and is no tap either', () => {
  const map = make('i');
  element.append(map);
  map.addEventListener('touchmove', (event) => event.preventDefault());
  touch(map, [10, 10], [60, 10], [90, 10]);
  expect(heard).toEqual([]);
});

it('a swipe that is taken reaches nothing else, and the next drag can be a swipe again', () => {
  onSwipe(
    element.parentElement as HTMLElement,
    (_event, { swipeType }) => void heard.push(`outer ${swipeType}`),
  );
  onSwipe(element, (_event, { swipeType }) => {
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

it('tells who follows a drag that a swipe has taken it over', () => {
  onDrag(element.parentElement as HTMLElement, { cancel: () => void heard.push('cancel') });
  onSwipe(element, () => 'consumeSwipe');
  touch(element, [50, 50], [20, 50], [10, 50]);
  expect([heard.includes('cancel'), heard.includes('end')]).toEqual([true, false]);
});

/** A real finger comes down on the element, slides so many pixels to the right and is lifted. */
async function slide(target: Element, distance = 0): Promise<void> {
  const frame = window.frameElement?.getBoundingClientRect() as DOMRect;
  const box = target.getBoundingClientRect();
  const scale = frame.width / window.innerWidth;
  const at = (moved: number) => ({
    x: frame.x + (box.x + 9 + moved) * scale,
    y: frame.y + (box.y + 9) * scale,
  });
  const point = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...touchPoints: { x: number; y: number }[]) =>
    cdp().send('Input.dispatchTouchEvent', { type, touchPoints });
  await point('touchStart', at(0));
  for (let moved = 4; moved <= distance; moved += 4) await point('touchMove', at(moved));
  await point('touchEnd');
}

it.each([
  [12, ['tap']],
  [16, ['start', 'drag', 'end']],
])('a real finger that slips by %i pixels, each of which the web view tells', async (distance, expected) => {
  vi.useRealTimers();
  // Chromium keeps the first ones to itself otherwise.
  element.addEventListener('touchstart', (event) => event.preventDefault());
  await slide(element, distance);
  await vi.waitFor(() => expect(heard).toEqual(expected));
});

it('is tapped by a click that no finger has made, and by keys where it is a button', async () => {
  vi.useRealTimers();
  element.prepend(make('p', null, 'Boiler'));
  element.click();
  expect(heard.splice(0)).toEqual(['tap']);
  touch(element);
  element.click();
  expect(heard.splice(0)).toEqual(['tap']);

  const clicks = vi.fn();
  element.addEventListener('click', clicks);
  await slide(element);
  await vi.waitFor(() => expect(clicks).toHaveBeenCalledOnce());
  expect(heard.splice(0)).toEqual(['tap']);

  element.tabIndex = 0;
  element.focus();
  await userEvent.keyboard('{Enter}');
  expect(heard).toEqual([]);
  element.setAttribute('role', 'button');
  await userEvent.keyboard('{Enter} ');
  expect(heard).toEqual(['tap', 'tap']);
  // It takes its own clicks.
  element.querySelector('input')?.click();
  expect(heard).toHaveLength(2);
});

it('a covered page takes no keys, and keeps the focus where it is; who types goes on, and a scanner', async () => {
  vi.useRealTimers();
  const field = element.querySelector('input') as HTMLInputElement;
  const press = async (isGentle: boolean, stop: HTMLElement, keys: string) => {
    showLoadingIndicator(isGentle);
    stop.focus();
    await userEvent.keyboard(keys);
    hideLoadingIndicator(isGentle);
    return document.activeElement === stop;
  };
  element.tabIndex = 0;
  element.setAttribute('role', 'button');
  expect([await press(false, element, '{Enter}{Tab}'), heard]).toEqual([true, []]);
  expect([await press(true, element, '{Enter}{Tab}'), heard]).toEqual([false, ['tap']]);
  await press(false, field, 'a{Tab}');
  expect(field.value).toBe('a');

  const scanned: string[] = [];
  const scan = ({ key }: KeyboardEvent) => scanned.push(key);
  document.addEventListener('keydown', scan);
  await press(false, element, '12{Enter}');
  // Scripts that read a scanner tell of its keys on the document.
  document.dispatchEvent(new KeyboardEvent('keydown', { key: '9' }));
  // Nor does it press what the user has pressed before.
  await press(true, element, '3{Enter}');
  document.removeEventListener('keydown', scan);
  await userEvent.keyboard('{Tab}');
  expect([scanned, heard]).toEqual([['1', '2', 'Enter', '9', '3', 'Enter'], ['tap']]);
});

it('the second of two quick presses means nothing that the first one has brought', async () => {
  vi.useRealTimers();
  const key = { role: 'button', tabindex: 0 };
  const [first, second] = [make('div', key, 'Pay'), make('div', key, 'OK')];
  element.replaceChildren(first);
  onTap(first, () => {
    heard = ['pay'];
    element.replaceChildren(second);
    noteArrival([second]);
  });
  onTap(second, () => void heard.push('ok'));
  const press = async (way: string) => {
    const shown = element.firstElementChild as HTMLElement;
    if (way === 'finger') {
      touch(shown);
    } else {
      shown.focus();
      await userEvent.keyboard(way);
    }
  };
  for (const [way, another] of [
    ['finger', '{Enter}'],
    ['{Enter}', 'finger'],
  ]) {
    element.replaceChildren(first);
    await new Promise((resolve) => setTimeout(resolve, 600));
    await press(way);
    await press(way);
    expect(heard).toEqual(['pay', 'tap']);
    await press(another);
    expect(heard).toContain('ok');
  }
});

it('a mouse means only what it has pressed, also when it is let go on what has come instead', () => {
  const touchless = vi.spyOn(zux, 'hasTouch').mockReturnValue(false);
  onTestFinished(() => touchless.mockRestore());
  const button = element.appendChild(make('div'));
  const successor = make('div');
  onDrag(element.parentElement!, { start: () => heard.push('drag') });
  onTap(element, () => heard.push('row'));
  onTap(button, (event) => {
    event.stopPropagation();
    heard.push('button');
  });
  const act = (target: Element, type: string, clientX = 0) =>
    target.dispatchEvent(new MouseEvent(type, { bubbles: true, clientX }));
  act(button, 'mousedown');
  element.replaceWith(successor);
  act(successor, 'mouseup');
  act(successor, 'mousemove', 100);
  act(successor, 'mouseup');
  expect(heard).toEqual(['button']);
});

it('who swipes row after row away means each of them', () => {
  const rows = ['first', 'second'].map((name) => make('div', null, name));
  for (const row of rows) {
    onSwipe(row, () => {
      heard = [...heard, row.textContent];
      element.replaceChildren(rows[1]);
      noteArrival([rows[1]]);
    });
  }
  element.replaceChildren(rows[0]);
  for (const row of rows) touch(row, [200, 20], [190, 20], [182, 20]);
  expect(heard).toEqual(expect.arrayContaining(['first', 'second']));
});

it('a touched field in a tapped row gets the focus, though the indicator covers the page', async () => {
  vi.useRealTimers();
  const cover = document.getElementById('zux-loading') as HTMLElement;
  cover.style.cssText = 'position: fixed; inset: 0; visibility: hidden';
  // An event is under way until long after the browser's click.
  onTap(element, () => {
    cover.style.visibility = 'visible';
  });
  const field = element.querySelector('input') as HTMLElement;
  await slide(field);
  await vi.waitFor(() => expect(document.activeElement).toBe(field));
  expect(cover.style.visibility).toBe('visible');
});

it('a finger that comes down on the indicator touches nothing that this uncovers meanwhile', async () => {
  vi.useRealTimers();
  const cover = document.getElementById('zux-loading') as HTMLElement;
  cover.style.cssText = 'position: fixed; inset: 0';
  const clicked = vi.fn();
  const field = element.querySelector('input') as HTMLElement;
  field.addEventListener('mousedown', clicked);
  cover.addEventListener('touchstart', () => {
    cover.style.visibility = 'hidden';
  });
  await slide(field);
  await new Promise((resolve) => setTimeout(resolve, 100));
  expect([cover.style.visibility, clicked.mock.calls]).toEqual(['hidden', []]);
});

it('a finger that stops a coasting page presses nothing', async () => {
  vi.useRealTimers();
  const list = element.parentElement as HTMLElement;
  list.style.cssText = 'height: 100px; overflow: auto';
  element.style.height = '5000px';
  // Until then the scrolling would belong to a finger that has just moved.
  const rest = () => new Promise((resolve) => setTimeout(resolve, 120));
  await rest();
  const coast = async () => {
    list.scrollTop += 50;
    await new Promise((resolve) => list.addEventListener('scroll', resolve, { once: true }));
  };
  await coast();
  touch(element);
  expect(heard).toEqual(['tap']);

  for (const [type, y] of Object.entries({ touchstart: 90, touchmove: 40, touchcancel: 40 })) {
    send(element, type, [50, y]);
  }
  for (let frame = 0; frame < 3; frame++) await coast();
  heard = [];
  touch(element, [50, 50], [50, 90]);
  expect(heard).toEqual([]);
  await rest();
  touch(element);
  expect(heard).toEqual(['tap']);
});
