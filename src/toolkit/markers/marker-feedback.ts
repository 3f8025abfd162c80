import type { MarkerPeer } from '../context/peers';
import type { HyvBaseDrawEffect } from '../feedback/draw-effects';
import { createMarkerSelectionEffects, createSelectingStroke } from '../feedback/feedback-colors';
import { HyvSelectionEffectUtils } from '../feedback/selection-feedback';
import type { HyvFill } from '../paint/fill';
import { HyvSolidFill } from '../paint/solid-fill';
import type { HyvStroke } from '../paint/stroke';
import { HyvShape } from '../shapes/shape';
import { HUMAN, IMAGE } from './marker-types';
import { startPulse } from './pulse';

/** How a marker shows that a finger rests on it and that it is selected. */
export abstract class MarkerFeedback extends HyvShape {
  declare protected impl: MarkerPeer;
  protected _bSelected = false;
  protected _bSelecting = false;
  _selectionEffects?: HyvBaseDrawEffect[] | null;

  private selectionType = HyvSelectionEffectUtils.DEFAULT_SEL_TYPE;
  private dataColor = '#000000';
  private underlayColor = '#000000';
  /** The marker's own paint while the feedback's takes its place. */
  private savedStroke?: { stroke: HyvStroke | null | undefined } | null;
  private savedFill?: { fill: HyvFill | null | undefined } | null;
  private stopPulse?: (() => void) | null;

  getSelectionType(): number {
    return this.selectionType;
  }

  setSelectionType(type: number): void {
    this.selectionType = type;
  }

  getDataColor(): string {
    return this.dataColor;
  }

  setDataColor(color: string): void {
    this.dataColor = color;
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
    this.showImage();
    if (this.isStrokeOnly()) {
      this.applySelectedFill();
      this.applyStroke(this._bSelected);
    } else {
      this.ApplySelectionFilters();
    }
  }

  protected ApplySelectingState(): void {
    this.showImage();
    this.applyStroke(!this._bSelecting);
  }

  private isStrokeOnly(): boolean {
    return this.selectionType === HyvSelectionEffectUtils.SEL_TYPE_STROKE_NO_FILTERS;
  }

  private showImage(): void {
    if (this.impl.getType() === IMAGE) {
      this.impl.UpdateMarkerImage();
    }
  }

  private applySelectedFill(): void {
    if (this._bSelected) {
      this.savedFill ??= { fill: this.getFill() };
      this.setFill(new HyvSolidFill('#ffffff', 1));
    } else if (this.savedFill) {
      this.setFill(this.savedFill.fill);
      this.savedFill = null;
    }
  }

  /** A marker that is both selected and under a finger shows what came last. Filters tell a selection by glows. */
  private applyStroke(selectionFirst: boolean): void {
    const strokeOnly = this.isStrokeOnly();
    const selected = strokeOnly && this._bSelected;
    if (!this._bSelecting) {
      this.StopSelectingAnimator();
    }
    if (this._bSelecting || selected) {
      const stroke = createSelectingStroke(this.dataColor);
      if (selected && selectionFirst) {
        stroke.setColor(this.dataColor);
      }
      if (this.stopPulse) {
        stroke.setWidth(this.GetStrokeWidth());
      }
      this.savedStroke ??= { stroke: this.getStroke() };
      this.setStroke(stroke);
      this.strokeUnderlay(true);
    } else if (this.savedStroke) {
      this.setStroke(this.savedStroke.stroke);
      this.savedStroke = null;
      this.strokeUnderlay(false);
    }
    if (this._bSelecting && strokeOnly) {
      this.stopPulse ??= startPulse(this);
    }
  }

  private strokeUnderlay(shown: boolean): void {
    const underlay = this.impl.getUnderlay();
    if (underlay) {
      const stroke = createSelectingStroke(this.underlayColor);
      if (this.impl.getType() === HUMAN) {
        stroke.setWidth(stroke.getWidth() * this.impl.getDefaultScale());
      }
      underlay.setStroke(shown ? stroke : null);
    }
  }

  protected StopSelectingAnimator(): void {
    this.stopPulse?.();
    this.stopPulse = null;
  }

  protected ApplySelectionFilters(): void {
    if (!this._bSelected) {
      HyvSelectionEffectUtils.ClearSelectionEffects(this);
      return;
    }
    const color = this.impl.getUnderlay() ? this.underlayColor : this.dataColor;
    this._selectionEffects ??= createMarkerSelectionEffects(this.getContext(), color);
    for (const effect of this._selectionEffects) {
      HyvSelectionEffectUtils.applyDrawEffect(this, effect);
    }
  }

  /** The next selection makes new ones. */
  DestroySelectionEffects(): void {
    HyvSelectionEffectUtils.DestroySelectionEffects(this);
  }

  getUnderlay(): MarkerPeer | null {
    return this.impl.getUnderlay();
  }

  /** Draws a filled shape behind the marker. */
  setUnderlay(type: number, color: string, alpha: number): void {
    this.impl.setUnderlay(type, color, alpha);
    this.underlayColor = color;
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
