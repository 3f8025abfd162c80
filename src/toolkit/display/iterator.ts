import { HyvObj } from '../object-model';
import type { HyvContainer } from './container';

type Children = readonly HyvContainer[];

/** Walks children in painting order, each before its own children when the walk is deep. */
export class HyvIterator extends HyvObj {
  private readonly deep: boolean;
  private readonly frames: { list: Children; next: number }[] = [];

  constructor(list?: Children | null, deep = false) {
    super();
    this.deep = deep;
    this.enter(list);
  }

  getNext(): HyvContainer | null {
    while (this.frames.length) {
      const frame = this.frames[this.frames.length - 1];
      if (frame.next < frame.list.length) {
        const child = frame.list[frame.next];
        frame.next += 1;
        if (this.deep) {
          this.enter(child.__getChildren());
        }
        return child;
      }
      this.frames.pop();
    }
    return null;
  }

  private enter(list?: Children | null): void {
    if (list) {
      this.frames.push({ list, next: 0 });
    }
  }
}
