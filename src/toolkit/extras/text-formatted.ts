import { HyvRectangle, HyvText } from '../../toolkit';
import type { HyvContext } from '../context/context';
import type { TextPeer } from '../context/peers';

/** Text whose markup the peer draws; it is never cut. */
export class HyvTextFormatted extends HyvText {
  constructor(
    context: HyvContext,
    x?: number,
    y?: number,
    id?: string | null,
    peer: TextPeer = context.getImplFactory().newTextFormatted(x, y, id),
  ) {
    super(context, null, x, y, id, peer);
  }

  override getText(): string {
    return this.__impl.getText();
  }

  override setText(markup?: string | null): void {
    this.__measured = null;
    this.__impl.setText(markup);
  }

  protected override DoSetText(): void {}

  /** Lines that are indented don't make the text narrower. */
  protected override GetDimsForCaching(): HyvRectangle | null {
    const box = this.getDimensions();
    const x = this.getX();
    return box && box.x > x ? new HyvRectangle(x, box.y, box.w + box.x - x, box.h) : box;
  }
}
