import type { HyvContext } from '../context/context';
import type { TextAreaPeer } from '../context/peers';
import { HyvCanvasText } from './text';

/** Lines below each other, which stand at the area's place as a single one does. */
export class HyvCanvasTextArea extends HyvCanvasText implements TextAreaPeer {
  private __leading = 0;

  constructor(context: HyvContext, x?: number, y?: number, id?: string | null) {
    super(context, '', x, y, id);
  }

  /** The display list gives the whole text first and, where it is wrapped, its lines after that. */
  override setText(text?: string | string[] | null): void {
    if (Array.isArray(text)) {
      this.__lines = text;
    } else {
      this.setTextString(text);
    }
  }

  getLeading(): number {
    return this.__leading;
  }

  setLeading(leading: number): void {
    this.__leading = leading;
  }
}
