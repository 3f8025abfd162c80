/*
 * Builds a tree of display objects in which adding a child also means moving it, because it first
 * leaves the parent it had. Both ways of adding end in one private insertion, which updates the
 * parent link, the peer and the list together. A missing list stands for no children, and lookups
 * outside the list give null.
 */
import type { HyvContext } from '../context/context';
import type { ContainerPeer, Hyperlink } from '../context/peers';
import { HyvDisplayable, isPeer } from './displayable';
import { HyvIterator } from './iterator';

/** Holds display objects in the order in which they are painted; its peer mirrors each change. */
export class HyvContainer extends HyvDisplayable {
  /**
   * Only the type is narrowed here; a real field could be reset to undefined after the base
   * constructor had filled it.
   */
  declare protected __impl: ContainerPeer;
  private __children?: HyvContainer[];
  private __hyperlink?: Hyperlink | null;

  constructor(context: HyvContext, id?: string | null, peer?: ContainerPeer) {
    super(context, isPeer(peer) ? peer : context.getImplFactory().newContainer(id));
  }

  override getImpl(): ContainerPeer {
    return this.__impl;
  }

  addChild(child?: HyvContainer | null): void {
    if (child) {
      this.__take(child);
    }
  }

  addChildAt(child: HyvContainer | null | undefined, index: number): void {
    // The count is taken while the child may still be in this list, so index 2 passes for the
    // first of two children.
    if (child && index <= this.getNumChildren()) {
      this.__take(child, index);
    }
  }

  private __take(child: HyvContainer, index?: number): void {
    const peer = child.getImpl();
    // A child that already has a parent is moved through its peer if that offers __keepPlace,
    // which receives the whole insertion as a callback.
    if (child.getParent() && peer.__keepPlace) {
      peer.__keepPlace(this.__insert.bind(this, child, index));
    } else {
      this.__insert(child, index);
    }
  }

  private __insert(child: HyvContainer, index?: number): void {
    // This must come before setParent, since removeChild sets the parent to null.
    child.getParent()?.removeChild(child);
    child.setParent(this);
    if (index === undefined) {
      this.__impl.addChild(child.getImpl());
      this.__children ??= [];
      this.__children.push(child);
    } else {
      // The child may just have left this very list.
      const place = Math.min(index, this.getNumChildren());
      this.__impl.addChildAt(child.getImpl(), place);
      this.__children ??= [];
      this.__children.splice(place, 0, child);
    }
  }

  removeChild(child?: HyvContainer | null): void {
    if (child) {
      this.removeChildAt(this.getChildIndex(child));
    }
  }

  removeChildAt(index: number): HyvContainer | null {
    const child = this.getChildAt(index);
    if (child) {
      this.__impl.removeChild(child.getImpl());
      child.setParent(null);
      this.__children?.splice(index, 1);
      // Dropping the emptied list is what ends the loop in removeChildren.
      if (!this.__children?.length) {
        this.__children = undefined;
      }
    }
    return child;
  }

  removeChildren(): void {
    while (this.__children) {
      this.removeChildAt(0);
    }
  }

  getChildAt(index: number): HyvContainer | null {
    return this.__children?.[index] ?? null;
  }

  getChildIndex(child: HyvDisplayable): number {
    return this.__children?.indexOf(child as HyvContainer) ?? -1;
  }

  getChildAfter(child: HyvDisplayable): HyvContainer | null {
    const index = this.getChildIndex(child);
    // Without this test the -1 of a stranger would become 0 and give the first child.
    return index < 0 ? null : this.getChildAt(index + 1);
  }

  getChildBefore(child: HyvDisplayable): HyvContainer | null {
    return this.getChildAt(this.getChildIndex(child) - 1);
  }

  getNumChildren(): number {
    return this.__children?.length ?? 0;
  }

  contains(object?: HyvDisplayable | null, deep = false): boolean {
    if (!object) {
      return false;
    }
    if (deep) {
      // The path starts with the object itself, so this container has to be ruled out first.
      return object !== this && object.getPathToStage().includes(this);
    }
    return this.getChildIndex(object) >= 0;
  }

  getIterator(deep?: boolean): HyvIterator {
    return new HyvIterator(this.__children, deep);
  }

  /** The live list, for those who only read it. */
  __getChildren(): readonly HyvContainer[] | undefined {
    return this.__children;
  }

  swap(first: HyvContainer, second: HyvContainer): void {
    if (this.__children) {
      // Both indices are read before either write: after the first write a, b has become b, b, and
      // a search for b would find 0.
      const i = this.getChildIndex(first);
      const j = this.getChildIndex(second);
      this.__children[i] = second;
      this.__children[j] = first;
      this.__impl.swap(first.getImpl(), second.getImpl());
    }
  }

  createCopy(): HyvContainer {
    return (
      (this.__impl.createCopy() as HyvContainer) ?? new HyvContainer(this.getContext(), 'clonedContainer')
    );
  }

  setHyperlink(link?: Hyperlink | null): void {
    this.__hyperlink = link;
    this.__impl.setHyperlink?.(link);
  }

  getHyperlink(): Hyperlink | null | undefined {
    return this.__hyperlink;
  }

  override destroy(): void {
    super.destroy();
    for (const child of this.__children ?? []) {
      child.destroy();
    }
  }
}
