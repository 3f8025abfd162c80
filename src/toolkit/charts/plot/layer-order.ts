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
    let place = layer?.getChildIndex(shape) ?? top;
    // The browser loses the mouse on an element that moves, so that the others go below the one that it is on.
    for (; shape.isHoverEffectShown?.() && place < top; place++) {
      layer?.addChildAt(layer.getChildAt(place + 1), place);
    }
    if (top > 0 && place !== top) {
      layer?.addChildAt(shape, top);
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
