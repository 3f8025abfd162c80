import {
  HyvAgent,
  HyvBlackBoxAnimationHandler,
  HyvContainer,
  type HyvContext,
  HyvCustomAnimation,
  HyvEasing,
  HyvEventDispatcher,
  HyvParallelPlayable,
  type HyvPlayable,
  type HyvPoint,
  HyvRect,
  HyvRectangle,
  HyvSimpleObjPeer,
  HyvSolidFill,
  HyvValueChangeEvent,
  readNumber,
  uniqueNumber,
} from '../../../toolkit';
import type { Easing } from '../../animation/easing';
import type { HostCallback, HyvBaseComponentEvent } from '../../interaction/events/component-event';
import { readData } from './data';
import { HyvGaugeBundle } from './gauge-bundle';
import { HyvGaugeEventManager } from './gauge-editing';
import { formatLabelValue } from './gauge-text';
import type { GaugeData, GaugeOptions } from './records';
import { MAX_VALUE } from './standards.data';

/** A shape that moves with the value, by the numbers that tell its place. */
export interface AnimatedShape extends HyvContainer {
  getAnimationParams(): number[];
  setAnimationParams(params: number[]): void;
}

/** What each kind of gauge is made with. */
export type GaugeArguments = ConstructorParameters<typeof HyvGauge>;

/** Shows one value, which the user may be allowed to change. */
export class HyvGauge<Options extends GaugeOptions = GaugeOptions> extends HyvContainer {
  static readonly _DEFAULT_MIN_VALUE: number = 0;
  static readonly _DEFAULT_MAX_VALUE: number = MAX_VALUE;

  declare protected Options: Options;
  protected Data: GaugeData = readData(null, HyvGauge._DEFAULT_MAX_VALUE);
  protected Width = 0;
  protected Height = 0;
  protected readonly Bundle = new HyvGaugeBundle();
  /** What moves with the value; a drawing registers its shapes here. */
  __shapes: AnimatedShape[] = [];

  private readonly __eventManager: HyvGaugeEventManager;
  /** Lies over the drawings: a touch lives as long as the element that it began on. */
  private readonly __overlay: HyvRect;
  protected __drawing: HyvContainer | null = null;
  private __oldDrawing: HyvContainer | null = null;
  private __animation: HyvPlayable | null = null;
  private __drawings = 0;
  private __isEditing = false;
  private __savedValue: number | null = null;

  constructor(
    context: HyvContext,
    private readonly __callback?: HostCallback | null,
    private readonly __callbackObj?: unknown,
    options?: object | null,
  ) {
    super(context, `gauge1000${uniqueNumber()}`);
    this.setOptions(options);
    this.__eventManager = this.__CreateEventManager();
    this.__eventManager.addListeners(this);
    this.__overlay = createHitArea(context, new HyvRectangle(0, 0, 0, 0));
    this.addChild(this.__overlay);
  }

  protected __CreateEventManager(): HyvGaugeEventManager {
    return new HyvGaugeEventManager(this);
  }

  /** Each kind hands on what it has merged with its defaults. A picture that nobody repaints stands still. */
  setOptions(options?: object | null): void {
    const isStill = this.getContext().__backend === 'canvas';
    const still = isStill && { animationOnDisplay: 'none', animationOnDataChange: 'none' };
    this.Options = { ...options, ...still } as Options;
  }

  protected __ReadData(data: object): GaugeData {
    return readData(data, HyvGauge._DEFAULT_MAX_VALUE);
  }

  /** Without data or size, those of the last time count. */
  render(data?: object | null, width?: number | null, height?: number | null): void {
    this.Data = this.__ReadData(data ?? this.Data);
    const [w, h] = [readNumber(width), readNumber(height)];
    if (w !== undefined && h !== undefined) {
      this.Width = w;
      this.Height = h;
    }
    const type = this.__getAnimationType(!!data);
    if (this.__animation || type !== 'none' || !this.__MoveToValue()) {
      this.__drawAnew(type);
    }
    this.getContext().queueRender();
  }

