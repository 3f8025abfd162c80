import type { HyvRectangle } from '../../toolkit';
import type { ContainerPeer } from '../context/peers';
import { getDimensions, getDimensionsWithStroke } from './bounds';
import { HyvCanvasDisplayable, type Pen } from './displayable';

/** Holds children in painting order. */
export class HyvCanvasContainer extends HyvCanvasDisplayable implements ContainerPeer {
  private readonly __children: HyvCanvasContainer[] = [];

  addChild(child: HyvCanvasContainer): void {
    this.__children.push(child);
  }

  addChildAt(child: HyvCanvasContainer, index: number): void {
    if (index >= 0 && index <= this.__children.length) {
      this.__children.splice(index, 0, child);
    }
  }

  removeChild(child: HyvCanvasContainer): void {
    const index = this.__children.indexOf(child);
    if (index >= 0) {
      this.__children.splice(index, 1);
    }
  }

  swap(first: HyvCanvasContainer, second: HyvCanvasContainer): void {
    const [i, j] = [this.__children.indexOf(first), this.__children.indexOf(second)];
    this.__children[i] = second;
    this.__children[j] = first;
  }

  /** A container's shadow is that of all that is painted inside it. */
  protected RenderSelf(_pen: Pen): void {
    this.applyDrawAttrs();
  }

  protected RenderChildren(pen: Pen): void {
    for (const child of this.__children) {
      if (child.getVisible()) {
        child.Render(pen);
      }
    }
  }

  /** The box of what is painted here besides the children. */
  __GetOwnBox(): HyvRectangle | null {
    return null;
  }

  __GetOwnBoxWithStroke(): HyvRectangle | null {
    return null;
  }

  getDimensions(): HyvRectangle {
    return getDimensions(this);
  }

  getDimensionsWithStroke(): HyvRectangle {
    return getDimensionsWithStroke(this);
  }
}
