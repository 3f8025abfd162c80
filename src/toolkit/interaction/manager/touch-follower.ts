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
  private readonly shapes = new WeakSet<HyvDisplayable>();
  /** Ends of touches that wait until the browser has delivered them everywhere. */
  private ends: TouchInput[] = [];
  private isRefreshDue = false;

  constructor(private readonly manager: HyvEventManager) {}

  /** Comes before all else that hears of a touch: the controls that it passes claim it with this component's manager. */
  notice(event: TouchInput): void {
    const touches = this.manager.TouchManager as HyvTouchManager;
    touchedAt = event.getNativeEvent()?.timeStamp ?? 0;
    this.manager.getContext().useTouchManager(touches);
    if (event.type === 'touchstart') {
      // A busy page delivers the next touch before the timer of the last one.
      this.serveEnds();
      touches.cancelLostFingers(event);
      this.followShape(event.target);
      this.hasClosedPopup &&= !event.isInitialTouch();
    } else if (event.type === 'touchend') {
      for (const touch of event.changedTouches) {
        this.followItem(touch);
      }
    }
  }

  /** A tap counts for its item also when that has been drawn anew since the finger went down. */
  private followItem({ identifier }: HyvTouch): void {
    const { manager } = this;
    const touches = manager.TouchManager as HyvTouchManager;
    const finger = touches.getTouchInfo(identifier);
    const former = finger?.startTarget;
    if (former && this.hasLeft(former)) {
      const target = touches.getObjectAt(finger.startTouch);
      const [item, formerItem] = [target, former].map((shape) => manager.GetLogicalObject(shape));
      if (item && formerItem && manager.IsSameItem(item, formerItem)) {
        finger.startTarget = target;
      }
    }
  }

  private hasLeft(shape: HyvDisplayable): boolean {
    const { root } = this.manager;
    return !!root && !shape.getPathToStage().includes(root);
  }

  /** A shape that leaves the drawing takes the rest of its touch with it, so that it must be heard there. */
  private followShape(shape?: HyvDisplayable | null): void {
    if (shape && !this.shapes.has(shape)) {
      this.shapes.add(shape);
      shape.addEventListener('touchmove', this.hearLost, false, this);
      shape.addEventListener('touchend', this.hearLost, false, this);
    }
  }

  private hearLost(event: TouchInput): void {
    const { root } = this.manager;
    if (event.target && this.hasLeft(event.target)) {
      root?.FireListener(event, true);
      root?.FireListener(event);
    }
  }

  /** The touch manager makes taps and holds of what the fingers have done. */
  recognizeGestures(event: TouchInput): void {
    this.manager.TouchManager?.fireLogicalEvents(event);
    this.manager.TouchManager?.postEventBubble(event);
    showTouchedTip(this.manager);
  }

  awaitEnd(event: TouchInput): void {
    this.ends.push(event);
    setTimeout(() => this.serveEnds());
  }

  /** A host that fails in its callback keeps neither this end nor the next ones from being served. */
  private serveEnds(): void {
    const event = this.ends.shift();
    if (event) {
      try {
        this.manager.HandleImmediateTouchEndInternal(event);
        this.manager.TouchManager?.fireLogicalEvents(event);
      } finally {
        try {
          this.manager.TouchManager?.postEventBubble(event);
        } finally {
          this.serveEnds();
        }
      }
    }
  }

  /** Screen readers, keys and mice on a touch device press by a click alone, which counts as a tap. */
  hearClick(event: MouseInput): void {
    if ((event.getNativeEvent()?.timeStamp ?? 0) - touchedAt > CLICK_DELAY) {
      this.manager.PreOnPressAlone(event);
    }
  }

  /** A finger that rests while its component is drawn anew gets to see the new value. */
  refreshHolds(): void {
    if (!this.isRefreshDue && this.manager.TouchManager?.hasHeldFingers()) {
      this.isRefreshDue = true;
      queueMicrotask(() => {
        this.isRefreshDue = false;
        this.manager.TouchManager?.refreshHeldFingers();
        showTouchedTip(this.manager);
      });
    }
  }

  /** Nothing that fingers have begun goes on. */
  stop(): void {
    this.ends = [];
    this.manager.TouchManager?.cancelTouches();
  }
}
