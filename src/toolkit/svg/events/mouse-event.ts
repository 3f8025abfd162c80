/*
 * Copies a native mouse event's fields at construction, with the related node resolved to a
 * display object.
 */
import type { HyvDisplayable } from '../../display/displayable';
import { findDisplayable } from '../elements';
import { HyvSvgBaseEvent } from './base-event';

/** Browsers count a notch of the wheel as 120. */
const WHEEL_UNIT = 40;

export class HyvSvgMouseEvent extends HyvSvgBaseEvent<MouseEvent> {
  readonly relatedTarget: HyvDisplayable | null;
  readonly button: number;
  readonly ctrlKey: boolean;
  readonly shiftKey: boolean;
  readonly pageX: number;
  readonly pageY: number;
  readonly wheelDelta: number;

  constructor(native: MouseEvent & { wheelDelta?: number }) {
    super(native);
    this.relatedTarget = findDisplayable(native.relatedTarget as Node | null);
    this.button = native.button;
    // A held meta key counts as Ctrl.
    this.ctrlKey = native.ctrlKey || native.metaKey;
    this.shiftKey = native.shiftKey;
    this.pageX = native.pageX;
    this.pageY = native.pageY;
    // A wheelDelta of -120 gives -3; where it is 0 or absent, detail is taken unscaled.
    this.wheelDelta = native.wheelDelta ? native.wheelDelta / WHEEL_UNIT : native.detail;
  }
}
