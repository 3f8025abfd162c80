import type { HyvContext } from '../context/context';
import type { TextPeer } from '../context/peers';
import type { HyvContainer } from '../display/container';
import type { HyvDisplayable } from '../display/displayable';
import { HyvRectangle } from '../geometry/values';
import type { HyvCSSStyle } from '../styles/css-style';
import { PlacedText } from './placed-text';
import { cutText, ELLIPSIS, findFittingStart } from './truncate';

/** One line of text, which ends in three dots where its place is too narrow. Its peer knows what is drawn of it. */
export class HyvText extends PlacedText {
  static readonly ELLIPSIS = ELLIPSIS;

  /** The whole text, also while less of it is drawn. */
  private text: string | null | undefined;
  protected maxWidth = -1;
  private truncateAt?: number | null;
  protected truncated = false;
  private deferred = false;
  /** The text is too wide and waits to be cut. */
  private cutDue = false;
  private processing = false;

  constructor(
    context: HyvContext,
    text?: string | null,
    x?: number,
    y?: number,
    id?: string | null,
    peer: TextPeer = context.getImplFactory().newText(text, x, y, id),
  ) {
    super(context, peer);
    this.text = text;
    this.alignTop();
  }

  getTextString(): string {
    return this.impl.getTextString();
  }

  setTextString(text?: string | null): void {
    this.text = text;
    this.truncated = false;
    this.cutDue = false;
    this.measured = null;
    this.impl.setTextString(text);
  }

  getText(): string | null | undefined {
    return this.getEditMode() ? this.impl.getText() : this.text;
  }

  setText(text?: string | null): void {
    this.text = text;
    this.DoSetText(text);
  }

  protected DoSetText(text?: string | null): void {
    const shown = this.DoTruncateAt(text, this.truncateAt);
    this.cutDue = false;
    this.draw(shown);
    if (shown) {
      this.process();
    }
  }

  protected DoTruncateAt(text?: string | null, length?: number | null): string | null | undefined {
    this.truncated = !!length && !!text && text.length > length && !this.getEditMode();
    return this.truncated ? cutText(text as string, (length as number) - ELLIPSIS.length) + ELLIPSIS : text;
  }

  getTruncateAt(): number | null | undefined {
    return this.truncateAt;
  }

  setTruncateAt(length?: number | null): void {
    this.truncateAt = length;
    this.DoSetText(this.getText());
  }

  /** A larger width doesn't bring back what has been cut; only `setText` does. */
  setMaxWidth(width: number): void {
    this.maxWidth = width;
    this.cutDue = false;
    if (this.isTruncationEnabled()) {
      this.process();
    }
  }

  isTruncationEnabled(): boolean {
    return this.maxWidth > 0;
  }

  /** Whether less is shown than the text holds. */
  isTruncated(): boolean {
    return this.truncated || this.cutDue;
  }

  isTruncationDeferred(): boolean {
    return this.deferred;
  }

  setTruncationDeferred(deferred: boolean): void {
    this.deferred = deferred;
  }

  truncateText(deferred: boolean): void {
    this.deferred = deferred;
    if (!deferred) {
      this.process();
    }
  }

  /** Cuts texts whose cut has been put off. */
  static truncateTexts(texts: HyvText[]): void {
    for (const text of texts) {
      const { deferred } = text;
      text.deferred = false;
      try {
        text.process();
      } finally {
        text.deferred = deferred;
      }
    }
  }

  /** Fits the text into its place, unless that is under way or the user edits it. */
  protected process(): void {
    if (!this.processing && !this.getEditMode()) {
      this.processing = true;
      try {
        this.DoProcess();
      } finally {
        this.processing = false;
      }
    }
  }

  protected DoProcess(): void {
    if (this.isTruncationEnabled()) {
      this.truncateLine(this.maxWidth);
    }
  }

  private truncateLine(maxWidth: number): void {
    const size = this.getCachedDims();
    const isTooWide = !!size && size.w > maxWidth;
    this.cutDue = isTooWide && this.deferred;
    if (isTooWide && !this.deferred) {
      this.draw(this.findShortened(({ w }) => w <= maxWidth) + ELLIPSIS);
      this.truncated = true;
    }
  }

  /** The longest start that fits together with the dots. */
  private findShortened(fits: (size: HyvRectangle) => boolean): string {
    return findFittingStart(this.getTextString(), (start) => {
      this.draw(start + ELLIPSIS);
      return this.fitsDrawn(fits);
    });
  }

  private fitsDrawn(fits: (size: HyvRectangle) => boolean): boolean {
    const size = this.getCachedDims();
    return !!size && fits(size);
  }

  private draw(text?: string | null): void {
    this.impl.setText(text);
    this.measured = null;
  }

  override getDimensions(target?: HyvDisplayable | null): HyvRectangle | null {
    const box = super.getDimensions(target);
    return box && this.cutDue ? new HyvRectangle(box.x, box.y, this.maxWidth, box.h) : box;
  }

  getCachedDims(): HyvRectangle | null {
    this.measured ??= this.GetDimsForCaching();
    return this.measured;
  }

  protected GetDimsForCaching(): HyvRectangle | null {
    return super.getDimensions();
  }

  /** Shortens the text to a place in the container that is to hold it; null when it doesn't fit at all. */
  truncateToSpace(container: HyvContainer, maxWidth: number, maxHeight: number): this | null {
    return this.fitWithin(container, ({ w, h }) => w <= maxWidth && h <= maxHeight);
  }

  /** Shortens the text until the test is content with its size; null when it never is. */
  truncateToCallback<Argument>(
    container: HyvContainer,
    fits: (size: HyvRectangle, argument: Argument) => boolean,
    argument: Argument,
  ): this | null {
    return this.fitWithin(container, (size) => fits(size, argument));
  }

  private fitWithin(container: HyvContainer, fits: (size: HyvRectangle) => boolean): this | null {
    container.addChild(this);
    let fitted = this.fitsDrawn(fits);
    if (!fitted) {
      const whole = this.getTextString();
      const start = this.findShortened(fits);
      fitted = start !== '';
      this.draw(fitted ? start + ELLIPSIS : whole);
      this.truncated ||= fitted;
    }
    container.removeChild(this);
    return fitted ? this : null;
  }

  override setCSSStyle(style?: HyvCSSStyle | null): void {
    this.measured = null;
    super.setCSSStyle(style);
    if (this.text) {
      this.DoSetText(this.getText());
    }
  }

  /**
   * Shows an input field in the text's place, or the text again. Who edits it sees all of it, and what he makes of it is
   * the text from then on.
   */
  setEditMode(editing: boolean): void {
    if (editing !== this.getEditMode()) {
      const text = this.getText();
      this.setTextString(text);
      this.impl.setEditMode(editing);
      this.DoSetText(text);
    }
  }

  override setFontSize(size: number | string): void {
    super.setFontSize(size);
    this.measured = null;
  }

  /** For measuring beside what is drawn. */
  protected CreateTextField(text?: string | null, x?: number, y?: number, id?: string | null): HyvText {
    const field = new HyvText(this.getContext(), null, x, y, id);
    if (text) {
      field.setText(text);
    }
    return field;
  }
}
