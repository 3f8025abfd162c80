import { HyvRectangle } from '../../toolkit';
import type { RectPeer } from '../context/peers';
import { withNumbers } from '../svg';
import type { Pen } from './displayable';
import { drawRect } from './outlines';
import { HyvCanvasShape } from './shape';

export class HyvCanvasRect
  extends withNumbers(HyvCanvasShape, 'x', 'y', 'width', 'height', 'rx', 'ry')
  implements RectPeer
{
  constructor(x = 0, y = 0, width = 0, height = 0, id?: string | null) {
    super(id);
    this.x = x;
    this.y = y;
    this.width = width;
    this.height = height;
    this.rx = 0;
    this.ry = 0;
  }

  /** All corners have the larger radius. */
  protected Trace(pen: Pen, shift: number): void {
    const radius = Math.max(this.rx || 0, this.ry || 0);
    drawRect(pen, this.x, this.y, this.width, this.height, radius, shift);
  }

  protected GetOwnBox(): HyvRectangle {
    return new HyvRectangle(this.x, this.y, this.width, this.height);
  }
}
