import type { HyvShape } from '../../../toolkit';

/** What a raised shape tells of itself. */
type Raised = HyvShape & { isSelected?(): boolean; isHoverEffectShown?(): boolean };

/** Keeps selected and touched shapes above the others of their layer. */
export class LayerOrder {
  private __frontCount = 0;
  private __raisedCount = 0;

  /** Shapes that stay above even those that are selected. */
  setFrontCount(count: number): void {
    this.__frontCount = count;
  }

  bringToFront(shape: Raised): void {
    const layer = shape.getParent();
    const top = (layer?.getNumChildren() ?? 0) - this.__frontCount - 1;
    // Each move brings a new event of the mouse, and one between press and release costs the click.
    if (layer && top > 0 && layer.getChildIndex(shape) !== top) {
      layer.addChildAt(shape, top);
    }
    if (!(shape.isSelected?.() && shape.isHoverEffectShown?.())) {
      this.__raisedCount += 1;
    }
  }

  pushToBack(shape: HyvShape): void {
    this.__raisedCount = Math.max(this.__raisedCount - 1, 0);
    const layer = shape.getParent();
    const place = (layer?.getNumChildren() ?? 0) - this.__frontCount - 1 - this.__raisedCount;
    if (layer && place >= 0) {
      layer.addChildAt(shape, place);
    }
  }
}
