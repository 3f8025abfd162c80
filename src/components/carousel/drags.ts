import { CLICK_AFTER_DRAG } from '../../core/base/times.data';
import { listen } from '../../platform/dom';
import { getElementLeft, getElementTop, isRightToLeft, onDrag, onTap } from '../../runtime';
import { claimDrag } from '../common';
import type { Controller } from './controller';
import { drag } from './geometry';

/** Lets the user drag the items and the thumb, and tap the items, the buttons and the bar. */
export function followFinger(controller: Controller): void {
  const { parts, settings } = controller;
  if (controller.isActive) {
    followItemDrags(controller);
  }
  if (parts.thumb) {
    followThumbDrags(controller, parts.thumb);
  }
  const turn = (button: HTMLElement | undefined, step: number) => {
    if (button && controller.isActive) {
      onTap(button, () => controller.spinTo(controller.current + step));
    }
  };
  turn(parts.previous, -1);
  turn(parts.next, 1);

  let dragged = Number.NEGATIVE_INFINITY;
  for (const area of [parts.body, parts.thumb]) {
    if (area) {
      listen(area, 'drag', () => {
        dragged = performance.now();
      });
    }
  }
  listen(parts.root, 'click', (event) => {
    if (performance.now() - dragged < CLICK_AFTER_DRAG || event.button !== 0) {
      return;
    }
    const index = findItem(controller, event.target as Node);
    if (index >= 0) {
      controller.spinTo(index);
    } else if (event.target === parts.bar && controller.isActive) {
      (parts.thumb!.firstElementChild as HTMLElement).focus({ preventScroll: true });
      jump(controller, fractionAt(parts.bar!, settings.isVertical, event));
    }
  });
}

/** The index of the item that an element stands in. An item may hold another carousel: only its own rows count. */
export function findItem({ items, parts }: Controller, element: Node): number {
  return parts.rows.contains(element) ? items.findIndex((item) => item.contains(element)) : -1;
}

/** A tap beside the thumb moves it by an item at least. */
function jump(controller: Controller, fraction: number): void {
  const { current, items } = controller;
  const target = controller.indexAt(fraction);
  const isBefore = fraction < current / Math.max(1, items.length - 1);
  controller.spinTo(target === current ? current + (isBefore ? -1 : 1) : target);
}

function followItemDrags(controller: Controller): void {
  const { settings, strip, items, parts } = controller;
  let target: number | null = null;
  const settle = () => {
    if (target === null) {
      return;
    }
    const index = target;
    target = null;
    if (index !== controller.current) {
      controller.choose(index);
    }
    strip.spin(index);
  };
  controller.releases.push(settle);

  onDrag(parts.body, {
    start(event, data) {
      // It takes the slides by which the web view doesn't scroll the page: steeper ones than 38 degrees do.
      const steepness = 90 - Math.abs(90 - Math.abs(data.originalAngle));
      const isAlong = settings.isVertical ? steepness >= 45 : steepness <= 38;
      // What stands in an item reports its drags, too.
      if (event.target !== parts.body || !isAlong) {
        return;
      }
      claimDrag(event, data);
      strip.rest();
      target = controller.current;
    },
    drag(event, data) {
      if (target === null || event.target !== parts.body || !strip.frame) {
        return;
      }
      claimDrag(event, data);
      const distance = settings.isVertical
        ? data.pageY - data.startPageY
        : (data.pageX - data.startPageX) * (isRightToLeft() ? -1 : 1);
      const place = drag(strip.frame, controller.current, items.length, distance);
      target = place.target;
      strip.place(settings.isOneByOne ? target : place.position);
    },
    end(event, data) {
      if (target !== null && event.target === parts.body) {
        claimDrag(event, data);
        settle();
      }
    },
    cancel: settle,
  });
}

function followThumbDrags(controller: Controller, thumb: HTMLElement): void {
  const { parts, settings, strip, items } = controller;
  const settle = () => {
    if (controller.isThumbDragged) {
      controller.isThumbDragged = false;
      controller.showPosition(controller.current);
      controller.notifyItems();
    }
  };
  controller.releases.push(settle);

  onDrag(thumb, {
    start(event, data) {
      claimDrag(event, data);
      controller.isThumbDragged = controller.isActive;
    },
    drag(event, data) {
      claimDrag(event, data);
      if (!controller.isThumbDragged) {
        return;
      }
      const fraction = Math.min(1, Math.max(0, fractionAt(parts.bar!, settings.isVertical, data)));
      controller.showPosition(fraction * (items.length - 1));
      const index = controller.indexAt(fraction);
      if (index === controller.current) {
        strip.rest();
      } else {
        controller.spinTo(index);
      }
    },
    end(event, data) {
      claimDrag(event, data);
      settle();
    },
    cancel: settle,
  });
}

function fractionAt(bar: HTMLElement, isVertical: boolean, at: { pageX: number; pageY: number }): number {
  if (isVertical) {
    return (at.pageY - getElementTop(bar)) / bar.offsetHeight;
  }
  const fraction = (at.pageX - getElementLeft(bar)) / bar.offsetWidth;
  return isRightToLeft() ? 1 - fraction : fraction;
}
