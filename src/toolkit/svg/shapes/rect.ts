import type { RectPeer } from '../../context/peers';
import type { HyvCSSStyle } from '../../styles/css-style';
import { writeColor } from '../paint/color';
import { SvgBoxShape } from './placed-shape';

export class HyvSvgRect extends SvgBoxShape implements RectPeer {
  private __rx = 0;
  private __ry = 0;

  constructor(x = 0, y = 0, width = 0, height = 0, id?: string | null) {
    super(id, 'rect', x, y, width, height);
  }

  getRx(): number {
    return this.__rx;
  }

  setRx(rx: number): void {
    this.__rx = rx;
    this.__write('rx', rx);
  }

  getRy(): number {
    return this.__ry;
  }

  setRy(ry: number): void {
    this.__ry = ry;
    this.__write('ry', ry);
  }

  /** The style paints over fill and stroke, which stay what they are for the display list. */
  override setCSSStyle(style?: HyvCSSStyle | null): void {
    super.setCSSStyle(style);
    if (!style) {
      this.__element.removeAttribute('style');
      return;
    }
    writeColor(this.__element, 'fill', style.getStyle('background-color'));
    writeColor(this.__element, 'stroke', style.getStyle('border-color'));
    const width = style.getStyle('border-width');
    if (width) {
      this.__element.setAttribute('stroke-width', width);
    }
    const [rx, ry] = style.getStyle('border-radius')?.trim().split(/\s+/) ?? [];
    if (rx) {
      this.setRx(Number.parseFloat(rx));
    }
    if (ry) {
      this.setRy(Number.parseFloat(ry));
    }
  }
}
