import { HyvAgent } from '../../agent/agent';
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HostCallback } from '../events/component-event';
import type { TouchInput } from '../input';
import type { HyvTouchManager } from '../touch/touch-manager';
import { TouchInputManager } from './touch';

type Hook = keyof HyvEventManager;
type Hearing = [type: string, hear: (this: HyvEventManager, event: never) => void];

/** Hooks are looked up at each event, since components replace them on single managers. */
function hear(hooks: Record<string, Hook>): Hearing[] {
  return Object.entries(hooks).map(([type, hook]) => [
    type,
    function (event) {
      (this[hook] as (event: unknown) => void)(event);
    },
  ]);
}

const MOUSE_AND_KEYS = hear({
  click: 'PreOnClick',
  dblclick: 'PreOnDblClick',
  contextmenu: 'PreOnContextMenu',
  mousemove: 'PreOnMouseMove',
  mouseover: 'PreOnMouseOver',
  mouseout: 'PreOnMouseOut',
  mousedown: 'PreOnMouseDown',
  mouseup: 'PreOnMouseUp',
  keydown: 'OnKeyDown',
  keyup: 'OnKeyUp',
});

const TOUCHES = hear({
  touchstart: 'OnTouchStartBubble',
  touchmove: 'OnTouchMoveBubble',
  touchend: 'OnTouchEndBubble',
});

const GESTURES = hear({
  touchhoverstart: 'PreOnTouchHoverStart',
  touchhovermove: 'PreOnTouchHoverMove',
  touchhoverend: 'PreOnTouchHoverEnd',
  touchhoverout: 'PreOnTouchHoverOut',
  touchhoverover: 'PreOnTouchHoverOver',
  touchclick: 'PreOnTouchClick',
  touchdblclick: 'PreOnTouchDblClick',
});

const POPUP = hear({
  actiontooltipclosed: 'OnActionTooltipClosed',
  actiontooltipstarted: 'OnActionTooltipStarted',
});

/** Through it a component answers its user. Components override its hooks. */
export class HyvEventManager extends TouchInputManager {
  private root: HyvDisplayable | null = null;
  /** The shapes that fingers went down on. */
  private readonly touched = new Set<HyvDisplayable>();
  private forgetRelease?: () => void;

  constructor(context: HyvContext, callback?: HostCallback | null, callbackObj?: unknown) {
    super(context, callback, callbackObj);
    this.ClientBehaviorHandler = this.CreateClientBehaviorHandler(context, callback, callbackObj);
    for (const [type, listener] of POPUP) {
      this.CustomTooltipManager.addTooltipEventListener(type, listener, this);
    }
  }

  /** One call on a component's root brings the events of all that it holds. */
  addListeners(root?: HyvDisplayable | null): void {
    if (!root) {
      return;
    }
    this.root = root;
    this.awaitRelease();
    if (HyvAgent.getAgent().isTouchDevice()) {
      this.addTouchListeners(root);
    } else {
      for (const [type, listener] of MOUSE_AND_KEYS) {
        root.addEventListener(type, listener, false, this);
      }
    }
  }

  private addTouchListeners(root: HyvDisplayable): void {
    this._context.initializeTouchManager();
    this.hideOwnTooltip();
    this.hideMagnifier();
    this.TouchManager = this._context.getTouchManager();
    for (const [type, listener] of TOUCHES) {
      root.addEventListener(type, this.noticeTouch, true, this);
      root.addEventListener(type, listener, false, this);
    }
    for (const [type, listener] of GESTURES) {
      this.TouchManager.addTouchEventListener(type, listener, this);
    }
  }

  removeListeners(root?: HyvDisplayable | null): void {
    if (!root) {
      return;
    }
    this.endInput();
    this.hideOwnTooltip();
    if (HyvAgent.getAgent().isTouchDevice()) {
      this._context.initializeTouchManager();
      this.hideMagnifier();
    }
    for (const [type, listener] of [...TOUCHES, ...MOUSE_AND_KEYS]) {
      root.removeEventListener(type, this.noticeTouch, true, this);
      root.removeEventListener(type, listener, false, this);
    }
    this.root = null;
  }

  /** For a component that is drawn anew with another manager, or goes. */
  destroy(): void {
    this.removeListeners(this.root);
    this.forgetRelease?.();
    for (const [type, listener] of POPUP) {
      this.CustomTooltipManager.removeTooltipEventListener(type, listener, this);
    }
  }

  /** Nothing that fingers or mouse have begun goes on. */
  private endInput(): void {
    this.cancelTouches();
    this.forgetTouched();
    this.stopClickTimers();
    this.PopupHandler.stop();
  }

  private awaitRelease(): void {
    this.forgetRelease ??= this._context.onRelease(() => {
      this.forgetRelease = undefined;
      this.endInput();
    });
  }

  /** Comes before all else that hears of a touch: the controls that it passes claim it with this component's manager. */
  private noticeTouch(event: TouchInput): void {
    const touches = this.TouchManager as HyvTouchManager;
    this._context.useTouchManager(touches);
    if (event.type === 'touchstart') {
      // A busy page delivers the next touch before the timer of the last one.
      this.serveTouchEnds();
      touches.cancelLostFingers(event);
      this.awaitRelease();
      this.followTouched(event.target);
      if (event.isInitialTouch()) {
        this.popupJustClosed = false;
        this.clearJustOffered = false;
      }
    } else if (event.type === 'touchend' && !event.touches.length) {
      this.forgetTouched();
    }
  }

  /** A shape that leaves the drawing takes the rest of its touch with it, so that it must be heard there. */
  private followTouched(shape?: HyvDisplayable | null): void {
    if (shape && shape !== this.root && !this.touched.has(shape)) {
      this.touched.add(shape);
      shape.addEventListener('touchmove', this.hearLostTouch, false, this);
      shape.addEventListener('touchend', this.hearLostTouch, false, this);
    }
  }

  private forgetTouched(): void {
    for (const shape of this.touched) {
      shape.removeEventListener('touchmove', this.hearLostTouch, false, this);
      shape.removeEventListener('touchend', this.hearLostTouch, false, this);
    }
    this.touched.clear();
  }

  private hearLostTouch(event: TouchInput): void {
    if (this.root && !event.target?.getPathToStage().includes(this.root)) {
      this.noticeTouch(event);
      if (event.type === 'touchmove') {
        this.OnTouchMoveBubble(event);
      } else {
        this.OnTouchEndBubble(event);
      }
    }
  }
}
