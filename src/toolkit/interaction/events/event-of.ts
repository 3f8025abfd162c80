import { addOperation } from '../../object-model';
import { HyvBaseComponentEvent } from './component-event';

class ValueEvent extends HyvBaseComponentEvent {
  /** What the event tells, each value under the name of the operation that answers it. */
  protected readonly __told: Record<string, unknown>;

  constructor(type: string, getters: string[], values: unknown[]) {
    super(type);
    this.__told = Object.fromEntries(getters.map((getter, i) => [getter, values[i]]));
  }
}

interface EventClass<Type, Getters> {
  readonly TYPE: Type;
  new <Values extends unknown[]>(
    ...values: Values
  ): ValueEvent & {
    [At in Extract<keyof Getters, `${number}`> as Getters[At] & string]: () => Values[At & keyof Values];
  };
}

/** The class of an event that is made with its values, which its getters answer in the same order. */
export function eventOf<const Type extends string, const Getters extends string[]>(
  type: Type,
  ...getters: Getters
): EventClass<Type, Getters> {
  class Event extends ValueEvent {
    static readonly TYPE = type;

    constructor(...values: unknown[]) {
      super(type, getters, values);
    }
  }
  for (const getter of getters) {
    addOperation(Event, getter, function (this: Event) {
      return this.__told[getter];
    });
  }
  return Event as unknown as EventClass<Type, Getters>;
}
