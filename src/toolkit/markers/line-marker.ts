import { createSelectingStroke } from '../feedback/feedback-colors';
import type { ZOrderManager } from '../feedback/selectable-shape';
import type { HyvFill } from '../paint/fill';
import { HyvSolidFill } from '../paint/solid-fill';
import type { HyvStroke } from '../paint/stroke';
import { HyvMarker } from './marker';

/** The target on a line's point that shows no marker: it is seen only while it has feedback to give. */
export class HyvSelectableLineMarker extends HyvMarker {
  private zOrderManager?: ZOrderManager | null;
  private savedPaint?: { stroke?: HyvStroke | null; fill?: HyvFill | null } | null;

  setZOrderManager(manager?: ZOrderManager | null): void {
    this.zOrderManager = manager;
  }

  protected override ApplySelectingState(): void {
    this.ApplySelectingSelectionState();
  }

  protected override ApplySelectionState(): void {
    this.ApplySelectingSelectionState();
  }

  /** The manager counts the raised shapes, so it hears only of the first feedback and of the end of the last. */
  private ApplySelectingSelectionState(): void {
    if (!this._bSelecting && !this._bSelected) {
      this.zOrderManager?.pushToBackOfSelection(this);
      this.setStroke(this.savedPaint?.stroke);
      this.setFill(this.savedPaint?.fill);
      this.savedPaint = null;
      return;
    }
    if (!this.savedPaint) {
      this.savedPaint = { stroke: this.getStroke(), fill: this.getFill() };
      this.zOrderManager?.bringToFrontOfSelection(this);
    }
    const color = this._bSelected ? HyvMarker.SELECTION_STROKE_COLOR : this.getDataColor();
    this.setStroke(createSelectingStroke(color));
    this.setFill(new HyvSolidFill('#000000', 0.001));
  }
}
