/*
 * Lets objects enter or leave over a slanted, squeezed place at one edge, with two animators one
 * after the other. The end callback of the first starts the second, and the end of the second is
 * the end of the effect. A flag tells which half is on, and play and stop go by it. Incoming
 * objects go from outside over the edge to their own matrix; outgoing ones take the opposite way
 * and are then hidden and put back.
 */
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { HyvMatrix } from '../../geometry/matrix';
import { HyvRectangle } from '../../geometry/values';
import { HyvAnimator } from '../animator';
import { cubicOut } from '../easing';
import { type AnimatedObjects, HyvBaseAnimation, type Timing } from './base-animation';
import { DIR_E, DIR_N, DIR_S, DIR_W } from './compass';
import { animateAlpha, animateMatrix } from './transform';

/**
 * An angle of 15 degrees.
 */
const SLANT = Math.PI / 12;
const SQUEEZE = 0.2;

/**
 * Moves objects on a belt that turns at one edge: they pass it squeezed and slanted. The first half leads to the
 * edge, the second half away from it. A stop ends both.
 */
abstract class ConveyorAnimation extends HyvBaseAnimation {
  protected readonly __secondHalf: HyvAnimator;
  protected override __restoresMatrices = true;
  private __inSecondHalf = false;

  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    private readonly __direction: number,
    ...timing: Timing
  ) {
    super(context, objects, ...timing);
    const half = this.getDuration() / 2;
    // A duration of 1 gives 0.5 for each half. The delay stays with the first animator alone, so
    // there is no wait at the edge.
    this.__animator.setDuration(half);
    // Takes the place of OnAnimEnd, which the base class had set here; that now follows the second
    // half.
    this.__animator.setOnEnd(this.PlayEndAnim, this);
    // Speeding up to the edge and slowing down after it keeps the movement from halting in
    // between.
    this.setEasing(HyvBaseAnimation.EASING_CUBIC_IN);
    this.__secondHalf = new HyvAnimator(context, half, 0, cubicOut);
    this.__secondHalf.setOnEnd(this.OnAnimEnd, this);
  }

  override play(): void {
    // After a pause in the second half the first one is over and must not start again.
    if (this.__inSecondHalf) {
      this.__secondHalf.play();
    } else {
      super.play();
    }
  }

  override pause(): void {
    super.pause();
    this.__secondHalf.pause();
  }

  /** The end of the first half starts the second one, which is stopped right after. */
  override stop(jumpToEnd?: boolean): void {
    if (!this.__inSecondHalf) {
      super.stop(jumpToEnd);
    }
    this.__secondHalf.stop(jumpToEnd);
  }

  protected PlayEndAnim(): void {
    // Set before the second half starts, so that calls from now on reach the right animator.
    this.__inSecondHalf = true;
    this.__secondHalf.play();
  }

  protected override OnAnimEnd(): void {
    // Reset before the end callback runs, since that may play the effect again, which has to begin
    // with the first half.
    this.__inSecondHalf = false;
    super.OnAnimEnd();
  }

  /** The object at the edge. */
  protected __getSqueezed(object: HyvDisplayable): HyvMatrix {
    const { w, h } = object.getDimensions() ?? new HyvRectangle();
    const direction = this.__direction;
    const slant = direction === DIR_W || direction === DIR_S ? -SLANT : SLANT;
    const matrix = new HyvMatrix(this.Context);
    if (direction === DIR_W || direction === DIR_E) {
      matrix.skew(0, slant);
      matrix.scale(SQUEEZE, 1);
    } else {
      matrix.skew(slant, 0);
      matrix.scale(1, SQUEEZE);
    }
    // Scaling draws the object towards its left and top sides, so for the other two edges it is
    // moved back. At a width of 40 the squeezed object is 8 wide and moves by 32, which keeps its
    // right side at 40; the second number undoes the slant there.
    if (direction === DIR_E) {
      matrix.translate((1 - SQUEEZE) * w, -w * Math.tan(slant));
    } else if (direction !== DIR_W && direction !== DIR_N) {
      matrix.translate(-h * Math.tan(slant), (1 - SQUEEZE) * h);
    }
    // The steps above work in the object's own coordinates, so its matrix comes last.
    matrix.concat(object.getMatrix());
    return matrix;
  }

  /** The object beyond the edge. */
  protected __getOutside(object: HyvDisplayable): HyvMatrix {
    const { w, h } = object.getDimensions() ?? new HyvRectangle();
    const direction = this.__direction;
    const matrix = new HyvMatrix(this.Context);
    if (direction === DIR_W || direction === DIR_E) {
      // The shift comes before the squeeze and shrinks with it: towards the east at a width of 40
      // the object lies from 24 to 32, next to its squeezed place from 32 to 40.
      matrix.translate(direction === DIR_W ? w : -w, 0);
    } else {
      matrix.translate(0, direction === DIR_N ? h : -h);
    }
    matrix.concat(this.__getSqueezed(object));
    return matrix;
  }
}

export class HyvAnimConveyorIn extends ConveyorAnimation {
  protected override InitEndState(object: HyvDisplayable): void {
    // Both destinations derive from the object's original matrix, so they must be taken before
    // InitStartState replaces it.
    animateMatrix(this.__animator, object, this.__getSqueezed(object));
    animateAlpha(this.__animator, object, 1);
    animateMatrix(this.__secondHalf, object, object.getMatrix().clone());
  }

  protected override InitStartState(object: HyvDisplayable): void {
    object.setMatrix(this.__getOutside(object));
    object.setAlpha(0);
  }

  protected override InitializePlay(): void {
    // Only now, when the objects are outside and transparent, may they be shown.
    this.ShowObjects();
  }
}

export class HyvAnimConveyorOut extends ConveyorAnimation {
  protected override __hidesObjectsOnEnd = true;

  protected override InitEndState(object: HyvDisplayable): void {
    animateMatrix(this.__animator, object, this.__getSqueezed(object));
    animateMatrix(this.__secondHalf, object, this.__getOutside(object));
    // The object stays opaque up to the edge and fades only on the way out.
    animateAlpha(this.__secondHalf, object, 0);
  }
}
