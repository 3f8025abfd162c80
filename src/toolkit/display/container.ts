import type { HyvContext } from '../context/context';
import type { ContainerPeer, Hyperlink } from '../context/peers';
import { HyvDisplayable } from './displayable';
import { HyvIterator } from './iterator';

/** Holds display objects in the order in which they are painted; its peer mirrors each change. */
export class HyvContainer extends HyvDisplayable {
  declare protected impl: ContainerPeer;
  private children?: HyvContainer[];
  private hyperlink?: Hyperlink | null;

  constructor(
    context: HyvContext,
    id?: string | null,
    peer: ContainerPeer = context.getImplFactory().newContainer(id),
  ) {
    super(context, peer);
  }

  override getImpl(): ContainerPeer {
    return this.impl;
  }

  addChild(child?: HyvContainer | null): void {
    if (child) {
      this.take(child);
    }
  }

  addChildAt(child: HyvContainer | null | undefined, index: number): void {
    if (child && index <= this.getNumChildren()) {
      this.take(child, index);
    }
  }

  private take(child: HyvContainer, index?: number): void {
    const peer = child.getImpl();
    if (child.getParent() && peer.keepPlace) {
      peer.keepPlace(this.insert.bind(this, child, index));
    } else {
      this.insert(child, index);
    }
  }

  private insert(child: HyvContainer, index?: number): void {
    child.getParent()?.removeChild(child);
    child.setParent(this);
    if (index === undefined) {
      this.impl.addChild(child.getImpl());
      this.children ??= [];
      this.children.push(child);
    } else {
      // The child may just have left this very list.
      const place = Math.min(index, this.getNumChildren());
      this.impl.addChildAt(child.getImpl(), place);
      this.children ??= [];
      this.children.splice(place, 0, child);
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
      this.impl.removeChild(child.getImpl());
      child.setParent(null);
      this.children?.splice(index, 1);
      if (!this.children?.length) {
        this.children = undefined;
      }
    }
    return child;
  }

  removeChildren(): void {
    while (this.children) {
      this.removeChildAt(0);
    }
  }

  getChildAt(index: number): HyvContainer | null {
    return this.children?.[index] ?? null;
  }

  getChildIndex(child: HyvDisplayable): number {
    return this.children?.indexOf(child as HyvContainer) ?? -1;
  }

  getChildAfter(child: HyvDisplayable): HyvContainer | null {
    const index = this.getChildIndex(child);
    return index < 0 ? null : this.getChildAt(index + 1);
  }

  getChildBefore(child: HyvDisplayable): HyvContainer | null {
    return this.getChildAt(this.getChildIndex(child) - 1);
  }

  getNumChildren(): number {
    return this.children?.length ?? 0;
  }

  contains(object: HyvDisplayable, deep = false): boolean {
    if (deep) {
      return object !== this && object.getPathToStage().includes(this);
    }
    return this.getChildIndex(object) >= 0;
  }

  getIterator(deep?: boolean): HyvIterator {
    return new HyvIterator(this.children, deep);
  }

  /** For the iterator, which walks the live list. */
  __getChildren(): readonly HyvContainer[] | undefined {
    return this.children;
  }

  swap(first: HyvContainer, second: HyvContainer): void {
    if (this.children) {
      const i = this.getChildIndex(first);
      const j = this.getChildIndex(second);
      this.children[i] = second;
      this.children[j] = first;
      this.impl.swap(first.getImpl(), second.getImpl());
    }
  }

  createCopy(): HyvContainer {
    return (this.impl.createCopy() as HyvContainer) ?? new HyvContainer(this.getContext(), 'clonedContainer');
  }

  setHyperlink(link?: Hyperlink | null): void {
    this.hyperlink = link;
    this.impl.setHyperlink?.(link);
  }

  getHyperlink(): Hyperlink | null | undefined {
    return this.hyperlink;
  }

  override destroy(): void {
    super.destroy();
    for (const child of this.children ?? []) {
      child.destroy();
    }
  }
}
