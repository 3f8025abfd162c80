import { listen } from '../../platform/dom';
import { isRightToLeft } from '../../runtime';
import type { Controller } from './controller';

/** Lets the user turn the strip by the arrow keys and the wheel, and go through it by Tab. */
export function followKeys(controller: Controller): void {
  const { parts, settings } = controller;
  listen(parts.root, 'keydown', (event) => {
    const isDone = event.key === 'Tab' ? moveFocus(controller, event) : turn(controller, event);
    if (isDone) {
      event.preventDefault();
      event.stopPropagation();
    }
  });
  if (!controller.isActive) {
    return;
  }
  listen(parts.root, 'mousewheel', (event) => {
    event.preventDefault();
    event.stopPropagation();
    const amount =
      ((event as WheelEvent & { wheelDelta: number }).wheelDelta / -4) * (settings.isVertical ? -1 : 1);
    const { current, items } = controller;
    if (Math.abs(amount) <= 30) {
      controller.spinTo(current + Math.sign(amount));
    } else {
      const room = settings.isVertical ? parts.body.offsetHeight : parts.body.offsetWidth;
      controller.spinTo(controller.indexAt(current / Math.max(1, items.length - 1) + amount / room));
    }
  });
}

function turn(controller: Controller, { key, shiftKey, target }: KeyboardEvent): boolean {
  const { parts, settings, current, items } = controller;
  if (!controller.isActive || (target !== parts.root && !parts.thumb?.contains(target as Node))) {
    return false;
  }
  const keys = settings.isVertical ? ['ArrowUp', 'ArrowDown'] : ['ArrowLeft', 'ArrowRight'];
  const place = keys.indexOf(key);
  if (place < 0) {
    return false;
  }
  const isForward = (place === 1) !== (!settings.isVertical && isRightToLeft());
  const end = isForward ? items.length - 1 : 0;
  controller.spinTo(shiftKey ? end : current + (isForward ? 1 : -1));
  return true;
}

/** From the carousel into its current item, on to the buttons, and out; neighbours are left out. */
function moveFocus({ parts, items, current }: Controller, event: KeyboardEvent): boolean {
  const { root, body, previous, next } = parts;
  const target = event.target as HTMLElement;
  const item = items[current];
  if (!item) {
    return false;
  }
  const stops = findStops(item);
  const isInItem = item.contains(target);
  const isInBody = body.contains(target);
  const exit = previous && previous.tabIndex >= 0 ? previous : findStopAfter(root);
  let to: HTMLElement | undefined;
  if (event.shiftKey) {
    if (isInBody && (!isInItem || target === stops[0])) {
      to = root;
    } else if (previous?.contains(target)) {
      to = stops[stops.length - 1] ?? root;
    }
  } else if (target === root) {
    to = stops[0] ?? exit;
  } else if (isInBody && (!isInItem || target === stops[stops.length - 1])) {
    to = exit;
  } else if (next?.contains(target)) {
    to = findStopAfter(root);
  }
  to?.focus();
  return to !== undefined;
}

const FOCUSABLE = 'a[href], area[href], button, iframe, input, object, select, textarea, [tabindex]';

function findStops(around: ParentNode): HTMLElement[] {
  return [...around.querySelectorAll<HTMLElement>(FOCUSABLE)].filter(isStop);
}

function findStopAfter(root: HTMLElement): HTMLElement | undefined {
  const isBehind = (element: HTMLElement) =>
    !root.contains(element) && root.compareDocumentPosition(element) & Node.DOCUMENT_POSITION_FOLLOWING;
  return [...document.querySelectorAll<HTMLElement>(FOCUSABLE)].find(
    (element) => isBehind(element) && isStop(element),
  );
}

function isStop(element: HTMLElement): boolean {
  return (
    element.tabIndex >= 0 &&
    !element.matches(':disabled') &&
    element.getClientRects().length > 0 &&
    getComputedStyle(element).visibility !== 'hidden'
  );
}
