/*
 * Splits a display object between the state kept here and a peer that draws it. Simple properties
 * go straight to the peer, while the transform, draw effects, listeners and ARIA values are held
 * here and passed on when they change. A matrix or effect is locked while an object holds it, and
 * a locked one is silently refused, so it has to be released before another object can take it.
 * Incoming events reach the listeners by type and phase, and boxes are converted between objects
 * by way of stage coordinates.
 */
import type { HyvContext } from '../context/context';
import type { DisplayablePeer } from '../context/peers';
import { type Listener, Listeners } from '../events/listeners';
import type { HyvBaseDrawEffect } from '../feedback/draw-effects';
import { HyvMatrix } from '../geometry/matrix';
import { HyvPoint, HyvRectangle } from '../geometry/values';
import { HyvObj } from '../object-model';
import type { HyvClipPath } from '../paint/clip-path';
import { numberOr, readFlag, readText } from '../plain-values';
import type { HyvCSSStyle } from '../styles/css-style';
import type { HyvContainer } from './container';
import { Transform } from './transform';

/** Wrapped native events carry a type, the toolkit's own tell it. */
export interface FiredEvent {
  type?: string;
  getType?(): string;
}

/** Whoever extends a class may hand on more than that takes: only what draws is a peer. */
export function isPeer<Peer extends DisplayablePeer>(value?: Peer | null): value is Peer {
  // Null, undefined and objects without this method all give false, so callers can fall back to a
  // peer of their own.
  return typeof value?.setObj === 'function';
}

/** The front of a peer that draws: it keeps what the toolkit reasons about without the back-end. */
export class HyvDisplayable extends HyvObj {
  protected __impl: DisplayablePeer;
  /** The size that was measured last, until something changes it. */
  __measured?: HyvRectangle | null;

  private readonly __context: HyvContext;
  private __parent: HyvContainer | null;
  /**
   * Undefined means no transform: the getters then answer 0 for translation and rotation and 1 for
   * scale.
   */
  private __transform?: Transform;
  /**
   * The effects in this list are locked for as long as they are in it.
   */
  private __effects?: HyvBaseDrawEffect[];
  private __listeners?: Listeners<FiredEvent>;
  private __ariaRole?: string | null;
  private __ariaProperties?: Map<string, string | null | undefined>;

  constructor(context: HyvContext, peer: DisplayablePeer) {
    super();
    // An outside subclass may have brought a peer of its own.
    this.__impl ??= peer;
    this.__parent = null;
    // The context is stored only after this call, so a peer can't ask for it from within setObj.
    this.__impl.setObj(this);
    this.__context = context;
  }

  getImpl(): DisplayablePeer {
    return this.__impl;
  }

  setImpl(peer: DisplayablePeer): void {
    // Only the reference changes: setObj isn't called, and the transform, effects and listeners
    // held here aren't sent to the new peer.
    this.__impl = peer;
  }

  getContext(): HyvContext {
    return this.__context;
  }

  getParent(): HyvContainer | null {
    return this.__parent;
  }

  setParent(parent: HyvContainer | null): void {
    // Records the link and nothing else. HyvContainer calls this while it updates its list and
    // peer, so use addChild or removeChild to move an object.
    this.__parent = parent;
  }

  getId(): string | null | undefined {
    return this.__impl.getId();
  }

  setId(id?: string | null): void {
    this.__impl.setId(id);
  }

  getVisible(): boolean {
    return this.__impl.getVisible();
  }

  setVisible(visible: boolean): void {
    this.__impl.setVisible(readFlag(visible));
  }

  getAlpha(): number {
    return this.__impl.getAlpha();
  }

  setAlpha(alpha: number): void {
    this.__impl.setAlpha(alpha);
  }

  getCSSStyle(): HyvCSSStyle | null | undefined {
    return this.__impl.getCSSStyle();
  }

  setCSSStyle(style?: HyvCSSStyle | null): void {
    this.__impl.setCSSStyle(style);
  }

  getCursor(): string | null | undefined {
    return this.__impl.getCursor();
  }

  setCursor(cursor?: string | null): void {
    this.__impl.setCursor(cursor);
  }

  isMouseEnabled(): boolean {
    return this.__impl.isMouseEnabled();
  }

  setMouseEnabled(enabled: boolean): void {
    this.__impl.setMouseEnabled(readFlag(enabled));
  }

  getPixelHinting(): boolean {
    return this.__impl.getPixelHinting();
  }

  setPixelHinting(crisp: boolean): void {
    this.__impl.setPixelHinting(crisp);
  }

  setClipPath(clipPath?: HyvClipPath | null): void {
    this.__impl.setClipPath(clipPath);
  }

