import type { MouseInput } from '../input';

const DOUBLE_CLICK_DELAY = 250;

/** A click that may be the first half of a double click waits. The next one at the same place is the second half. */
export class HeldClick {
  private event?: MouseInput;
  private timer?: ReturnType<typeof setTimeout>;

  constructor(private readonly deliver: (event: MouseInput) => void) {}

  hold(event: MouseInput): void {
    if (this.event?.pageX !== event.pageX || this.event.pageY !== event.pageY) {
      this.release();
      this.event = event;
      this.timer = setTimeout(() => this.release(), DOUBLE_CLICK_DELAY);
    }
  }

  private release(): void {
    const { event } = this;
    this.drop();
    if (event) {
      this.deliver(event);
    }
  }

  drop(): void {
    clearTimeout(this.timer);
    this.event = undefined;
  }
}
