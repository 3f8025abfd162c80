import { POP_OUT_AFTER, REPEAT_AFTER, REPEAT_EVERY } from '../../core/base/times.data';
import { listen } from '../../platform/dom';
import { whenTouchEnds } from '../../runtime';
import type { Controller } from './controller';
import { findItem } from './drags';

/** What a finger does that rests on a button or on a neighbour. */
export function followHolds(controller: Controller): void {
  if (!controller.isActive) {
    return;
  }
  const { previous, next } = controller.parts;
  if (previous && next) {
    repeat(controller, previous, -1);
    repeat(controller, next, 1);
  }
  if (controller.settings.popsOut && !controller.settings.isOneByOne) {
    popOut(controller);
  }
}

/** A held button turns the strip on, item by item. */
function repeat(controller: Controller, button: HTMLElement, step: number): void {
  let timer = 0;
  const stop = () => {
    // Timers of both kinds share their numbers.
    clearTimeout(timer);
    button.classList.remove('zux-selected');
  };
  controller.releases.push(stop);
  const press = () => button.classList.add('zux-selected');
  listen(button, 'touchstart', () => {
    stop();
    press();
    timer = window.setTimeout(() => {
      timer = window.setInterval(() => controller.spinTo(controller.current + step), REPEAT_EVERY);
    }, REPEAT_AFTER);
  });
  listen(button, 'mousedown', press);
  listen(button, 'mouseup', stop);
  listen(button, 'mouseout', stop);
  followEnd(button, stop);
}

/** A neighbour comes to the front for as long as the finger rests on it. */
function popOut(controller: Controller): void {
  const { parts, strip } = controller;
  const text = parts.controls && !parts.bar ? parts.controls : parts.text;
  text.style.transition = 'opacity 200ms';
  let timer = 0;
  let isOut = false;
  const end = () => {
    clearTimeout(timer);
    if (isOut) {
      isOut = false;
      text.style.opacity = '';
      strip.popOut(null);
    }
  };
  controller.releases.push(end);
  listen(parts.body, 'touchstart', ({ target }) => {
    end();
    timer = window.setTimeout(() => {
      const index = findItem(controller, target as Node);
      if (index >= 0 && index !== controller.current) {
        isOut = true;
        text.style.opacity = '0';
        strip.popOut(index);
      }
    }, POP_OUT_AFTER);
  });
  // Also one that is left to the page.
  listen(parts.body, 'dragstart', end);
  followEnd(parts.body, (event) => {
    if (isOut && event.type === 'touchend') {
      // Its click would choose the item.
      event.preventDefault();
    }
    end();
  });
}

/** Runs when a finger that came down on the area is lifted, or the web view takes the touch away. */
function followEnd(area: HTMLElement, end: (event: Event) => void): void {
  listen(area, 'touchstart', ({ target }) => whenTouchEnds(target as EventTarget, end));
}
