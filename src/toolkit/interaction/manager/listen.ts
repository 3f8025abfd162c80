import { HyvAgent } from '../../agent/agent';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvEventManager } from './event-manager';
import { hideLens, hideOwnTip } from './show-tip';

type Listening = [type: string, hear: (this: HyvEventManager, event: never) => void][];

/** Hooks are looked up at each event, since components replace them on single managers. */
function callHooks(hooks: Record<string, keyof HyvEventManager>): Listening {
  return Object.entries(hooks).map(([type, hook]) => [
    type,
    function (event) {
      (this[hook] as (event: unknown) => void)(event);
    },
  ]);
}

const MOUSE_AND_KEYS = callHooks({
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
  const { __touches: touches } = manager;
  if (HyvAgent.getAgent().isTouchDevice()) {
    manager.getContext().initializeTouchManager();
    manager.TouchManager = manager.getContext().getTouchManager();
    for (const [type, listener] of TOUCHES) {
      root.addEventListener(type, touches.notice, true, touches);
      root.addEventListener(type, listener, false, manager);
    }
    root.addEventListener('click', touches.hearClick, false, touches);
    for (const [type, listener] of GESTURES) {
      manager.TouchManager.addTouchEventListener(type, listener, manager);
    }
  } else {
    for (const [type, listener] of MOUSE_AND_KEYS) {
      root.addEventListener(type, listener, false, manager);
    }
  }
}

export function stopListening(manager: HyvEventManager, root: HyvDisplayable): void {
  const { __touches: touches } = manager;
  hideOwnTip(manager);
  if (HyvAgent.getAgent().isTouchDevice()) {
    manager.getContext().initializeTouchManager();
    hideLens(manager);
  }
  for (const [type, listener] of [...TOUCHES, ...MOUSE_AND_KEYS]) {
    root.removeEventListener(type, touches.notice, true, touches);
    root.removeEventListener(type, listener, false, manager);
  }
  root.removeEventListener('click', touches.hearClick, false, touches);
  manager.__root = null;
}
