import { HyvSvgShape } from './shape';

/** What has the place and the size of a rectangle; pictures may have no size. */
export abstract class BoxShape<Size = number> extends HyvSvgShape<
  'x' | 'y' | 'width' | 'height' | 'rx' | 'ry'
> {
  getX(): number {
    return this.geometry.x;
  }

  setX(x: number): void {
    this.write('x', x);
  }

  getY(): number {
    return this.geometry.y;
  }

  setY(y: number): void {
    this.write('y', y);
  }

  getWidth(): Size {
    return this.geometry.width as Size;
  }

  setWidth(width: Size): void {
    this.write('width', width as number);
  }

  getHeight(): Size {
    return this.geometry.height as Size;
  }

  setHeight(height: Size): void {
    this.write('height', height as number);
  }
}
