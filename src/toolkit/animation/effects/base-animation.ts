/*
 * Gives effects on display objects their common course: one animator carries the timing, and
 * subclasses fill it with destinations through the Init methods. The first play records the end
 * states, puts the objects in their start states and then starts the animator; later plays only
 * start the animator. When it ends, OnAnimEnd hides the objects or restores their matrices if the
 * subclass asks for it, and then calls the effect's own end callback. Duration, delay and easing
 * are kept here and handed on to the animator at each change.
 */
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvMatrix } from '../../geometry/matrix';
import { numberOr } from '../../plain-values';
import { HyvAnimator } from '../animator';
import * as easings from '../easing';
import { HyvPlayable } from '../playable';
import { call } from '../scheduled';
import * as compass from './compass';

/** One object, or a list whose entries are objects, lists again or absent. */
export type AnimatedObjects = HyvDisplayable | null | undefined | AnimatedObjects[];

/**
 * Flattens nested lists in order and drops absent entries: [a, null, [b, c]] becomes [a, b, c].
 * Effects that pair objects with values by position count in this flat list.
 */
export function toObjects(objects: AnimatedObjects): HyvDisplayable[] {
  return Array.isArray(objects) ? objects.flatMap(toObjects) : objects ? [objects] : [];
}

export const DEFAULT_DURATION = 0.5;

/** In seconds; without any, an effect takes half a second from now on. */
export type Timing = [duration?: number | null, delay?: number | null];

/** Moves display objects from a start state to an end state; the named effects say which. */
export class HyvBaseAnimation extends HyvPlayable {
  static readonly EASING_LINEAR = 1;
  static readonly EASING_CUBIC_IN_OUT = 2;
  static readonly EASING_CUBIC_IN = 3;
  static readonly EASING_CUBIC_OUT = 4;
  static readonly EASING_QUADRATIC_IN_OUT = 5;
  static readonly EASING_QUADRATIC_IN = 6;
  static readonly EASING_QUADRATIC_OUT = 7;
  /**
   * The bounce codes stand for the back courses, which overshoot once and do not rebound.
   */
  static readonly EASING_BOUNCE_IN = 8;
  static readonly EASING_BOUNCE_OUT = 9;
  static readonly EASING_ELASTIC_IN = 10;
  static readonly EASING_ELASTIC_OUT = 11;

  static readonly DIR_C = compass.DIR_C;
  static readonly DIR_N = compass.DIR_N;
  static readonly DIR_NE = compass.DIR_NE;
  static readonly DIR_E = compass.DIR_E;
  static readonly DIR_SE = compass.DIR_SE;
  static readonly DIR_S = compass.DIR_S;
  static readonly DIR_SW = compass.DIR_SW;
  static readonly DIR_W = compass.DIR_W;
  static readonly DIR_NW = compass.DIR_NW;
  static readonly GetCompassPoint = compass.GetCompassPoint;
  static readonly GetAlignCompassPoint = compass.GetAlignCompassPoint;

  static readonly AXIS_X = 1;
  static readonly AXIS_Y = 2;
  static readonly ROT_DIR_CLOCKWISE = 1;
  static readonly ROT_DIR_COUNTERCLOCKWISE = 2;

  protected readonly __animator: HyvAnimator;
  /**
   * Subclasses set these two flags as field initializers, which run after this constructor. They
   * may therefore be read only later, as play and OnAnimEnd do.
   */
  protected __hidesObjectsOnEnd = false;
  protected __restoresMatrices = false;

  private readonly __objects: HyvDisplayable[];
  /**
   * Filled once, at the first play, in the order of the objects, so that the same index belongs to
   * both lists.
   */
  private readonly __savedMatrices: HyvMatrix[] = [];
  private __duration: number;
  private __delay: number;
  private __easing: number = HyvBaseAnimation.EASING_CUBIC_IN_OUT;
  private __initialized = false;

  constructor(
    context: HyvContext,
    objects: AnimatedObjects,
    duration?: number | null,
    delay?: number | null,
  ) {
    super(context);
    this.__objects = toObjects(objects);
    // A duration of 0 counts as none and becomes half a second.
    this.__duration = numberOr(duration, 0) || DEFAULT_DURATION;
    this.__delay = numberOr(delay, 0);
    // This runs before the fields of a subclass exist, so an override of CreateAnimator can rely
    // only on what is set above.
    this.__animator = this.CreateAnimator(context);
  }

  static GetEasingFunction(code: number): easings.Easing {
    // The code for cubic in and out has no entry in the table and comes here like an unknown one.
    return EASINGS.get(code) ?? easings.cubicInOut;
  }

  protected CreateAnimator(context: HyvContext): HyvAnimator {
    const easing = HyvBaseAnimation.GetEasingFunction(this.__easing);
    const animator = new HyvAnimator(context, this.__duration, this.__delay, easing);
    animator.setOnEnd(this.OnAnimEnd, this);
    return animator;
  }

