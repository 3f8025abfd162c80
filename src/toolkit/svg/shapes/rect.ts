import { HyvRectangle } from '../../../toolkit';
import type { RectPeer } from '../../context/peers';
import type { HyvCSSStyle } from '../../styles/css-style';
import { writeColor } from '../paint/color';
import { SvgBoxShape } from './placed-shape';

export class HyvSvgRect extends SvgBoxShape implements RectPeer {
  private rx = 0;
  private ry = 0;

  constructor(x = 0, y = 0, width = 0, height = 0, id?: string | null) {
    super(id, 'rect', x, y, width, height);
  }

  getRx(): number {
    return this.rx;
  }

  setRx(rx: number): void {
    this.rx = rx;
    this.write('rx', rx);
  }

  getRy(): number {
    return this.ry;
  }

  setRy(ry: number): void {
    this.ry = ry;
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
    const { x, y, width, height } = this;
    return new HyvRectangle(x, y, width, height);
  }
}
