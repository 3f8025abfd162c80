import { HyvObj } from './object-model';

/** A value that can't be changed any more while a display object uses it; its setters then do nothing. */
export class HyvLockable extends HyvObj {
  private __locked = false;

  isLocked(): boolean {
    return this.__locked;
  }

  __lock(): void {
    this.__locked = true;
  }

  __unlock(): void {
    this.__locked = false;
  }

  override clone(): this {
    const copy = new (this.constructor as new () => this)();
    this.mergeProps(copy);
    return copy;
  }

  /** Copies everything but the lock. */
  override mergeProps(target: HyvLockable): void {
    Object.assign(target, this, { __locked: target.__locked });
  }
}

/** Something that a back-end defines once, under an id, for all shapes that use it. */
export class Definable extends HyvLockable {
  private __id?: string;

  getId(): string | undefined {
    return this.__id;
  }

  setId(id?: string): void {
    this.__id = id;
  }

  /** The copy may come to look otherwise, and then needs a definition of its own. */
  override mergeProps(target: Definable): void {
    const id = target.__id;
    super.mergeProps(target);
    target.__id = id;
  }
}
