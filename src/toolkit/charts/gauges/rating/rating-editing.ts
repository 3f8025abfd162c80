import type { MouseInput } from '../../../interaction/input';
import { HyvGaugeEventManager } from '../gauge-editing';
import type { HyvRatingGauge } from './rating-gauge';

/** Shows what a click would select while the mouse is over the shapes. */
export class HyvRatingGaugeEventManager extends HyvGaugeEventManager {
  constructor(private readonly ratingGauge: HyvRatingGauge) {
    super(ratingGauge);
  }

  override IsShowingTooltipWhileEditing(): boolean {
    return true;
  }

  override OnMouseOver(event: MouseInput): void {
    if (this.isEditable()) {
      this.isEditing = true;
      const { x, y } = this.getStagePoint(event.pageX, event.pageY);
      this.ratingGauge.__processHoverStart(x, y);
    }
    super.OnMouseOver(event);
  }

  override OnMouseOut(event: MouseInput): void {
    if (this.isEditable()) {
      this.ratingGauge.__processHoverEnd();
    }
    super.OnMouseOut(event);
  }
}
