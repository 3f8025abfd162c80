import type { HyvDisplayable } from '../../display/displayable';
import type { TouchInput } from '../input';
import type { HyvTouchManager } from '../touch/touch-manager';
import type { HyvEventManager } from './event-manager';
import { dropHeldClick } from './hold-click';
import { noteTouch } from './press-alone';
import { showTouchedTip } from './show-tip';

/** Comes before all else that hears of a touch: the controls that it passes claim it with this component's manager. */
export function noticeTouch(this: HyvEventManager, event: TouchInput): void {
  const touches = this.TouchManager as HyvTouchManager;
  noteTouch(event);
  this.getContext().useTouchManager(touches);
  if (event.type === 'touchstart') {
    // A busy page delivers the next touch before the timer of the last one.
    serveTouchEnds(this);
    touches.cancelLostFingers(event);
    awaitRelease(this);
    followShape(this, event.target);
    if (event.isInitialTouch()) {
      this.popupJustClosed = false;
    }
  } else if (event.type === 'touchend' && !event.touches.length) {
    leaveShapes(this);
  }
}

/** A shape that leaves the drawing takes the rest of its touch with it, so that it must be heard there. */
function followShape(manager: HyvEventManager, shape?: HyvDisplayable | null): void {
  if (shape && shape !== manager.root && !manager.touched.has(shape)) {
    manager.touched.add(shape);
    shape.addEventListener('touchmove', hearLostTouch, false, manager);
    shape.addEventListener('touchend', hearLostTouch, false, manager);
  }
}

function leaveShapes(manager: HyvEventManager): void {
  for (const shape of manager.touched) {
    shape.removeEventListener('touchmove', hearLostTouch, false, manager);
    shape.removeEventListener('touchend', hearLostTouch, false, manager);
  }
  manager.touched.clear();
}

function hearLostTouch(this: HyvEventManager, event: TouchInput): void {
  if (this.root && !event.target?.getPathToStage().includes(this.root)) {
    noticeTouch.call(this, event);
    if (event.type === 'touchmove') {
      this.OnTouchMoveBubble(event);
    } else {
      this.OnTouchEndBubble(event);
    }
  }
}

/** A host that fails in its callback keeps neither this end nor the next ones from being served. */
export function serveTouchEnds(manager: HyvEventManager): void {
  const event = manager.touchEnds.shift();
  if (event) {
    try {
      manager.HandleImmediateTouchEndInternal(event);
      manager.TouchManager?.fireLogicalEvents(event);
    } finally {
      try {
        manager.TouchManager?.postEventBubble(event);
      } finally {
        serveTouchEnds(manager);
      }
    }
  }
}

/** Nothing that fingers or mouse have begun goes on. */
export function endInput(manager: HyvEventManager): void {
  manager.touchEnds = [];
  manager.TouchManager?.cancelTouches();
  leaveShapes(manager);
  dropHeldClick(manager);
  manager.SetIgnoreNextClick(false);
  manager.PopupHandler.stop();
}

/** A page that is left may come back, and its components with it. */
export function awaitRelease(manager: HyvEventManager): void {
  manager.forgetRelease ??= manager.getContext().onRelease(() => {
    manager.forgetRelease = undefined;
    endInput(manager);
  });
}

/** The touch manager makes taps and holds of what the fingers have done. */
export function recognizeGestures(manager: HyvEventManager, event: TouchInput): void {
  manager.TouchManager?.fireLogicalEvents(event);
  manager.TouchManager?.postEventBubble(event);
  showTouchedTip(manager);
}

/** A finger that rests while its component is drawn anew gets to see the new value. */
export function refreshHolds(manager: HyvEventManager): void {
  if (!manager.isRefreshDue && manager.TouchManager?.hasHeldFingers()) {
    manager.isRefreshDue = true;
    queueMicrotask(() => {
      manager.isRefreshDue = false;
      manager.TouchManager?.refreshHeldFingers();
      showTouchedTip(manager);
    });
  }
}
