import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import { type HyvPoint, HyvRectangle } from '../../geometry/values';
import { type AnimatedObjects, HyvBaseAnimation } from './base-animation';
import { GetAlignCompassPoint } from './compass';
import { HyvAnimFadeIn, HyvAnimFadeOut } from './fade';
import { animateMatrix, animateScale, animateTranslation } from './transform';

interface Shrunk {
  corner: HyvPoint;
  sx: number;
  sy: number;
}

/** How an object lies at a side of the bounds when it is scaled down. */
function shrink(object: HyvDisplayable, bounds: HyvRectangle, direction: number, scale: number): Shrunk {
  const { w, h } = object.getDimensions() ?? new HyvRectangle();
  const sx = scale * object.getScaleX();
  const sy = scale * object.getScaleY();
  return { corner: GetAlignCompassPoint(new HyvRectangle(0, 0, sx * w, sy * h), bounds, direction), sx, sy };
}

/** Objects grow out of a side of the bounds. */
export class HyvAnimScaleFadeIn extends HyvAnimFadeIn {
  private readonly bounds: HyvRectangle;
  private readonly direction: number;
  private readonly minScale: number;

  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    bounds: HyvRectangle,
    direction?: number | null,
    minScale?: number | null,
    duration?: number | null,
    delay?: number | null,
  ) {
    super(context, objects, duration, delay);
    this.bounds = bounds;
    this.direction = direction || HyvBaseAnimation.DIR_NW;
    this.minScale = minScale || 0.5;
    this.restoresMatrices = true;
  }

  protected override InitStartState(object: HyvDisplayable): void {
    super.InitStartState(object);
    const { corner, sx, sy } = shrink(object, this.bounds, this.direction, this.minScale);
    object.setTranslateX(corner.x);
    object.setTranslateY(corner.y);
    object.setScaleX(sx);
    object.setScaleY(sy);
  }

  protected override InitEndState(object: HyvDisplayable): void {
    super.InitEndState(object);
    animateMatrix(this.animator, object, object.getMatrix().clone());
  }
}

/** Objects shrink towards a side of the bounds. */
export class HyvAnimScaleFadeOut extends HyvAnimFadeOut {
  private readonly bounds: HyvRectangle;
  private readonly direction: number;
  private readonly minScale: number;

  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    bounds: HyvRectangle,
    direction?: number | null,
    minScale?: number | null,
    duration?: number | null,
    delay?: number | null,
  ) {
    super(context, objects, duration, delay);
    this.bounds = bounds;
    this.direction = direction || HyvBaseAnimation.DIR_NE;
    this.minScale = minScale || 0.5;
    this.restoresMatrices = true;
  }

  protected override InitEndState(object: HyvDisplayable): void {
    super.InitEndState(object);
    const { corner, sx, sy } = shrink(object, this.bounds, this.direction, this.minScale);
    animateScale(this.animator, object, sx, sy);
    animateTranslation(this.animator, object, corner.x, corner.y);
  }
}
