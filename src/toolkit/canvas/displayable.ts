import { HyvObj, type HyvPoint, type HyvRectangle, HyvShadow } from '../../toolkit';
import type { DisplayablePeer } from '../context/peers';
import type { HyvDisplayable } from '../display/displayable';
import type { HyvBaseDrawEffect } from '../feedback/draw-effects';
import type { HyvMatrix } from '../geometry/matrix';
import type { HyvClipPath } from '../paint/clip-path';
import type { HyvCSSStyle } from '../styles/css-style';
import { localToStage, stageToLocal } from '../svg';
import { applyClipRegion } from './paint';

export type Pen = CanvasRenderingContext2D;

/** Keeps how a display object looks until the whole drawing is painted next. Fingers and keys don't reach it. */
export abstract class HyvCanvasDisplayable extends HyvObj implements DisplayablePeer {
  protected shadow?: HyvShadow;
  private object?: HyvDisplayable;
  private id?: string | null;
  private visible = true;
  private crisp = false;
  private cursor?: string | null;
  private mouseEnabled = true;
  private alpha = 1;
  private matrix?: HyvMatrix | null;
  private clipPath?: HyvClipPath | null;
  private style?: HyvCSSStyle | null;

  constructor(id?: string | null) {
    super();
    this.setId(id);
  }

  getObj(): HyvDisplayable {
    return this.object as HyvDisplayable;
  }

  setObj(object: HyvDisplayable): void {
    this.object = object;
  }

  getId(): string | null | undefined {
    return this.id;
  }

  setId(id?: string | null): void {
    this.id = id || null;
  }

  getVisible(): boolean {
    return this.visible;
  }

  setVisible(visible: boolean): void {
    this.visible = visible;
  }

  getPixelHinting(): boolean {
    return this.crisp;
  }

  setPixelHinting(crisp: boolean): void {
    this.crisp = crisp;
  }

  getCursor(): string | null | undefined {
    return this.cursor;
  }

  setCursor(cursor?: string | null): void {
    this.cursor = cursor;
  }

  isMouseEnabled(): boolean {
    return this.mouseEnabled;
  }

  setMouseEnabled(enabled: boolean): void {
    this.mouseEnabled = enabled;
  }

  getCSSStyle(): HyvCSSStyle | null | undefined {
    return this.style;
  }

  setCSSStyle(style?: HyvCSSStyle | null): void {
    this.style = style;
  }

  getAlpha(): number {
    return this.alpha;
  }

  setAlpha(alpha: number): void {
    this.alpha = alpha < 0.00001 ? 0 : alpha;
  }

  setMatrix(matrix?: HyvMatrix | null): void {
    this.matrix = matrix;
  }

  setClipPath(clipPath?: HyvClipPath | null): void {
    this.clipPath = clipPath;
  }

  /** Of all effects, a canvas has only the shadow. */
  applyDrawEffects(effects?: HyvBaseDrawEffect[] | null): void {
    this.shadow = effects?.filter((effect) => effect instanceof HyvShadow).pop();
  }

  /** The clip lies in the parent's space, so it comes before the matrix. */
  Render(pen: Pen): void {
    pen.save();
    pen.globalAlpha = this.alpha;
    if (this.clipPath) {
      applyClipRegion(pen, this.clipPath);
    }
    const { matrix } = this;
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
