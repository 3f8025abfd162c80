import type { MarkerPeer } from '../context/peers';
import type { HyvBaseDrawEffect } from '../feedback/draw-effects';
import { createMarkerSelectionEffects, createSelectingStroke } from '../feedback/feedback-colors';
import { HyvSelectionEffectUtils } from '../feedback/selection-feedback';
import type { HyvFill } from '../paint/fill';
import { HyvSolidFill } from '../paint/solid-fill';
import { HyvSolidStroke } from '../paint/solid-stroke';
import type { HyvStroke } from '../paint/stroke';
import { HyvShape } from '../shapes/shape';
import { HUMAN, IMAGE } from './marker-types';
import { startPulse } from './pulse';

/** How a marker shows that a finger rests on it and that it is selected. */
export abstract class MarkerFeedback extends HyvShape {
  static readonly SELECTION_STROKE_COLOR = '#000000';
  static readonly SELECTION_STROKE_ALPHA = 1;

  declare protected __impl: MarkerPeer;
  protected _bSelected = false;
  protected _bSelecting = false;
  _selectionEffects?: HyvBaseDrawEffect[] | null;

  private __selectionType = HyvSelectionEffectUtils.DEFAULT_SEL_TYPE;
  private __dataColor = '#000000';
  private __underlayColor = '#000000';
  /** The marker's own paint while the feedback's takes its place. */
  private __savedStroke?: { stroke: HyvStroke | null | undefined } | null;
  private __savedFill?: { fill: HyvFill | null | undefined } | null;
  private __stopPulse?: (() => void) | null;

  getSelectionType(): number {
    return this.__selectionType;
  }

  setSelectionType(type: number): void {
    this.__selectionType = type;
  }

  getDataColor(): string {
    return this.__dataColor;
  }

  setDataColor(color: string): void {
    this.__dataColor = color;
  }

  isSelected(): boolean {
    return this._bSelected;
  }

  setSelected(selected: boolean): void {
    if (selected !== this._bSelected) {
      this._bSelected = selected;
      this.ApplySelectionState();
    }
  }

  isHoverEffectShown(): boolean {
    return this._bSelecting;
  }

  showHoverEffect(): void {
    this.SetSelectionMouseOver(true);
  }

  hideHoverEffect(): void {
    this.SetSelectionMouseOver(false);
  }

  SetSelectionMouseOver(hovered: boolean): void {
    if (hovered !== this._bSelecting) {
      this._bSelecting = hovered;
      this.ApplySelectingState();
    }
  }

  protected ApplySelectionState(): void {
    this.__showState(this.ApplySelectionFilters);
  }

  protected ApplySelectingState(): void {
    this.__showState(this.ApplySelectingStroke);
  }

  /** Without filters, the outline alone tells all of it. */
  private __showState(showWithFilters: () => void): void {
    if (this.__impl.getType() === IMAGE) {
      this.__impl.UpdateMarkerImage();
    }
    if (this.__isStrokeOnly()) {
      this.ApplySelectingSelectedStroke(true, true, true);
    } else {
      showWithFilters.call(this);
    }
  }

  private __isStrokeOnly(): boolean {
    return this.__selectionType === HyvSelectionEffectUtils.SEL_TYPE_STROKE_NO_FILTERS;
  }

  protected ApplySelectingStroke(animate = false): void {
    this.ApplySelectingSelectedStroke(animate, true, false);
  }

