/*
 * Registers properties of objects with an animator, which then moves them to the given end values.
 * The helper functions each cover one aspect of an object and are shared by the effects.
 * `ValueAnimation` builds on them for effects that take a value for each object: it picks the
 * value, and the subclass turns it into end values in `__InitEndValue`.
 */
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvMatrix } from '../../geometry/matrix';
import { HyvPoint } from '../../geometry/values';
import { HyvAnimator } from '../animator';
import { type AnimatedObjects, HyvBaseAnimation, type Timing } from './base-animation';

/**
 * Getter and setter are handed over unbound, with the object beside them, so they have to be
 * called on that object.
 */
export function animateTranslation(
  animator: HyvAnimator,
  object: HyvDisplayable,
  x: number,
  y: number,
): void {
  animator.addProp(HyvAnimator.TYPE_NUMBER, object, object.getTranslateX, object.setTranslateX, x);
  animator.addProp(HyvAnimator.TYPE_NUMBER, object, object.getTranslateY, object.setTranslateY, y);
}

export function animateScale(animator: HyvAnimator, object: HyvDisplayable, x: number, y: number): void {
  animator.addProp(HyvAnimator.TYPE_NUMBER, object, object.getScaleX, object.setScaleX, x);
  animator.addProp(HyvAnimator.TYPE_NUMBER, object, object.getScaleY, object.setScaleY, y);
}

export function animateAlpha(animator: HyvAnimator, object: HyvDisplayable, alpha: number): void {
  animator.addProp(HyvAnimator.TYPE_NUMBER, object, object.getAlpha, object.setAlpha, alpha);
}

/**
 * Animates the matrix as one value, so it takes in translation and scale; registering those for
 * the same object as well would have two properties write to the same state.
 */
export function animateMatrix(animator: HyvAnimator, object: HyvDisplayable, matrix: HyvMatrix): void {
  animator.addProp(HyvAnimator.TYPE_MATRIX, object, object.getMatrix, object.setMatrix, matrix);
}

/** Takes one value for all objects, or a list; objects after its end take its last value. */
export abstract class ValueAnimation<Value> extends HyvBaseAnimation {
  /** What objects take when no value is given. */
  protected abstract readonly __neutral: Value;

  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    private readonly __values?: Value | Value[] | null,
    ...timing: Timing
  ) {
    super(context, objects, ...timing);
  }

  protected override InitializeEndStates(objects: HyvDisplayable[]): void {
    // A single value becomes a list of one, which then serves all objects. Hence a `Value` that is
    // itself an array would be taken for a list.
    const values = Array.isArray(this.__values) ? this.__values : [this.__values];
    objects.forEach((object, i) => {
      // With values a and b, three objects get a, b and b. An empty list looks up index -1, finds
      // nothing and gives the neutral value, as does a null entry.
      this.__InitEndValue(object, values[Math.min(i, values.length - 1)] ?? this.__neutral);
    });
  }

  protected abstract __InitEndValue(object: HyvDisplayable, value: Value): void;
}

export class HyvAnimMoveBy extends ValueAnimation<HyvPoint> {
  protected readonly __neutral = new HyvPoint(0, 0);

  protected __InitEndValue(object: HyvDisplayable, { x, y }: HyvPoint): void {
    // The offset is added to where the object is now: at 30 and moved by 10, its end is fixed at
    // 40.
    animateTranslation(this.__animator, object, object.getTranslateX() + x, object.getTranslateY() + y);
  }
}
