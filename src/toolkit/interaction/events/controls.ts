/*
 * Defines events for a combo box, a resize and a scroll, each handing a fixed type of its own to
 * HyvBaseEvent. Their values are set in the constructor and only read afterwards.
 */
import { HyvBaseEvent } from '../../events/base-event';

/** Events of drawn controls, which their own listeners hear. */
export class HyvComboBoxEvent extends HyvBaseEvent {
  static readonly TYPE = 'comboBoxchange';

  /**
   * Without arguments the index is -1 and the native event is null.
   */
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

  /**
   * A size can come without a position: x and y then stay undefined rather than 0.
   */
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
