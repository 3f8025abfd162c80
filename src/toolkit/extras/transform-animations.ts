/*
 * Gives an animator the end values for moving, turning, scaling and transforming display objects.
 * The base class passes in an object with its value, and the class here turns the two into an end
 * state on the shared animator. Where the value is relative, the end is worked out from the
 * object's state at that moment.
 */
import {
  animateMatrix,
  animateScale,
  animateTranslation,
  HyvAnimator,
  HyvBaseAnimation,
  HyvPoint,
  ValueAnimation,
} from '../../toolkit';
import type { AnimatedObjects, Timing } from '../animation/effects/base-animation';
import type { HyvContext } from '../context/context';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvMatrix } from '../geometry/matrix';

/**
 * The getter and setter go in unbound, so the object has to go with them.
 */
function animateRotation(animator: HyvAnimator, object: HyvDisplayable, angle: number): void {
  animator.addProp(HyvAnimator.TYPE_NUMBER, object, object.getRotation, object.setRotation, angle);
}

export class HyvAnimMoveTo extends ValueAnimation<HyvPoint> {
  protected readonly __neutral = new HyvPoint(0, 0);

  protected __InitEndValue(object: HyvDisplayable, { x, y }: HyvPoint): void {
    animateTranslation(this.__animator, object, x, y);
  }
}

/** Angles are in radians. */
export class HyvAnimRotateTo extends ValueAnimation<number> {
  protected readonly __neutral = 0;

  protected __InitEndValue(object: HyvDisplayable, angle: number): void {
    animateRotation(this.__animator, object, angle);
  }
}

/**
 * An object at 0.5 that turns by 0.25 ends at 0.75.
 */
export class HyvAnimRotateBy extends ValueAnimation<number> {
  protected readonly __neutral = 0;

  protected __InitEndValue(object: HyvDisplayable, angle: number): void {
    animateRotation(this.__animator, object, object.getRotation() + angle);
  }
}

export class HyvAnimScaleTo extends ValueAnimation<HyvPoint> {
  protected readonly __neutral = new HyvPoint(1, 1);

  protected __InitEndValue(object: HyvDisplayable, { x, y }: HyvPoint): void {
    animateScale(this.__animator, object, x, y);
  }
}

/**
 * Factors multiply, so a scale of 2 by 1.5 ends at 3, and 1 changes nothing.
 */
export class HyvAnimScaleBy extends ValueAnimation<HyvPoint> {
  protected readonly __neutral = new HyvPoint(1, 1);

  protected __InitEndValue(object: HyvDisplayable, { x, y }: HyvPoint): void {
    animateScale(this.__animator, object, object.getScaleX() * x, object.getScaleY() * y);
  }
}

export class HyvAnimMatrixTransformBy extends HyvBaseAnimation {
  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    private readonly __matrix: HyvMatrix,
    ...timing: Timing
  ) {
    super(context, objects, ...timing);
  }

  protected override InitEndState(object: HyvDisplayable): void {
    // concat works in place, so it gets a clone and the object's present matrix stays as the
    // start.
    const destination = object.getMatrix().clone();
    destination.concat(this.__matrix);
    animateMatrix(this.__animator, object, destination);
  }
}
