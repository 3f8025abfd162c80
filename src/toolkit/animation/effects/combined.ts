import type { HyvContext } from '../../context/context';
import type { HyvPoint, HyvRectangle } from '../../geometry/values';
import { HyvParallelPlayable, HyvSequentialPlayable } from '../groups';
import { type AnimatedObjects, HyvBaseAnimation, toObjects } from './base-animation';
import { HyvAnimConveyorIn, HyvAnimConveyorOut } from './conveyor';
import { HyvAnimFadeIn, HyvAnimFadeOut } from './fade';
import { HyvAnimCubeIn, HyvAnimCubeOut, HyvAnimFlipIn, HyvAnimFlipOut } from './flip';
import { HyvAnimPopIn, HyvAnimPopOut } from './pop';
import { HyvAnimScaleFadeIn, HyvAnimScaleFadeOut } from './scale-fade';
import { HyvAnimMoveBy } from './transform';

const DEFAULT_DURATION = 0.5;

export class HyvCombinedAnimConveyor extends HyvParallelPlayable {
  constructor(
    context: HyvContext,
    outgoing: AnimatedObjects,
    incoming: AnimatedObjects,
    outDirection: number,
    inDirection: number,
    duration?: number | null,
    delay?: number | null,
  ) {
    const length = duration || DEFAULT_DURATION;
    super(
      context,
      new HyvAnimConveyorOut(context, outgoing, outDirection, length, delay),
      new HyvAnimConveyorIn(context, incoming, inDirection, length, (delay || 0) + length / 3),
    );
  }
}

export class HyvCombinedAnimCube extends HyvParallelPlayable {
  constructor(
    context: HyvContext,
    outgoing: AnimatedObjects,
    incoming: AnimatedObjects,
    axis: number,
    rotation: number,
    duration?: number | null,
    delay?: number | null,
  ) {
    super(
      context,
      new HyvAnimCubeOut(context, outgoing, axis, rotation, duration, delay),
      new HyvAnimCubeIn(context, incoming, axis, rotation, duration, delay),
    );
  }
}

export class HyvCombinedAnimFade extends HyvParallelPlayable {
  constructor(
    context: HyvContext,
    outgoing: AnimatedObjects,
    incoming: AnimatedObjects,
    duration?: number | null,
    delay?: number | null,
  ) {
    const length = duration || DEFAULT_DURATION;
    super(
      context,
      new HyvAnimFadeOut(context, outgoing, length, delay),
      new HyvAnimFadeIn(context, incoming, length, (delay || 0) + length / 2),
    );
  }
}

export class HyvCombinedAnimFlip extends HyvSequentialPlayable {
  constructor(
    context: HyvContext,
    outgoing: AnimatedObjects,
    incoming: AnimatedObjects,
    axis: number,
    rotation: number,
    duration?: number | null,
    delay?: number | null,
  ) {
    const out = new HyvAnimFlipOut(context, outgoing, axis, rotation, duration, delay);
    const back = new HyvAnimFlipIn(context, incoming, axis, rotation, duration, delay);
    out.setEasing(HyvBaseAnimation.EASING_CUBIC_IN);
    back.setEasing(HyvBaseAnimation.EASING_CUBIC_OUT);
    // The second half shows them when its turn comes.
    back.HideObjects();
    super(context, out, back);
  }
}

export class HyvCombinedAnimMoveBy extends HyvParallelPlayable {
  constructor(
    context: HyvContext,
    first: AnimatedObjects,
    second: AnimatedObjects,
    firstOffsets?: HyvPoint | HyvPoint[] | null,
    secondOffsets?: HyvPoint | HyvPoint[] | null,
    duration?: number | null,
    delay?: number | null,
  ) {
    super(
      context,
      new HyvAnimMoveBy(context, first, firstOffsets, duration, delay),
      new HyvAnimMoveBy(context, second, secondOffsets, duration, delay),
    );
  }
}

export class HyvCombinedAnimScaleFade extends HyvParallelPlayable {
  constructor(
    context: HyvContext,
    outgoing: AnimatedObjects,
    incoming: AnimatedObjects,
    bounds: HyvRectangle,
    outDirection?: number | null,
    inDirection?: number | null,
    minScale?: number | null,
    duration?: number | null,
    delay?: number | null,
  ) {
    const length = duration || DEFAULT_DURATION;
    const inDelay = (delay || 0) + 0.3 * length;
    super(
      context,
      new HyvAnimScaleFadeOut(context, outgoing, bounds, outDirection, minScale, length, delay),
      new HyvAnimScaleFadeIn(context, incoming, bounds, inDirection, minScale, length, inDelay),
    );
  }
}

/** Objects pop up at random moments, all within the time window when it is longer than a pop. */
export class HyvCombinedAnimPopIn extends HyvParallelPlayable {
  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    centered?: boolean | null,
    duration?: number | null,
    timeWindow?: number | null,
    baseDelay?: number | null,
  ) {
    super(context, createPops(HyvAnimPopIn, context, objects, centered, duration, timeWindow, baseDelay));
  }
}

export class HyvCombinedAnimPopOut extends HyvParallelPlayable {
  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    centered?: boolean | null,
    duration?: number | null,
    timeWindow?: number | null,
    baseDelay?: number | null,
  ) {
    super(context, createPops(HyvAnimPopOut, context, objects, centered, duration, timeWindow, baseDelay));
  }
}

function createPops(
  Pop: typeof HyvAnimPopIn | typeof HyvAnimPopOut,
  context: HyvContext,
  objects: AnimatedObjects,
  centered?: boolean | null,
  duration?: number | null,
  timeWindow?: number | null,
  baseDelay?: number | null,
): HyvBaseAnimation[] {
  const length = duration || DEFAULT_DURATION;
  const leeway = Math.max((timeWindow || 0) - length, 0);
  return toObjects(objects).map((object) => {
    const delay = (baseDelay || 0) + Math.random() * leeway;
    return new Pop(context, object, centered, length, delay);
  });
}