  GetContext(): HyvContext {
    return this.Context;
  }

  getDuration(): number {
    return this.__duration;
  }

  setDuration(duration?: number | null): void {
    // Here an absent duration becomes 0; the half second is a default of the constructor only.
    this.__duration = numberOr(duration, 0);
    this.__animator.setDuration(this.__duration);
  }

  getDelay(): number {
    return this.__delay;
  }

  setDelay(delay?: number | null): void {
    this.__delay = numberOr(delay, 0);
    this.__animator.setDelay(this.__delay);
  }

  getEasing(): number {
    return this.__easing;
  }

  setEasing(code: number): void {
    this.__easing = code;
    this.__animator.setEasing(HyvBaseAnimation.GetEasingFunction(code));
  }

  override play(): void {
    // Done once, so a play after a pause or after the end keeps the first states and does not take
    // the moved objects for new originals.
    if (!this.__initialized) {
      // Ends are reckoned from the objects as they are before the effect touches them.
      this.InitializeEndStates(this.__objects);
      this.InitializeStartStates(this.__objects);
      this.InitializePlay();
      this.__initialized = true;
    }
    this.__animator.play();
  }

  override stop(jumpToEnd?: boolean): void {
    this.__animator.stop(jumpToEnd);
  }

  override pause(): void {
    this.__animator.pause();
  }

  protected InitializeEndStates(objects: HyvDisplayable[]): void {
    for (const object of objects) {
      this.InitEndState(object);
    }
  }

  protected InitializeStartStates(objects: HyvDisplayable[]): void {
    for (const object of objects) {
      if (this.__restoresMatrices) {
        // Saved before InitStartState, which may change the matrix, and as a copy that the effect
        // does not touch.
        this.__savedMatrices.push(object.getMatrix().clone());
      }
      this.InitStartState(object);
    }
  }

  /**
   * Subclasses add the object's destinations to the animator here, while the object still has its
   * original state.
   */
  protected InitEndState(_object: HyvDisplayable): void {}

  /**
   * Subclasses put the object where the movement begins; the animator reads its start values after
   * this.
   */
  protected InitStartState(_object: HyvDisplayable): void {}

  /**
   * Runs when all objects are in their start states, so an effect can show them here without a
   * glimpse of their final place.
   */
  protected InitializePlay(): void {}

  protected OnAnimEnd(): void {
    // Hiding comes first, so objects that have left do not reappear when their matrices return.
    // The callback comes last and finds everything in its final state.
    if (this.__hidesObjectsOnEnd) {
      this.HideObjects();
    }
    if (this.__restoresMatrices) {
      this.RestoreOriginalMatrices();
    }
    call(this.getOnEnd());
  }

  ShowObjects(): void {
    this.SetObjectsVisible(true);
  }

  HideObjects(): void {
    this.SetObjectsVisible(false);
  }

  SetObjectsVisible(visible: boolean): void {
    for (const object of this.__objects) {
      object.setVisible(visible);
    }
  }

  /** Objects get copies, since a matrix can't be set a second time and the effect may be played again. */
  RestoreOriginalMatrices(): void {
    this.__objects.forEach((object, i) => {
      object.setMatrix(this.__savedMatrices[i].clone());
    });
  }
}

/**
 * Stands below the class because it reads the class's static codes while the module loads;
 * GetEasingFunction reads the table only when called.
 */
const EASINGS = new Map<number, easings.Easing>([
  [HyvBaseAnimation.EASING_LINEAR, easings.linear],
  [HyvBaseAnimation.EASING_CUBIC_IN, easings.cubicIn],
  [HyvBaseAnimation.EASING_CUBIC_OUT, easings.cubicOut],
  [HyvBaseAnimation.EASING_QUADRATIC_IN_OUT, easings.quadraticInOut],
  [HyvBaseAnimation.EASING_QUADRATIC_IN, easings.quadraticIn],
  [HyvBaseAnimation.EASING_QUADRATIC_OUT, easings.quadraticOut],
  [HyvBaseAnimation.EASING_BOUNCE_IN, easings.backIn],
  [HyvBaseAnimation.EASING_BOUNCE_OUT, easings.backOut],
  [HyvBaseAnimation.EASING_ELASTIC_IN, easings.elasticIn],
  [HyvBaseAnimation.EASING_ELASTIC_OUT, easings.elasticOut],
]);

/** An effect whose animator the caller fills. */
export class HyvCustomAnimation extends HyvBaseAnimation {
  /**
   * The animator's end callback already leads to OnAnimEnd, so callers set theirs on the effect,
   * not on this animator.
   */
  getAnimator(): HyvAnimator {
    return this.__animator;
  }
}