  /** Shows by the outline that a finger rests on the marker, that it is selected, or both. */
  protected ApplySelectingSelectedStroke(animate: boolean, useHover: boolean, useSelection: boolean): void {
    const hovered = useHover && this._bSelecting;
    const selected = useSelection && this._bSelected;
    if (this.__isStrokeOnly()) {
      this.__applySelectedFill(selected);
    }
    if (animate && !hovered) {
      this.StopSelectingAnimator();
    }
    if (hovered || selected) {
      const stroke = this.__createFeedbackStroke(hovered, selected);
      if (this.__stopPulse) {
        stroke.setWidth(this.GetStrokeWidth());
      }
      this.__savedStroke ??= { stroke: this.getStroke() };
      this.setStroke(stroke);
      this.__strokeUnderlay(true);
    } else if (this.__savedStroke) {
      this.setStroke(this.__savedStroke.stroke);
      this.__savedStroke = null;
      this.__strokeUnderlay(false);
    }
    if (animate && hovered && !this.__stopPulse) {
      this.StartAnimatingStroke();
    }
  }

  /** A marker that is both selected and under a finger shows what came last. */
  private __createFeedbackStroke(hovered: boolean, selected: boolean): HyvSolidStroke {
    const stroke = createSelectingStroke(this.__dataColor);
    const color = this.__isStrokeOnly() ? this.__dataColor : MarkerFeedback.SELECTION_STROKE_COLOR;
    const shown = this.__savedStroke && this.getStroke();
    const isSelectionShown = shown instanceof HyvSolidStroke && shown.getColor() === color;
    if (selected && !(hovered && isSelectionShown)) {
      stroke.setColor(color);
    }
    return stroke;
  }

  private __applySelectedFill(selected: boolean): void {
    if (selected) {
      this.__savedFill ??= { fill: this.getFill() };
      this.setFill(new HyvSolidFill('#ffffff', 1));
    } else if (this.__savedFill) {
      this.setFill(this.__savedFill.fill);
      this.__savedFill = null;
    }
  }

  private __strokeUnderlay(shown: boolean): void {
    const underlay = this.__impl.getUnderlay();
    if (underlay) {
      const stroke = createSelectingStroke(this.__underlayColor);
      if (this.__impl.getType() === HUMAN) {
        stroke.setWidth(stroke.getWidth() * this.__impl.getDefaultScale());
      }
      underlay.setStroke(shown ? stroke : null);
    }
  }

  protected StartAnimatingStroke(): void {
    this.__stopPulse = startPulse(this);
  }

  protected StopSelectingAnimator(): void {
    this.__stopPulse?.();
    this.__stopPulse = null;
  }

  protected ApplySelectionFilters(): void {
    if (!this._bSelected) {
      this.ClearSelectionEffects();
      return;
    }
    if (!this._selectionEffects) {
      this.UpdateSelectionEffects();
    }
    for (const effect of this._selectionEffects ?? []) {
      HyvSelectionEffectUtils.applyDrawEffect(this, effect);
    }
  }

  protected UpdateSelectionEffects(): void {
    const color = this.__impl.getUnderlay() ? this.__underlayColor : this.__dataColor;
    this._selectionEffects = createMarkerSelectionEffects(this.getContext(), color);
  }

  protected ClearSelectionEffects(): void {
    HyvSelectionEffectUtils.ClearSelectionEffects(this);
  }

  /** The next selection makes new ones. */
  DestroySelectionEffects(): void {
    this.ClearSelectionEffects();
    this._selectionEffects = null;
  }

  getUnderlay(): MarkerPeer | null {
    return this.__impl.getUnderlay();
  }

  /** Draws a filled shape behind the marker. */
  setUnderlay(type: number, color: string, alpha: number): void {
    this.__impl.setUnderlay(type, color, alpha);
    this.__underlayColor = color;
  }

  setUnderlayVisible(visible: boolean): void {
    this.getUnderlay()?.setVisible(visible);
  }

  GetStrokeWidth(): number {
    return this.getStroke()?.getWidth() ?? 0;
  }

  SetStrokeWidth(width: number): void {
    const stroke = this.getStroke()?.clone();
    if (stroke) {
      stroke.setWidth(width);
      this.setStroke(stroke);
    }
  }

  override destroy(): void {
    this.StopSelectingAnimator();
    super.destroy();
  }
}
