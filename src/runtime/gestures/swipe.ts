import { type DragData, ElementSet, getData, setData } from '../../platform/dom';
import { type Delegated, splitArguments } from './bind';
import { dropDrags } from './pending';

export type SwipeType = 'swipeLeft' | 'swipeRight' | 'swipeUp' | 'swipeDown';
type SwipeHandler = (
  event: Event,
  swipe: { swipeType: SwipeType },
  element: HTMLElement,
) => 'consumeSwipe' | void;

declare module '../../platform/dom/element-set' {
  interface ElementSet {
    /** One drag gives at most one swipe; with "consumeSwipe" the drag ends there. */
    swipe(...args: Delegated<SwipeHandler>): this;
  }
}
declare module '../../platform/dom/element-data' {
  interface ElementData {
    swipeDone: boolean;
  }
}

const THRESHOLD = 5;

ElementSet.prototype.swipe = function (this: ElementSet, ...args) {
  const { selector, handler } = splitArguments(args);
  const reset = (element: HTMLElement) => setData(element, 'swipeDone', false);
  return this.drag(selector, {
    threshold: THRESHOLD,
    drag(event, data, element) {
      const swipeType = getData(element, 'swipeDone') ? null : recognise(data);
      if (swipeType) {
        setData(element, 'swipeDone', true);
        if (handler(event, { swipeType }, element) === 'consumeSwipe') {
          event.stopPropagation();
          dropDrags();
        }
      }
    },
    end: (_event, _data, element) => reset(element),
    cancel: (_event, element) => reset(element),
  });
};

/** Only a drag that has begun nearly level or upright is a swipe. */
function recognise({ pageX, pageY, startPageX, startPageY, originalAngle }: DragData): SwipeType | null {
  const dx = pageX - startPageX;
  const dy = pageY - startPageY;
  const angle = Math.abs(originalAngle);
  if (Math.abs(dx) >= Math.abs(dy) && Math.abs(dx) > THRESHOLD) {
    return angle <= 30 || angle >= 150 ? (dx > 0 ? 'swipeRight' : 'swipeLeft') : null;
  }
  if (Math.abs(dy) > THRESHOLD) {
    return angle >= 60 && angle <= 120 ? (dy > 0 ? 'swipeDown' : 'swipeUp') : null;
  }
  return null;
}
