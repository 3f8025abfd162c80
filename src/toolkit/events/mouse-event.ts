import type { HyvDisplayable } from '../display/displayable';
import { HyvBaseEvent } from './base-event';

export class HyvMouseEvent extends HyvBaseEvent {
  static readonly CLICK = 'click';
  static readonly RIGHT_CLICK_BUTTON = 2;

  /** The key that Macs use in its place counts as well. */
  ctrlKey: boolean;

  constructor(
    type: string,
    public bubbles: boolean,
    public cancelable: boolean,
    public view: Window | null,
    /** How often the button was pressed in a row. */
    public detail: number,
    public pageX: number,
    public pageY: number,
    public clientX: number,
    public clientY: number,
    ctrlKey: boolean,
    public altKey: boolean,
    public shiftKey: boolean,
    public metaKey: boolean,
    public button: number,
    public relatedTarget: HyvDisplayable | null,
  ) {
    super(type);
    this.ctrlKey = ctrlKey || metaKey;
  }
}
