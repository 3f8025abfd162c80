import { HyvPoint, HyvRectangle, HyvSolidFill, isLocaleR2L } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { TextPeer } from '../context/peers';
import type { HyvCSSStyle } from '../styles/css-style';
import type { Pen } from './displayable';
import { drawText } from './paint';
import { CanvasPlacedShape } from './placed-shape';
import { measureText } from './text-size';

type Anchor = 'start' | 'center' | 'right';
type Baseline = 'top' | 'middle' | 'alphabetic';

/** A line of text. Nobody can type into a canvas. */
export class HyvCanvasText extends CanvasPlacedShape implements TextPeer {
  protected __lines: string[];
  private __angle = 0;
  private __rotatePoint = new HyvPoint();
  private __family = 'tahoma, sans-serif';
  private __size?: string | number | null;
  private __fontStyle?: string | null;
  private __weight?: string | null;
  private __anchor?: Anchor;
  private __baseline?: Baseline;

  constructor(context: HyvContext, text?: string | null, x = 0, y = 0, id?: string | null) {
    super(context, x, y, id);
    this.__lines = [String(text ?? '')];
    this.setCursor('default');
  }

  getTextString(): string {
    return this.__lines.join('');
  }

  setTextString(text?: string | null): void {
    this.__lines = [String(text ?? '')];
  }

  getText(): string {
    return this.getTextString();
  }

  setText(text?: string | null): void {
    this.setTextString(text);
  }

  /** In degrees; -90 and 90 are the same. */
  setAngle(angle: number): void {
    const rest = angle % 360;
    this.__angle = rest > 0 ? 360 - rest : rest;
  }

  getAngle(): number {
    return this.__angle;
  }

  setRotatePoint(x: number, y: number): void {
    this.__rotatePoint = new HyvPoint(x, y);
  }

  /** A text that turns around the edge has none. */
  getRotatePoint(): HyvPoint | null {
    return this.__rotatePoint.x ? this.__rotatePoint : null;
  }

  getFontFamily(): string {
    return this.__family;
  }

  setFontFamily(family: string): void {
    this.__family = family;
    this.getCSSStyle()?.setStyle('font-family', family);
  }

  setFontSize(size: number | string): void {
    this.__size = size;
    this.getCSSStyle()?.setStyle('font-size', size);
  }

  alignStart(): void {
    this.__anchor = 'start';
  }

  alignMiddle(): void {
    this.__anchor = 'center';
  }

  alignEnd(): void {
    this.__anchor = 'right';
  }

  getAnchor(): Anchor | null {
    return this.__anchor ?? null;
  }

  alignTop(): void {
    this.__baseline = 'top';
  }

  alignCenter(): void {
    this.__baseline = 'middle';
  }

  alignBottom(): void {
    this.__baseline = 'alphabetic';
  }

  alignBaseline(): void {
    this.__baseline = undefined;
  }

  getBaseline(): Baseline | null {
    return this.__baseline ?? null;
  }

  override setCSSStyle(style?: HyvCSSStyle | null): void {
    super.setCSSStyle(style);
    if (!style) {
      return;
    }
    const color = style.getStyle('color');
    if (color) {
      this.setFill(new HyvSolidFill(color));
    }
    this.setFontFamily(style.getStyle('font-family') || this.__family);
    this.__size = style.getStyle('font-size') || this.__size;
    this.__fontStyle = style.getStyle('font-style') || this.__fontStyle;
    this.__weight = style.getStyle('font-weight') || this.__weight;
  }

  /** A text without any paint is black; one with only a stroke can't be seen. */
  protected override __Paint(pen: Pen): void {
    this.applyDrawAttrs();
    const { x, y } = this.__rotatePoint;
    const anchor = this.__anchor === 'start' ? 'left' : this.__anchor;
    for (const [i, line] of this.__lines.entries()) {
      pen.save();
      pen.direction = isLocaleR2L() ? 'rtl' : 'ltr';
      drawText(
        pen,
        line,
        this.__x,
        this.__y + i * this.__measure(line).h,
        this.__angle,
        x,
        y,
        this.__family,
        this.__size,
        this.__fontStyle,
        this.__weight,
        this.__baseline,
        anchor ?? 'left',
      );
      pen.restore();
    }
  }

  protected __Trace(): void {}

  private __measure(line: string): HyvRectangle {
    return measureText(line, this.__family, this.__size, this.__fontStyle, this.__weight);
  }

  /** A text on its baseline is measured as if it hung below. */
  __GetOwnBox(): HyvRectangle {
    const boxes = this.__lines.map((line) => this.__measure(line));
    const w = Math.max(...boxes.map((box) => box.w));
    const { h } = boxes[0];
    const before = { start: 0, center: w / 2, right: w }[this.__anchor ?? 'start'];
    const above = { top: 0, middle: h / 2, alphabetic: h }[this.__baseline ?? 'top'];
    return new HyvRectangle(this.__x - before, this.__y - above, w, h * boxes.length);
  }

  getEditMode(): boolean {
    return false;
  }

  setEditMode(): void {}
  setEditWidth(): void {}
  setEditTooltip(): void {}
}
