import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import '..';
import { make } from '../../platform/dom';
import {
  hideLoadingIndicator,
  hideLoadingIndicatorOnlyIfFirstTime,
  showLoadingIndicator,
} from './loading-indicator';
import { keepWaiting, Wait } from './wait';

const state = qiv.vq.internal.zux;
const pageComplete = vi.fn();
const spoken = make('div', { id: 'zux-loading-live-region' }, 'Loading');
let indicator: HTMLElement;

/** The indicator as the boot leaves it, with the skin's fade. */
beforeEach(() => {
  indicator = make('div', { id: 'zux-loading', class: 'zux-loading showing' });
  const style = '.zux-loading.hiding { opacity: 0; transition: opacity 0.1s; }';
  document.body.replaceChildren(make('style', null, style), indicator, spoken);
  Object.assign(state, { _showLoadingCalls: 0, _loadingIndicatorNotFirstTime: null });
  qiv.vq.internal.api._showPageCompleteQueued = false;
  document.addEventListener('showpagecomplete', pageComplete);
});

afterEach(() => {
  vi.useRealTimers();
  vi.clearAllMocks();
  document.removeEventListener('showpagecomplete', pageComplete);
});

const phase = () => indicator.className.replace('zux-loading ', '');

/** Ends the display of the first page. */
async function showFirstPage(): Promise<void> {
  hideLoadingIndicatorOnlyIfFirstTime();
  await vi.waitFor(() => expect(phase()).toBe('hidden'));
}

it('fades out the indicator of the boot, then tells that the page is complete', async () => {
  showLoadingIndicator();
  void indicator.offsetWidth;
  hideLoadingIndicatorOnlyIfFirstTime();
  expect([phase(), state._showLoadingCalls]).toEqual(['hiding', 0]);
  expect(pageComplete).not.toHaveBeenCalled();
  await vi.waitFor(() => expect(phase()).toBe('hidden'));
  expect(pageComplete).toHaveBeenCalledOnce();
});

it('ends a fade that has nothing to fade', () => {
  indicator.style.display = 'none';
  hideLoadingIndicatorOnlyIfFirstTime();
  expect(phase()).toBe('hidden');
  expect(pageComplete).toHaveBeenCalledOnce();
});

it('shows again during the fade', async () => {
  void indicator.offsetWidth;
  hideLoadingIndicatorOnlyIfFirstTime();
  showLoadingIndicator();
  expect(pageComplete).toHaveBeenCalledOnce();
  await new Promise((resolve) => setTimeout(resolve, 150));
  expect(phase()).toBe('showing');
});

it('covers the page until the last wait is over', async () => {
  await showFirstPage();
  showLoadingIndicator();
  showLoadingIndicator();
  hideLoadingIndicator();
  expect(phase()).toBe('showing');
  hideLoadingIndicatorOnlyIfFirstTime();
  expect(phase()).toBe('hidden');
  hideLoadingIndicator();
  expect(state._showLoadingCalls).toBe(0);
  // Who has it as a callback hands over an answer.
  (qiv.vq.api.zux.showLoadingIndicator as (answer: boolean) => void)(true);
  expect(indicator.inert).toBe(false);
});

it('says that it loads as soon as the user sees that, and not while he can go on', async () => {
  await showFirstPage();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const said = (time: number) => {
    vi.advanceTimersByTime(time);
    return spoken.textContent;
  };
  showLoadingIndicator(true);
  expect(said(1000)).toBe('');
  showLoadingIndicator();
  expect([said(300), said(100)]).toEqual(['', 'Loading']);
  hideLoadingIndicator();
  hideLoadingIndicator(true);
  expect(said(0)).toBe('');
  showLoadingIndicator();
  hideLoadingIndicator();
  expect(said(1000)).toBe('');
});

it('gives the page back after 10 seconds', async () => {
  await showFirstPage();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  showLoadingIndicator();
  vi.advanceTimersByTime(5000);
  hideLoadingIndicator();
  showLoadingIndicator();
  vi.advanceTimersByTime(9999);
  expect(phase()).toBe('showing');
  void indicator.offsetWidth;
  vi.advanceTimersByTime(1);
  expect([phase(), state._showLoadingCalls]).toEqual(['hiding', 0]);
});

it('waits ten seconds for each answer on a long way', async () => {
  await showFirstPage();
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] });
  const wait = new Wait(() => wait.end());
  const look = () => [phase() === 'showing', wait.isLate()];
  vi.advanceTimersByTime(9000);
  keepWaiting();
  vi.advanceTimersByTime(9999);
  expect(look()).toEqual([true, false]);
  vi.advanceTimersByTime(1);
  expect(look()).toEqual([false, true]);
  keepWaiting();
  expect(look()).toEqual([true, false]);
  wait.stop();
  expect(phase()).toBe('hidden');
});
