import { HyvBaseComponentEvent, HyvBaseEvent } from '../../toolkit';
import type { HyvScrollbar } from './scrolling/scrollbar';

/** Events of drawn controls, which their own listeners hear. */
export class HyvComboBoxEvent extends HyvBaseEvent {
  static readonly TYPE = 'comboBoxchange';

  constructor(
    private readonly index = -1,
    private readonly nativeEvent: Event | null = null,
  ) {
    super(HyvComboBoxEvent.TYPE);
  }

  getIndex(): number {
    return this.index;
  }

  override getNativeEvent(): Event | null {
    return this.nativeEvent;
  }
}

export class HyvResizeEvent extends HyvBaseEvent {
  static readonly RESIZE_EVENT = 'hyvResizeEvent';

  constructor(
    private readonly width: number,
    private readonly height: number,
    private readonly x?: number,
    private readonly y?: number,
  ) {
    super(HyvResizeEvent.RESIZE_EVENT);
  }

  getWidth(): number {
    return this.width;
  }

  getHeight(): number {
    return this.height;
  }

  getX(): number | undefined {
    return this.x;
  }

  getY(): number | undefined {
    return this.y;
  }
}

export class HyvScrollEvent extends HyvBaseEvent {
  static readonly SCROLL_EVENT = 'hyvScrollEvent';

  constructor(
    private readonly x: number,
    private readonly y: number,
  ) {
    super(HyvScrollEvent.SCROLL_EVENT);
  }

  getX(): number {
    return this.x;
  }

  getY(): number {
    return this.y;
  }
}

export class HyvScrollbarEvent extends HyvBaseComponentEvent {
  static readonly SB_MOVE = 'scrollbarMove';
  static readonly SB_MOVE_COMPLETE = 'scrollbarMoveComplete';
  static readonly SB_RESIZE = 'scrollbarResize';
  static readonly SB_RESIZE_COMPLETE = 'scrollbarResizeComplete';

  constructor(
    type: string,
    private readonly scrollbar: HyvScrollbar,
    private readonly startCoord: number,
    private readonly endCoord: number,
    private readonly movedDelta?: number,
    private readonly scaledDelta?: number,
  ) {
    super(type);
  }

  getScrollbar(): HyvScrollbar {
    return this.scrollbar;
  }

  getStartCoord(): number {
    return this.startCoord;
  }

  getEndCoord(): number {
    return this.endCoord;
  }

  getMovedDelta(): number | undefined {
    return this.movedDelta;
  }

  /** The part of the track that the thumb has passed. */
  getScaledDelta(): number | undefined {
    return this.scaledDelta;
  }
}
