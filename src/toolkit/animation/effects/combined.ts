/*
 * Builds transitions in which some objects go and others come or move along, each out of two
 * single effects. The classes consist of constructors only: they create both effects and hand them
 * to a group, which plays, pauses and stops them. Most run in parallel, some with the incoming
 * effect delayed so that the two overlap; the flip runs its effects in turn.
 */
import type { HyvContext } from '../../context/context';
import type { HyvPoint, HyvRectangle } from '../../geometry/values';
import { numberOr } from '../../plain-values';
import { HyvParallelPlayable, HyvSequentialPlayable } from '../groups';
import { type AnimatedObjects, DEFAULT_DURATION, HyvBaseAnimation, type Timing } from './base-animation';
import { HyvAnimConveyorIn, HyvAnimConveyorOut } from './conveyor';
import { HyvAnimFadeIn, HyvAnimFadeOut } from './fade';
import { HyvAnimCubeIn, HyvAnimCubeOut, HyvAnimFlipIn, HyvAnimFlipOut, type Turn } from './flip';
import { HyvAnimScaleFadeIn, HyvAnimScaleFadeOut } from './scale-fade';
import { HyvAnimMoveBy } from './transform';

/** What comes in starts when a part of the time has passed in which the other goes. */
function follow([duration, delay]: Timing, part: number): Timing {
  // With a duration of 1, a delay of 0.5 and a part of 1/3 the delay becomes about 0.83. An absent
  // duration counts as half a second here too, or the share would not fit the time that the effect
  // really takes.
  return [duration, numberOr(delay, 0) + part * (numberOr(duration, 0) || DEFAULT_DURATION)];
}

export class HyvCombinedAnimConveyor extends HyvParallelPlayable {
  constructor(
    context: HyvContext,
    outgoing: AnimatedObjects,
    incoming: AnimatedObjects,
    outDirection: number,
    inDirection: number,
    ...timing: Timing
  ) {
    // With a duration of 1 the incoming objects start after a third of a second, and the whole
    // takes 1.33 seconds.
    super(
      context,
      new HyvAnimConveyorOut(context, outgoing, outDirection, ...timing),
      new HyvAnimConveyorIn(context, incoming, inDirection, ...follow(timing, 1 / 3)),
    );
  }
}

export class HyvCombinedAnimCube extends HyvParallelPlayable {
  constructor(context: HyvContext, outgoing: AnimatedObjects, incoming: AnimatedObjects, ...turn: Turn) {
    // Both effects get the same turn and no extra delay, so they start together.
    super(
      context,
      new HyvAnimCubeOut(context, outgoing, ...turn),
      new HyvAnimCubeIn(context, incoming, ...turn),
    );
  }
}

export class HyvCombinedAnimFade extends HyvParallelPlayable {
  constructor(context: HyvContext, outgoing: AnimatedObjects, incoming: AnimatedObjects, ...timing: Timing) {
    // At a duration of 0.7 the new objects begin to appear after 0.35 seconds and are complete
    // after 1.05.
    super(
      context,
      new HyvAnimFadeOut(context, outgoing, ...timing),
      new HyvAnimFadeIn(context, incoming, ...follow(timing, 1 / 2)),
    );
  }
}

export class HyvCombinedAnimFlip extends HyvSequentialPlayable {
  constructor(context: HyvContext, outgoing: AnimatedObjects, incoming: AnimatedObjects, ...turn: Turn) {
    const out = new HyvAnimFlipOut(context, outgoing, ...turn);
    const back = new HyvAnimFlipIn(context, incoming, ...turn);
    // The first effect speeds up to the middle and the second slows down from there, so the two
    // read as one turn.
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
    ...timing: Timing
  ) {
    // The two sets have their own offsets but share the timing, so they start and arrive together.
    super(
      context,
      new HyvAnimMoveBy(context, first, firstOffsets, ...timing),
      new HyvAnimMoveBy(context, second, secondOffsets, ...timing),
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
    ...timing: Timing
  ) {
    // Both use the same smallest scale. At the default half second the incoming objects start
    // after 0.15 seconds and end after 0.65.
    super(
      context,
      new HyvAnimScaleFadeOut(context, outgoing, bounds, outDirection, minScale, ...timing),
      new HyvAnimScaleFadeIn(context, incoming, bounds, inDirection, minScale, ...follow(timing, 0.3)),
    );
  }
}
