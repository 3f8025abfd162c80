import type { HyvRectangle } from '../../toolkit';
import type { ContainerPeer } from '../context/peers';
import type { HyvContainer } from '../display/container';
import { uniteWithChildren } from './bounds';
import { HyvCanvasDisplayable, type Pen } from './displayable';
import { applyShadow } from './paint';

/** Holds children in painting order. */
export class HyvCanvasContainer extends HyvCanvasDisplayable implements ContainerPeer {
  private readonly children: HyvCanvasContainer[] = [];

  addChild(child: HyvCanvasContainer): void {
    this.children.push(child);
  }

  addChildAt(child: HyvCanvasContainer, index: number): void {
    if (index >= 0 && index <= this.children.length) {
      this.children.splice(index, 0, child);
    }
  }

  removeChild(child: HyvCanvasContainer): void {
    const index = this.children.indexOf(child);
    if (index >= 0) {
      this.children.splice(index, 1);
    }
  }

  swap(first: HyvCanvasContainer, second: HyvCanvasContainer): void {
    const [i, j] = [this.children.indexOf(first), this.children.indexOf(second)];
    this.children[i] = second;
    this.children[j] = first;
  }

  /** A container's shadow is that of all that is painted inside it. */
  protected RenderSelf(pen: Pen): void {
    applyShadow(pen, this.shadow);
  }

  protected RenderChildren(pen: Pen): void {
    for (const child of this.children) {
      if (child.getVisible()) {
        child.Render(pen);
      }
    }
  }

  /** The box of what is painted here besides the children. */
  protected GetOwnBox(): HyvRectangle | null {
    return null;
  }

  protected GetOwnBoxWithStroke(): HyvRectangle | null {
    return null;
  }

  getDimensions(): HyvRectangle {
    return uniteWithChildren(this.getObj() as HyvContainer, this.GetOwnBox(), (child) =>
      child.getDimensions(),
    );
  }

  getDimensionsWithStroke(): HyvRectangle {
    return uniteWithChildren(this.getObj() as HyvContainer, this.GetOwnBoxWithStroke(), (child) =>
      child.getDimensionsWithStroke(),
    );
  }
}
