import { timeToMove } from '../../platform/dom';
import { type Box, enlarge, type Frame, placeItem } from './geometry';

const SPIN = 500;
const POP_OUT = 200;
/** Slow, fast, slow. */
const EASING = 'cubic-bezier(0.37, 0, 0.63, 1)';

/** The items on the screen. Only those that can be seen are placed and moved. */
export class Strip {
  /** Null until the carousel has a size. */
  frame: Frame | null = null;
  /** The index in the centre. While the strip is dragged, that is no whole number. */
  private position = 0;
  private displayed = new Set<number>();
  private animations: Animation[] = [];

  constructor(
    private readonly items: HTMLElement[],
    private readonly whenAtRest: () => void,
  ) {}

  /** Places the items around this position, at once. */
  place(position: number, frame = this.frame): void {
    this.frame = frame;
    this.position = position;
    this.rest();
  }

  /** The same when the items are others. */
  show(position: number): void {
    this.displayed = new Set(this.items.keys());
    this.place(position);
  }

  /** Ends a movement at its end. */
  rest(): void {
    for (const animation of this.animations) {
      animation.cancel();
    }
    this.animations = [];
    const seen = this.findSeen();
    for (const index of this.displayed) {
      if (!seen.has(index)) {
        this.items[index].style.display = 'none';
      }
    }
    for (const index of seen) {
      this.write(index, this.boxOf(index));
    }
    this.displayed = seen;
  }

  /** Turns to another item. A movement that is under way ends first. */
  spin(index: number): void {
    if (!this.frame) {
      this.position = index;
      return;
    }
    if (this.animations.length > 0) {
      this.rest();
    }
    const start = this.position;
    const starts = new Map<number, Box>();
    this.position = index;
    for (const seen of [...this.displayed, ...this.findSeen()]) {
      starts.set(seen, this.boxOf(seen, start));
    }
    this.glide(starts, SPIN);
  }

  /** Brings a neighbour to the front, from where everything stands; without one all go back. */
  popOut(index: number | null): void {
    const starts = new Map([...this.displayed].map((seen) => [seen, this.readBox(seen)]));
    this.rest();
    this.glide(starts, POP_OUT, index);
  }

  private glide(starts: Map<number, Box>, duration: number, enlarged: number | null = null): void {
    const options = { duration: timeToMove(duration), easing: EASING };
    for (const [index, start] of starts) {
      const end =
        index === enlarged ? enlarge(this.frame!, index - this.position) : this.boxOf(index, this.position);
      const item = this.items[index];
      const overlay = item.lastElementChild as HTMLElement;
      this.write(index, end);
      this.displayed.add(index);
      overlay.style.display = 'block';
      this.animations.push(
        item.animate([toStyle(start), toStyle(end)], options),
        overlay.animate([{ opacity: start.veil }, { opacity: end.veil }], options),
      );
    }
    const [first] = this.animations;
    if (first) {
      first.onfinish = () => {
        if (enlarged === null) {
          this.rest();
        }
        this.whenAtRest();
      };
    }
  }

  private findSeen(): Set<number> {
    const seen = new Set<number>();
    if (this.frame) {
      const reach = this.frame.slots.length - 1;
      const end = Math.min(this.items.length, this.position + reach);
      for (let index = Math.max(0, Math.floor(this.position - reach) + 1); index < end; index++) {
        seen.add(index);
      }
    }
    return seen;
  }

  private boxOf(index: number, position = this.position): Box {
    return placeItem(this.frame!, index - position);
  }

  private readBox(index: number): Box {
    const { offsetLeft, offsetTop, offsetWidth, lastElementChild } = this.items[index];
    const { display, opacity } = getComputedStyle(lastElementChild!);
    const veil = display === 'none' ? 0 : Number(opacity);
    return { left: offsetLeft, top: offsetTop, size: offsetWidth, veil, level: 0 };
  }

  private write(index: number, box: Box): void {
    const { style, lastElementChild } = this.items[index];
    const overlay = (lastElementChild as HTMLElement).style;
    Object.assign(style, toStyle(box), { display: 'block', zIndex: String(box.level) });
    overlay.display = box.veil > 0 ? 'block' : 'none';
    overlay.opacity = String(box.veil);
  }
}

function toStyle({ left, top, size }: Box): Record<'left' | 'top' | 'width' | 'height', string> {
  return { left: `${left}px`, top: `${top}px`, width: `${size}px`, height: `${size}px` };
}
