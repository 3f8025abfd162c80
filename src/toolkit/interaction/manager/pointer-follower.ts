import type { HyvDisplayable } from '../../display/displayable';
import type { HyvTouch } from '../../events/touch';
import type { MouseInput, TouchInput } from '../input';
import type { LogicalObject } from '../logical-object';
import { atNextMouseUp } from '../press';
import type { HyvTouchManager } from '../touch/touch-manager';
import type { HyvEventManager } from './event-manager';
import { showTouchedTip } from './show-tip';

/** The click that a browser makes of a tap comes at the latest after so many milliseconds. */
const CLICK_DELAY = 350;

/** When the last event of a finger came. A tap may put another component in place of the one that it was on. */
let touchedAt = Number.NEGATIVE_INFINITY;

/** What the mouse is pressed on, as the innermost component knows it that has an item there. */
let pressed: { shape?: HyvDisplayable | null; item: LogicalObject } | undefined;

/** Follows the fingers or the mouse on a component, also when that is drawn anew below them. */
export class PointerFollower {
  /** The tap that has closed the popup does nothing else. */
  hasClosedPopup = false;
  /** The shapes that fingers have gone down on. */
  private readonly shapes = new WeakSet<HyvDisplayable>();
  /** Ends of touches that wait until the browser has delivered them everywhere. */
  private ends: TouchInput[] = [];
  /** The last that was heard of the mouse, as long as it is on the component. */
  private mouse?: MouseInput;
  private isRefreshDue = false;
  /** The browser tells again that the mouse has come to what it is on, when that has come to the front. */
  repeated?: MouseInput;

  constructor(private readonly manager: HyvEventManager) {}

  /** Comes before all else that hears of the event. */
  notice(event: TouchInput | MouseInput): void {
    if ('touches' in event) {
      this.noticeTouch(event);
    } else if (event.type.startsWith('mouse')) {
      this.noticeMouse(event);
    }
  }

  /** The controls that a touch passes claim it with this component's manager. */
  private noticeTouch(event: TouchInput): void {
    const touches = this.manager.TouchManager as HyvTouchManager;
    touchedAt = event.getNativeEvent()?.timeStamp ?? 0;
    this.manager.getContext().__useTouchManager(touches);
    if (event.type === 'touchstart') {
      // A busy page delivers the next touch before the timer of the last one.
      this.serveEnds();
      touches.__cancelLostFingers(event);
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
    if (finger && this.hasLeft(former)) {
      const target = touches.__getObjectAt(finger.startTouch);
      const [item, formerItem] = [target, former].map((shape) => manager.GetLogicalObject(shape));
      if (item && formerItem && manager.__IsSameItem(item, formerItem)) {
        finger.startTarget = target;
      }
    }
  }

  private hasLeft(shape?: HyvDisplayable | null): boolean {
    const root = this.manager.__root;
    return !!root && !!shape && !shape.getPathToStage().includes(root);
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
    const root = this.manager.__root;
    if (this.hasLeft(event.target)) {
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
      this.manager.__PreOnPressAlone(event);
    }
  }

  /** Of shapes that have gone below it the browser tells neither that the mouse leaves them nor that it clicks. */
  private noticeMouse(event: MouseInput): void {
    const { manager, mouse } = this;
    const { type } = event;
    // When a shape comes to the front, the browser names the group around it for a moment.
    if (type !== 'mouseover' && event.target && mouse?.target?.getPathToStage().includes(event.target)) {
      event.target = mouse.target;
    }
    const { target } = event;
    const item = manager.GetLogicalObject(target);
    this.repeated = type === 'mouseover' && target && mouse?.target === target ? event : undefined;
    this.mouse = type === 'mouseout' ? undefined : event;
    window.addEventListener('mouseover', this.noticeAbsence);
    if (mouse && mouse.target !== target) {
      this.leave(mouse, target);
    }
    if (item && type === 'mousedown') {
      pressed = { shape: target, item };
      atNextMouseUp(() => setTimeout(forgetPressed));
    } else if (item && type === 'mouseup' && pressed && this.hasLeft(pressed.shape)) {
      if (manager.__IsSameItem(item, pressed.item)) {
        setTimeout(click, 0, event.getNativeEvent());
      }
    }
  }

  /** That the mouse has come to something else may be all that the browser tells when it leaves the component. */
  private readonly noticeAbsence = (event: MouseEvent): void => {
    if (this.mouse?.getNativeEvent() !== event) {
      window.removeEventListener('mouseover', this.noticeAbsence);
      this.forgetMouse();
    }
  };

  private forgetMouse(): void {
    const { mouse } = this;
    this.mouse = undefined;
    if (mouse) {
      this.leave(mouse);
    }
  }

  private leave(last: MouseInput, relatedTarget?: HyvDisplayable | null): void {
    this.manager.PreOnMouseOut(change(last, { type: 'mouseout', relatedTarget }));
  }

  /** Whoever rests on a component while that is drawn anew gets to see the new value. */
  refresh(): void {
    const isHeld = this.mouse ?? this.manager.TouchManager?.__hasHeldFingers();
    if (isHeld && !this.isRefreshDue) {
      this.isRefreshDue = true;
      queueMicrotask(() => {
        try {
          this.refreshMouse();
          this.manager.TouchManager?.__refreshHeldFingers();
          showTouchedTip(this.manager);
        } finally {
          // Not before, or a host that draws anew for that would never come to an end.
          this.isRefreshDue = false;
        }
      });
    }
  }

  private refreshMouse(): void {
    const { manager, mouse } = this;
    if (mouse) {
      const place = mouse.getNativeEvent() as MouseEvent;
      const target = manager.getContext().getDocumentUtils()?.elementFromTouch?.(place);
      this.mouse = change(mouse, { type: 'mousemove', target });
      if (target !== mouse.target) {
        this.leave(mouse, target);
        if (manager.GetLogicalObject(target)) {
          manager.PreOnMouseOver(change(mouse, { type: 'mouseover', target, relatedTarget: mouse.target }));
        }
      }
      manager.PreOnMouseMove(this.mouse);
    }
  }

  /** Nothing that fingers or the mouse have begun goes on. */
  stop(): void {
    this.ends = [];
    this.forgetMouse();
    this.manager.TouchManager?.__cancelTouches();
  }
}

/** The same at another target. */
function change(event: MouseInput, changes: Partial<MouseInput>): MouseInput {
  return Object.assign(Object.create(event), changes);
}

function forgetPressed(): void {
  pressed = undefined;
}

function click(release: MouseEvent): void {
  release.target?.dispatchEvent(new MouseEvent('click', release));
}
