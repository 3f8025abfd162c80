import { HyvObj, type HyvPoint, type HyvRectangle, HyvShadow } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { DisplayablePeer } from '../context/peers';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvBaseDrawEffect } from '../feedback/draw-effects';
import type { HyvMatrix } from '../geometry/matrix';
import type { HyvClipPath } from '../paint/clip-path';
import type { HyvCSSStyle } from '../styles/css-style';
import { localToStage, stageToLocal } from '../svg';
import { applyClipRegion, applyDrawAttrs } from './paint';

export type Pen = CanvasRenderingContext2D;

/** Keeps how a display object looks until the whole drawing is painted next. Fingers and keys don't reach it. */
export abstract class HyvCanvasDisplayable extends HyvObj implements DisplayablePeer {
  __shadow?: HyvShadow;
  private readonly __canvas: HTMLCanvasElement;
  private __object?: HyvDisplayable;
  private __id?: string | null;
  private __visible = true;
  private __crisp = false;
  private __cursor?: string | null;
  private __mouseEnabled = true;
  private __alpha = 1;
  private __matrix?: HyvMatrix | null;
  private __clipPath?: HyvClipPath | null;
  private __style?: HyvCSSStyle | null;

  constructor(context: HyvContext, id?: string | null) {
    super();
    this.__canvas = context.__root as HTMLCanvasElement;
    this.setId(id);
  }

  getObj(): HyvDisplayable {
    return this.__object as HyvDisplayable;
  }

  setObj(object: HyvDisplayable): void {
    this.__object = object;
  }

  /** The canvas of the whole drawing. */
  getElem(): HTMLCanvasElement {
    return this.__canvas;
  }

  getCtx(): Pen {
    return this.getElem().getContext('2d') as Pen;
  }

  /** Makes the pen ready for this object's paint, and answers in bits what is to be painted. */
  applyDrawAttrs(): number {
    return applyDrawAttrs(this.getCtx(), this);
  }

  getId(): string | null | undefined {
    return this.__id;
  }

  setId(id?: string | null): void {
    this.__id = id || null;
  }

  getVisible(): boolean {
    return this.__visible;
  }

  setVisible(visible: boolean): void {
    this.__visible = visible;
  }

  getPixelHinting(): boolean {
    return this.__crisp;
  }

  setPixelHinting(crisp: boolean): void {
    this.__crisp = crisp;
  }

  getCursor(): string | null | undefined {
    return this.__cursor;
  }

  setCursor(cursor?: string | null): void {
    this.__cursor = cursor;
  }

  isMouseEnabled(): boolean {
    return this.__mouseEnabled;
  }

  setMouseEnabled(enabled: boolean): void {
    this.__mouseEnabled = enabled;
  }

  getCSSStyle(): HyvCSSStyle | null | undefined {
    return this.__style;
  }

  setCSSStyle(style?: HyvCSSStyle | null): void {
    this.__style = style;
  }

  getAlpha(): number {
    return this.__alpha;
  }

  setAlpha(alpha: number): void {
    this.__alpha = alpha < 0.00001 ? 0 : alpha;
  }

  setMatrix(matrix?: HyvMatrix | null): void {
    this.__matrix = matrix;
  }

  setClipPath(clipPath?: HyvClipPath | null): void {
    this.__clipPath = clipPath;
  }

  /** Of all effects, a canvas has only the shadow. */
  applyDrawEffects(effects?: HyvBaseDrawEffect[] | null): void {
    this.__shadow = effects?.filter((effect) => effect instanceof HyvShadow).pop();
  }

  /** The clip lies in the parent's space, so it comes before the matrix. */
  Render(pen: Pen): void {
    pen.save();
    pen.globalAlpha = this.__alpha;
    if (this.__clipPath) {
      applyClipRegion(pen, this.__clipPath);
    }
    const matrix = this.__matrix;
    if (matrix) {
      pen.transform(
        matrix.getA(),
        matrix.getC(),
        matrix.getB(),
        matrix.getD(),
        matrix.getTx(),
        matrix.getTy(),
      );
    }
    this.RenderSelf(pen);
    this.RenderChildren(pen);
    pen.restore();
  }

  protected abstract RenderSelf(pen: Pen): void;
  protected abstract RenderChildren(pen: Pen): void;
  abstract getDimensions(): HyvRectangle;
  abstract getDimensionsWithStroke(): HyvRectangle;

  localToStage(point: HyvPoint): HyvPoint {
    return localToStage(this.getObj(), point);
  }

  stageToLocal(point: HyvPoint): HyvPoint {
    return stageToLocal(this.getObj(), point);
  }

  addListener(): void {}
  removeListener(): void {}
  dispatchDisplayableEvent(): void {}

  createCopy(): null {
    return null;
  }
}
