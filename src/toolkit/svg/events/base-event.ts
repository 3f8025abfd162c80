import { HyvBaseEvent } from '../../../toolkit';
import { findDisplayable } from '../elements';

/** A native event as the display list sees it: its target is a display object. */
export class HyvSvgBaseEvent<Native extends Event = Event> extends HyvBaseEvent {
  static readonly FindDisplayable = findDisplayable;

  private readonly native: Native;
  private stopped = false;

  constructor(native: Native, type = native.type) {
    super(type, findDisplayable(native.target as Node | null));
    this.native = native;
  }

  override getNativeEvent(): Native {
    return this.native;
  }

  override preventDefault(): void {
    this.native.preventDefault();
  }

  override stopPropagation(): void {
    this.native.stopPropagation();
    this.stopped = true;
  }

  override isPropagationStopped(): boolean {
    return this.stopped;
  }
}
