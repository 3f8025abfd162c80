import type { HyvRectangle } from '../geometry/values';
import { HyvFill } from './fill';

export class HyvImageFill extends HyvFill {
  constructor(
    private readonly __src?: string | null,
    private readonly __bound?: HyvRectangle | null,
    private readonly __repeat?: string | null,
  ) {
    super();
  }

  getSrc(): string | null {
    return this.__src ?? null;
  }

  getBound(): HyvRectangle | null {
    return this.__bound ?? null;
  }

  getRepeat(): string | null {
    return this.__repeat ?? null;
  }
}
