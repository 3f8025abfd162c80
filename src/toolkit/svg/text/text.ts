import { fontText, HyvAgent, HyvRectangle, measureFont, measureText } from '../../../toolkit';
import type { TextPeer } from '../../context/peers';
import type { HyvStroke } from '../../paint/stroke';
import type { HyvCSSStyle } from '../../styles/css-style';
import { moveAttributes } from '../displayable';
import { setAttribute, setPeer } from '../elements';
import { writeColor } from '../paint/color';
import { SvgPlacedShape } from '../shapes/placed-shape';
import { TextEditor } from './editor';

type Anchor = 'start' | 'middle' | 'end';
type Baseline = 'text-before-edge' | 'middle' | 'text-after-edge' | null;

const FONT_ATTRIBUTES = ['font-family', 'font-size', 'font-style', 'font-weight', 'text-decoration'];

/** A line of text. It reckons its size from its font, without a layout of the page. */
export class HyvSvgText extends SvgPlacedShape implements TextPeer {
  protected text?: string;
  private alignment: Anchor = 'start';
  private baseline: Baseline = null;
  private angle = 0;
  private rotatePoint?: { x: number; y: number };
  private editor?: TextEditor;
  private editWidth?: number;
  private editTooltip?: string;

  constructor(
    text?: string | null,
    x?: number,
    y?: number,
    id?: string | null,
    elementName: 'text' | 'g' = 'text',
  ) {
    super(id, elementName);
    this.element.setAttribute('font-family', 'tahoma, sans-serif');
    this.element.setAttribute('fill', 'rgb(0,0,0)');
    this.setCursor('default');
    const agent = HyvAgent.getAgent();
    if (agent.isRightToLeft()) {
      // There the end of a text is to its left, and it still stands to the right of its point.
      this.alignEnd();
      setAttribute(this.element, 'unicode-bidi', agent.isChrome() ? null : 'embed');
    }
    this.setTextString(text);
    this.setX(x ?? 0);
    this.setY(y ?? 0);
  }

  getTextString(): string {
    return this.editor ? this.editor.getText() : (this.text ?? '');
  }

  setTextString(text?: string | null): void {
    this.text = String(text ?? '');
    this.DrawText(this.text);
    this.editor?.setText(this.text);
  }

  protected DrawText(text: string): void {
    this.element.textContent = toPageText(text);
  }

  getText(): string {
    return this.getTextString();
  }

  setText(text?: string | null): void {
    this.setTextString(text);
  }

  alignStart(): void {
    this.setAnchor('start');
  }

  alignMiddle(): void {
    this.setAnchor('middle');
  }

  alignEnd(): void {
    this.setAnchor('end');
  }

  private setAnchor(anchor: Anchor): void {
    this.alignment = anchor;
    this.element.setAttribute('text-anchor', anchor);
  }

  alignTop(): void {
    this.setBaseline('text-before-edge');
  }

  alignCenter(): void {
    this.setBaseline('middle');
  }

  alignBottom(): void {
    this.setBaseline('text-after-edge');
  }

  alignBaseline(): void {
    this.setBaseline(null);
  }

  /** WebKit doesn't pass it on from an element to those inside. */
  private setBaseline(baseline: Baseline): void {
    this.baseline = baseline;
    for (const element of [this.element, ...this.element.querySelectorAll('text, tspan')]) {
      setAttribute(element, 'dominant-baseline', baseline);
    }
  }

  /** Turns against the clock, in degrees; -90 and 90 are the same. */
  setAngle(angle: number): void {
    const rest = angle % 360;
    this.angle = rest > 0 ? 360 - rest : rest;
    if (this.angle) {
      this.rotate();
    } else {
      this.SetElemMatrix(null);
    }
  }

  setRotatePoint(x: number, y: number): void {
    this.rotatePoint = { x, y };
    this.rotate();
  }

  /** A matrix is written to the same place: the later one counts. */
  private rotate(): void {
    if (this.angle && this.rotatePoint) {
      const { x, y } = this.rotatePoint;
      this.SetElemMatrix(`rotate(${this.angle} ${x},${y})`);
    }
  }

  setFontSize(size: number | string): void {
    this.element.setAttribute('font-size', String(size));
  }

