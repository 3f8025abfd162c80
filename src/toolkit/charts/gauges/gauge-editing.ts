import {
  followMouse,
  HyvEventManager,
  type HyvPoint,
  type HyvTouch,
  hasLeftStart,
  isCancelled,
  isSideways,
} from '../../../toolkit';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { HyvGauge } from './gauge';
import { hasData } from './thresholds';

/** Lets the user set a gauge's value by mouse or finger. */
export class HyvGaugeEventManager extends HyvEventManager {
  protected isEditing = false;
  /** The finger that sets the value; others are ignored as long as it is down. */
  private finger?: number;
  /** Where it went down, until it is clear whether it sets the value or scrolls the page. */
  private undecided?: HyvTouch;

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

  /** Where the mouse or a finger is in the gauge's own coordinates. */
  protected getOwnPoint({ pageX, pageY }: { pageX: number; pageY: number }): HyvPoint {
    return this.gauge.stageToLocal(this.getStagePoint(pageX, pageY));
  }

  override OnMouseDown(event: MouseInput): void {
    if (this.isEditable() && !event.button) {
      this.isEditing = true;
      this.hideTooltip();
      const { x, y } = this.getOwnPoint(event);
      this.gauge.__processValueChangeStart(x, y);
      followMouse(
        (move) => {
          const { x, y } = this.getOwnPoint(move);
          this.gauge.__processValueChangeMove(x, y);
        },
        (end) => {
          this.isEditing = false;
          const { x, y } = this.getOwnPoint(end);
          this.gauge.__processValueChangeEnd(x, y);
        },
      );
    } else {
      super.OnMouseDown(event);
    }
  }

  override OnMouseMove(event: MouseInput): void {
    if (!this.isEditing || this.IsShowingTooltipWhileEditing()) {
      super.OnMouseMove(event);
    }
  }

  override PreOnPressAlone(event: MouseInput): void {
    if (!this.isEditable()) {
      super.PreOnPressAlone(event);
    } else if (hasPlace(event.getNativeEvent() as MouseEvent)) {
      const { x, y } = this.getOwnPoint(event);
      this.gauge.__processValueChangeStart(x, y);
      this.gauge.__processValueChangeEnd(x, y);
    }
  }

  override PreEventBubble(event: TouchInput): void {
    if (event.type === 'touchstart' && this.isEditable()) {
      this.startTouch(event);
    } else if (event.type === 'touchmove' && this.isEditing) {
      this.moveTouch(event);
    } else if (event.type === 'touchend' && this.isEditing) {
      this.endTouch(event);
    } else {
      super.PreEventBubble(event);
    }
  }

  private startTouch(event: TouchInput): void {
    if (!this.isFingerDown(event)) {
      const [touch] = event.changedTouches;
      this.finger = touch.identifier;
      this.isEditing = true;
      this.undecided = this.gauge.isLevel() ? touch : undefined;
      this.follow(event.changedTouches, (x, y) => this.gauge.__processValueChangeStart(x, y));
    }
    if (!this.undecided) {
      event.preventDefault();
    }
  }

  private moveTouch(event: TouchInput): void {
    const touch = event.touches.find(({ identifier }) => identifier === this.finger);
    if (this.undecided && touch) {
      const scrolls = event.getNativeEvent()?.cancelable === false;
      if (scrolls || hasLeftStart(this.undecided, touch)) {
        if (scrolls || !isSideways(this.undecided, touch)) {
          this.cancel();
          return;
        }
        this.undecided = undefined;
      }
    }
    if (!this.undecided) {
      event.preventDefault();
    }
    this.follow(event.touches, (x, y) => this.gauge.__processValueChangeMove(x, y));
  }

  private endTouch(event: TouchInput): void {
    event.preventDefault();
    this.follow(event.changedTouches, (x, y) => {
      if (isCancelled(event)) {
        this.cancel();
      } else {
        this.letGo();
        this.gauge.__processValueChangeEnd(x, y);
      }
    });
  }

  private cancel(): void {
    this.letGo();
    this.gauge.__processValueChangeCancel();
  }

  private letGo(): void {
    this.isEditing = false;
    this.finger = undefined;
    this.undecided = undefined;
  }

  /** The page may have lost the end of a finger, whose number the next one then gets. */
  private isFingerDown({ touches, changedTouches }: TouchInput): boolean {
    const isFinger = ({ identifier }: HyvTouch) => identifier === this.finger;
    return touches.some(isFinger) && !changedTouches.some(isFinger);
  }

  private follow(touches: HyvTouch[], change: (x: number, y: number) => void): void {
    const touch = touches.find(({ identifier }) => identifier === this.finger);
    if (touch) {
      const { x, y } = this.getOwnPoint(touch);
      change(x, y);
    }
  }
}

/** Some screen readers click nowhere, which would mean the least value. */
function hasPlace({ target, clientX, clientY }: MouseEvent): boolean {
  const { left, right, top, bottom } = (target as Element).getBoundingClientRect();
  return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom;
}
