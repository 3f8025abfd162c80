import type { HyvRectangle } from '../geometry/values';
import { HyvFill } from './fill';

export class HyvImageFill extends HyvFill {
  constructor(
    private readonly src?: string | null,
    private readonly bound?: HyvRectangle | null,
    private readonly repeat?: string | null,
  ) {
    super();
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
}
