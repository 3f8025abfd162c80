import type { HyvContext } from '../context/context';
import type { TextPeer } from '../context/peers';
import type { HyvContainer } from '../display/container';
import type { HyvDisplayable } from '../display/displayable';
import { isPeer } from '../display/displayable';
import { HyvRectangle } from '../geometry/values';
import { readText } from '../plain-values';
import type { HyvCSSStyle } from '../styles/css-style';
import { PlacedText } from './placed-text';
import { cutText, ELLIPSIS, findFittingStart } from './truncate';

/** One line of text, which ends in three dots where its place is too narrow. Its peer knows what is drawn of it. */
export class HyvText extends PlacedText {
  static readonly ELLIPSIS = ELLIPSIS;

  /** The whole text, also while less of it is drawn. */
  private __text: string | null | undefined;
  protected __maxWidth = -1;
  private __truncateAt?: number | null;
  protected __truncated = false;
  private __deferred = false;
  /** The text is too wide and waits to be cut. */
  private __cutDue = false;
  private __processing = false;

  constructor(
    context: HyvContext,
    text?: string | null,
    x?: number,
    y?: number,
    id?: string | null,
    peer?: TextPeer,
  ) {
    super(context, isPeer(peer) ? peer : context.getImplFactory().newText(text, x, y, id));
    this.__text = readText(text);
    this.alignTop();
  }

  getTextString(): string {
    return this.__impl.getTextString();
  }

  setTextString(text?: string | null): void {
    this.__text = readText(text);
    this.__truncated = false;
    this.__cutDue = false;
    this.__measured = null;
    this.__impl.setTextString(text);
  }

  getText(): string | null | undefined {
    return this.getEditMode() ? this.__impl.getText() : this.__text;
  }

  setText(text?: string | null): void {
    this.__text = readText(text);
    this.DoSetText(this.__text);
  }

  protected DoSetText(text?: string | null): void {
    const shown = this.DoTruncateAt(text, this.__truncateAt);
    this.__cutDue = false;
    this.__draw(shown);
    if (shown) {
      this.__process();
    }
  }

  protected DoTruncateAt(text?: string | null, length?: number | null): string | null | undefined {
    this.__truncated = !!length && !!text && text.length > length && !this.getEditMode();
    return this.__truncated ? cutText(text as string, (length as number) - ELLIPSIS.length) + ELLIPSIS : text;
  }

  getTruncateAt(): number | null | undefined {
    return this.__truncateAt;
  }

  setTruncateAt(length?: number | null): void {
    this.__truncateAt = length;
    this.DoSetText(this.getText());
  }

  /** A larger width doesn't bring back what has been cut; only `setText` does. */
  setMaxWidth(width: number): void {
    this.__maxWidth = width;
    this.__cutDue = false;
    if (this.isTruncationEnabled()) {
      this.__process();
    }
  }

  isTruncationEnabled(): boolean {
    return this.__maxWidth > 0;
  }

  /** Whether less is shown than the text holds. */
  isTruncated(): boolean {
    return this.__truncated || this.__cutDue;
  }

  isTruncationDeferred(): boolean {
    return this.__deferred;
  }

  setTruncationDeferred(deferred: boolean): void {
    this.__deferred = deferred;
  }

  truncateText(deferred: boolean): void {
    this.__deferred = deferred;
    if (!deferred) {
      this.__process();
    }
  }

  /** Cuts texts whose cut has been put off. */
  static truncateTexts(texts: HyvText[]): void {
    for (const text of texts) {
      const deferred = text.__deferred;
      text.__deferred = false;
      try {
        text.__process();
      } finally {
        text.__deferred = deferred;
      }
    }
  }

  /** Fits the text into its place, unless that is under way or the user edits it. */
  protected __process(): void {
    if (!this.__processing && !this.getEditMode()) {
      this.__processing = true;
      try {
        this.__DoProcess();
      } finally {
        this.__processing = false;
      }
    }
  }

  protected __DoProcess(): void {
    if (this.isTruncationEnabled()) {
      this.__truncateLine(this.__maxWidth);
    }
  }

  private __truncateLine(maxWidth: number): void {
    const size = this.getCachedDims();
    const isTooWide = !!size && size.w > maxWidth;
    this.__cutDue = isTooWide && this.__deferred;
    if (isTooWide && !this.__deferred) {
      this.__draw(this.__findShortened(({ w }) => w <= maxWidth) + ELLIPSIS);
      this.__truncated = true;
    }
  }

  /** The longest start that fits together with the dots. */
  private __findShortened(fits: (size: HyvRectangle) => boolean): string {
    return findFittingStart(this.getTextString(), (start) => {
      this.__draw(start + ELLIPSIS);
      return this.__fitsDrawn(fits);
    });
  }

  private __fitsDrawn(fits: (size: HyvRectangle) => boolean): boolean {
    const size = this.getCachedDims();
    return !!size && fits(size);
  }

  private __draw(text?: string | null): void {
    this.__impl.setText(text);
    this.__measured = null;
  }

  override getDimensions(target?: HyvDisplayable | null): HyvRectangle | null {
    const box = super.getDimensions(target);
    return box && this.__cutDue ? new HyvRectangle(box.x, box.y, this.__maxWidth, box.h) : box;
  }

  getCachedDims(): HyvRectangle | null {
    this.__measured ??= this.GetDimsForCaching();
    return this.__measured;
  }

  protected GetDimsForCaching(): HyvRectangle | null {
    return super.getDimensions();
  }

  /** Shortens the text to a place in the container that is to hold it; null when it doesn't fit at all. */
  truncateToSpace(container: HyvContainer, maxWidth: number, maxHeight: number): this | null {
    return this.__fitWithin(container, ({ w, h }) => w <= maxWidth && h <= maxHeight);
  }

  /** Shortens the text until the test is content with its size; null when it never is. */
  truncateToCallback<Argument>(
    container: HyvContainer,
    fits: (size: HyvRectangle, argument: Argument) => boolean,
    argument: Argument,
  ): this | null {
    return this.__fitWithin(container, (size) => fits(size, argument));
  }

  private __fitWithin(container: HyvContainer, fits: (size: HyvRectangle) => boolean): this | null {
    container.addChild(this);
    let fitted = this.__fitsDrawn(fits);
    if (!fitted) {
      const whole = this.getTextString();
      const start = this.__findShortened(fits);
      fitted = start !== '';
      this.__draw(fitted ? start + ELLIPSIS : whole);
      this.__truncated ||= fitted;
    }
    container.removeChild(this);
    return fitted ? this : null;
  }

  override setCSSStyle(style?: HyvCSSStyle | null): void {
    this.__measured = null;
    super.setCSSStyle(style);
    if (this.__text) {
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
      this.__impl.setEditMode(editing);
      this.DoSetText(text);
    }
  }

  override setFontSize(size: number | string): void {
    super.setFontSize(size);
    this.__measured = null;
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
