import { HyvBaseComponentEvent, HyvBaseEvent } from '../../toolkit';
import type { HyvScrollbar } from './scrolling/scrollbar';

/** Events of drawn controls, which their own listeners hear. */
export class HyvComboBoxEvent extends HyvBaseEvent {
  static readonly TYPE = 'comboBoxchange';

  constructor(
    private readonly __index = -1,
    private readonly __nativeEvent: Event | null = null,
  ) {
    super(HyvComboBoxEvent.TYPE);
  }

  getIndex(): number {
    return this.__index;
  }

  override getNativeEvent(): Event | null {
    return this.__nativeEvent;
  }
}

export class HyvResizeEvent extends HyvBaseEvent {
  static readonly RESIZE_EVENT = 'hyvResizeEvent';

  constructor(
    private readonly __width: number,
    private readonly __height: number,
    private readonly __x?: number,
    private readonly __y?: number,
  ) {
    super(HyvResizeEvent.RESIZE_EVENT);
  }

  getWidth(): number {
    return this.__width;
  }

  getHeight(): number {
    return this.__height;
  }

  getX(): number | undefined {
    return this.__x;
  }

  getY(): number | undefined {
    return this.__y;
  }
}

export class HyvScrollEvent extends HyvBaseEvent {
  static readonly SCROLL_EVENT = 'hyvScrollEvent';

  constructor(
    private readonly __x: number,
    private readonly __y: number,
  ) {
    super(HyvScrollEvent.SCROLL_EVENT);
  }

  getX(): number {
    return this.__x;
  }

  getY(): number {
    return this.__y;
  }
}

export class HyvScrollbarEvent extends HyvBaseComponentEvent {
  static readonly SB_MOVE = 'scrollbarMove';
  static readonly SB_MOVE_COMPLETE = 'scrollbarMoveComplete';
  static readonly SB_RESIZE = 'scrollbarResize';
  static readonly SB_RESIZE_COMPLETE = 'scrollbarResizeComplete';

  constructor(
    type: string,
    private readonly __scrollbar: HyvScrollbar,
    private readonly __startCoord: number,
    private readonly __endCoord: number,
    private readonly __movedDelta?: number,
    private readonly __scaledDelta?: number,
  ) {
    super(type);
  }

  getScrollbar(): HyvScrollbar {
    return this.__scrollbar;
  }

  getStartCoord(): number {
    return this.__startCoord;
  }

  getEndCoord(): number {
    return this.__endCoord;
  }

  getMovedDelta(): number | undefined {
    return this.__movedDelta;
  }

  /** The part of the track that the thumb has passed. */
  getScaledDelta(): number | undefined {
    return this.__scaledDelta;
  }
}
