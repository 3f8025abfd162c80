import {
  DEFAULT_DURATION,
  type HyvBaseAnimation,
  HyvEasing,
  HyvParallelPlayable,
  HyvPoint,
  numberOr,
  toObjects,
} from '../../toolkit';
import type { AnimatedObjects, Timing } from '../animation/effects/base-animation';
import type { HyvContext } from '../context/context';
import type { HyvDisplayable } from '../display/displayable';
import { HyvAnimScaleTo } from './transform-animations';

const OVERSHOOT = 2.5;
/** Not 0, since a matrix that flattens can't be taken apart. */
const SMALLEST = 0.01;

/** Objects jump up, each from its own origin. The easing belongs to the effect. */
export class HyvAnimPopIn extends HyvAnimScaleTo {
  constructor(context: HyvContext, objects: AnimatedObjects, _centered?: boolean | null, ...timing: Timing) {
    super(context, objects, new HyvPoint(1, 1), ...timing);
    this.__animator.setEasing((progress) => HyvEasing.backOut(progress, OVERSHOOT));
  }

  override setEasing(): void {}

  protected override InitStartState(object: HyvDisplayable): void {
    object.setScaleX(SMALLEST);
    object.setScaleY(SMALLEST);
    object.setVisible(true);
  }
}

export class HyvAnimPopOut extends HyvAnimScaleTo {
  protected override __hidesObjectsOnEnd = true;
  protected override __restoresMatrices = true;

  constructor(context: HyvContext, objects: AnimatedObjects, _centered?: boolean | null, ...timing: Timing) {
    super(context, objects, new HyvPoint(SMALLEST, SMALLEST), ...timing);
    this.__animator.setEasing((progress) => HyvEasing.backIn(progress, OVERSHOOT));
  }

  override setEasing(): void {}
}

type Pops = [
  objects: AnimatedObjects,
  centered?: boolean | null,
  duration?: number | null,
  timeWindow?: number | null,
  baseDelay?: number | null,
];

/** Objects pop up at random moments, all within the time window when it is longer than a pop. */
export class HyvCombinedAnimPopIn extends HyvParallelPlayable {
  constructor(context: HyvContext, ...pops: Pops) {
    super(context, createPops(HyvAnimPopIn, context, pops));
  }
}

export class HyvCombinedAnimPopOut extends HyvParallelPlayable {
  constructor(context: HyvContext, ...pops: Pops) {
    super(context, createPops(HyvAnimPopOut, context, pops));
  }
}

function createPops(
  Pop: typeof HyvAnimPopIn | typeof HyvAnimPopOut,
  context: HyvContext,
  [objects, centered, duration, timeWindow, baseDelay]: Pops,
): HyvBaseAnimation[] {
  const leeway = Math.max((timeWindow || 0) - (duration || DEFAULT_DURATION), 0);
  return toObjects(objects).map((object) => {
    const delay = numberOr(baseDelay, 0) + Math.random() * leeway;
    return new Pop(context, object, centered, duration, delay);
  });
}
