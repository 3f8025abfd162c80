/*
 * Pops objects in and out by scaling them between 1% and full size, with a back easing that shoots
 * past its goal. Both constructors accept `_centered` but pass over it, and only the target point
 * and the easing differ.
 */
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { HyvPoint } from '../../geometry/values';
import { backIn, backOut } from '../easing';
import type { AnimatedObjects, Timing } from './base-animation';
import { HyvAnimScaleTo } from './transform';

const OVERSHOOT = 2.5;
/** Not 0, since a matrix that flattens can't be taken apart. */
const SMALLEST = 0.01;

/** Objects jump up, each from its own origin. The easing belongs to the effect. */
export class HyvAnimPopIn extends HyvAnimScaleTo {
  constructor(context: HyvContext, objects: AnimatedObjects, _centered?: boolean | null, ...timing: Timing) {
    super(context, objects, new HyvPoint(1, 1), ...timing);
    // Goes straight to the animator, since `setEasing` on this class does nothing.
    this.animator.setEasing((progress) => backOut(progress, OVERSHOOT));
  }

  override setEasing(): void {}

  /**
   * The object is made visible only once it is down to 1%, so its full size isn't what appears
   * first.
   */
  protected override InitStartState(object: HyvDisplayable): void {
    object.setScaleX(SMALLEST);
    object.setScaleY(SMALLEST);
    object.setVisible(true);
  }
}

export class HyvAnimPopOut extends HyvAnimScaleTo {
  protected override hidesObjectsOnEnd = true;
  protected override restoresMatrices = true;

  constructor(context: HyvContext, objects: AnimatedObjects, _centered?: boolean | null, ...timing: Timing) {
    super(context, objects, new HyvPoint(SMALLEST, SMALLEST), ...timing);
    this.animator.setEasing((progress) => backIn(progress, OVERSHOOT));
  }

  override setEasing(): void {}
}
