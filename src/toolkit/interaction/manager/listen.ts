/*
 * Connects an event manager to the root shape of its component and takes the root's listeners off
 * again. The tables pair event types with functions that call the manager's hook of the given
 * name; they are built once, so that adding and removing use the same function objects. The device
 * decides in listen between touch input on one side and mouse and keys on the other, while
 * stopListening goes through the root's tables for both.
 */
import { HyvAgent } from '../../agent/agent';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvEventManager } from './event-manager';
import { hideLens, hideOwnTip } from './show-tip';

/**
 * The event is typed never so that functions with any kind of event parameter fit.
 */
type Listening = [type: string, hear: (this: HyvEventManager, event: never) => void][];

/** Hooks are looked up at each event, since components replace them on single managers. */
function callHooks(hooks: Record<string, keyof HyvEventManager>): Listening {
  return Object.entries(hooks).map(([type, hook]) => [
    type,
    function (event) {
      // Here this is the manager handed over at registration, which is why the listener can't be
      // an arrow function.
      (this[hook] as (event: unknown) => void)(event);
    },
  ]);
}

const MOUSE = callHooks({
  click: 'PreOnClick',
  dblclick: 'PreOnDblClick',
  contextmenu: 'PreOnContextMenu',
  mousemove: 'PreOnMouseMove',
  mouseover: 'PreOnMouseOver',
  mouseout: 'PreOnMouseOut',
  mousedown: 'PreOnMouseDown',
  mouseup: 'PreOnMouseUp',
});

const KEYS = callHooks({
  keydown: 'OnKeyDown',
  keyup: 'OnKeyUp',
});

const TOUCHES = callHooks({
  touchstart: 'OnTouchStartBubble',
  touchmove: 'OnTouchMoveBubble',
  touchend: 'OnTouchEndBubble',
});

/** What the touch manager makes of touches. */
const GESTURES = callHooks({
  touchhoverstart: 'PreOnTouchHoverStart',
  touchhovermove: 'PreOnTouchHoverMove',
  touchhoverend: 'PreOnTouchHoverEnd',
  touchhoverout: 'PreOnTouchHoverOut',
  touchhoverover: 'PreOnTouchHoverOver',
  touchclick: 'PreOnTouchClick',
  touchdblclick: 'PreOnTouchDblClick',
});

/** What the component hears of the popup that it has drawn. */
export const POPUP_EVENTS = callHooks({
  actiontooltipclosed: 'OnActionTooltipClosed',
  actiontooltipstarted: 'OnActionTooltipStarted',
});

export function listen(manager: HyvEventManager, root: HyvDisplayable): void {
  manager.__root = root;
  const follower = manager.__follower;
  if (HyvAgent.getAgent().isTouchDevice()) {
    manager.getContext().initializeTouchManager();
    // Has to come after the initialization and before the gestures below, which are registered
    // with this very touch manager.
    manager.TouchManager = manager.getContext().getTouchManager();
    for (const [type, listener] of TOUCHES) {
      // Registered for the capture phase, so that the follower has noticed a touch before the hook
      // of the next line serves it while bubbling.
      root.addEventListener(type, follower.notice, true, follower);
      root.addEventListener(type, listener, false, manager);
    }
    root.addEventListener('click', follower.hearClick, false, follower);
    for (const [type, listener] of GESTURES) {
      manager.TouchManager.addTouchEventListener(type, listener, manager);
    }
  } else {
    for (const [type, listener] of MOUSE) {
      root.addEventListener(type, follower.notice, true, follower);
      root.addEventListener(type, listener, false, manager);
    }
    // Keys go straight to their hooks, without the follower's notice.
    for (const [type, listener] of KEYS) {
      root.addEventListener(type, listener, false, manager);
    }
  }
}

export function stopListening(manager: HyvEventManager, root: HyvDisplayable): void {
  const follower = manager.__follower;
  hideOwnTip(manager);
  if (HyvAgent.getAgent().isTouchDevice()) {
    manager.getContext().initializeTouchManager();
    hideLens(manager);
  }
  // Type, function, phase and object must match those given in listen, or the listener stays on
  // the root. Going through every table here spares a second choice by device.
  for (const [type, listener] of [...TOUCHES, ...MOUSE, ...KEYS]) {
    root.removeEventListener(type, follower.notice, true, follower);
    root.removeEventListener(type, listener, false, manager);
  }
  root.removeEventListener('click', follower.hearClick, false, follower);
  manager.__root = null;
}
