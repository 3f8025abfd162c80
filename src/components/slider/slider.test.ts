import { afterEach, expect, it, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import '../../css/core.css';
import '../../css/panels.css';
import '../../css/slider.css';
import { getLocalValue, setVariable } from '../../core';
import { byId } from '../../platform/dom';
import '../common';
import '../panels';
import { showPage } from '../../../test/show-page';
import { send, touch } from '../../../test/touch';
import { onSwipe } from '../../runtime/gestures/swipe';
import { onTapHold } from '../../runtime/gestures/tap-hold';
import '.';

afterEach(() => {
  document.dir = '';
});

/** A slider with a track of 200 pixels. Positions on it are counted from its start side. */
function showSlider(attributes: string) {
  showPage(`<zux:inputNumberSlider id="it" inlineStyle="width: 228px" ${attributes}/>`, { n: 40 });
  const pageX = (position: number) => {
    const { left, right } = byId('it::slider')!.getBoundingClientRect();
    return document.dir === 'rtl' ? right - position : left + position;
  };
  return {
    tap: (position: number) => touch(byId('it::slider')!, [pageX(position), 9]),
    drag: (...positions: number[]) =>
      touch(byId('it::valveBg')!, ...positions.map((position): [number, number] => [pageX(position), 9])),
    knob: () => {
      const { left, width } = byId('it::valveBg')!.getBoundingClientRect();
      return Math.round(Math.abs(left + width / 2 - pageX(0)));
    },
    value: () => document.querySelector('[role=slider]')!.getAttribute('aria-valuenow'),
  };
}

it.each(['ltr', 'rtl'])('takes taps and drags in %s pages', (dir) => {
  document.dir = dir;
  const { tap, drag, knob, value } = showSlider('value="#{n}" stepSize="5"');
  expect([knob(), value()]).toEqual([80, '40']);
  tap(52);
  expect([knob(), value(), getLocalValue('#{n}')]).toEqual([50, '25', 25]);
  drag(50, 60, 93);
  expect([knob(), value(), getLocalValue('#{n}')]).toEqual([90, '45', 45]);
  drag(90, 400);
  expect([knob(), getLocalValue('#{n}')]).toEqual([200, 100]);
  drag(200, -300);
  expect([knob(), getLocalValue('#{n}')]).toEqual([0, 0]);
});

it("has its knob at its value in a table's cell, whose width the other cells share", async () => {
  const cell = (content: string) => `<zux:cellFormat>${content}</zux:cellFormat>`;
  const cells =
    cell('<zux:outputText value="Volume"/>') + cell('<zux:inputNumberSlider id="it" value="50"/>');
  showPage(`<zux:tableLayout width="100%"><zux:rowLayout>${cells}</zux:rowLayout></zux:tableLayout>`);
  const middleOf = (part: string) => {
    const { left, width } = byId(`it::${part}`)!.getBoundingClientRect();
    return left + width / 2;
  };
  await expect.poll(() => Math.round(middleOf('valveBg') - middleOf('slider'))).toBe(0);
});

it.each([
  ['a tap', '::slider', [50], 25],
  ['a drag', '::valveBg', [80, 100, 130], 85],
])('takes %s although it is drawn anew under the finger', (_case, part, positions, value) => {
  showSlider('value="#{n}"');
  const touched = byId(`it${part}`)!;
  const { left } = byId('it::slider')!.getBoundingClientRect();
  const [start, ...moves] = positions.map((position): [number, number] => [left + position, 9]);
  send(touched, 'touchstart', start);
  setVariable('n', 60);
  for (const move of moves) send(touched, 'touchmove', move);
  send(touched, 'touchend', moves.at(-1) ?? start);
  expect([touched.isConnected, getLocalValue('#{n}')]).toEqual([false, value]);
});

it('stays under the finger, and the page follows once it is let go', () => {
  showSlider('value="#{n}" label="#{n}"');
  const knob = byId('it::valveBg')!;
  const { left } = byId('it::slider')!.getBoundingClientRect();
  send(knob, 'touchstart', [left + 80, 9]);
  send(knob, 'touchmove', [left + 100, 9]);
  setVariable('n', 10);
  send(knob, 'touchmove', [left + 120, 9]);
  expect(knob.isConnected).toBe(true);
  send(knob, 'touchend', [left + 120, 9]);
  expect([getLocalValue('#{n}'), byId('it::lbl')!.textContent]).toEqual([60, '60']);
});

it('is dragged, not what is around it, which waits for swipes', () => {
  const { drag, knob } = showSlider('value="#{n}"');
  const swiped = vi.fn(() => 'consumeSwipe' as const);
  onSwipe(byId('it')!.parentElement!, swiped);
  drag(80, 90, 100, 120);
  expect([knob(), getLocalValue('#{n}'), swiped.mock.calls]).toEqual([120, 60, []]);
});

it('leaves a finger to the page that first goes up or down', () => {
  const { drag, knob } = showSlider('value="#{n}"');
  const moves: Event[] = [];
  byId('it')!.addEventListener('touchmove', (event) => moves.push(event));
  const { left } = byId('it::slider')!.getBoundingClientRect();
  touch(byId('it::valveBg')!, [left + 80, 99], [left + 85, 80], [left + 120, 70]);
  expect([knob(), getLocalValue('#{n}')]).toEqual([80, 40]);
  expect(moves.map(({ defaultPrevented }) => defaultPrevented)).toEqual([false, false]);
  drag(80, 120);
  expect(knob()).toBe(120);
});

it('goes back when a hold with another finger takes the drag over, and the page follows again', () => {
  vi.useFakeTimers();
  const { knob } = showSlider('value="#{n}" label="#{n}"');
  const { left } = byId('it::slider')!.getBoundingClientRect();
  const button = document.body.appendChild(document.createElement('b'));
  onTapHold(button, () => 'consumeTapHold');
  send(byId('it::valveBg')!, 'touchstart', [left + 80, 9]);
  send(byId('it::valveBg')!, 'touchmove', [left + 120, 9]);
  const touches = [0, 1].map((identifier) => new Touch({ identifier, target: button }));
  button.dispatchEvent(new TouchEvent('touchstart', { bubbles: true, touches }));
  vi.advanceTimersByTime(800);
  expect([knob(), getLocalValue('#{n}')]).toEqual([80, 40]);
  setVariable('n', 50);
  expect(byId('it::lbl')!.textContent).toBe('50');
  vi.useRealTimers();
});

it.each(['ltr', 'rtl'])('is moved by keys, and keeps the focus, in %s pages', async (dir) => {
  document.dir = dir;
  const { value } = showSlider('value="#{n}" stepSize="5"');
  await userEvent.keyboard('{Tab}{ArrowRight}{ArrowRight}{ArrowDown}');
  const n = dir === 'ltr' ? 45 : 25;
  expect([value(), getLocalValue('#{n}')]).toEqual([String(n), n]);
  expect(document.activeElement).toBe(document.querySelector('[role=slider]'));
});

it('stays where it is when a screen reader presses it', () => {
  const { knob } = showSlider('value="#{n}"');
  byId('it::slider')!.click();
  expect(knob()).toBe(80);
});

it('stands at the same value when its width changes', async () => {
  const { knob } = showSlider('value="#{n}" minimum="-10" maximum="0.0"');
  expect(knob()).toBe(200);
  byId('it')!.style.width = '128px';
  await expect.poll(knob).toBe(100);
});

it('stands at its value, and is dragged from there, once it is shown', async () => {
  const { drag, knob } = showSlider('value="#{n}"');
  const { style } = byId('it')!;
  style.display = 'none';
  await new Promise(requestAnimationFrame);
  await new Promise(requestAnimationFrame);
  style.display = '';
  await expect.poll(knob).toBe(80);
  drag(80, 120);
  expect(getLocalValue('#{n}')).toBe(60);
});

it.each(['readOnly', 'disabled'])('stays as it is when it is %s', (state) => {
  const { tap, drag, knob } = showSlider(`value="#{n}" ${state}="true"`);
  tap(10);
  drag(80, 120);
  expect([knob(), getLocalValue('#{n}')]).toEqual([80, 40]);
});
