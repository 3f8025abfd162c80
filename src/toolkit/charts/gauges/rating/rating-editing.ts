/*
 * Turns mouse events into previews and choices of a rating. Entering or pressing on an editable
 * gauge sets __isEditing through __hover, moves renew the preview while the flag is set, and
 * releasing the main button clears it and commits the value at that point.
 */
import type { MouseInput } from '../../../interaction/input';
import { HyvGaugeEventManager } from '../gauge-editing';
import type { HyvRatingGauge } from './rating-gauge';

/**
 * Shows what a click would select while the mouse is over the shapes. Who leaves them before he releases the button
 * selects nothing.
 */
export class HyvRatingGaugeEventManager extends HyvGaugeEventManager {
  constructor(private readonly __ratingGauge: HyvRatingGauge) {
    super(__ratingGauge);
  }

  override IsShowingTooltipWhileEditing(): boolean {
    return true;
  }

  private __hover(event: MouseInput): void {
    this.__isEditing = true;
    const { x, y } = this.__getOwnPoint(event);
    this.__ratingGauge.__processHoverStart(x, y);
  }

  override OnMouseOver(event: MouseInput): void {
    if (this.__isEditable()) {
      this.__hover(event);
    }
    super.OnMouseOver(event);
  }

  override OnMouseDown(event: MouseInput): void {
    // The main button is 0. A press that starts editing isn't passed on to the base class.
    if (this.__isEditable() && !event.button) {
      this.hideTooltip();
      this.__hover(event);
    } else {
      super.OnMouseDown(event);
    }
  }

  override OnMouseMove(event: MouseInput): void {
    // Entering has already set the flag, so the preview also follows a mouse without a pressed
    // button.
    if (this.__isEditing) {
      this.__hover(event);
    }
    super.OnMouseMove(event);
  }

  override OnMouseUp(event: MouseInput): void {
    if (this.__isEditing && !event.button) {
      this.__isEditing = false;
      const { x, y } = this.__getOwnPoint(event);
      this.__ratingGauge.__processValueChangeEnd(x, y);
    } else {
      super.OnMouseUp(event);
    }
  }

  override OnMouseOut(event: MouseInput): void {
    if (this.__isEditable()) {
      // Puts back the clips for the gauge's present value; nothing is committed here.
      this.__ratingGauge.__processHoverEnd();
    }
    super.OnMouseOut(event);
  }
}
