import type { HyvContext } from '../context/context';
import type { DisplayablePeer } from '../context/peers';
import { type Listener, Listeners } from '../events/listeners';
import type { HyvBaseDrawEffect } from '../feedback/draw-effects';
import { HyvMatrix } from '../geometry/matrix';
import { HyvPoint, HyvRectangle } from '../geometry/values';
import { HyvObj } from '../object-model';
import type { HyvClipPath } from '../paint/clip-path';
import type { HyvCSSStyle } from '../styles/css-style';
import type { HyvContainer } from './container';
import { Transform } from './transform';

/** Wrapped native events carry a type, the toolkit's own tell it. */
export interface FiredEvent {
  type?: string;
  getType?(): string;
}

/** The front of a peer that draws: it keeps what the toolkit reasons about without the back-end. */
export class HyvDisplayable extends HyvObj {
  protected impl: DisplayablePeer;
  /** The size that was measured last, until something changes it. */
  measured?: HyvRectangle | null;

  private readonly context: HyvContext;
  private parent: HyvContainer | null;
  private transform?: Transform;
  private effects?: HyvBaseDrawEffect[];
  private listeners?: Listeners<FiredEvent>;
  private ariaRole?: string | null;
  private ariaProperties?: Map<string, string | null | undefined>;

  constructor(context: HyvContext, peer: DisplayablePeer) {
    super();
    // An outside subclass may have brought a peer of its own.
    this.impl ??= peer;
    this.parent = null;
    this.impl.setObj(this);
    this.context = context;
  }

  getImpl(): DisplayablePeer {
    return this.impl;
  }

  setImpl(peer: DisplayablePeer): void {
    this.impl = peer;
  }

  getContext(): HyvContext {
    return this.context;
  }

  getParent(): HyvContainer | null {
    return this.parent;
  }

  setParent(parent: HyvContainer | null): void {
    this.parent = parent;
  }

  getId(): string | null | undefined {
    return this.impl.getId();
  }

  setId(id?: string | null): void {
    this.impl.setId(id);
  }

  getVisible(): boolean {
    return this.impl.getVisible();
  }

  setVisible(visible: boolean): void {
    this.impl.setVisible(visible);
  }

  getAlpha(): number {
    return this.impl.getAlpha();
  }

  setAlpha(alpha: number): void {
    this.impl.setAlpha(alpha);
  }

  getCSSStyle(): HyvCSSStyle | null | undefined {
    return this.impl.getCSSStyle();
  }

  setCSSStyle(style?: HyvCSSStyle | null): void {
    this.impl.setCSSStyle(style);
  }

  getCursor(): string | null | undefined {
    return this.impl.getCursor();
  }

  setCursor(cursor?: string | null): void {
    this.impl.setCursor(cursor);
  }

  isMouseEnabled(): boolean {
    return this.impl.isMouseEnabled();
  }

  setMouseEnabled(enabled: boolean): void {
    this.impl.setMouseEnabled(enabled);
  }

  getPixelHinting(): boolean {
    return this.impl.getPixelHinting();
  }

  setPixelHinting(crisp: boolean): void {
    this.impl.setPixelHinting(crisp);
  }

  setClipPath(clipPath?: HyvClipPath | null): void {
    this.impl.setClipPath(clipPath);
  }

  stageToLocal(point: HyvPoint): HyvPoint {
    return this.impl.stageToLocal(point);
  }

  localToStage(point: HyvPoint): HyvPoint {
    return this.impl.localToStage(point);
  }

  dispatchDisplayableEvent(type: string, parameters?: string | number): void {
    this.impl.dispatchDisplayableEvent(type, parameters);
  }

  getMatrix(): HyvMatrix {
    return this.transform?.matrix ?? new HyvMatrix(this.context);
  }

  /** A matrix that another display object holds is refused. */
  setMatrix(matrix?: HyvMatrix | null): void {
    if (!matrix?.isLocked()) {
      this.holdTransform(matrix ? new Transform(matrix) : undefined);
    }
  }

  getTranslateX(): number {
    return this.transform?.get(HyvMatrix._DECOMP_TX) ?? 0;
  }

  setTranslateX(x: number): void {
    this.changeTransform(HyvMatrix._DECOMP_TX, x);
  }

  getTranslateY(): number {
    return this.transform?.get(HyvMatrix._DECOMP_TY) ?? 0;
  }

  setTranslateY(y: number): void {
    this.changeTransform(HyvMatrix._DECOMP_TY, y);
  }

  getScaleX(): number {
    return this.transform?.get(HyvMatrix._DECOMP_SX) ?? 1;
  }

  setScaleX(scale: number): void {
    this.changeTransform(HyvMatrix._DECOMP_SX, scale);
  }

  getScaleY(): number {
    return this.transform?.get(HyvMatrix._DECOMP_SY) ?? 1;
  }

  setScaleY(scale: number): void {
    this.changeTransform(HyvMatrix._DECOMP_SY, scale);
  }

  getRotation(): number {
    return this.transform?.get(HyvMatrix._DECOMP_R) ?? 0;
  }

