import { HyvEventManager, type HyvTouch } from '../../../toolkit';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { HyvGauge } from './gauge';
import { hasData } from './thresholds';

/** Lets the user set a gauge's value by mouse or finger. */
export class HyvGaugeEventManager extends HyvEventManager {
  protected isEditing = false;
  /** The finger that sets the value; others are ignored as long as it is down. */
  private finger?: number;

  constructor(protected readonly gauge: HyvGauge) {
    super(gauge.getContext(), gauge.__dispatchEvent, gauge);
  }

  IsShowingTooltipWhileEditing(): boolean {
    return false;
  }

  /** A gauge that shows no value has none to change. */
  protected isEditable(): boolean {
    return this.gauge.__getOptions().readOnly === false && hasData(this.gauge);
  }

  override OnMouseDown(event: MouseInput): void {
    if (this.isEditable()) {
      this.isEditing = true;
      this.hideTooltip();
      const { x, y } = this.getStagePoint(event.pageX, event.pageY);
      this.gauge.__processValueChangeStart(x, y);
    } else {
      super.OnMouseDown(event);
    }
  }

  override OnMouseMove(event: MouseInput): void {
    if (this.isEditing) {
      const { x, y } = this.getStagePoint(event.pageX, event.pageY);
      this.gauge.__processValueChangeMove(x, y);
    }
    if (!this.isEditing || this.IsShowingTooltipWhileEditing()) {
      super.OnMouseMove(event);
    }
  }

  override OnMouseUp(event: MouseInput): void {
    if (this.isEditing) {
      this.isEditing = false;
      const { x, y } = this.getStagePoint(event.pageX, event.pageY);
      this.gauge.__processValueChangeEnd(x, y);
    } else {
      super.OnMouseUp(event);
    }
  }

  override PreEventBubble(event: TouchInput): void {
    if (event.type === 'touchstart' && this.isEditable()) {
      event.preventDefault();
      if (!this.isFingerDown(event)) {
        this.finger = event.changedTouches[0].identifier;
        this.isEditing = true;
        this.follow(event.changedTouches, (x, y) => this.gauge.__processValueChangeStart(x, y));
      }
    } else if (event.type === 'touchmove' && this.isEditing) {
      event.preventDefault();
      this.follow(event.touches, (x, y) => this.gauge.__processValueChangeMove(x, y));
    } else if (event.type === 'touchend' && this.isEditing) {
      event.preventDefault();
      this.follow(event.changedTouches, (x, y) => {
        this.isEditing = false;
        this.finger = undefined;
        this.gauge.__processValueChangeEnd(x, y);
      });
    } else {
      super.PreEventBubble(event);
    }
  }

  /** The page may have lost the end of a finger, whose number the next one then gets. */
  private isFingerDown({ touches, changedTouches }: TouchInput): boolean {
    const isFinger = ({ identifier }: HyvTouch) => identifier === this.finger;
    return touches.some(isFinger) && !changedTouches.some(isFinger);
  }

  private follow(touches: HyvTouch[], change: (x: number, y: number) => void): void {
    const touch = touches.find(({ identifier }) => identifier === this.finger);
    if (touch) {
      const { x, y } = this.getStagePoint(touch.pageX, touch.pageY);
      change(x, y);
    }
  }
}
