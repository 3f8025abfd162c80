interface Event {
  getType(): string;
}

/** A listener takes the kind of event that it asks for. */
export type EventListener = { listen(event: Event): void }['listen'];

/** The listeners of a manager, which hear events in the order in which they came. */
export class Listeners {
  private readonly byType = new Map<string, { listener: EventListener; receiver: unknown }[]>();

  add(type: string, listener: EventListener, receiver?: unknown): void {
    this.byType.set(type, [...(this.byType.get(type) ?? []), { listener, receiver }]);
  }

  remove(type: string, listener: EventListener, receiver?: unknown): void {
    const list = this.byType.get(type) ?? [];
    const index = list.findIndex((entry) => entry.listener === listener && entry.receiver === receiver);
    this.byType.set(
      type,
      list.filter((_, i) => i !== index),
    );
  }

  fire(event: Event): void {
    for (const { listener, receiver } of this.byType.get(event.getType()) ?? []) {
      listener.call(receiver, event);
    }
  }
}
