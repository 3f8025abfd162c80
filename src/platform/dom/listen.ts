import { report } from '../../core/base';
import { type EventOf, isForeignDrag } from './events';

type Handler = (event: Event, element: EventTarget) => void;

interface Binding {
  /** Null for the handlers of the listening element itself. */
  selector: string | null;
  handler: Handler;
  signal?: AbortSignal;
}

/** All handlers of one event type on one target, behind a single native listener. */
class Listeners {
  bindings: Binding[] = [];

  constructor(readonly target: EventTarget) {}

  handleEvent(event: Event): void {
    if (isForeignDrag(event)) return;
    // Matched before the first call, because handlers may take elements out of the document.
    const calls = this.match(event);
    let last: EventTarget | null = null;
    for (const { binding, element } of calls) {
      if (last && last !== element && event.cancelBubble) return;
      last = element;
      if (binding.signal?.aborted) continue;
      try {
        binding.handler(event, element);
      } catch (error) {
        report(error);
      }
    }
  }

  private match(event: Event): { binding: Binding; element: EventTarget }[] {
    const calls: { binding: Binding; element: EventTarget }[] = [];
    for (const element of event.composedPath()) {
      const isTarget = element === this.target;
      for (const binding of this.bindings) {
        const { selector } = binding;
        if (selector === null ? isTarget : !isTarget && (element as Element).matches?.(selector)) {
          calls.push({ binding, element });
        }
      }
      if (isTarget) break;
    }
    return calls;
  }
}

const listening = new WeakMap<EventTarget, Map<string, Listeners>>();

function listenersOf(target: EventTarget, type: string): Listeners {
  const types = listening.get(target) ?? new Map<string, Listeners>();
  const listeners = types.get(type) ?? new Listeners(target);
  listening.set(target, types.set(type, listeners));
  return listeners;
}

function bind(target: EventTarget, type: string, binding: Binding): void {
  const { signal } = binding;
  if (signal?.aborted) return;
  const listeners = listenersOf(target, type);
  listeners.bindings.push(binding);
  // Not passive: else a touch on the document could not be kept from scrolling the page.
  if (listeners.bindings.length === 1) target.addEventListener(type, listeners, { passive: false });
  signal?.addEventListener('abort', () => {
    listeners.bindings = listeners.bindings.filter((other) => other !== binding);
    if (listeners.bindings.length === 0) target.removeEventListener(type, listeners);
  });
}

/**
 * Calls the handler with the event and the element it runs for: the target itself, or, with a selector, each
 * matching element on the event's way up to the target. Innermost elements come first, the target last; a
 * handler that stops the propagation ends it there. Aborting the signal ends the listening.
 */
export function listen<Type extends string, Target extends EventTarget>(
  target: Target,
  type: Type,
  handler: (event: EventOf<Type>, element: Target) => void,
  signal?: AbortSignal,
): void;
export function listen<Type extends string>(
  target: EventTarget,
  type: Type,
  selector: string | null,
  handler: (event: EventOf<Type>, element: HTMLElement) => void,
  signal?: AbortSignal,
): void;
export function listen(
  target: EventTarget,
  type: string,
  first: string | null | ((event: never, element: never) => void),
  second?: AbortSignal | ((event: never, element: never) => void),
  third?: AbortSignal,
): void {
  if (typeof first === 'function') {
    bind(target, type, {
      selector: null,
      handler: first as Handler,
      signal: second as AbortSignal | undefined,
    });
  } else {
    bind(target, type, { selector: first, handler: second as Handler, signal: third });
  }
}
