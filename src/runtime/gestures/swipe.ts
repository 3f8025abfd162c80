import { type DragData, getData, setData } from '../../platform/dom';
import { type Delegated, splitArguments } from './bind';
import { onDrag } from './drag';
import { dropDrags } from './pending';

type SwipeType = 'swipeLeft' | 'swipeRight' | 'swipeUp' | 'swipeDown';
type SwipeHandler = (
  event: Event,
  swipe: { swipeType: SwipeType },
  element: HTMLElement,
) => 'consumeSwipe' | void;

declare module '../../platform/dom/element-data' {
  interface ElementData {
    swipeDone: boolean;
  }
}

const THRESHOLD = 5;

/** One drag gives at most one swipe; with "consumeSwipe" the drag ends there. */
export function onSwipe(element: HTMLElement, ...args: Delegated<SwipeHandler>): void {
  const { selector, handler } = splitArguments(args);
  const reset = (swiped: HTMLElement) => setData(swiped, 'swipeDone', false);
  onDrag(element, selector, {
    drag(event, data, swiped) {
      const swipeType = getData(swiped, 'swipeDone') ? null : recognise(data);
      if (swipeType) {
        setData(swiped, 'swipeDone', true);
        if (handler(event, { swipeType }, swiped) === 'consumeSwipe') {
          event.stopPropagation();
          dropDrags();
        }
      }
    },
    end: (_event, _data, swiped) => reset(swiped),
    cancel: (_event, swiped) => reset(swiped),
  });
}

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
