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
  protected __text?: string;
  private __alignment: Anchor = 'start';
  private __baseline: Baseline = null;
  private __angle = 0;
  private __rotatePoint?: { x: number; y: number };
  private __editor?: TextEditor;
  private __editWidth?: number;
  private __editTooltip?: string;
  private __editBorder = false;

  constructor(
    text?: string | null,
    x?: number,
    y?: number,
    id?: string | null,
    elementName: 'text' | 'g' = 'text',
  ) {
    super(id, elementName);
    this.__element.setAttribute('font-family', 'tahoma, sans-serif');
    this.__element.setAttribute('fill', 'rgb(0,0,0)');
    this.setCursor('default');
    const agent = HyvAgent.getAgent();
    // The part of the page around it may read the other way.
    this.__element.setAttribute('direction', agent.isRightToLeft() ? 'rtl' : 'ltr');
    if (agent.isRightToLeft()) {
      // There the end of a text is to its left, and it still stands to the right of its point.
      this.alignEnd();
      setAttribute(this.__element, 'unicode-bidi', agent.isChrome() ? null : 'embed');
    }
    this.setTextString(text);
    this.setX(x ?? 0);
    this.setY(y ?? 0);
  }

  getTextString(): string {
    return this.__editor ? this.__editor.getText() : (this.__text ?? '');
  }

  setTextString(text?: string | null): void {
    this.__text = String(text ?? '');
    this.__DrawText(this.__text);
    this.__editor?.setText(this.__text);
  }

  protected __DrawText(text: string): void {
    this.__element.textContent = toPageText(text);
  }

  getText(): string {
    return this.getTextString();
  }

  setText(text?: string | null): void {
    this.setTextString(text);
  }

  alignStart(): void {
    this.__setAnchor('start');
  }

  alignMiddle(): void {
    this.__setAnchor('middle');
  }

  alignEnd(): void {
    this.__setAnchor('end');
  }

  private __setAnchor(anchor: Anchor): void {
    this.__alignment = anchor;
    this.__element.setAttribute('text-anchor', anchor);
  }

  alignTop(): void {
    this.__setBaseline('text-before-edge');
  }

  alignCenter(): void {
    this.__setBaseline('middle');
  }

  alignBottom(): void {
    this.__setBaseline('text-after-edge');
  }

  alignBaseline(): void {
    this.__setBaseline(null);
  }

  /** WebKit doesn't pass it on from an element to those inside. */
  private __setBaseline(baseline: Baseline): void {
    this.__baseline = baseline;
    for (const element of [this.__element, ...this.__element.querySelectorAll('text, tspan')]) {
      setAttribute(element, 'dominant-baseline', baseline);
    }
  }

  /** Turns against the clock, in degrees; -90 and 90 are the same. */
  setAngle(angle: number): void {
    const rest = angle % 360;
    this.__angle = rest > 0 ? 360 - rest : rest;
    if (this.__angle) {
      this.__rotate();
    } else {
      this.SetElemMatrix(null);
    }
  }

  setRotatePoint(x: number, y: number): void {
    this.__rotatePoint = { x, y };
    this.__rotate();
  }

  /** A matrix is written to the same place: the later one counts. */
  private __rotate(): void {
    if (this.__angle && this.__rotatePoint) {
      const { x, y } = this.__rotatePoint;
      this.SetElemMatrix(`rotate(${this.__angle} ${x},${y})`);
    }
  }

  setFontSize(size: number | string): void {
    this.__element.setAttribute('font-size', String(size));
  }

  /** An outline stays behind the letters. */
  override setStroke(stroke?: HyvStroke | null): void {
    super.setStroke(stroke);
    setAttribute(this.__element, 'paint-order', stroke ? 'stroke' : null);
  }

  override setCSSStyle(style?: HyvCSSStyle | null): void {
    super.setCSSStyle(style);
    if (!style) {
      return;
    }
    writeColor(this.__element, 'fill', style.getStyle('color'));
    for (const name of FONT_ATTRIBUTES) {
      const value = style.getStyle(name);
      if (value) {
        this.__element.setAttribute(name, String(value));
      }
    }
    const cursor = style.getStyle('cursor');
    if (cursor) {
      this.setCursor(cursor);
    }
  }

  protected override __GetElemDimensions(): HyvRectangle | null {
    return this.__measureLine(this.__element, this.getX(), this.getY());
  }

  /** The box of a line at a point; null while the font depends on a page that it isn't on. */
  protected __measureLine(line: Element, x: number, y: number): HyvRectangle | null {
    const font = this.__getFont();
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
    const top = y - above[this.__baseline ?? 'alphabetic'];
    return new HyvRectangle(x - before[this.__alignment], top, width, height);
  }

  private __getFont(): string | null {
    const [family, size, style, weight] = FONT_ATTRIBUTES.map((name) => this.__element.getAttribute(name));
    const isAbsolute = /^[\d.]+(px)?$/.test(size ?? '');
    const pixels = isAbsolute
      ? size
      : this.__element.isConnected && getComputedStyle(this.__element).fontSize;
    return pixels ? fontText(family ?? '', pixels, style, weight) : null;
  }

  getEditMode(): boolean {
    return !!this.__editor;
  }

  /** The input field takes the text's place, and gives back what the user has made of it. */
  setEditMode(editing: boolean): void {
    if (editing === this.getEditMode()) {
      return;
    }
    const before = this.getElem();
    const shared = this.GetAttributesTransferableToGroup();
    const text = this.getTextString();
    this.__withoutListeners(() => {
      this.__editor = editing ? this.__createEditor(text) : undefined;
      before.replaceWith(this.getElem());
      moveAttributes(shared, before, this.getElem());
    });
    this.setTextString(text);
  }

  private __createEditor(text: string): TextEditor {
    const box = this.__GetElemDimensions() ?? new HyvRectangle(this.getX(), this.getY());
    const width = this.__editWidth || 2 * (box.w || 10);
    const editor = new TextEditor(this.__element, new HyvRectangle(box.x, box.y, width, box.h));
    editor.field.title = this.__editTooltip ?? '';
    editor.setText(text);
    setPeer(editor.frame, this);
    return editor;
  }

  getEditWidth(): number | undefined {
    return this.__editWidth;
  }

  setEditWidth(width: number): void {
    this.__editWidth = width;
  }

  getEditBorder(): boolean {
    return this.__editBorder;
  }

  /** Kept for who asks: the field has no border of its own. */
  setEditBorder(border: boolean): void {
    this.__editBorder = border;
  }

  setEditTooltip(tooltip: string): void {
    this.__editTooltip = tooltip;
  }

  selectEditText(): void {
    this.__editor?.field.select();
  }

  focusEditText(): void {
    this.__editor?.field.focus();
  }

  override AddElemListener(type: string, listener: EventListener, capture: boolean): void {
    super.AddElemListener(type, listener, capture || isFocusEvent(type));
  }

  override RemoveElemListener(type: string, listener: EventListener, capture: boolean): void {
    super.RemoveElemListener(type, listener, capture || isFocusEvent(type));
  }

  override getElem(): SVGGraphicsElement {
    return this.__editor?.frame ?? super.getElem();
  }

  override getDimensions(): HyvRectangle | null {
    return this.__editor ? this.__GetElemDimensions() : super.getDimensions();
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
