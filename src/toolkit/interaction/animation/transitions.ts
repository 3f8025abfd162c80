/*
 * Turns the name of a transition into a playable, either for content that comes in alone or for
 * content that takes the place of old content. Factories such as turn and slide bind the
 * directions and give back a pair of functions; a map leads from each name to its pair, and the
 * exported methods look the pair up and pass their arguments on. The slides also move the incoming
 * objects as soon as the playable is made, before it runs.
 */
import { type AnimatedObjects, HyvBaseAnimation, toObjects } from '../../animation/effects/base-animation';
import {
  HyvCombinedAnimConveyor,
  HyvCombinedAnimCube,
  HyvCombinedAnimFade,
  HyvCombinedAnimFlip,
  HyvCombinedAnimMoveBy,
  HyvCombinedAnimScaleFade,
} from '../../animation/effects/combined';
import { HyvAnimConveyorIn } from '../../animation/effects/conveyor';
import { HyvAnimFadeIn } from '../../animation/effects/fade';
import { HyvAnimCubeIn, HyvAnimFlipIn } from '../../animation/effects/flip';
import { HyvAnimScaleFadeIn } from '../../animation/effects/scale-fade';
import { HyvAnimMoveBy } from '../../animation/effects/transform';
import type { HyvPlayable } from '../../animation/playable';
import type { HyvContext } from '../../context/context';
import { HyvPoint, type HyvRectangle } from '../../geometry/values';
import { utilityClass } from '../../object-model';

/** What comes in, where, and in how many seconds. */
type Incoming = [objects: AnimatedObjects, bounds: HyvRectangle, duration?: number];

/**
 * Both functions get the incoming values in the same order, so a transition that has no use for
 * the bounds still takes them to reach the duration.
 */
interface Transition {
  bringIn(context: HyvContext, ...incoming: Incoming): HyvPlayable;
  replace(context: HyvContext, old: AnimatedObjects, ...incoming: Incoming): HyvPlayable;
}

const { DIR_C, DIR_E, DIR_NE, DIR_NW, DIR_SE, DIR_SW, DIR_W } = HyvBaseAnimation;
const { AXIS_Y, ROT_DIR_CLOCKWISE, ROT_DIR_COUNTERCLOCKWISE } = HyvBaseAnimation;
/**
 * Given to the scale effects both for coming in and for replacing, so that the two stay alike.
 */
const MIN_SCALE = 0.5;

const fade: Transition = {
  bringIn: (context, objects, _bounds, duration) => new HyvAnimFadeIn(context, objects, duration),
  replace: (context, old, objects, _bounds, duration) =>
    new HyvCombinedAnimFade(context, old, objects, duration),
};

/**
 * Only a replacement uses "to", since old content has to leave. For 'conveyorFromRight' that means
 * in from DIR_E and out to DIR_W.
 */
const conveyor = (to: number, from: number): Transition => ({
  bringIn: (context, objects, _bounds, duration) => new HyvAnimConveyorIn(context, objects, from, duration),
  replace: (context, old, objects, _bounds, duration) =>
    new HyvCombinedAnimConveyor(context, old, objects, to, from, duration),
});

/**
 * Both classes must be of the same effect: the types would also accept a cube for In together with
 * a flip for Combined.
 */
const turn = (
  In: typeof HyvAnimCubeIn | typeof HyvAnimFlipIn,
  Combined: typeof HyvCombinedAnimCube | typeof HyvCombinedAnimFlip,
  rotation: number,
): Transition => ({
  bringIn: (context, objects, _bounds, duration) => new In(context, objects, AXIS_Y, rotation, duration),
  replace: (context, old, objects, _bounds, duration) =>
    new Combined(context, old, objects, AXIS_Y, rotation, duration),
});

const scale = (to: number, from: number): Transition => ({
  bringIn: (context, objects, bounds, duration) =>
    new HyvAnimScaleFadeIn(context, objects, bounds, from, MIN_SCALE, duration),
  replace: (context, old, objects, bounds, duration) =>
    new HyvCombinedAnimScaleFade(context, old, objects, bounds, to, from, MIN_SCALE, duration),
});

