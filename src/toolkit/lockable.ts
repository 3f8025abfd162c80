import { HyvObj } from './object-model';

/** A value that can't be changed any more while a display object uses it; its setters then do nothing. */
export class HyvLockable extends HyvObj {
  private locked = false;

  isLocked(): boolean {
    return this.locked;
  }

  __lock(): void {
    this.locked = true;
  }

  __unlock(): void {
    this.locked = false;
  }
}
