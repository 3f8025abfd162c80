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

  private readonly __selectedStroke: HyvStroke;
  private readonly __hoverStroke: HyvStroke;
  private readonly __disclosedStroke = new HyvSolidStroke(
    HyvMapDataArea._DEFAULT_DISCLOSED_STROKE_COLOR,
    1,
    HyvMapDataArea._DEFAULT_DISCLOSED_STROKE_WIDTH,
  );
  private readonly __shadowColor: string;
  private __borderStroke: HyvStroke | null = null;
  /** Shown around the area under a finger, and while the area is open. Most areas never need one. */
  private __outline: HyvShape | null = null;
  private __hovered = false;
  private __drilled = false;
  private __areaLayer: HyvContainer | null = null;
  private __selectionLayer: HyvContainer | null = null;
  private __hoverLayer: HyvContainer | null = null;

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
    this.__selectedStroke = readBorder(
      selectionStyle,
      HyvMapDataArea._DEFAULT_SELECTED_STROKE_COLOR,
      HyvMapDataArea._DEFAULT_SELECTED_STROKE_WIDTH,
    );
    this.__hoverStroke = readBorder(
      hoverStyle,
      HyvMapDataArea._DEFAULT_HOVER_STROKE_COLOR,
      HyvMapDataArea._DEFAULT_HOVER_STROKE_WIDTH,
    );
    const shadow = readColor(selectionStyle, 'shadow-color');
    this.__shadowColor = shadow ? HyvColorUtils.setAlpha(shadow, 0.5) : HyvMapDataArea._DEFAULT_SHADOW_COLOR;
  }

  private __getArea(): HyvMapArea | null {
    return this.Shape instanceof HyvMapArea ? this.Shape : null;
  }

  override setDisplayable(shape?: MapDisplayable | null): void {
    super.setDisplayable(shape);
    this.__borderStroke = this.__getArea()?.getStroke() ?? null;
    this.__outline = null;
  }

  setAreaLayer(container: HyvContainer): void {
    this.__areaLayer = container;
  }

  setSelectionLayer(container: HyvContainer | null): void {
    this.__selectionLayer = container;
  }

  getSelectionLayer(): HyvContainer | null {
    return this.__selectionLayer;
  }

  setHoverLayer(container: HyvContainer): void {
    this.__hoverLayer = container;
  }

  /** Brings the area into the drawing, above the others while it is selected. */
  __show(): void {
    const layer = (this.isSelected() && this.__selectionLayer) || this.__areaLayer;
    layer?.addChild(this.Shape);
    this.__drawBorder();
  }

  override setSelected(selected: boolean): void {
    this.__getArea()?.setSelected(selected);
    // An area that is open or closed away stays out of the drawing.
    if (this.Shape?.getParent()) {
      this.__show();
    }
    if (selected) {
      this.__selectionLayer?.removeAllDrawEffects();
      this.__selectionLayer?.addDrawEffect(new HyvShadow(this.__shadowColor, 5, 5, 5));
    } else {
      this.getContext().getDocumentUtils()?.fixWebkitFiltersForDisplayable?.(this.__selectionLayer);
    }
    this.__drawBorder();
  }

  __measure(): HyvRectangle | null {
    return this.__getArea()?.__measure() ?? null;
  }

  private __drawBorder(): void {
    const area = this.__getArea();
    if (area && this.isSelected()) {
      area.setStroke(withWidth(this.__selectedStroke, this.__selectedStroke.getWidth() / this.Zoom));
    } else if (area && this.__borderStroke) {
      const width = area.__getBorderWidth(this.__borderStroke.getWidth(), this.Zoom);
      area.setStroke(withWidth(this.__borderStroke, width));
    }
  }

  override showHoverEffect(): void {
    this.__hovered = true;
    this.__drawOutline();
  }

  override hideHoverEffect(): void {
    this.__hovered = false;
    this.__drawOutline();
  }

  isDrilled(): boolean {
    return this.__drilled;
  }

  setDrilled(drilled: boolean): void {
    this.__drilled = drilled;
    this.__drawOutline();
  }

  private __drawOutline(): void {
    if (this.__hovered || this.__drilled) {
      this.__outline ??= this.__createOutline();
      this.__paintOutline();
      this.__hoverLayer?.addChild(this.__outline);
    } else {
      this.__outline?.getParent()?.removeChild(this.__outline);
    }
  }

  private __createOutline(): HyvShape | null {
    const outline = this.__getArea()?.getOutline() ?? null;
    outline?.setMouseEnabled(false);
    return outline;
  }

  private __paintOutline(): void {
    const stroke = this.__hovered ? this.__hoverStroke : this.__disclosedStroke;
    this.__outline?.setStroke(withWidth(stroke, stroke.getWidth() / this.Zoom));
  }

  /** All borders keep their width on the screen. Areas that are closed away, maybe thousands, get theirs when shown. */
  override HandleZoomEvent(matrix: HyvMatrix): void {
    super.HandleZoomEvent(matrix);
    if (this.Shape?.getParent()) {
      this.__measure();
      this.__drawBorder();
    }
    if (this.__outline?.getParent()) {
      this.__paintOutline();
    }
  }
}
