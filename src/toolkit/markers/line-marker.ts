import { createSelectingStroke } from '../feedback/feedback-colors';
import type { ZOrderManager } from '../feedback/selectable-shape';
import type { HyvFill } from '../paint/fill';
import { HyvSolidFill } from '../paint/solid-fill';
import type { HyvStroke } from '../paint/stroke';
import { HyvMarker } from './marker';

/** The target on a line's point that shows no marker: it is seen only while it has feedback to give. */
export class HyvSelectableLineMarker extends HyvMarker {
  private __zOrderManager?: ZOrderManager | null;
  private __savedPaint?: { stroke?: HyvStroke | null; fill?: HyvFill | null } | null;
  private __isRaised = false;

  setZOrderManager(manager?: ZOrderManager | null): void {
    this.__zOrderManager = manager;
  }

  protected override ApplySelectingState(): void {
    this.ApplySelectingSelectionState();
  }

  protected override ApplySelectionState(): void {
    this.ApplySelectingSelectionState();
  }

  /** Keeps how the marker looks without feedback, until that ends. */
  SaveStrokeAndFill(): void {
    this.__savedPaint ??= { stroke: this.getStroke(), fill: this.getFill() };
  }

  /** The manager counts the raised shapes, so it hears only of the first feedback and of the end of the last. */
  protected ApplySelectingSelectionState(): void {
    if (!this._bSelecting && !this._bSelected) {
      this.__zOrderManager?.pushToBackOfSelection(this);
      this.setStroke(this.__savedPaint?.stroke);
      this.setFill(this.__savedPaint?.fill);
      this.__savedPaint = null;
      this.__isRaised = false;
      return;
    }
    this.SaveStrokeAndFill();
    if (!this.__isRaised) {
      this.__isRaised = true;
      this.__zOrderManager?.bringToFrontOfSelection(this);
    }
    const color = this._bSelected ? HyvMarker.SELECTION_STROKE_COLOR : this.getDataColor();
    this.setStroke(createSelectingStroke(color));
    this.setFill(new HyvSolidFill('#000000', 0.001));
  }
}
