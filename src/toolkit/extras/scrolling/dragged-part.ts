import { followMouse, HyvAgent, HyvContainer, HyvPoint, type HyvRect } from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HyvTouch } from '../../events/touch';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { TouchControl } from '../../interaction/touch/claims';
import type { HyvFill } from '../../paint/fill';
import type { HyvStroke } from '../../paint/stroke';
import type { HyvScrollbarThumb } from './thumb';

interface Place {
  pageX: number;
  pageY: number;
}

/** A part of a scrollbar that follows the mouse, or the finger that it has claimed. */
export abstract class DraggedPart extends HyvContainer implements TouchControl {
  protected abstract readonly rect: HyvRect;
  protected readonly isTouch = HyvAgent.getAgent().isTouchDevice();
  private isDragged = false;

  constructor(context: HyvContext) {
    super(context);
    const types = this.isTouch
      ? ['touchstart', 'touchmove', 'touchend']
      : ['mouseover', 'mouseout', 'mousedown'];
    for (const type of types) {
      this.addEventListener(type, this.isTouch ? this.hearTouch : this.hearMouse, false, this);
    }
  }

  abstract _drawUpState(): void;
  abstract _drawOutState(): void;
  abstract _drawOverState(): void;
  abstract _drawDownState(): void;
  protected abstract startDrag(point: HyvPoint): void;
  protected abstract moveDrag(point: HyvPoint): void;
  protected abstract endDrag(point: HyvPoint): void;
  abstract immediateTouchAttempted(event: TouchInput, touch: HyvTouch): void;
  abstract immediateTouchEnded(event: TouchInput | null, touch: HyvTouch): void;

  getX(): number {
    return this.rect.getX();
  }

  setX(x: number): void {
    this.rect.setX(x);
  }

  getY(): number {
    return this.rect.getY();
  }

  setY(y: number): void {
    this.rect.setY(y);
  }

  setStroke(stroke: HyvStroke): void {
    this.rect.setStroke(stroke);
  }

  setFill(fill: HyvFill): void {
    this.rect.setFill(fill);
  }

  protected getStagePoint({ pageX, pageY }: Place): HyvPoint {
    return this.getContext().getRelativePosition(pageX, pageY) ?? new HyvPoint(pageX, pageY);
  }

  /** What lies below must not be dragged as well. */
  private hearMouse(event: MouseInput): void {
    event.preventDefault();
    if (event.type === 'mousedown') {
      event.stopPropagation();
      this.isDragged = true;
      this._drawDownState();
      this.startDrag(this.getStagePoint(event));
      followMouse(
        (move) => this.moveDrag(this.getStagePoint(move)),
        (end) => {
          this.isDragged = false;
          this._drawUpState();
          this.endDrag(this.getStagePoint(end));
        },
      );
    } else if (!this.isDragged) {
      if (event.type === 'mouseover') {
        this._drawOverState();
      } else {
        this._drawOutState();
      }
    }
  }

  private hearTouch(event: TouchInput): void {
    this.getContext().getTouchManager().processAssociatedTouchDefault(event, this);
  }

  protected claim(event: TouchInput, touch: HyvTouch, thumb: HyvScrollbarThumb, type: string): void {
    const touches = this.getContext().getTouchManager();
    this.startDrag(this.getStagePoint(touch));
    touches.saveProcessedTouchDefault(touch.identifier, this, this.rect, thumb.getScrollbar(), type, this);
    thumb.drawFullHighlightState();
    event.blockTouchHold();
  }

  immediateTouchMoved(event: TouchInput, touch: HyvTouch): void {
    this.moveDrag(this.getStagePoint(touch));
    event.preventDefault();
  }
}
