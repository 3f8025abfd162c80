import type { HyvRectangle } from '../../../toolkit';
import { measure } from '../displayable';
import { drawMarkup, tags } from './markup';
import { HyvSvgText } from './text';

/** Text with a little markup for bold and italic words, paragraphs and lists. */
export class HyvSvgTextFormatted extends HyvSvgText {
  constructor(x?: number, y?: number, id?: string | null) {
    super('', x, y, id);
  }

  /** Adds to what is there already. */
  override setText(markup?: string | null): void {
    const root = this.getContext()
      .getImplFactory()
      .newParser()
      .parse(`<root>${markup ?? ''}</root>`);
    if (root) {
      drawMarkup(root, this.__element);
    }
  }

  override getText(): string {
    return this.getEditMode() ? this.getTextString() : (this.__element.textContent ?? '');
  }

  /** Words of several fonts are for the page to measure. */
  protected override __GetElemDimensions(): HyvRectangle | null {
    return measure(this.__element);
  }
}

Object.assign(HyvSvgTextFormatted, tags);
