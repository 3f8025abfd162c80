/*
 * Fades objects while they grow out of, or shrink towards, a place in given bounds. `shrink` works
 * out the scaled-down state for both ways: the way in sets it as the start and animates to the
 * resting matrix, the way out animates to it. The alpha comes from the fade effects through
 * `super`.
 */
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { type HyvPoint, HyvRectangle } from '../../geometry/values';
import type { AnimatedObjects, Timing } from './base-animation';
import { DIR_NE, DIR_NW, GetAlignCompassPoint } from './compass';
import { HyvAnimFadeIn, HyvAnimFadeOut } from './fade';
import { animateMatrix, animateScale, animateTranslation } from './transform';

interface Shrunk {
  corner: HyvPoint;
  sx: number;
  sy: number;
}

/** How an object lies at a side of the bounds when it is scaled down. */
function shrink(
  object: HyvDisplayable,
  bounds: HyvRectangle,
  direction: number,
  minScale?: number | null,
): Shrunk {
  // The scale is relative to the one the object has: scaled by 2 and with a minimum of 0.5, it
  // ends at 1. The object must therefore still be at rest here, or it is shrunk twice.
  const { w, h } = object.getDimensions() ?? new HyvRectangle();
  // A minimum of 0 counts as not given and becomes 0.5 too.
  const scale = minScale || 0.5;
  const sx = scale * object.getScaleX();
  const sy = scale * object.getScaleY();
  // Aligns the size after scaling: an unscaled 200 by 100 object at 0.5 is placed as a 100 by 50
  // rectangle.
  return { corner: GetAlignCompassPoint(new HyvRectangle(0, 0, sx * w, sy * h), bounds, direction), sx, sy };
}

/** Objects grow out of a side of the bounds. */
export class HyvAnimScaleFadeIn extends HyvAnimFadeIn {
  protected override __restoresMatrices = true;

  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    private readonly __bounds: HyvRectangle,
    private readonly __direction?: number | null,
    private readonly __minScale?: number | null,
    ...timing: Timing
  ) {
    super(context, objects, ...timing);
  }

  protected override InitStartState(object: HyvDisplayable): void {
    super.InitStartState(object);
    // Worked out before any setter below runs, because it reads the scale that they overwrite.
    // Without a direction, or with 0, objects come from `DIR_NW`; the way out goes to `DIR_NE`.
    const { corner, sx, sy } = shrink(object, this.__bounds, this.__direction || DIR_NW, this.__minScale);
    object.setTranslateX(corner.x);
    object.setTranslateY(corner.y);
    object.setScaleX(sx);
    object.setScaleY(sy);
  }

  protected override InitEndState(object: HyvDisplayable): void {
    super.InitEndState(object);
    // Needs the resting matrix, so it has to run before `InitStartState` moves and scales the
    // object.
    animateMatrix(this.__animator, object, object.getMatrix().clone());
  }
}

/** Objects shrink towards a side of the bounds. */
export class HyvAnimScaleFadeOut extends HyvAnimFadeOut {
  protected override __restoresMatrices = true;

  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    private readonly __bounds: HyvRectangle,
    private readonly __direction?: number | null,
    private readonly __minScale?: number | null,
    ...timing: Timing
  ) {
    super(context, objects, ...timing);
  }

  protected override InitEndState(object: HyvDisplayable): void {
    super.InitEndState(object);
    const { corner, sx, sy } = shrink(object, this.__bounds, this.__direction || DIR_NE, this.__minScale);
    animateScale(this.__animator, object, sx, sy);
    animateTranslation(this.__animator, object, corner.x, corner.y);
  }
}
