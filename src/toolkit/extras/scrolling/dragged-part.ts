/*
 * Turns mouse or touch input on a scrollbar part into the start, moves and end of a drag, whose
 * effect the subclass defines. With a mouse, a press hands the rest of the drag to `followMouse`.
 * With touch, events go to the context's touch manager, and a finger taken through `__claim` comes
 * back by `immediateTouchMoved`. Position and size are those of `__rect`, which the subclass must
 * create.
 */
import { followMouse, HyvAgent, HyvContainer, HyvPoint, type HyvRect } from '../../../toolkit';
import type { HyvContext } from '../../context/context';
import type { HyvTouch } from '../../events/touch';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { TouchControl } from '../../interaction/touch/claims';
import type { HyvFill } from '../../paint/fill';
import type { HyvStroke } from '../../paint/stroke';
import type { HyvScrollbarThumb } from './thumb';

/** Of a mouse event or a touch. */
export interface Place {
  pageX: number;
  pageY: number;
}

/**
 * Falls back to the page coordinates when the context has no relative position to give.
 */
export function getStagePoint(context: HyvContext, { pageX, pageY }: Place): HyvPoint {
  return context.getRelativePosition(pageX, pageY) ?? new HyvPoint(pageX, pageY);
}

/** A part of a scrollbar that follows the mouse, or the finger that it has claimed. */
export abstract class DraggedPart extends HyvContainer implements TouchControl {
  protected abstract readonly __rect: HyvRect;
  protected readonly __isTouch = HyvAgent.getAgent().isTouchDevice();
  private __isDragged = false;

  /**
   * Runs before the subclass has made `__rect`, so it may register listeners but not touch the
   * shape.
   */
  constructor(context: HyvContext) {
    super(context);
    const types = this.__isTouch
      ? ['touchstart', 'touchmove', 'touchend']
      : ['mouseover', 'mouseout', 'mousedown'];
    for (const type of types) {
      this.addEventListener(type, this.__isTouch ? this.__hearTouch : this.__hearMouse, false, this);
    }
  }

  abstract _drawUpState(): void;
  abstract _drawOutState(): void;
  abstract _drawOverState(): void;
  abstract _drawDownState(): void;
  protected abstract __startDrag(place: Place): void;
  protected abstract __moveDrag(place: Place): void;
  protected abstract __endDrag(place: Place): void;
  abstract immediateTouchAttempted(event: TouchInput, touch: HyvTouch): void;
  abstract immediateTouchEnded(event: TouchInput | null, touch: HyvTouch): void;

  getX(): number {
    return this.__rect.getX();
  }

  /**
   * Moves `__rect` alone. Shapes inside it have coordinates of their own, which the subclass must
   * keep in step.
   */
  setX(x: number): void {
    this.__rect.setX(x);
  }

  getY(): number {
    return this.__rect.getY();
  }

  setY(y: number): void {
    this.__rect.setY(y);
  }

  getWidth(): number {
    return this.__rect.getWidth();
  }

  getHeight(): number {
    return this.__rect.getHeight();
  }

  setStroke(stroke: HyvStroke): void {
    this.__rect.setStroke(stroke);
  }

  setFill(fill: HyvFill): void {
    this.__rect.setFill(fill);
  }

  /** What lies below must not be dragged as well. */
  private __hearMouse(event: MouseInput): void {
    event.preventDefault();
    if (event.type === 'mousedown') {
      event.stopPropagation();
      // Until the button is released, mouseover and mouseout leave the look alone, since the
      // pointer can leave the part during a drag.
      this.__isDragged = true;
      this._drawDownState();
      this.__startDrag(event);
      followMouse(
        (move) => this.__moveDrag(move),
        (end) => {
          this.__isDragged = false;
          this._drawUpState();
          this.__endDrag(end);
        },
      );
    } else if (!this.__isDragged) {
      if (event.type === 'mouseover') {
        this._drawOverState();
      } else {
        this._drawOutState();
      }
    }
  }

  private __hearTouch(event: TouchInput): void {
    this.getContext().getTouchManager().processAssociatedTouchDefault(event, this);
  }

  protected __claim(event: TouchInput, touch: HyvTouch, thumb: HyvScrollbarThumb, type: string): void {
    const touches = this.getContext().getTouchManager();
    // The starting place must be known before the claim lets moves in.
    this.__startDrag(touch);
    touches.saveProcessedTouchDefault(
      touch.identifier,
      this,
      this.__rect,
      thumb.__getScrollbar(),
      type,
      this,
    );
    thumb.drawFullHighlightState();
    event.blockTouchHold();
  }

  immediateTouchMoved(event: TouchInput, touch: HyvTouch): void {
    this.__moveDrag(touch);
    // Keeps the page from scrolling along with the finger.
    event.preventDefault();
  }
}