  stageToLocal(point: HyvPoint): HyvPoint {
    return this.__impl.stageToLocal(point);
  }

  localToStage(point: HyvPoint): HyvPoint {
    return this.__impl.localToStage(point);
  }

  dispatchDisplayableEvent(type: string, parameters?: string | number): void {
    this.__impl.dispatchDisplayableEvent(type, parameters);
  }

  getMatrix(): HyvMatrix {
    // With a transform this is the held, locked matrix itself; without one it is a new matrix on
    // each call, and changing that has no effect on the object.
    return this.__transform?.matrix ?? new HyvMatrix(this.__context);
  }

  /** A matrix that another display object holds is refused. */
  setMatrix(matrix?: HyvMatrix | null): void {
    // No matrix at all passes this test too and clears the transform.
    if (!matrix?.isLocked()) {
      this.__holdTransform(matrix ? new Transform(matrix) : undefined);
    }
  }

  getTranslateX(): number {
    return this.__transform?.get(HyvMatrix._DECOMP_TX) ?? 0;
  }

  setTranslateX(x: number): void {
    this.__changeTransform(HyvMatrix._DECOMP_TX, x);
  }

  getTranslateY(): number {
    return this.__transform?.get(HyvMatrix._DECOMP_TY) ?? 0;
  }

  setTranslateY(y: number): void {
    this.__changeTransform(HyvMatrix._DECOMP_TY, y);
  }

  getScaleX(): number {
    return this.__transform?.get(HyvMatrix._DECOMP_SX) ?? 1;
  }

  setScaleX(scale: number): void {
    this.__changeTransform(HyvMatrix._DECOMP_SX, scale);
  }

  getScaleY(): number {
    return this.__transform?.get(HyvMatrix._DECOMP_SY) ?? 1;
  }

  setScaleY(scale: number): void {
    this.__changeTransform(HyvMatrix._DECOMP_SY, scale);
  }

  getRotation(): number {
    return this.__transform?.get(HyvMatrix._DECOMP_R) ?? 0;
  }

  setRotation(radians: number): void {
    this.__changeTransform(HyvMatrix._DECOMP_R, radians);
  }

  private __changeTransform(part: number, value: number): void {
    // A new transform is made from the old parts with one of them replaced, so the others are
    // carried over exactly. After an x scale of -1, moving to x = 5 leaves the scale at -1 and
    // doesn't turn it into a rotation.
    this.__holdTransform(
      (this.__transform ?? new Transform(new HyvMatrix(this.__context))).with(part, numberOr(value, 0)),
    );
  }

  private __holdTransform(transform?: Transform): void {
    // The old matrix is released for use elsewhere before the new one is locked. Every change of
    // the transform comes through here, which keeps lock, field and peer in agreement.
    this.__transform?.matrix.__unlock();
    this.__transform = transform;
    transform?.matrix.__lock();
    this.__impl.setMatrix(transform?.matrix ?? null);
  }

  getNumDrawEffects(): number {
    return this.__effects?.length ?? 0;
  }

  getDrawEffectAt(index: number): HyvBaseDrawEffect | null {
    return this.__effects?.[index] ?? null;
  }

  getDrawEffectIndex(effect: HyvBaseDrawEffect): number {
    return this.__effects?.indexOf(effect) ?? -1;
  }

  addDrawEffect(effect: HyvBaseDrawEffect): void {
    this.addDrawEffectAt(effect, this.getNumDrawEffects());
  }

  addDrawEffectAt(effect: HyvBaseDrawEffect, index: number): void {
    // An effect that is already held, even by this object, is ignored without an error.
    if (!effect.isLocked()) {
      effect.__lock();
      this.__effects ??= [];
      // An index past the end appends, as splice limits it to the length.
      this.__effects.splice(index, 0, effect);
      this.applyDrawEffects();
    }
  }

  removeDrawEffect(effect: HyvBaseDrawEffect): void {
    // An unknown effect has index -1, for which no effect is found, so nothing happens.
    this.removeDrawEffectAt(this.getDrawEffectIndex(effect));
  }

  removeDrawEffectAt(index: number): void {
    const effect = this.getDrawEffectAt(index);
    if (effect) {
      effect.__unlock();
      this.__effects?.splice(index, 1);
      this.applyDrawEffects();
    }
  }

  removeAllDrawEffects(): void {
    // An object that never had effects doesn't trouble its peer. Otherwise all are unlocked first
    // and the peer is told once.
    if (this.__effects) {
      for (const effect of this.__effects) {
        effect.__unlock();
      }
      this.__effects = undefined;
      this.applyDrawEffects();
    }
  }