  /** An outline stays behind the letters. */
  override setStroke(stroke?: HyvStroke | null): void {
    super.setStroke(stroke);
    setAttribute(this.element, 'paint-order', stroke ? 'stroke' : null);
  }

  override setCSSStyle(style?: HyvCSSStyle | null): void {
    super.setCSSStyle(style);
    if (!style) {
      return;
    }
    writeColor(this.element, 'fill', style.getStyle('color'));
    for (const name of FONT_ATTRIBUTES) {
      const value = style.getStyle(name);
      if (value) {
        this.element.setAttribute(name, String(value));
      }
    }
    const cursor = style.getStyle('cursor');
    if (cursor) {
      this.setCursor(cursor);
    }
  }

  protected override GetElemDimensions(): HyvRectangle | null {
    return this.measureLine(this.element, this.getX(), this.getY());
  }

  /** The box of a line at a point; null while the font depends on a page that it isn't on. */
  protected measureLine(line: Element, x: number, y: number): HyvRectangle | null {
    const font = this.getFont();
    if (!font) {
      return null;
    }
    const { ascent, descent, xHeight } = measureFont(font);
    const width = measureText(line.textContent ?? '', font);
    const height = ascent + descent;
    const isReversed = HyvAgent.getAgent().isRightToLeft();
    const before = { start: isReversed ? width : 0, middle: width / 2, end: isReversed ? 0 : width };
    const above = {
      alphabetic: ascent,
      middle: ascent - xHeight / 2,
      'text-before-edge': 0,
      'text-after-edge': height,
    };
    const top = y - above[this.baseline ?? 'alphabetic'];
    return new HyvRectangle(x - before[this.alignment], top, width, height);
  }

  private getFont(): string | null {
    const [family, size, style, weight] = FONT_ATTRIBUTES.map((name) => this.element.getAttribute(name));
    const isAbsolute = /^[\d.]+(px)?$/.test(size ?? '');
    const pixels = isAbsolute ? size : this.element.isConnected && getComputedStyle(this.element).fontSize;
    return pixels ? fontText(family ?? '', pixels, style, weight) : null;
  }

  getEditMode(): boolean {
    return !!this.editor;
  }

  /** The input field takes the text's place, and gives back what the user has made of it. */
  setEditMode(editing: boolean): void {
    if (editing === this.getEditMode()) {
      return;
    }
    const before = this.getElem();
    const shared = this.GetAttributesTransferableToGroup();
    const text = this.getTextString();
    this.withoutListeners(() => {
      this.editor = editing ? this.createEditor(text) : undefined;
      before.replaceWith(this.getElem());
      moveAttributes(shared, before, this.getElem());
    });
    this.setTextString(text);
  }

  private createEditor(text: string): TextEditor {
    const box = this.GetElemDimensions() ?? new HyvRectangle(this.getX(), this.getY());
    const width = this.editWidth || 2 * (box.w || 10);
    const editor = new TextEditor(this.element, new HyvRectangle(box.x, box.y, width, box.h));
    editor.field.title = this.editTooltip ?? '';
    editor.setText(text);
    setPeer(editor.frame, this);
    return editor;
  }

  setEditWidth(width: number): void {
    this.editWidth = width;
  }

  setEditTooltip(tooltip: string): void {
    this.editTooltip = tooltip;
  }

  selectEditText(): void {
    this.editor?.field.select();
  }

  focusEditText(): void {
    this.editor?.field.focus();
  }

  override AddElemListener(type: string, listener: EventListener, capture: boolean): void {
    super.AddElemListener(type, listener, capture || isFocusEvent(type));
  }

  override RemoveElemListener(type: string, listener: EventListener, capture: boolean): void {
    super.RemoveElemListener(type, listener, capture || isFocusEvent(type));
  }

  override getElem(): SVGGraphicsElement {
    return this.editor?.frame ?? super.getElem();
  }

  override getDimensions(): HyvRectangle | null {
    return this.editor ? this.GetElemDimensions() : super.getDimensions();
  }
}

/** Blanks as the page draws them; WebKit would leave out a line break instead of drawing a blank. */
export function toPageText(text: string): string {
  return text.replace(/[ \t\r\n]+/g, ' ').replace(/^ | $/g, '');
}

/** Only on their way to the input field do they pass the text. */
function isFocusEvent(type: string): boolean {
  return type === 'focus' || type === 'blur';
}
