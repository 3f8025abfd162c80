import type { MouseInput } from '../input';

const DOUBLE_CLICK_DELAY = 250;

/** A click that may be the first half of a double click waits. The next one at the same place is the second half. */
export class HeldClick {
  private __event?: MouseInput;
  private __timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly __deliver: (event: MouseInput) => void) {}

  hold(event: MouseInput): void {
    if (this.__event?.pageX !== event.pageX || this.__event.pageY !== event.pageY) {
      this.__release();
      this.__event = event;
      this.__timer = setTimeout(() => this.__release(), DOUBLE_CLICK_DELAY);
    }
  }

  private __release(): void {
    const { __event: event } = this;
    this.drop();
    if (event) {
      this.__deliver(event);
    }
  }

  drop(): void {
    clearTimeout(this.__timer);
    this.__event = undefined;
  }
}
