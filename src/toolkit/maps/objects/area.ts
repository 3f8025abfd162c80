import {
  getShapeOutline,
  HyvContainer,
  type HyvContext,
  type HyvDisplayable,
  type HyvFill,
  HyvImage,
  type HyvMatrix,
  type HyvPatternFill,
  HyvRectangle,
  HyvSelectionEffectUtils,
  HyvShape,
  type HyvStroke,
} from '../../../toolkit';
import { withWidth } from './borders';

/** Of an area's shorter side. Wider borders would leave nothing of small areas. */
const MAX_BORDER = 0.1;

/** One area of a basemap: a country, a state, or the picture that stands for the whole map. */
export class HyvMapArea extends HyvContainer {
  static readonly _DEFAULT_FILL_COLOR = '#B8CDEC';
  // A tag's borders follow the style sheets.
  static readonly _DEFAULT_STROKE_COLOR = '#FFFFFF';
  static readonly _DEFAULT_STROKE_ALPHA = 1;
  static readonly _DEFAULT_STROKE_WIDTH = 0.5;

  private __selectable = false;
  private __selected = false;
  private __patternFill: HyvPatternFill | null = null;
  private readonly __unzoomedStrokeWidth: number | null;

  constructor(
    context: HyvContext,
    private readonly __shape: HyvContainer,
    private readonly __areaName: string,
    private __tooltip?: string | null,
    /** On the map, once it has been drawn. */
    private __box: HyvRectangle | null = null,
  ) {
    super(context);
    this.__unzoomedStrokeWidth = this.getStroke()?.getWidth() ?? null;
    this.addChild(__shape);
    this.setTooltip(__tooltip);
  }

  getAreaName(): string {
    return this.__areaName;
  }

  getTooltip(): string | null {
    return this.__tooltip ?? null;
  }

  setTooltip(text?: string | null): void {
    this.__tooltip = text;
    if (text) {
      this.__shape.setAriaRole('img');
      this.__shape.setAriaProperty('label', text);
    }
  }

  isSelectable(): boolean {
    return this.__selectable;
  }

  setSelectable(selectable: boolean): void {
    this.__selectable = selectable;
    this.setCursor(selectable ? HyvSelectionEffectUtils.getSelectingCursor() : null);
  }

  isSelected(): boolean {
    return this.__selected;
  }

  setSelected(selected: boolean): void {
    this.__selected = selected;
  }

  getOutline(): HyvShape | null {
    return getShapeOutline(this.__shape);
  }

  /** Shows that the area takes what is dragged over it. */
  getDropSiteFeedback(): HyvShape | null {
    return this.getOutline();
  }

  /** Whether a place of the map lies in the box around the area; or, as with all containers, what it holds. */
  override contains(x?: HyvDisplayable | number | null, y?: number | boolean): boolean {
    return typeof x === 'number'
      ? !!this.__measure()?.containsPoint(x, Number(y))
      : !!x && super.contains(x, !!y);
  }

  /** The boxes of neighbours overlap. */
  __isOnLand(x: number, y: number): boolean {
    const outline = this.__shape.getImpl().getElem?.();
    return outline instanceof SVGGeometryElement && outline.isPointInFill(new DOMPoint(x, y));
  }

  getStroke(): HyvStroke | null {
    return (this.__shape instanceof HyvShape && this.__shape.getStroke()) || null;
  }

  setStroke(stroke?: HyvStroke | null): void {
    if (this.__shape instanceof HyvShape) {
      this.__shape.setStroke(stroke);
    }
  }

  getFill(): HyvFill | null {
    return (this.__shape instanceof HyvShape && this.__shape.getFill()) || null;
  }

  setFill(fill?: HyvFill | null): void {
    if (this.__shape instanceof HyvShape) {
      this.__shape.setFill(fill);
    }
  }

  getUnzoomedStrokeWidth(): number | null {
    return this.__unzoomedStrokeWidth;
  }

  setSrc(source: string): void {
    if (this.__shape instanceof HyvImage) {
      this.__shape.setSrc(source);
    }
  }

  /** Patterns would be too fine to see on a map that is drawn small; the data layer applies them to scale. */
  savePatternFill(fill: HyvPatternFill): void {
    this.__patternFill = fill;
  }

  getSavedPatternFill(): HyvPatternFill | null {
    return this.__patternFill;
  }

  /** Many areas are measured before any of them changes: the web view would lay out the drawing for each. */
  __measure(): HyvRectangle | null {
    if (!this.__box?.w || !this.__box.h) {
      this.__box = this.__shape.getDimensions();
    }
    return this.__box;
  }

  /** On the map, for a width on the screen. */
  __getBorderWidth(width: number, zoom: number): number {
    const { w, h } = this.__box ?? new HyvRectangle();
    return Math.min(width / zoom, (Math.min(w, h) || Number.POSITIVE_INFINITY) * MAX_BORDER);
  }

  /** The border keeps its width on the screen. */
  HandleZoomEvent(matrix: HyvMatrix): void {
    const stroke = this.getStroke();
    if (stroke && this.__unzoomedStrokeWidth !== null) {
      this.__measure();
      this.setStroke(withWidth(stroke, this.__getBorderWidth(this.__unzoomedStrokeWidth, matrix.getA())));
    }
  }
}