/** What comes in starts one width beside its place. */
const slide = (direction: 1 | -1): Transition => ({
  bringIn: (context, objects, { w }, duration) => {
    // The effect moves objects by an offset, so they are first set back by the same width. With
    // direction 1 and w 400 they go to -400, then travel +400 and end where they were.
    shift(objects, -direction * w);
    return new HyvAnimMoveBy(context, objects, new HyvPoint(direction * w, 0), duration);
  },
  replace: (context, old, objects, { w }, duration) => {
    shift(objects, -direction * w);
    const offset = new HyvPoint(direction * w, 0);
    // Old and new content get the same offset, so they stay one width apart on the way.
    return new HyvCombinedAnimMoveBy(context, old, objects, offset, offset, duration);
  },
});

function shift(objects: AnimatedObjects, dx: number): void {
  for (const object of toObjects(objects)) {
    // Adds to the translation that is there, so a second call moves the objects further: by 400
    // twice from 0 gives 800.
    object.setTranslateX(object.getTranslateX() + dx);
  }
}

const names = {
  ALPHA_FADE: 'alphaFade',
  CONVEYOR_FROM_RIGHT: 'conveyorFromRight',
  CONVEYOR_FROM_LEFT: 'conveyorFromLeft',
  CUBE_TO_RIGHT: 'cubeToRight',
  CUBE_TO_LEFT: 'cubeToLeft',
  FLIP_RIGHT: 'flipRight',
  FLIP_LEFT: 'flipLeft',
  TRANSITION_TO_RIGHT: 'transitionToRight',
  TRANSITION_TO_LEFT: 'transitionToLeft',
  SLIDE_TO_RIGHT: 'slideToRight',
  SLIDE_TO_LEFT: 'slideToLeft',
  ZOOM: 'zoom',
} as const;

/**
 * Built when the module loads, so the factories, being constants, must stand above it. A name
 * added to names needs an entry here too, or isSupported answers false for it.
 */
const transitions = new Map<unknown, Transition>([
  [names.ALPHA_FADE, fade],
  [names.CONVEYOR_FROM_RIGHT, conveyor(DIR_W, DIR_E)],
  [names.CONVEYOR_FROM_LEFT, conveyor(DIR_E, DIR_W)],
  [names.CUBE_TO_RIGHT, turn(HyvAnimCubeIn, HyvCombinedAnimCube, ROT_DIR_CLOCKWISE)],
  [names.CUBE_TO_LEFT, turn(HyvAnimCubeIn, HyvCombinedAnimCube, ROT_DIR_COUNTERCLOCKWISE)],
  [names.FLIP_RIGHT, turn(HyvAnimFlipIn, HyvCombinedAnimFlip, ROT_DIR_CLOCKWISE)],
  [names.FLIP_LEFT, turn(HyvAnimFlipIn, HyvCombinedAnimFlip, ROT_DIR_COUNTERCLOCKWISE)],
  [names.TRANSITION_TO_RIGHT, scale(DIR_SE, DIR_NW)],
  [names.TRANSITION_TO_LEFT, scale(DIR_SW, DIR_NE)],
  [names.SLIDE_TO_RIGHT, slide(1)],
  [names.SLIDE_TO_LEFT, slide(-1)],
  [names.ZOOM, scale(DIR_C, DIR_C)],
]);

/** The transitions that move a component's whole content as one, by the names that its options give them. */
export const HyvBlackBoxAnimationHandler = utilityClass({
  ...names,

  // These methods do not use "this", so callers can take them off the object and call them alone.
  isSupported(name?: string | null): boolean {
    return transitions.has(name);
  },

  getInAnimation(
    context: HyvContext,
    name: string | null | undefined,
    ...incoming: Incoming
  ): HyvPlayable | null {
    // An unknown or missing name gives null, and the objects are not moved.
    return transitions.get(name)?.bringIn(context, ...incoming) ?? null;
  },

  getCombinedAnimation(
    context: HyvContext,
    name: string | null | undefined,
    old: AnimatedObjects,
    ...incoming: Incoming
  ): HyvPlayable | null {
    return transitions.get(name)?.replace(context, old, ...incoming) ?? null;
  },
});
