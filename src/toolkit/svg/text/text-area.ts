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
  private __lines?: Line[];
  private __leading = 0;
  /** An area that got no place aligns its lines as its style says. */
  private readonly __isAlignedByStyle: boolean;

  constructor(x?: number, y?: number, id?: string | null) {
    super('', x, y, id, 'g');
    this.__isAlignedByStyle = x === undefined && y === undefined;
  }

  /** The display list gives the whole text first and, where it is wrapped, its lines after that. */
  override setText(text?: string | string[] | null, boxes?: HyvRectangle[] | null): void {
    if (Array.isArray(text)) {
      this.__text = text.join('');
      this.__drawLines(text, boxes);
    } else {
      super.setText(text);
    }
  }

  protected override __DrawText(text: string): void {
    this.__drawLines([text]);
  }

  private __drawLines(texts: string[], boxes?: HyvRectangle[] | null): void {
    for (const { element } of this.__lines ?? []) {
      element.remove();
    }
    this.__lines = texts.map((text, i) => {
      const element = createElement('text');
      element.textContent = toPageText(text);
      for (const name of ['dominant-baseline', 'unicode-bidi']) {
        setAttribute(element, name, this.__element.getAttribute(name));
      }
      return { element, x: 0, y: 0, box: boxes?.[i] };
    });
    this.__placeLines();
    this.__element.prepend(...this.__lines.map(({ element }) => element));
  }

  private __placeLines(): void {
    const widest = (this.getObj() as HyvTextArea | undefined)?._getMaxTextWidth() ?? 0;
    const alignment = this.__getLineAlignment();
    let y = this.getY();
    for (const line of this.__lines ?? []) {
      line.x = this.getX() + alignment * (widest - (line.box?.w ?? widest));
      line.y = y;
      setAttributes(line.element, { x: line.x, y });
      y += line.box?.h ?? 0;
    }
  }

  /** Where the narrower lines stand in the width of the widest, from 0 to 1. */
  private __getLineAlignment(): number {
    const style = this.__isAlignedByStyle ? this.getCSSStyle() : null;
    if (!style) {
      return 0;
    }
    const alignments: Record<string, number | undefined> = { left: 0, center: 0.5, right: 1 };
    return alignments[style.getStyle('text-align') ?? ''] ?? Number(HyvAgent.getAgent().isRightToLeft());
  }

  override setX(x: number): void {
    super.setX(x);
    this.__placeLines();
  }

  override setY(y: number): void {
    super.setY(y);
    this.__placeLines();
  }

  getLeading(): number {
    return this.__leading;
  }

  setLeading(leading: number): void {
    this.__leading = leading;
  }

  protected override __GetElemDimensions(): HyvRectangle | null {
    return (this.__lines ?? []).reduce<HyvRectangle | null>((union, { element, x, y }) => {
      const box = this.__measureLine(element, x, y);
      return union?.getUnion(box) ?? box;
    }, null);
  }
}
