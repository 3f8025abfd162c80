import { HyvAgent, type HyvRectangle } from '../../../toolkit';
import type { TextAreaPeer } from '../../context/peers';
import type { HyvTextArea } from '../../text/text-area';
import { createElement, setAttribute, setAttributes } from '../elements';
import { HyvSvgText, toPageText } from './text';

interface Line {
  element: SVGTextElement;
  x: number;
  y: number;
  /** What the display list has measured for it. */
  box?: HyvRectangle;
}

/** Each line of the area is a text element; what all of them share stands on the group around them. */
export class HyvSvgTextArea extends HyvSvgText implements TextAreaPeer {
  private lines?: Line[];
  private leading = 0;
  /** An area that got no place aligns its lines as its style says. */
  private readonly isAlignedByStyle: boolean;

  constructor(x?: number, y?: number, id?: string | null) {
    super('', x, y, id, 'g');
    this.isAlignedByStyle = x === undefined && y === undefined;
  }

  /** The display list gives the whole text first and, where it is wrapped, its lines after that. */
  override setText(text?: string | string[] | null, boxes?: HyvRectangle[] | null): void {
    if (Array.isArray(text)) {
      this.text = text.join('');
      this.drawLines(text, boxes);
    } else {
      super.setText(text);
    }
  }

  protected override DrawText(text: string): void {
    this.drawLines([text]);
  }

  private drawLines(texts: string[], boxes?: HyvRectangle[] | null): void {
    for (const { element } of this.lines ?? []) {
      element.remove();
    }
    this.lines = texts.map((text, i) => {
      const element = createElement('text');
      element.textContent = toPageText(text);
      for (const name of ['dominant-baseline', 'unicode-bidi']) {
        setAttribute(element, name, this.element.getAttribute(name));
      }
      return { element, x: 0, y: 0, box: boxes?.[i] };
    });
    this.placeLines();
    this.element.prepend(...this.lines.map(({ element }) => element));
  }

  private placeLines(): void {
    const widest = (this.getObj() as HyvTextArea | undefined)?._getMaxTextWidth() ?? 0;
    const alignment = this.getLineAlignment();
    let y = this.getY();
    for (const line of this.lines ?? []) {
      line.x = this.getX() + alignment * (widest - (line.box?.w ?? widest));
      line.y = y;
      setAttributes(line.element, { x: line.x, y });
      y += line.box?.h ?? 0;
    }
  }

  /** Where the narrower lines stand in the width of the widest, from 0 to 1. */
  private getLineAlignment(): number {
    const style = this.isAlignedByStyle ? this.getCSSStyle() : null;
    if (!style) {
      return 0;
    }
    const alignments: Record<string, number | undefined> = { left: 0, center: 0.5, right: 1 };
    return alignments[style.getStyle('text-align') ?? ''] ?? Number(HyvAgent.getAgent().isRightToLeft());
  }

  override setX(x: number): void {
    super.setX(x);
    this.placeLines();
  }

  override setY(y: number): void {
    super.setY(y);
    this.placeLines();
  }

  getLeading(): number {
    return this.leading;
  }

  setLeading(leading: number): void {
    this.leading = leading;
  }

  protected override GetElemDimensions(): HyvRectangle | null {
    return (this.lines ?? []).reduce<HyvRectangle | null>((union, { element, x, y }) => {
      const box = this.measureLine(element, x, y);
      return union?.getUnion(box) ?? box;
    }, null);
  }
}