  private __getAnimationType(hasNewData: boolean): string {
    const { animationOnDisplay, animationOnDataChange } = this.Options;
    const type = this.__drawing ? hasNewData && animationOnDataChange : animationOnDisplay;
    return (!this.__isEditing && type) || 'none';
  }

  /** For a kind whose drawing can stay when only the value is another one: whether it now shows that. */
  protected __MoveToValue(): boolean {
    return false;
  }

  private __drawAnew(animationType: string): void {
    const oldShapes = this.__shapes;
    this.__drawings += 1;
    this.__shapes = [];
    const drawing = new HyvContainer(this.getContext());
    this.addChildAt(drawing, 0);
    this.Render(drawing, this.Width, this.Height);
    this.__replaceDrawing(drawing, oldShapes, animationType);

    const isTouched = this.Options.readOnly === false && HyvAgent.getAgent().isTouchDevice();
    this.__overlay.setRect(0, 0, isTouched ? this.Width : 0, isTouched ? this.Height : 0);
    drawing.setAriaRole('img');
    drawing.setAriaProperty('label', this.Data.shortDesc || this.Data.tooltip);
  }

  /** For what a kind draws. */
  protected Render(_container: HyvContainer, _width: number, _height: number): void {}

  private __replaceDrawing(drawing: HyvContainer, oldShapes: AnimatedShape[], type: string): void {
    this.__animation?.stop();
    this._onAnimationEnd();
    const old = this.__drawing;
    this.__drawing = drawing;
    this.__oldDrawing = old;
    if (type !== 'none') {
      const seconds = this.Options.animationDuration / 1000;
      const bounds = new HyvRectangle(0, 0, this.Width, this.Height);
      const { getInAnimation, getCombinedAnimation } = HyvBlackBoxAnimationHandler;
      const transition = old
        ? getCombinedAnimation(this.getContext(), type, old, drawing, bounds, seconds)
        : getInAnimation(this.getContext(), type, drawing, bounds, seconds);
      if (!transition) {
        this.__removeOldDrawing();
      }
      this.__animation =
        transition ??
        (old
          ? this.CreateAnimationOnDataChange(oldShapes, this.__shapes, type, seconds)
          : this.CreateAnimationOnDisplay(this.__shapes, type, seconds));
      this.__animation?.setOnEnd(this._onAnimationEnd, this);
      this.__animation?.play();
    } else {
      this.__removeOldDrawing();
    }
  }

  protected _onAnimationEnd(): void {
    this.__animation = null;
    this.__removeOldDrawing();
  }

  private __removeOldDrawing(): void {
    this.removeChild(this.__oldDrawing);
    this.__oldDrawing?.destroy();
    this.__oldDrawing = null;
  }

  protected CreateAnimationOnDisplay(
    shapes: AnimatedShape[],
    _type: string,
    seconds: number,
  ): HyvPlayable | null {
    return shapes.length
      ? this.__moveShapes(shapes, seconds, (end) => this.__getOrigin(end), overshoot)
      : null;
  }

  /** Where a shape is before it first moves to the value. */
  protected __getOrigin(end: number[]): number[] {
    return end;
  }

  /** Each shape goes on from where its predecessor is. */
  protected CreateAnimationOnDataChange(
    oldShapes: AnimatedShape[],
    newShapes: AnimatedShape[],
    _type: string,
    seconds: number,
  ): HyvPlayable | null {
    return this.__moveShapes(newShapes.slice(0, oldShapes.length), seconds, (_, i) =>
      oldShapes[i].getAnimationParams(),
    );
  }

  /** Moves shapes to where they are drawn. */
  protected __moveShapes(
    shapes: AnimatedShape[],
    seconds: number,
    getStart: (params: number[], index: number) => number[],
    easing?: Easing,
  ): HyvPlayable {
    const context = this.getContext();
    const animations = shapes.map((shape, i) => {
      const end = shape.getAnimationParams();
      shape.setAnimationParams(getStart(end, i));
      const animation = new HyvCustomAnimation(context, shape, seconds);
      const animator = animation.getAnimator();
      animator.addProp('typeNumberArray', shape, shape.getAnimationParams, shape.setAnimationParams, end);
      if (easing) {
        animator.setEasing(easing);
      }
      return animation;
    });
    return new HyvParallelPlayable(context, animations);
  }

