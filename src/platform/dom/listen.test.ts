import { afterEach, beforeEach, expect, it } from 'vitest';
import { expectError } from '../../../test/errors';
import { type DragData, raise } from './events';
import { listen } from './listen';
import { make } from './make';

let root: HTMLElement;
let inner: HTMLElement;
let calls: string[];
const note = (event: Event, element: HTMLElement) => calls.push(`${event.type} ${element.id}`);

beforeEach(() => {
  calls = [];
  inner = make('b', { id: 'inner' });
  const outer = make('div', { id: 'outer', class: 'row' }, make('div', { id: 'row', class: 'row' }, inner));
  root = make('div', { id: 'root', class: 'row' }, outer);
  document.body.append(root);
});
afterEach(() => root.remove());

it('calls the innermost match first and the element itself last, until propagation is stopped', () => {
  listen(root, 'click', note);
  listen(root, 'click', '.row', note);
  inner.click();
  expect(calls).toEqual(['click row', 'click outer', 'click root']);

  calls = [];
  listen(root, 'click', '#row', (event) => event.stopPropagation());
  listen(root, 'click', '#row', () => calls.push('another on the same element'));
  inner.click();
  expect(calls).toEqual(['click row', 'another on the same element']);
});

it('still calls for the ancestors of an element that a handler removed, and after one that threw', async () => {
  expectError('broken handler');
  listen(root, 'click', '#row', (_event, row) => {
    row.remove();
    throw new Error('broken handler');
  });
  listen(root, 'click', '.row', note);
  inner.click();
  expect(calls).toEqual(['click row', 'click outer']);
  await new Promise((resolve) => setTimeout(resolve));
});

it('ends many listeners with one signal, also in the middle of an event', () => {
  const stop = new AbortController();
  listen(root, 'click', '#row', () => stop.abort(), stop.signal);
  listen(root, 'click', '#outer', note, stop.signal);
  listen(root, 'click', note);
  inner.click();
  inner.click();
  expect(calls).toEqual(['click root', 'click root']);
});

it('lets a touch on the document be kept from scrolling', () => {
  const stop = new AbortController();
  listen(document, 'touchmove', (event) => event.preventDefault(), stop.signal);
  const move = new TouchEvent('touchmove', { bubbles: true, cancelable: true });
  inner.dispatchEvent(move);
  stop.abort();
  expect(move.defaultPrevented).toBe(true);
});

it("carries the drag record, ignores the browser's own drags and brings a resize up to the window", () => {
  const stop = new AbortController();
  listen(root, 'drag', '#row', (event) => calls.push(`moved ${event.detail.deltaPageY}`));
  listen(window, 'resize', (event) => calls.push((event.target as Element).id), stop.signal);
  inner.dispatchEvent(new DragEvent('drag', { bubbles: true }));
  raise(inner, 'drag', { deltaPageY: 7 } as DragData);
  raise(inner, 'resize');
  stop.abort();
  expect(calls).toEqual(['moved 7', 'inner']);
});
