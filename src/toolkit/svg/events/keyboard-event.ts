import { HyvKeyboardEvent } from '../../../toolkit';

export class HyvSvgKeyboardEvent extends HyvKeyboardEvent {
  private readonly native: KeyboardEvent;

  constructor(native: KeyboardEvent) {
    const { type, bubbles, cancelable, view, charCode, keyCode, location } = native;
    const { ctrlKey, altKey, shiftKey, repeat } = native;
    super(type, bubbles, cancelable, view, charCode, keyCode, location, ctrlKey, altKey, shiftKey, repeat);
    this.native = native;
  }

  override getNativeEvent(): KeyboardEvent {
    return this.native;
  }

  override preventDefault(): void {
    this.native.preventDefault();
  }

  override stopPropagation(): void {
    this.native.stopPropagation();
  }
}
