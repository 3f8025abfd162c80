import { level, logInfoResource } from '../../core/base';
import { type DragData, type EventOf, getData, listen, raise, setData } from '../../platform/dom';
import { agent } from '../display/agent';
import { type Delegated, type GestureHandler, splitArguments } from './bind';
import { followElement } from './follow-element';
import { distanceBetween, inputEvents, type Position, positionOf, SLIP } from './input-events';
import { dropTapsAndHolds, pending } from './pending';

type DragHandler = (event: EventOf<'drag'>, data: DragData, element: HTMLElement) => void;

export interface DragOptions {
  start?: DragHandler;
  drag?: DragHandler;
  end?: DragHandler;
  /** Takes the place of the end when a hold or a swipe has taken the touch over. */
  cancel?: GestureHandler;
  /** How far the pointer has to move, in pixels. */
  threshold?: number;
}

interface DragContext {
  start: Position;
  last: Position;
  originalAngle: number;
}

declare module '../../platform/dom/element-data' {
  interface ElementData {
    dragCtx: DragContext | null;
  }
}

/** These web views end a touch by themselves unless its moves are taken. */
const mustTakeMoves = agent.subtype === 'Generic' && /android 4\.0/i.test(navigator.userAgent);

export function onDrag(element: HTMLElement, ...args: Delegated<DragOptions>): void {
  const { selector, handler: options } = splitArguments(args);
  const handlers = { dragstart: options.start, drag: options.drag, dragend: options.end };
  for (const [type, handler] of Object.entries(handlers)) {
    if (handler) {
      listen(element, type as 'drag', selector, (event, dragged) => handler(event, event.detail, dragged));
    }
  }
  if (options.cancel) {
    listen(element, 'dragcancel', selector, options.cancel);
  }
  listen(element, inputEvents().start, selector, (event, dragged) =>
    follow(event, dragged, options.threshold ?? 5),
  );
}

/** Follows one press over the whole document until it ends or the web view takes it away. */
function follow(startEvent: Event, pressed: HTMLElement, threshold: number): void {
  const from = positionOf(startEvent);
  const { start, move, end } = inputEvents();
  // Some web views keep the first moves of a real finger to themselves, others tell each.
  const isFinger = startEvent.isTrusted && startEvent.type === 'touchstart';
  const distance = isFinger ? Math.max(threshold, SLIP) : threshold;
  const following = new AbortController();
  let element = pressed;
  let hasStarted = false;
  const cancel = () => {
    following.abort();
    if (hasStarted) {
      raise(element, 'dragcancel');
      setData(element, 'dragCtx', null);
    }
  };
  pending.drags.add(cancel);

  const go = (event: Event) => {
    if (mustTakeMoves) {
      event.preventDefault();
    }
    // One inside has taken the move for itself.
    if (event.cancelBubble) {
      return;
    }
    const to = positionOf(event);
    if (!hasStarted && distanceBetween(from, to) > distance) {
      dropTapsAndHolds();
      // A map or a gauge inside follows the finger by itself, and so does a chart whose values are being read.
      const isTaken = event.defaultPrevented && !mustTakeMoves;
      // What the finger came down on may have been drawn anew since, or have gone.
      const present = pressed.isConnected ? pressed : followElement(pressed)();
      if (isTaken || !present) {
        finish(event);
        return;
      }
      element = present;
      hasStarted = true;
      setData(element, 'dragCtx', { start: from, last: from, originalAngle: angleBetween(from, to) });
      raise(element, 'dragstart', buildDragData(startEvent, element, from));
    }
    if (hasStarted && pending.drags.has(cancel)) {
      dropTapsAndHolds();
      raiseFor(event, element, 'drag', to);
    }
  };
  listen(document, move, go, following.signal);
  // An element that has left the page hears of its touch alone.
  const touched = startEvent.target as Node;
  listen(touched, move, (event) => touched.isConnected || go(event), following.signal);
  const finish = (event: Event) => {
    following.abort();
    pending.drags.delete(cancel);
    if (hasStarted) {
      raiseFor(event, element, 'dragend', getData(element, 'dragCtx')?.last ?? from);
      setData(element, 'dragCtx', null);
    }
  };
  // The element that was touched hears of the end, also when it has left the page or a tap has stopped the event.
  for (const target of [touched, document]) {
    listen(target, end, finish, following.signal);
    listen(target, 'touchcancel', finish, following.signal);
  }
  // A mouse button may be let go outside of the page: the next press ends it.
  listen(
    document,
    start,
    (event) => {
      if (event !== startEvent && !((event as TouchEvent).touches?.length > 1)) {
        finish(startEvent);
      }
    },
    following.signal,
  );
}

function raiseFor(event: Event, element: HTMLElement, type: 'drag' | 'dragend', position: Position): void {
  const data = buildDragData(event, element, position);
  raise(element, type, data);
  if (data.preventDefault) {
    event.preventDefault();
  }
  if (data.stopPropagation) {
    event.stopPropagation();
  }
}

function buildDragData(event: Event, element: HTMLElement, position: Position): DragData {
  const context = getData(element, 'dragCtx');
  if (!context) {
    logInfoResource('ZUXInfoBundle', level.WARNING, 'buildDragData', 'MSG_DRAG_CTX_NULL');
  }
  const { start, last, originalAngle } = context ?? { start: position, last: position, originalAngle: 0 };
  if (context) {
    context.last = position;
  }
  return {
    eventSource: event,
    ...position,
    preventDefault: false,
    stopPropagation: false,
    touches: (event as TouchEvent).touches,
    originalAngle,
    startPageX: start.pageX,
    startPageY: start.pageY,
    deltaPageX: position.pageX - last.pageX,
    deltaPageY: position.pageY - last.pageY,
  };
}

/** In whole degrees: 0 rightwards, 90 upwards. */
function angleBetween(from: Position, to: Position): number {
  return Math.round((Math.atan2(from.pageY - to.pageY, to.pageX - from.pageX) * 180) / Math.PI);
}
