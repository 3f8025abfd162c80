/*
 * Keeps a list of properties, each an object with a getter, a setter and a destination, and writes
 * values between start and destination as time passes. The timing comes from the base class, which
 * calls Initialize to read the starts and Step with the eased progress. Properties stand in a set
 * for the steps and in a nested map for lookups, and both must change together.
 */
import type { HyvContext } from '../context/context';
import type { Easing } from './easing';
import { type AnimatedValues, interpolate } from './interpolate';
import { HyvScheduled } from './scheduled';

/**
 * An undefined start means that it has not been read yet. Object and getter together identify a
 * property.
 */
interface Property {
  type: string;
  object: object;
  getter: () => unknown;
  setter: (value: never) => void;
  destination: unknown;
  start?: unknown;
}

/** Moves properties of objects from the values that they have when it first plays to their destinations. */
export class HyvAnimator extends HyvScheduled {
  static readonly TYPE_NUMBER = 'typeNumber';
  static readonly TYPE_MATRIX = 'typeMatrix';
  static readonly TYPE_NUMBER_ARRAY = 'typeNumberArray';
  static readonly TYPE_COLOR = 'typeColor';
  static readonly TYPE_COLOR_ARRAY = 'typeColorArray';
  static readonly TYPE_GROW_POLYLINE = 'typeGrowPolyline';
  static readonly TYPE_RECTANGLE = 'typeRectangle';
  static readonly TYPE_POINT = 'typePoint';
  static readonly TYPE_PATH = 'typePath';
  static readonly TYPE_GROW_PATH = 'typeGrowPath';
  static readonly TYPE_FILL = 'typeFill';
  static readonly TYPE_POLYLINE = 'typePolyline';

  private readonly __context: HyvContext;
  private readonly __properties = new Set<Property>();
  /** The same properties by object and getter: a map may animate thousands of markers at once. */
  private readonly __byObject = new Map<object, Map<unknown, Property>>();

  constructor(context: HyvContext, duration?: number | null, delay?: number | null, easing?: Easing | null) {
    super(context, context.getScheduler(), duration, delay, easing);
    this.__context = context;
  }

  /** A property that is there already only gets the new destination. */
  addProp<Type extends keyof AnimatedValues, Target extends object>(
    type: Type,
    object: Target,
    getter: (this: Target) => AnimatedValues[Type],
    setter: (this: Target, value: AnimatedValues[Type]) => void,
    destination: AnimatedValues[Type],
  ): void {
    const known = this.__find(object, getter);
    if (known) {
      // Type, setter and start stay as they were. A number on its way from 0 to 100 that gets 200
      // at half progress goes from 50 to 100 at the next step.
      known.destination = destination;
      return;
    }
    const property: Property = { type, object, getter, setter, destination };
    this.__properties.add(property);
    const ofObject = this.__byObject.get(object) ?? new Map<unknown, Property>();
    ofObject.set(getter, property);
    this.__byObject.set(object, ofObject);
  }

  /** Answers the destination that the property had. */
  removeProp<Target extends object, Value>(object: Target, getter: (this: Target) => Value): Value | null {
    const property = this.__find(object, getter);
    if (!property) {
      return null;
    }
    this.__properties.delete(property);
    this.__byObject.get(object)?.delete(getter);
    return property.destination as Value;
  }

  getDestVal<Target extends object, Value>(object: Target, getter: (this: Target) => Value): Value | null {
    return (this.__find(object, getter)?.destination as Value | undefined) ?? null;
  }

  private __find(object: object, getter: unknown): Property | undefined {
    return this.__byObject.get(object)?.get(getter);
  }

  protected override Initialize(): void {
    for (const property of this.__properties) {
      // Reads all starts before the first step writes anything, so properties that influence each
      // other still start from untouched values.
      property.start = property.getter.call(property.object);
    }
  }

  protected override Step(progress: number): void {
    for (const property of this.__properties) {
      const { type, object, getter, setter, destination } = property;
      // It may have been added while the animation runs.
      property.start ??= getter.call(object);
      // The set mixes value types, hence the cast; addProp has checked that type, setter and
      // destination fit together.
      setter.call(object, interpolate(this.__context, type, property.start, destination, progress) as never);
    }
  }
}