  /** The value that a finger at a place of the drawing means. */
  GetValueAt(_x: number, _y: number): number | null {
    return null;
  }

  __processValueChangeStart(x: number, y: number): void {
    if (!this.__isEditing) {
      this.__isEditing = true;
      this.__savedValue = this.Data.value;
    }
    this.__processValueChangeMove(x, y);
  }

  __processValueChangeMove(x: number, y: number): void {
    this.Data.value = this.GetValueAt(x, y) ?? this.Data.value;
    this.render();
  }

  __processValueChangeEnd(x: number, y: number): void {
    this.__processValueChangeMove(x, y);
    const oldValue = this.__savedValue;
    this.__isEditing = false;
    this.__savedValue = null;
    this.__dispatchEvent(new HyvValueChangeEvent(oldValue, this.Data.value));
  }

  /** For who can't point: sets it this many steps further. */
  __changeByKey(steps: number): void {
    const { value, minValue, maxValue } = this.Data;
    const step = this.__getStep();
    const next = Math.round((value ?? 0) / step + steps) * step;
    const changed = Number(Math.min(Math.max(next, minValue), maxValue).toPrecision(12));
    if (changed !== value) {
      this.__choose(changed);
    }
  }

  /** Takes a value that the user has set in one go. */
  protected __choose(value: number | null): void {
    const oldValue = this.Data.value;
    this.Data = { ...this.Data, value, changed: true };
    this.render();
    this.__dispatchEvent(new HyvValueChangeEvent(oldValue, value));
  }

  /** A round number, about a hundred of which make up the scale. */
  protected __getStep(): number {
    const { minValue, maxValue } = this.Data;
    return 10 ** Math.round(Math.log10(maxValue - minValue || 1) - 2);
  }

  /** The value as the gauge writes it, also where it doesn't. */
  __getValueText(): string {
    const { value } = this.Data;
    return value === null ? '' : formatLabelValue(value, this, true);
  }

  /** Whether a finger that goes up or down from there means the page: values that run from left to right don't need it. */
  __leavesToPage(_from: HyvPoint): boolean {
    return true;
  }

  /** The value is again what it was before the finger came down. */
  __processValueChangeCancel(): void {
    if (this.__isEditing) {
      this.Data.value = this.__savedValue;
      this.__isEditing = false;
      this.__savedValue = null;
      this.render();
    }
  }

  __dispatchEvent(event: HyvBaseComponentEvent): void {
    HyvEventDispatcher.dispatchEvent(this.__callback, this.__callbackObj, this, event);
  }

  /** Each drawing has ids of its own; the one before the last is gone, so that its ids can serve again. */
  __createClipId(part: string): string {
    return `${part}_${this.getId()}_${this.__drawings % 2}`;
  }

  /** Whether the value takes the colour of its threshold. */
  __colorsValueByThreshold(): boolean {
    return true;
  }

  __getBundle(): HyvGaugeBundle {
    return this.Bundle;
  }

  __getData(): GaugeData {
    return this.Data;
  }

  __getOptions(): Options {
    return this.Options;
  }

  __getEventManager(): HyvGaugeEventManager {
    return this.__eventManager;
  }
}

/** Goes a little too far at first, as a needle does. */
function overshoot(progress: number): number {
  return HyvEasing.backOut(progress, 0.7);
}

/** Lets a shape tell of the gauge. One that can be set is an item even where it has nothing to tell. */
export function addTip(gauge: HyvGauge, shape: HyvContainer, color?: string): void {
  const { shortDesc, tooltip } = gauge.__getData();
  if (shortDesc || tooltip || gauge.__getOptions().readOnly === false) {
    gauge.__getEventManager().associate(shape, new HyvSimpleObjPeer(null, shortDesc || tooltip, color));
  }
}

/** An area that can't be seen but takes mouse and fingers. */
export function createHitArea(context: HyvContext, { x, y, w, h }: HyvRectangle): HyvRect {
  const area = new HyvRect(context, x, y, w, h);
  area.setFill(new HyvSolidFill('#000000', 0.001));
  return area;
}