  setRotation(radians: number): void {
    this.changeTransform(HyvMatrix._DECOMP_R, radians);
  }

  private changeTransform(part: number, value: number): void {
    this.holdTransform((this.transform ?? new Transform(new HyvMatrix(this.context))).with(part, value));
  }

  private holdTransform(transform?: Transform): void {
    this.transform?.matrix.__unlock();
    this.transform = transform;
    transform?.matrix.__lock();
    this.impl.setMatrix(transform?.matrix ?? null);
  }

  getNumDrawEffects(): number {
    return this.effects?.length ?? 0;
  }

  getDrawEffectAt(index: number): HyvBaseDrawEffect | null {
    return this.effects?.[index] ?? null;
  }

  getDrawEffectIndex(effect: HyvBaseDrawEffect): number {
    return this.effects?.indexOf(effect) ?? -1;
  }

  addDrawEffect(effect: HyvBaseDrawEffect): void {
    this.addDrawEffectAt(effect, this.getNumDrawEffects());
  }

  addDrawEffectAt(effect: HyvBaseDrawEffect, index: number): void {
    if (!effect.isLocked()) {
      effect.__lock();
      this.effects ??= [];
      this.effects.splice(index, 0, effect);
      this.applyDrawEffects();
    }
  }

  removeDrawEffect(effect: HyvBaseDrawEffect): void {
    this.removeDrawEffectAt(this.getDrawEffectIndex(effect));
  }

  removeDrawEffectAt(index: number): void {
    const effect = this.getDrawEffectAt(index);
    if (effect) {
      effect.__unlock();
      this.effects?.splice(index, 1);
      this.applyDrawEffects();
    }
  }

  removeAllDrawEffects(): void {
    if (this.effects) {
      for (const effect of this.effects) {
        effect.__unlock();
      }
      this.effects = undefined;
      this.applyDrawEffects();
    }
  }

  applyDrawEffects(): void {
    this.impl.applyDrawEffects(this.effects ?? null);
  }

  addEventListener(type: string, listener: Listener<FiredEvent>, capture?: boolean, owner?: unknown): void {
    this.listeners ??= new Listeners();
    this.listeners.add(phaseKey(type, capture), listener, owner);
    this.impl.addListener(type, !!capture);
  }

  removeEventListener(
    type: string,
    listener: Listener<FiredEvent>,
    capture?: boolean,
    owner?: unknown,
  ): void {
    if (this.listeners && !this.listeners.remove(phaseKey(type, capture), listener, owner)) {
      this.impl.removeListener(type, !!capture);
    }
  }

  FireListener(event: FiredEvent, capture?: boolean): void {
    const type = event.getType ? event.getType() : event.type;
    this.listeners?.fire(phaseKey(type, capture), event);
  }

  setAriaRole(role?: string | null): void {
    this.impl.setAriaRole?.(role);
    this.ariaRole = role;
  }

  getAriaRole(): string | null | undefined {
    return this.ariaRole;
  }

  /** What has a label or a state is no longer hidden from screen readers. */
  setAriaProperty(name?: string | null, value?: string | null): void {
    if (!name) {
      return;
    }
    let text = value;
    if (this.impl.setAriaProperty) {
      text = name === 'label' ? value?.replace(/\r?\n/g, '; ') : value;
      this.impl.setAriaProperty(name, text);
    }
    this.ariaProperties ??= new Map();
    this.ariaProperties.set(name, text);
    if (name !== 'hidden') {
      this.setAriaProperty('hidden', null);
    }
  }

  getAriaProperty(name?: string | null): string | null | undefined {
    return name ? this.ariaProperties?.get(name) : null;
  }

  getDimensions(target?: HyvDisplayable | null): HyvRectangle | null {
    return this.convertTo(target, this.impl.getDimensions());
  }

  getDimensionsWithStroke(target?: HyvDisplayable | null): HyvRectangle | null {
    return this.convertTo(target, this.impl.getDimensionsWithStroke());
  }

  private convertTo(
    target: HyvDisplayable | null | undefined,
    box: HyvRectangle | null,
  ): HyvRectangle | null {
    return box && target && target !== this ? this.ConvertCoordSpaceRect(box, target) : box;
  }

  /** Converts two corners only, so a size may come out negative. */
  ConvertCoordSpaceRect({ x, y, w, h }: HyvRectangle, target: HyvDisplayable): HyvRectangle {
    const from = target.stageToLocal(this.localToStage(new HyvPoint(x, y)));
    const to = target.stageToLocal(this.localToStage(new HyvPoint(x + w, y + h)));
    return new HyvRectangle(from.x, from.y, to.x - from.x, to.y - from.y);
  }

  getPathToStage(): HyvDisplayable[] {
    const path: HyvDisplayable[] = [];
    for (let object: HyvDisplayable | null = this; object; object = object.parent) {
      path.push(object);
    }
    return path;
  }

  destroy(): void {
    this.removeAllDrawEffects();
  }
}

function phaseKey(type: string | undefined, capture?: boolean): string {
  return `${capture ? 'capture' : 'bubble'} ${type}`;
}
