/*
 * Turns objects by animating their matrix between its resting value and a flattened, slanted one
 * that `__getEdge` works out. The way in sets that edge as its start and animates to the object's
 * own matrix; the way out animates to the edge. The cube variants only switch a flag, which moves
 * the pivot to a side and adds a change of alpha.
 */
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { HyvMatrix } from '../../geometry/matrix';
import { HyvRectangle } from '../../geometry/values';
import { type AnimatedObjects, HyvBaseAnimation, type Timing } from './base-animation';
import { animateAlpha, animateMatrix } from './transform';

const SLANT = Math.PI / 6;

/** How objects turn, and when. */
export type Turn = [axis: number, rotation: number, ...timing: Timing];

/** Turns objects about an axis, between their place and where one sees but their edge. */
abstract class TurnAnimation extends HyvBaseAnimation {
  /** Cubes turn about a side instead of the middle, and fade. */
  protected readonly __cube: boolean = false;
  protected override __restoresMatrices = true;

  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    private readonly __axis: number,
    private readonly __rotation: number,
    ...timing: Timing
  ) {
    // Axis and rotation are assigned after this call returns, and a subclass's `__cube` later
    // still, so `__getEdge` can't be used from within the base constructor.
    super(context, objects, ...timing);
  }

  /** @param reversed the direction of rotation in which the edge slants the other way */
  protected __getEdge(object: HyvDisplayable, reversed: number): HyvMatrix {
    const { w, h } = object.getDimensions() ?? new HyvRectangle();
    const isReversed = this.__rotation === reversed;
    const slant = isReversed ? -SLANT : SLANT;
    const tan = Math.tan(slant);
    const matrix = new HyvMatrix(this.Context);
    if (this.__axis === HyvBaseAnimation.AXIS_Y) {
      matrix.skew(0, slant);
      matrix.scale(0, 1);
      if (!this.__cube) {
        // With w = 100 and a positive slant, tan is about 0.577: the skew shifts the middle by
        // 28.9, and the move by (50, -28.9) takes that back, so the middle stays in place.
        matrix.translate(w / 2, (-w / 2) * tan);
      } else if (isReversed) {
        matrix.translate(w, 0);
      } else {
        matrix.translate(0, -w * tan);
      }
    } else {
      matrix.skew(slant, 0);
      matrix.scale(1, 0);
      if (!this.__cube) {
        matrix.translate((-h / 2) * tan, h / 2);
      } else if (isReversed) {
        matrix.translate(-h * tan, 0);
      } else {
        matrix.translate(0, h);
      }
    }
    matrix.concat(object.getMatrix());
    return matrix;
  }
}

export class HyvAnimFlipIn extends TurnAnimation {
  protected override InitStartState(object: HyvDisplayable): void {
    // The way out passes the other direction, so one and the same rotation slants the two edges in
    // opposite ways.
    object.setMatrix(this.__getEdge(object, HyvBaseAnimation.ROT_DIR_COUNTERCLOCKWISE));
    if (this.__cube) {
      object.setAlpha(0);
    }
  }

  protected override InitEndState(object: HyvDisplayable): void {
    // The clone is the resting matrix only if it is taken before `InitStartState` puts the edge in
    // its place.
    animateMatrix(this.__animator, object, object.getMatrix().clone());
    if (this.__cube) {
      animateAlpha(this.__animator, object, 1);
    }
  }

  protected override InitializePlay(): void {
    this.ShowObjects();
  }
}

export class HyvAnimFlipOut extends TurnAnimation {
  protected override __hidesObjectsOnEnd = true;

  protected override InitEndState(object: HyvDisplayable): void {
    animateMatrix(this.__animator, object, this.__getEdge(object, HyvBaseAnimation.ROT_DIR_CLOCKWISE));
    if (this.__cube) {
      animateAlpha(this.__animator, object, 0);
    }
  }
}

export class HyvAnimCubeIn extends HyvAnimFlipIn {
  protected override readonly __cube = true;
}

export class HyvAnimCubeOut extends HyvAnimFlipOut {
  protected override readonly __cube = true;
}
