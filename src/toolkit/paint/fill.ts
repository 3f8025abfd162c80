import { HyvLockable } from '../lockable';

/** What fills a shape. */
export class HyvFill extends HyvLockable {
  static readonly NONE = 0;
  static readonly COLOR = 1;
  static readonly GRADIENT = 2;
  static readonly PATTERN = 3;
  static readonly IMAGE = 4;

  private id?: string;

  /** Names the definition that a back-end draws once for all shapes with this fill. */
  getId(): string | undefined {
    return this.id;
  }

  setId(id?: string): void {
    this.id = id;
  }
}
