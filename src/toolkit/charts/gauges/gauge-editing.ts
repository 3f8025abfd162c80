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
  protected __isEditing = false;
  /** The finger that sets the value; others are ignored as long as it is down. */
  private __finger?: number;
  /** Where it went down, until it is clear whether it sets the value or scrolls the page. */
  private __undecided?: HyvTouch;

  constructor(protected readonly __gauge: HyvGauge) {
    super(__gauge.getContext(), __gauge.__dispatchEvent, __gauge);
  }

  IsShowingTooltipWhileEditing(): boolean {
    return false;
  }

  /** A gauge that shows no value has none to change. */
  protected __isEditable(): boolean {
    return this.__gauge.__getOptions().readOnly === false && hasData(this.__gauge);
  }

  /** Where the mouse or a finger is in the gauge's own coordinates. */
  protected __getOwnPoint({ pageX, pageY }: { pageX: number; pageY: number }): HyvPoint {
    return this.__gauge.stageToLocal(this.__getStagePoint(pageX, pageY));
  }

  override OnMouseDown(event: MouseInput): void {
    if (this.__isEditable() && !event.button) {
      this.__isEditing = true;
      this.hideTooltip();
      const { x, y } = this.__getOwnPoint(event);
      this.__gauge.__processValueChangeStart(x, y);
      followMouse(
        (move) => {
          const { x, y } = this.__getOwnPoint(move);
          this.__gauge.__processValueChangeMove(x, y);
        },
        (end) => {
          this.__isEditing = false;
          const { x, y } = this.__getOwnPoint(end);
          this.__gauge.__processValueChangeEnd(x, y);
        },
      );
    } else {
      super.OnMouseDown(event);
    }
  }

  override OnMouseMove(event: MouseInput): void {
    if (!this.__isEditing || this.IsShowingTooltipWhileEditing()) {
      super.OnMouseMove(event);
    }
  }

  override __PreOnPressAlone(event: MouseInput): void {
    if (!this.__isEditable()) {
      super.__PreOnPressAlone(event);
    } else if (hasPlace(event.getNativeEvent() as MouseEvent)) {
      const { x, y } = this.__getOwnPoint(event);
      this.__gauge.__processValueChangeStart(x, y);
      this.__gauge.__processValueChangeEnd(x, y);
    }
  }

  override PreEventBubble(event: TouchInput): void {
    if (event.type === 'touchstart' && this.__isEditable()) {
      this.__startTouch(event);
    } else if (event.type === 'touchmove' && this.__isEditing) {
      this.__moveTouch(event);
    } else if (event.type === 'touchend' && this.__isEditing) {
      this.__endTouch(event);
    } else {
      super.PreEventBubble(event);
    }
  }

  private __startTouch(event: TouchInput): void {
    if (!this.__isFingerDown(event)) {
      const [touch] = event.changedTouches;
      this.__finger = touch.identifier;
      this.__isEditing = true;
      this.__undecided = this.__gauge.__leavesToPage(this.__getOwnPoint(touch)) ? touch : undefined;
      this.__follow(event.changedTouches, (x, y) => this.__gauge.__processValueChangeStart(x, y));
    }
    if (!this.__undecided) {
      event.preventDefault();
    }
  }

  private __moveTouch(event: TouchInput): void {
    const touch = event.touches.find(({ identifier }) => identifier === this.__finger);
    if (this.__undecided && touch) {
      const scrolls = event.getNativeEvent()?.cancelable === false;
      if (scrolls || hasLeftStart(this.__undecided, touch)) {
        if (scrolls || !isSideways(this.__undecided, touch)) {
          this.__cancel();
          return;
        }
        this.__undecided = undefined;
      }
    }
    if (!this.__undecided) {
      event.preventDefault();
    }
    this.__follow(event.touches, (x, y) => this.__gauge.__processValueChangeMove(x, y));
  }

  private __endTouch(event: TouchInput): void {
    event.preventDefault();
    this.__follow(event.changedTouches, (x, y) => {
      if (isCancelled(event)) {
        this.__cancel();
      } else {
        this.__letGo();
        this.__gauge.__processValueChangeEnd(x, y);
      }
    });
  }

  private __cancel(): void {
    this.__letGo();
    this.__gauge.__processValueChangeCancel();
  }

  private __letGo(): void {
    this.__isEditing = false;
    this.__finger = undefined;
    this.__undecided = undefined;
  }

  /** The page may have lost the end of a finger, whose number the next one then gets. */
  private __isFingerDown({ touches, changedTouches }: TouchInput): boolean {
    const isFinger = ({ identifier }: HyvTouch) => identifier === this.__finger;
    return touches.some(isFinger) && !changedTouches.some(isFinger);
  }

  private __follow(touches: HyvTouch[], change: (x: number, y: number) => void): void {
    const touch = touches.find(({ identifier }) => identifier === this.__finger);
    if (touch) {
      const { x, y } = this.__getOwnPoint(touch);
      change(x, y);
    }
  }
}

/** Some screen readers click nowhere, which would mean the least value. */
function hasPlace({ target, clientX, clientY }: MouseEvent): boolean {
  const { left, right, top, bottom } = (target as Element).getBoundingClientRect();
  return clientX >= left && clientX <= right && clientY >= top && clientY <= bottom;
}
