import type { HyvContext } from '../context/context';
import type { TextAreaPeer } from '../context/peers';
import { isPeer } from '../display/displayable';
import { HyvText } from './text';
import { wrapLines } from './word-wrap';

/** Text in several lines, broken between words where its place is too narrow. */
export class HyvTextArea extends HyvText {
  static readonly NEW_LINE = '\n';

  declare protected __impl: TextAreaPeer;
  private __wordWrap = true;
  private __maxLines = -1;
  private __maxHeight = -1;
  private __lines?: string[];
  private __cutAtLength = false;
  private __numLines = 1;
  private __widest = 0;
  private __tallest = 0;

  constructor(context: HyvContext, x?: number, y?: number, id?: string | null, peer?: TextAreaPeer) {
    super(context, null, x, y, id, isPeer(peer) ? peer : context.getImplFactory().newTextArea(x, y, id));
  }

  override getImpl(): TextAreaPeer {
    return this.__impl;
  }

  /** The space between lines. */
  getLeading(): number {
    return this.__impl.getLeading();
  }

  setLeading(leading: number): void {
    this.__impl.setLeading(leading);
  }

  getMaxLines(): number {
    return this.__maxLines;
  }

  /** Limits take effect when the text is wrapped next. */
  setMaxLines(count: number): void {
    this.__maxLines = count;
  }

  setMaxHeight(height: number): void {
    this.__maxHeight = height;
  }

  isWordWrap(): boolean {
    return this.__wordWrap;
  }

  setWordWrap(wordWrap: boolean): void {
    this.__wordWrap = wordWrap;
  }

  isWrappingEnabled(): boolean {
    return this.__wordWrap && this.isTruncationEnabled() && !!this.__lines;
  }

  getNumLines(): number {
    return this.isWrappingEnabled() ? this.__numLines : 1;
  }

  /** The width of the widest line, by which the peer aligns the others. */
  _getMaxTextWidth(): number {
    return this.__widest;
  }

  _getMaxTextHeight(): number {
    return this.__tallest;
  }

  protected override DoSetText(text?: string | null): void {
    const shown = this.DoTruncateAt(text, this.getTruncateAt());
    this.__cutAtLength = this.__truncated;
    this.__lines = shown ? shown.split(HyvTextArea.NEW_LINE) : undefined;
    this.__measured = null;
    this.__impl.setText(shown);
    this.__process();
  }

  protected override __DoProcess(): void {
    if (!this.isWrappingEnabled()) {
      super.__DoProcess();
      return;
    }
    const id = this.getId();
    const field = this.CreateTextField(null, 0, 0, id && `${id}__tmp`);
    const stage = this.getContext().getStage();
    field.setCSSStyle(this.getCSSStyle());
    stage.addChild(field);
    const wrapped = wrapLines(this.__lines as string[], field, {
      width: this.__maxWidth,
      height: this.__maxHeight,
      lines: this.__maxLines,
    });
    stage.removeChild(field);
    if (!wrapped) {
      return;
    }
    this.__truncated = this.__cutAtLength || wrapped.truncated;
    this.__numLines = wrapped.lines.length;
    this.__widest = Math.max(...wrapped.boxes.map(({ w }) => w));
    this.__tallest = Math.max(...wrapped.boxes.map(({ h }) => h));
    this.__measured = null;
    this.__impl.setText(wrapped.lines, wrapped.boxes);
  }
}
