import type { HyvRectangle } from '../geometry/values';
import { HyvFill } from './fill';

export class HyvImageFill extends HyvFill {
  private src?: string | null;
  private bound?: HyvRectangle | null;
  private repeat?: string | null;

  constructor(src?: string | null, bound?: HyvRectangle | null, repeat?: string | null) {
    super();
    this.src = src;
    this.bound = bound;
    this.repeat = repeat;
  }

  getSrc(): string | null {
    return this.src ?? null;
  }

  getBound(): HyvRectangle | null {
    return this.bound ?? null;
  }

  getRepeat(): string | null {
    return this.repeat ?? null;
  }

  override clone(): HyvImageFill {
    const copy = new HyvImageFill();
    this.mergeProps(copy);
    return copy;
  }

  override mergeProps(target: HyvImageFill): void {
    target.src = this.src;
    target.bound = this.bound;
    target.repeat = this.repeat;
  }
}
