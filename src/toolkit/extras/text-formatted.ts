import { HyvRectangle, HyvText } from '../../toolkit';
import type { HyvContext } from '../context/context';

/** Text whose markup the peer draws; it is never cut. */
export class HyvTextFormatted extends HyvText {
  constructor(context: HyvContext, x?: number, y?: number, id?: string | null) {
    super(context, null, x, y, id, context.getImplFactory().newTextFormatted(x, y, id));
  }

  override getText(): string {
    return this.__impl.getText();
  }

  override setText(markup?: string | null): void {
    this.__measured = null;
    this.__impl.setText(markup);
  }

  protected override DoSetText(): void {}

  protected override __DoProcess(): void {}

  /** Lines that are indented don't make the text narrower. */
  protected override GetDimsForCaching(): HyvRectangle | null {
    const box = this.getDimensions();
    const x = this.getX();
    return box && box.x > x ? new HyvRectangle(x, box.y, box.w + box.x - x, box.h) : box;
  }
}
