import type { MouseInput } from '../../../interaction/input';
import { HyvGaugeEventManager } from '../gauge-editing';
import type { HyvRatingGauge } from './rating-gauge';

/**
 * Shows what a click would select while the mouse is over the shapes. Who leaves them before he releases the button
 * selects nothing.
 */
export class HyvRatingGaugeEventManager extends HyvGaugeEventManager {
  constructor(private readonly ratingGauge: HyvRatingGauge) {
    super(ratingGauge);
  }

  override IsShowingTooltipWhileEditing(): boolean {
    return true;
  }

  private hover(event: MouseInput): void {
    this.isEditing = true;
    const { x, y } = this.getOwnPoint(event);
    this.ratingGauge.__processHoverStart(x, y);
  }

  override OnMouseOver(event: MouseInput): void {
    if (this.isEditable()) {
      this.hover(event);
    }
    super.OnMouseOver(event);
  }

  override OnMouseDown(event: MouseInput): void {
    if (this.isEditable() && !event.button) {
      this.hideTooltip();
      this.hover(event);
    } else {
      super.OnMouseDown(event);
    }
  }

  override OnMouseMove(event: MouseInput): void {
    if (this.isEditing) {
      this.hover(event);
    }
    super.OnMouseMove(event);
  }

  override OnMouseUp(event: MouseInput): void {
    if (this.isEditing && !event.button) {
      this.isEditing = false;
      const { x, y } = this.getOwnPoint(event);
      this.ratingGauge.__processValueChangeEnd(x, y);
    } else {
      super.OnMouseUp(event);
    }
  }

  override OnMouseOut(event: MouseInput): void {
    if (this.isEditable()) {
      this.ratingGauge.__processHoverEnd();
    }
    super.OnMouseOut(event);
  }
}
