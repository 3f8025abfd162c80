import {
  getShapeOutline,
  HyvContainer,
  type HyvContext,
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

  private selectable = false;
  private selected = false;
  private patternFill: HyvPatternFill | null = null;
  private readonly unzoomedStrokeWidth: number | null;

  constructor(
    context: HyvContext,
    private readonly shape: HyvContainer,
    private readonly areaName: string,
    private tooltip?: string | null,
    /** On the map, once it has been drawn. */
    private box: HyvRectangle | null = null,
  ) {
    super(context);
    this.unzoomedStrokeWidth = this.getStroke()?.getWidth() ?? null;
    this.addChild(shape);
    this.setTooltip(tooltip);
  }

  getAreaName(): string {
    return this.areaName;
  }

  getTooltip(): string | null {
    return this.tooltip ?? null;
  }

  setTooltip(text?: string | null): void {
    this.tooltip = text;
    if (text) {
      this.shape.setAriaRole('img');
      this.shape.setAriaProperty('label', text);
    }
  }

  isSelectable(): boolean {
    return this.selectable;
  }

  setSelectable(selectable: boolean): void {
    this.selectable = selectable;
    this.setCursor(selectable ? HyvSelectionEffectUtils.getSelectingCursor() : null);
  }

  isSelected(): boolean {
    return this.selected;
  }

  setSelected(selected: boolean): void {
    this.selected = selected;
  }

  getOutline(): HyvShape | null {
    return getShapeOutline(this.shape);
  }

  getStroke(): HyvStroke | null {
    return (this.shape instanceof HyvShape && this.shape.getStroke()) || null;
  }

  setStroke(stroke?: HyvStroke | null): void {
    if (this.shape instanceof HyvShape) {
      this.shape.setStroke(stroke);
    }
  }

  getFill(): HyvFill | null {
    return (this.shape instanceof HyvShape && this.shape.getFill()) || null;
  }

  setFill(fill?: HyvFill | null): void {
    if (this.shape instanceof HyvShape) {
      this.shape.setFill(fill);
    }
  }

  getUnzoomedStrokeWidth(): number | null {
    return this.unzoomedStrokeWidth;
  }

  setSrc(source: string): void {
    if (this.shape instanceof HyvImage) {
      this.shape.setSrc(source);
    }
  }

  /** Patterns would be too fine to see on a map that is drawn small; the data layer applies them to scale. */
  savePatternFill(fill: HyvPatternFill): void {
    this.patternFill = fill;
  }

  getSavedPatternFill(): HyvPatternFill | null {
    return this.patternFill;
  }

  /** Many areas are measured before any of them changes: the web view would lay out the drawing for each. */
  measure(): HyvRectangle | null {
    if (!this.box?.w || !this.box.h) {
      this.box = this.shape.getDimensions();
    }
    return this.box;
  }

  /** On the map, for a width on the screen. */
  getBorderWidth(width: number, zoom: number): number {
    const { w, h } = this.box ?? new HyvRectangle();
    return Math.min(width / zoom, (Math.min(w, h) || Number.POSITIVE_INFINITY) * MAX_BORDER);
  }

  /** The border keeps its width on the screen. */
  HandleZoomEvent(matrix: HyvMatrix): void {
    const stroke = this.getStroke();
    if (stroke && this.unzoomedStrokeWidth !== null) {
      this.measure();
      this.setStroke(withWidth(stroke, this.getBorderWidth(this.unzoomedStrokeWidth, matrix.getA())));
    }
  }
}
