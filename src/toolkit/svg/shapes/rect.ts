import { HyvRectangle } from '../../../toolkit';
import type { RectPeer } from '../../context/peers';
import type { HyvCSSStyle } from '../../styles/css-style';
import { writeColor } from '../paint/color';
import { HyvSvgShape } from './shape';

export class HyvSvgRect
  extends HyvSvgShape<'x' | 'y' | 'width' | 'height' | 'rx' | 'ry'>
  implements RectPeer
{
  constructor(x = 0, y = 0, width = 0, height = 0, id?: string | null) {
    super(id, 'rect');
    this.setX(x);
    this.setY(y);
    this.setWidth(width);
    this.setHeight(height);
  }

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

  getWidth(): number {
    return this.geometry.width;
  }

  setWidth(width: number): void {
    this.write('width', width);
  }

  getHeight(): number {
    return this.geometry.height;
  }

  setHeight(height: number): void {
    this.write('height', height);
  }

  getRx(): number {
    return this.geometry.rx ?? 0;
  }

  setRx(rx: number): void {
    this.write('rx', rx);
  }

  getRy(): number {
    return this.geometry.ry ?? 0;
  }

  setRy(ry: number): void {
    this.write('ry', ry);
  }

  /** The style paints over fill and stroke, which stay what they are for the display list. */
  override setCSSStyle(style?: HyvCSSStyle | null): void {
    super.setCSSStyle(style);
    if (!style) {
      this.element.removeAttribute('style');
      return;
    }
    writeColor(this.element, 'fill', style.getStyle('background-color'));
    writeColor(this.element, 'stroke', style.getStyle('border-color'));
    const width = style.getStyle('border-width');
    if (width) {
      this.element.setAttribute('stroke-width', width);
    }
    const [rx, ry] = style.getStyle('border-radius')?.trim().split(/\s+/) ?? [];
    if (rx) {
      this.setRx(Number.parseFloat(rx));
    }
    if (ry) {
      this.setRy(Number.parseFloat(ry));
    }
  }

  protected override GetElemDimensions(): HyvRectangle {
    const { x, y, width, height } = this.geometry;
    return new HyvRectangle(x, y, width, height);
  }
}
