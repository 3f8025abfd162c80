import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';
import type { MouseInput, TouchInput } from '../input';
import type { HyvTouchManager } from '../touch/touch-manager';
import type { HyvEventManager } from './event-manager';
import { showTouchedTip } from './show-tip';

/** The click that a browser makes of a tap comes at the latest after so many milliseconds. */
const CLICK_DELAY = 350;

/** When the last event of a finger came. A tap may put another component in place of the one that it was on. */
let touchedAt = Number.NEGATIVE_INFINITY;

/** Follows the fingers on a component from their start to what comes after their end. */
export class TouchFollower {
  /** The tap that has closed the popup does nothing else. */
  hasClosedPopup = false;
  /** The shapes that fingers have gone down on. */
  private readonly __shapes = new WeakSet<HyvDisplayable>();
  /** Ends of touches that wait until the browser has delivered them everywhere. */
  private __ends: TouchInput[] = [];
  private __isRefreshDue = false;

  constructor(private readonly __manager: HyvEventManager) {}

  /** Comes before all else that hears of a touch: the controls that it passes claim it with this component's manager. */
  notice(event: TouchInput): void {
    const touches = this.__manager.TouchManager as HyvTouchManager;
    touchedAt = event.getNativeEvent()?.timeStamp ?? 0;
    this.__manager.getContext().__useTouchManager(touches);
    if (event.type === 'touchstart') {
      // A busy page delivers the next touch before the timer of the last one.
      this.__serveEnds();
      touches.__cancelLostFingers(event);
      this.__followShape(event.target);
      this.hasClosedPopup &&= !event.isInitialTouch();
    } else if (event.type === 'touchend') {
      for (const touch of event.changedTouches) {
        this.__followItem(touch);
      }
    }
  }

  /** A tap counts for its item also when that has been drawn anew since the finger went down. */
  private __followItem({ identifier }: HyvTouch): void {
    const { __manager: manager } = this;
    const touches = manager.TouchManager as HyvTouchManager;
    const finger = touches.getTouchInfo(identifier);
    const former = finger?.startTarget;
    if (former && this.__hasLeft(former)) {
      const target = touches.__getObjectAt(finger.startTouch);
      const [item, formerItem] = [target, former].map((shape) => manager.GetLogicalObject(shape));
      if (item && formerItem && manager.__IsSameItem(item, formerItem)) {
        finger.startTarget = target;
      }
    }
  }

  private __hasLeft(shape: HyvDisplayable): boolean {
    const { __root: root } = this.__manager;
    return !!root && !shape.getPathToStage().includes(root);
  }

  /** A shape that leaves the drawing takes the rest of its touch with it, so that it must be heard there. */
  private __followShape(shape?: HyvDisplayable | null): void {
    if (shape && !this.__shapes.has(shape)) {
      this.__shapes.add(shape);
      shape.addEventListener('touchmove', this.__hearLost, false, this);
      shape.addEventListener('touchend', this.__hearLost, false, this);
    }
  }

  private __hearLost(event: TouchInput): void {
    const { __root: root } = this.__manager;
    if (event.target && this.__hasLeft(event.target)) {
      root?.FireListener(event, true);
      root?.FireListener(event);
    }
  }

  /** The touch manager makes taps and holds of what the fingers have done. */
  recognizeGestures(event: TouchInput): void {
    this.__manager.TouchManager?.fireLogicalEvents(event);
    this.__manager.TouchManager?.postEventBubble(event);
    showTouchedTip(this.__manager);
  }

  awaitEnd(event: TouchInput): void {
    this.__ends.push(event);
    setTimeout(() => this.__serveEnds());
  }

  /** A host that fails in its callback keeps neither this end nor the next ones from being served. */
  private __serveEnds(): void {
    const event = this.__ends.shift();
    if (event) {
      try {
        this.__manager.HandleImmediateTouchEndInternal(event);
        this.__manager.TouchManager?.fireLogicalEvents(event);
      } finally {
        try {
          this.__manager.TouchManager?.postEventBubble(event);
        } finally {
          this.__serveEnds();
        }
      }
    }
  }

  /** Screen readers, keys and mice on a touch device press by a click alone, which counts as a tap. */
  hearClick(event: MouseInput): void {
    if ((event.getNativeEvent()?.timeStamp ?? 0) - touchedAt > CLICK_DELAY) {
      this.__manager.__PreOnPressAlone(event);
    }
  }

  /** A finger that rests while its component is drawn anew gets to see the new value. */
  refreshHolds(): void {
    if (!this.__isRefreshDue && this.__manager.TouchManager?.__hasHeldFingers()) {
      this.__isRefreshDue = true;
      queueMicrotask(() => {
        this.__isRefreshDue = false;
        this.__manager.TouchManager?.__refreshHeldFingers();
        showTouchedTip(this.__manager);
      });
    }
  }

  /** Nothing that fingers have begun goes on. */
  stop(): void {
    this.__ends = [];
    this.__manager.TouchManager?.__cancelTouches();
  }
}
