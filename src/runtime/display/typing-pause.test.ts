import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { raise } from '../../platform/dom';
import { openInPause } from './typing-pause';

beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout', 'performance'] }));
afterEach(() => void vi.useRealTimers());

it.each([
  ['a text that is typed', '<input>', ['keydown', 'input'], false],
  ['a text that is taken over', '<input>', ['keydown', 'input', 'change'], true],
  ['an untouched field', '<input>', ['keydown'], true],
  ['a choice', '<select></select>', ['input', 'change'], true],
  ['a choice of several', '<select multiple></select>', ['input', 'change'], false],
  ['a date whose wheels may still turn', '<input type="date">', ['input', 'change'], false],
])('after a pause %s lets a message come, or else when it is left', (_case, field, events, isOpen) => {
  document.body.innerHTML = field;
  const control = document.body.firstElementChild as HTMLElement;
  control.focus();
  raise(control, 'click');
  for (const type of events) {
    raise(control, type);
  }
  const open = vi.fn();
  openInPause(open);
  vi.advanceTimersByTime(900);
  expect(open).not.toHaveBeenCalled();
  vi.advanceTimersByTime(5000);
  expect(open).toHaveBeenCalledTimes(Number(isOpen));
  control.blur();
  vi.advanceTimersByTime(200);
  expect(open).toHaveBeenCalledOnce();
});

it('who ends his text by Enter sees at once what comes of it', () => {
  document.body.innerHTML = '<input>';
  const field = document.body.firstElementChild as HTMLElement;
  const open = vi.fn();
  field.focus();
  raise(field, 'keydown');
  raise(field, 'input');
  field.dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', bubbles: true }));
  openInPause(open);
  expect(open).toHaveBeenCalledOnce();
});
