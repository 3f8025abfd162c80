import {
  HyvColorUtils,
  type HyvContainer,
  type HyvContext,
  type HyvCSSStyle,
  type HyvMatrix,
  type HyvRectangle,
  HyvShadow,
  type HyvShape,
  HyvSolidStroke,
  type HyvStroke,
} from '../../../toolkit';
import type { HyvMapDataLayer } from '../layers/data-layer';
import { HyvMapArea } from './area';
import { readBorder, readColor, withWidth } from './borders';
import { HyvMapDataObject, type MapDisplayable } from './data-object';

/** An area that is coloured by data. */
export class HyvMapDataArea extends HyvMapDataObject {
  // A tag brings looks of its own for areas that are selected or under a finger.
  static readonly _DEFAULT_SELECTED_STROKE_WIDTH = 1;
  static readonly _DEFAULT_SELECTED_STROKE_COLOR = '#000000';
  static readonly _DEFAULT_DISCLOSED_STROKE_WIDTH = 2;
  static readonly _DEFAULT_DISCLOSED_STROKE_COLOR = '#000000';
  static readonly _DEFAULT_HOVER_STROKE_WIDTH = 2;
  static readonly _DEFAULT_HOVER_STROKE_COLOR = '#FFFFFF';
  static readonly _DEFAULT_SHADOW_COLOR = 'rgba(0,0,0,0.5)';

  private readonly selectedStroke: HyvStroke;
  private readonly hoverStroke: HyvStroke;
  private readonly disclosedStroke = new HyvSolidStroke(
    HyvMapDataArea._DEFAULT_DISCLOSED_STROKE_COLOR,
    1,
    HyvMapDataArea._DEFAULT_DISCLOSED_STROKE_WIDTH,
  );
  private readonly shadowColor: string;
  private borderStroke: HyvStroke | null = null;
  /** Shown around the area under a finger, and while the area is open. Most areas never need one. */
  private outline: HyvShape | null = null;
  private hovered = false;
  private drilled = false;
  private areaLayer: HyvContainer | null = null;
  private selectionLayer: HyvContainer | null = null;
  private hoverLayer: HyvContainer | null = null;

  constructor(
    context: HyvContext,
    dataLayer: HyvMapDataLayer,
    rowKey: string,
    clientId: string | null,
    areaId: string,
    hoverStyle?: HyvCSSStyle | null,
    selectionStyle?: HyvCSSStyle | null,
  ) {
    super(context, dataLayer, rowKey, clientId, areaId);
    this.selectedStroke = readBorder(
      selectionStyle,
      HyvMapDataArea._DEFAULT_SELECTED_STROKE_COLOR,
      HyvMapDataArea._DEFAULT_SELECTED_STROKE_WIDTH,
    );
    this.hoverStroke = readBorder(
      hoverStyle,
      HyvMapDataArea._DEFAULT_HOVER_STROKE_COLOR,
      HyvMapDataArea._DEFAULT_HOVER_STROKE_WIDTH,
    );
    const shadow = readColor(selectionStyle, 'shadow-color');
    this.shadowColor = shadow ? HyvColorUtils.setAlpha(shadow, 0.5) : HyvMapDataArea._DEFAULT_SHADOW_COLOR;
  }

  private getArea(): HyvMapArea | null {
    return this.Shape instanceof HyvMapArea ? this.Shape : null;
  }

  override setDisplayable(shape?: MapDisplayable | null): void {
    super.setDisplayable(shape);
    this.borderStroke = this.getArea()?.getStroke() ?? null;
    this.outline = null;
  }

  setAreaLayer(container: HyvContainer): void {
    this.areaLayer = container;
  }

  setSelectionLayer(container: HyvContainer | null): void {
    this.selectionLayer = container;
  }

  getSelectionLayer(): HyvContainer | null {
    return this.selectionLayer;
  }

  setHoverLayer(container: HyvContainer): void {
    this.hoverLayer = container;
  }

  /** Brings the area into the drawing, above the others while it is selected. */
  show(): void {
    const layer = (this.isSelected() && this.selectionLayer) || this.areaLayer;
    layer?.addChild(this.Shape);
    this.drawBorder();
  }

  override setSelected(selected: boolean): void {
    this.getArea()?.setSelected(selected);
    // An area that is open or closed away stays out of the drawing.
    if (this.Shape?.getParent()) {
      this.show();
    }
    if (selected) {
      this.selectionLayer?.removeAllDrawEffects();
      this.selectionLayer?.addDrawEffect(new HyvShadow(this.shadowColor, 5, 5, 5));
    } else {
      this.getContext().getDocumentUtils()?.fixWebkitFiltersForDisplayable?.(this.selectionLayer);
    }
    this.drawBorder();
  }

  measure(): HyvRectangle | null {
    return this.getArea()?.measure() ?? null;
  }

  private drawBorder(): void {
    const area = this.getArea();
    if (area && this.isSelected()) {
      area.setStroke(withWidth(this.selectedStroke, this.selectedStroke.getWidth() / this.Zoom));
    } else if (area && this.borderStroke) {
      const width = area.getBorderWidth(this.borderStroke.getWidth(), this.Zoom);
      area.setStroke(withWidth(this.borderStroke, width));
    }
  }

  override showHoverEffect(): void {
    this.hovered = true;
    this.drawOutline();
  }

  override hideHoverEffect(): void {
    this.hovered = false;
    this.drawOutline();
  }

  isDrilled(): boolean {
    return this.drilled;
  }

  setDrilled(drilled: boolean): void {
    this.drilled = drilled;
    this.drawOutline();
  }

  private drawOutline(): void {
    if (this.hovered || this.drilled) {
      this.outline ??= this.createOutline();
      this.paintOutline();
      this.hoverLayer?.addChild(this.outline);
    } else {
      this.outline?.getParent()?.removeChild(this.outline);
    }
  }

  private createOutline(): HyvShape | null {
    const outline = this.getArea()?.getOutline() ?? null;
    outline?.setMouseEnabled(false);
    return outline;
  }

  private paintOutline(): void {
    const stroke = this.hovered ? this.hoverStroke : this.disclosedStroke;
    this.outline?.setStroke(withWidth(stroke, stroke.getWidth() / this.Zoom));
  }

  /** All borders keep their width on the screen. Areas that are closed away, maybe thousands, get theirs when shown. */
  override HandleZoomEvent(matrix: HyvMatrix): void {
    super.HandleZoomEvent(matrix);
    if (this.Shape?.getParent()) {
      this.measure();
      this.drawBorder();
    }
    if (this.outline?.getParent()) {
      this.paintOutline();
    }
  }
}
