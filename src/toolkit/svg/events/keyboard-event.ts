/*
 * Copies a native key event into the toolkit's form and keeps the original, on which cancelling
 * acts.
 */
import { HyvKeyboardEvent } from '../../../toolkit';

export class HyvSvgKeyboardEvent extends HyvKeyboardEvent {
  private readonly __native: KeyboardEvent;

  constructor(native: KeyboardEvent) {
    const { type, bubbles, cancelable, view, charCode, keyCode, location } = native;
    const { ctrlKey, altKey, shiftKey, repeat } = native;
    // The arguments go by position, and the last four are all booleans, so a swapped pair would
    // still compile.
    super(type, bubbles, cancelable, view, charCode, keyCode, location, ctrlKey, altKey, shiftKey, repeat);
    this.__native = native;
  }

  override getNativeEvent(): KeyboardEvent {
    return this.__native;
  }

  override preventDefault(): void {
    this.__native.preventDefault();
  }

  override stopPropagation(): void {
    this.__native.stopPropagation();
  }
}
