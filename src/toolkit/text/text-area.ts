import type { HyvContext } from '../context/context';
import type { TextAreaPeer } from '../context/peers';
import { HyvText } from './text';
import { wrapLines } from './word-wrap';

/** Text in several lines, broken between words where its place is too narrow. */
export class HyvTextArea extends HyvText {
  static readonly NEW_LINE = '\n';

  declare protected impl: TextAreaPeer;
  private wordWrap = true;
  private maxLines = -1;
  private maxHeight = -1;
  private lines?: string[];
  private cutAtLength = false;
  private numLines = 1;
  private widest = 0;
  private tallest = 0;

  constructor(
    context: HyvContext,
    x?: number,
    y?: number,
    id?: string | null,
    peer: TextAreaPeer = context.getImplFactory().newTextArea(x, y, id),
  ) {
    super(context, null, x, y, id, peer);
  }

  override getImpl(): TextAreaPeer {
    return this.impl;
  }

  /** The space between lines. */
  getLeading(): number {
    return this.impl.getLeading();
  }

  setLeading(leading: number): void {
    this.impl.setLeading(leading);
  }

  getMaxLines(): number {
    return this.maxLines;
  }

  /** Limits take effect when the text is wrapped next. */
  setMaxLines(count: number): void {
    this.maxLines = count;
  }

  setMaxHeight(height: number): void {
    this.maxHeight = height;
  }

  isWordWrap(): boolean {
    return this.wordWrap;
  }

  setWordWrap(wordWrap: boolean): void {
    this.wordWrap = wordWrap;
  }

  isWrappingEnabled(): boolean {
    return this.wordWrap && this.isTruncationEnabled() && !!this.lines;
  }

  getNumLines(): number {
    return this.isWrappingEnabled() ? this.numLines : 1;
  }

  /** The width of the widest line, by which the peer aligns the others. */
  _getMaxTextWidth(): number {
    return this.widest;
  }

  _getMaxTextHeight(): number {
    return this.tallest;
  }

  protected override DoSetText(text?: string | null): void {
    const shown = this.DoTruncateAt(text, this.getTruncateAt());
    this.cutAtLength = this.truncated;
    this.lines = shown ? shown.split(HyvTextArea.NEW_LINE) : undefined;
    this.measured = null;
    this.impl.setText(shown);
    this.process();
  }

  protected override DoProcess(): void {
    if (!this.isWrappingEnabled()) {
      super.DoProcess();
      return;
    }
    const id = this.getId();
    const field = this.CreateTextField(null, 0, 0, id && `${id}__tmp`);
    const stage = this.getContext().getStage();
    field.setCSSStyle(this.getCSSStyle());
    stage.addChild(field);
    const wrapped = wrapLines(this.lines as string[], field, {
      width: this.maxWidth,
      height: this.maxHeight,
      lines: this.maxLines,
    });
    stage.removeChild(field);
    if (!wrapped) {
      return;
    }
    this.truncated = this.cutAtLength || wrapped.truncated;
    this.numLines = wrapped.lines.length;
    this.widest = Math.max(...wrapped.boxes.map(({ w }) => w));
    this.tallest = Math.max(...wrapped.boxes.map(({ h }) => h));
    this.measured = null;
    this.impl.setText(wrapped.lines, wrapped.boxes);
  }
}
