/*
 * Wraps a native event: the constructor resolves the target once through the elements around the
 * node, and cancelling is passed on to the browser.
 */
import { HyvBaseEvent } from '../../../toolkit';
import { findDisplayable } from '../elements';

/** A native event as the display list sees it: its target is a display object. */
export class HyvSvgBaseEvent<Native extends Event = Event> extends HyvBaseEvent {
  static readonly FindDisplayable = findDisplayable;

  private readonly __native: Native;
  private __stopped = false;

  constructor(native: Native, type = native.type) {
    super(type, findDisplayable(native.target as Node | null));
    this.__native = native;
  }

  override getNativeEvent(): Native {
    return this.__native;
  }

  override preventDefault(): void {
    this.__native.preventDefault();
  }

  override stopPropagation(): void {
    this.__native.stopPropagation();
    // The flag belongs to this wrapper, so stopping the native event directly leaves
    // isPropagationStopped() false.
    this.__stopped = true;
  }

  override isPropagationStopped(): boolean {
    return this.__stopped;
  }
}
