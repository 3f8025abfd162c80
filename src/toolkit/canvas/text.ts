import { fontText, HyvMath, HyvRectangle, HyvSolidFill } from '../../toolkit';
import type { TextPeer } from '../context/peers';
import type { HyvCSSStyle } from '../styles/css-style';
import type { Pen } from './displayable';
import { applyFill, applyShadow } from './paint';
import { CanvasPlacedShape } from './placed-shape';
import { measureText } from './text-size';

type Anchor = 'left' | 'center' | 'right';
type Baseline = 'top' | 'middle' | 'alphabetic';

/** A line of text. Nobody can type into a canvas. */
export class HyvCanvasText extends CanvasPlacedShape implements TextPeer {
  protected lines: string[];
  private angle = 0;
  private rotatePoint = { x: 0, y: 0 };
  private family = 'tahoma, sans-serif';
  private size?: string | number | null;
  private fontStyle?: string | null;
  private weight?: string | null;
  private anchor: Anchor = 'left';
  private baseline?: Baseline;

  constructor(text?: string | null, x = 0, y = 0, id?: string | null) {
    super(x, y, id);
    this.lines = [String(text ?? '')];
    this.setCursor('default');
  }

  getTextString(): string {
    return this.lines.join('');
  }

  setTextString(text?: string | null): void {
    this.lines = [String(text ?? '')];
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
    this.angle = rest > 0 ? 360 - rest : rest;
  }

  setRotatePoint(x: number, y: number): void {
    this.rotatePoint = { x, y };
  }

  setFontSize(size: number | string): void {
    this.size = size;
    this.getCSSStyle()?.setStyle('font-size', size);
  }

  alignStart(): void {
    this.anchor = 'left';
  }

  alignMiddle(): void {
    this.anchor = 'center';
  }

  alignEnd(): void {
    this.anchor = 'right';
  }

  alignTop(): void {
    this.baseline = 'top';
  }

  alignCenter(): void {
    this.baseline = 'middle';
  }

  alignBottom(): void {
    this.baseline = 'alphabetic';
  }

  alignBaseline(): void {
    this.baseline = undefined;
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
    this.family = style.getStyle('font-family') || this.family;
    style.setStyle('font-family', this.family);
    this.size = style.getStyle('font-size') || this.size;
    this.fontStyle = style.getStyle('font-style') || this.fontStyle;
    this.weight = style.getStyle('font-weight') || this.weight;
  }

  /** A text without any paint is black; one with only a stroke can't be seen. */
  protected override Paint(pen: Pen): void {
    const isVisible = applyFill(pen, this.getFill(), this) || !(this.getFill() || this.getStroke());
    if (!isVisible) {
      return;
    }
    applyShadow(pen, this.shadow);
    pen.font = fontText(this.family, this.size ?? 11, this.fontStyle, this.weight);
    pen.textBaseline = this.baseline ?? 'alphabetic';
    pen.textAlign = this.anchor;
    const { x, y } = this.rotatePoint;
    pen.translate(x, y);
    pen.rotate(HyvMath.degreesToRads(this.angle));
    pen.translate(-x, -y);
    for (const [i, line] of this.lines.entries()) {
      pen.fillText(line, this.x, this.y + i * this.measure(line).h);
    }
  }

  protected Trace(): void {}

  private measure(line: string): HyvRectangle {
    return measureText(line, this.family, this.size, this.fontStyle, this.weight);
  }

  /** A text on its baseline is measured as if it hung below. */
  protected GetOwnBox(): HyvRectangle {
    const boxes = this.lines.map((line) => this.measure(line));
    const w = Math.max(...boxes.map((box) => box.w));
    const { h } = boxes[0];
    const before = { left: 0, center: w / 2, right: w }[this.anchor];
    const above = { top: 0, middle: h / 2, alphabetic: h }[this.baseline ?? 'top'];
    return new HyvRectangle(this.x - before, this.y - above, w, h * boxes.length);
  }

  getEditMode(): boolean {
    return false;
  }

  setEditMode(): void {}
  setEditWidth(): void {}
  setEditTooltip(): void {}
}
