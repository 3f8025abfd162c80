/** A listener takes the kind of event that it asks for. */
export type Listener<Event> = { listen(event: Event): void }['listen'];

/** Who listens to what. Events are heard in the order in which their listeners came. */
export class Listeners<Event> {
  private readonly __byType = new Map<string, { listener: Listener<Event>; receiver: unknown }[]>();

  add(type: string, listener: Listener<Event>, receiver?: unknown): void {
    this.__byType.set(type, [...(this.__byType.get(type) ?? []), { listener, receiver }]);
  }

  /** Answers whether anybody still listens to that. */
  remove(type: string, listener: Listener<Event>, receiver?: unknown): boolean {
    const list = this.__byType.get(type) ?? [];
    const index = list.findIndex(
      (entry) => entry.listener === listener && (entry.receiver ?? null) === (receiver ?? null),
    );
    const rest = list.filter((_, i) => i !== index);
    this.__byType.set(type, rest);
    return rest.length > 0;
  }

  fire(type: string, event: Event): void {
    for (const { listener, receiver } of this.__byType.get(type) ?? []) {
      listener.call(receiver, event);
    }
  }
}
