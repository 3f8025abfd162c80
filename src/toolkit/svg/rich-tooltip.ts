import { HyvHtmlTooltipManager } from '../../toolkit';
import type { HyvContainer } from '../display/container';
import type { HyvSvgContext } from './context';
import { setAttributes } from './elements';
import { createSvgDocument } from './svg-utils';

/** What a popup shows instead of text. */
export interface DrawnPopup {
  getRootDisplayable(): HyvContainer;
  /** Lays the content out, once it is on the page and can be measured. */
  Render?(): void;
  getDisplayWidth(): number;
  getDisplayHeight(): number;
}

/** A popup's drawing belongs to its element: all managers that share the element use it. */
const drawings = new WeakMap<Element, HyvSvgContext>();

/** Shows a drawing in a popup over the page. */
export class HyvHtmlRichTooltipManager extends HyvHtmlTooltipManager {
  /** Given by the context's module, which needs the factory that makes these managers. */
  static Context: new (
    root: SVGSVGElement,
    id: string,
  ) => HyvSvgContext;

  private __shownIn?: HyvSvgContext;

  override InitContent(popup: HTMLElement): void {
    const root = createSvgDocument('HyvCustomTooltip');
    popup.replaceChildren(root);
    drawings.set(popup, new HyvHtmlRichTooltipManager.Context(root, 'tooltipStage'));
  }

  GetStoredContext(): HyvSvgContext | null {
    return drawings.get(this.getTooltipElem()) ?? null;
  }

  showRichElement(x: number, y: number, popup: DrawnPopup, useOffsets?: boolean): void {
    this.showRichElementAtPosition(x, y, popup, useOffsets);
  }

  showRichElementAtPosition(
    x: number,
    y: number,
    popup: DrawnPopup,
    useOffsets = false,
    noPointerEvents = false,
    styleClass?: string | null,
  ): void {
    const element = this.getTooltipElem();
    HyvHtmlTooltipManager.PrepElement(element, styleClass);
    const context = drawings.get(element);
    if (context) {
      const stage = context.getStage();
      stage.removeChildren();
      stage.addChild(popup.getRootDisplayable());
      popup.Render?.();
      const size = { width: popup.getDisplayWidth(), height: popup.getDisplayHeight() };
      setAttributes(context.__getRoot(), size);
      this.__shownIn = context;
      this.PostElement(element, x, y, noPointerEvents, useOffsets);
    }
  }

  /** Makes no popup where there is none. */
  override hideTooltip(): void {
    super.hideTooltip();
    this.__shownIn?.getStage().removeChildren();
  }
}