  applyDrawEffects(): void {
    // The peer gets the whole list each time, not the difference.
    this.__impl.applyDrawEffects(this.__effects ?? null);
  }

  addEventListener(type: string, listener: Listener<FiredEvent>, capture?: boolean, owner?: unknown): void {
    this.__listeners ??= new Listeners();
    this.__listeners.add(phaseKey(type, capture), listener, owner);
    // The peer is told on each call, even when the type already has listeners.
    this.__impl.addListener(type, !!capture);
  }

  removeEventListener(
    type: string,
    listener: Listener<FiredEvent>,
    capture?: boolean,
    owner?: unknown,
  ): void {
    // The peer stops listening only when nobody is left for this type and phase, as remove answers
    // whether somebody still is.
    if (this.__listeners && !this.__listeners.remove(phaseKey(type, capture), listener, owner)) {
      this.__impl.removeListener(type, !!capture);
    }
  }

  FireListener(event: FiredEvent, capture?: boolean): void {
    const type = event.getType ? event.getType() : event.type;
    // The phase has to match the one given when the listener was added. Adding or removing
    // replaces the stored list, so a listener that does so while an event is fired doesn't disturb
    // that round.
    this.__listeners?.fire(phaseKey(type, capture), event);
  }

  setAriaRole(role?: string | null): void {
    this.__impl.setAriaRole?.(role);
    this.__ariaRole = role;
  }

  getAriaRole(): string | null | undefined {
    return this.__ariaRole;
  }

  /** What has a label or a state is no longer hidden from screen readers. */
  setAriaProperty(name?: string | null, value?: unknown): void {
    if (!name) {
      return;
    }
    let text = readText(value);
    if (this.__impl.setAriaProperty) {
      // Line breaks in a label become separators, so "Sales\n2026" is kept as "Sales; 2026". This
      // is done only for a peer that supports ARIA properties.
      text = name === 'label' ? text?.replace(/\r?\n/g, '; ') : text;
      this.__impl.setAriaProperty(name, text);
    }
    this.__ariaProperties ??= new Map();
    this.__ariaProperties.set(name, text);
    // Setting any other property, even to null, clears the hidden one. The test also stops the
    // recursion after one step.
    if (name !== 'hidden') {
      this.setAriaProperty('hidden', null);
    }
  }

  getAriaProperty(name?: string | null): string | null | undefined {
    // A missing name gives null, a property that was never set gives undefined.
    return name ? this.__ariaProperties?.get(name) : null;
  }

  getDimensions(target?: HyvDisplayable | null): HyvRectangle | null {
    return this.__convertTo(target, this.__impl.getDimensions());
  }

  getDimensionsWithStroke(target?: HyvDisplayable | null): HyvRectangle | null {
    return this.__convertTo(target, this.__impl.getDimensionsWithStroke());
  }

  private __convertTo(
    target: HyvDisplayable | null | undefined,
    box: HyvRectangle | null,
  ): HyvRectangle | null {
    // The peer's box is returned unchanged when there is no target or the target is this object; a
    // null box stays null.
    return box && target && target !== this ? this.ConvertCoordSpaceRect(box, target) : box;
  }

  /** Converts two corners only, so a size may come out negative. */
  ConvertCoordSpaceRect({ x, y, w, h }: HyvRectangle, target: HyvDisplayable): HyvRectangle {
    const from = target.stageToLocal(this.localToStage(new HyvPoint(x, y)));
    // Under a quarter turn, a box at 0, 0 with size 10 by 20 has its far corner at -20, 10, and so
    // gets the width -20 and the height 10.
    const to = target.stageToLocal(this.localToStage(new HyvPoint(x + w, y + h)));
    return new HyvRectangle(from.x, from.y, to.x - from.x, to.y - from.y);
  }

  getPathToStage(): HyvDisplayable[] {
    const path: HyvDisplayable[] = [];
    // Starts with this object and ends at the topmost ancestor, whether or not that is a stage.
    // The deep search in HyvContainer relies on this.
    for (let object: HyvDisplayable | null = this; object; object = object.__parent) {
      path.push(object);
    }
    return path;
  }

  destroy(): void {
    // This gives the effects back for use elsewhere; a matrix stays locked until setMatrix(null).
    this.removeAllDrawEffects();
  }
}

/**
 * Keeps the two phases of a type apart in one map: "drag" becomes "capture drag" or "bubble drag".
 * A missing capture flag counts as bubble, so undefined and false share a key.
 */
function phaseKey(type: string | undefined, capture?: boolean): string {
  return `${capture ? 'capture' : 'bubble'} ${type}`;
}
