import type { HyvDisplayable } from '../display/displayable';
import { HyvObj } from '../object-model';

/** What a display object's listeners are told. Those over a native event pass on what is asked of it. */
export class HyvBaseEvent extends HyvObj {
  constructor(
    public type: string,
    public target: HyvDisplayable | null = null,
  ) {
    super();
  }

  getNativeEvent(): Event | null {
    return null;
  }

  preventDefault(): void {}

  stopPropagation(): void {}

  isPropagationStopped(): boolean {
    return false;
  }
}
