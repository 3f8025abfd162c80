import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { raise } from '../../platform/dom';
import { openInPause } from './typing-pause';

beforeEach(() => {
  vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] });
  raise(document.body, 'click');
});
afterEach(() => void vi.useRealTimers());

it('waits while keys are typed into a field, and for a second after the last one', () => {
  document.body.innerHTML = '<input><textarea></textarea>';
  const field = document.body.firstElementChild as HTMLInputElement;
  const open = vi.fn();
  field.focus();
  openInPause(open);
  expect(open).toHaveBeenCalledOnce();
  for (let key = 0; key < 3; key++) {
    raise(field, 'keydown');
    openInPause(open);
    vi.advanceTimersByTime(900);
  }
  expect(open).toHaveBeenCalledOnce();
  vi.advanceTimersByTime(100);
  expect(open).toHaveBeenCalledTimes(4);
});

it.each<[string, boolean, (field: HTMLElement) => void]>([
  ['presses Enter', true, (field) => void press(field, 'Enter')],
  ['ends a word by Enter', false, (field) => void press(field, 'Enter', true)],
  [
    'has a script take Enter',
    false,
    (field) => {
      window.addEventListener('keydown', (event) => event.preventDefault(), { once: true });
      press(field, 'Enter');
    },
  ],
  ['presses something else', true, (field) => void raise(field.nextElementSibling!, 'click')],
  ['presses the field', false, (field) => void raise(field, 'click')],
])('who %s sees at once what has come: %s', (_case, isSeen, act) => {
  document.body.innerHTML = '<input><div></div>';
  const field = document.body.firstElementChild as HTMLElement;
  const open = vi.fn();
  field.focus();
  raise(field, 'keydown');
  openInPause(open);
  act(field);
  vi.advanceTimersByTime(1);
  expect(open).toHaveBeenCalledTimes(Number(isSeen));
  vi.advanceTimersByTime(1000);
  expect(open).toHaveBeenCalledOnce();
});

function press(field: HTMLElement, key: string, isComposing = false): void {
  field.dispatchEvent(new KeyboardEvent('keydown', { key, isComposing, bubbles: true, cancelable: true }));
}
