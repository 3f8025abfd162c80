/** The record that goes with each event of a drag gesture. */
export interface DragData {
  /** The start, move or end event behind it. */
  eventSource: Event;
  pageX: number;
  pageY: number;
  /** A handler sets these to have the underlying event's default action prevented, or its way ended. */
  preventDefault: boolean;
  stopPropagation: boolean;
  touches?: TouchList;
  /** Direction of the movement that started the drag, in degrees: 0 rightwards, 90 upwards. */
  originalAngle: number;
  startPageX: number;
  startPageY: number;
  /** Movement since the previous event of the drag. */
  deltaPageX: number;
  deltaPageY: number;
}

export type DragType = 'dragstart' | 'drag' | 'dragend';

/** The type of the event object that handlers of an event get. */
export type EventOf<Type extends string> = Type extends DragType
  ? CustomEvent<DragData>
  : Type extends keyof WindowEventMap
    ? WindowEventMap[Type]
    : Event;

/** The web view's own drag events have the same names; they carry no record and mean nothing here. */
export function isForeignDrag(event: Event): boolean {
  const { type } = event;
  return (type === 'drag' || type === 'dragstart' || type === 'dragend') && !(event as CustomEvent).detail;
}

/** Raises an event that bubbles up to the window; handlers find the detail in the event's `detail`. */
export function raise(target: EventTarget, type: DragType, detail: DragData): void;
export function raise(target: EventTarget, type: string, detail?: unknown): void;
export function raise(target: EventTarget, type: string, detail?: unknown): void {
  const event = new CustomEvent(type, { bubbles: true, cancelable: type === 'dragstart', detail });
  // Who drives a browser in tests waits for a drag of the browser's own otherwise.
  event.preventDefault();
  target.dispatchEvent(event);
}
