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

  override clone(): this {
    const copy = new (this.constructor as new () => this)();
    this.mergeProps(copy);
    return copy;
  }

  /** Copies everything but the lock. */
  override mergeProps(target: HyvLockable): void {
    const { locked } = target;
    Object.assign(target, this, { locked });
  }
}

/** Something that a back-end defines once, under an id, for all shapes that use it. */
export class Definable extends HyvLockable {
  private id?: string;

  getId(): string | undefined {
    return this.id;
  }

  setId(id?: string): void {
    this.id = id;
  }

  /** The copy may come to look otherwise, and then needs a definition of its own. */
  override mergeProps(target: Definable): void {
    const { id } = target;
    super.mergeProps(target);
    target.id = id;
  }
}
