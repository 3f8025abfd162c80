import { getUnmeasuredZoom, HyvAgent } from '../agent/agent';
import { HyvRectangle } from '../geometry/values';
import { flipIntoView, offsetFromFinger, offsetFromPointer, pushIntoView } from './place-tip';
import { HyvTooltipManager } from './tooltip-manager';

interface PendingTip {
  x: number;
  y: number;
  text: string;
}

/** Shows text, or another content, in an element over the page. Managers with the same id share the element. */
export class HyvHtmlTooltipManager extends HyvTooltipManager {
  static readonly _TOOLTIP_DIV_ID = '_hyvTooltip';
  static readonly SHOW_DELAY = 500;
  static readonly BORDER_COLOR = '#9ba2b0';
  static readonly TOOLTIP_POPUP_CLASS = 'VntHYVTooltipPopup';
  static readonly DATATIP_POPUP_CLASS = 'VntHYVDatatipPopup';
  static readonly UNSTYLED_POPUP_CLASS = 'VntHYVUnstyledPopup';

  private readonly __id: string;
  private __pending?: PendingTip;
  private __timer?: number;
  /** Once the user has waited for a tip, the next ones come at once. */
  private __hasWaited = false;
  private __showsValue = false;
  private __rightAdjusted = false;

  constructor(id: string = HyvHtmlTooltipManager._TOOLTIP_DIV_ID) {
    super();
    this.__id = id;
    this.getTooltipElem();
  }

  /** For what a new element is to hold. */
  InitContent(_element: HTMLElement): void {}

  getTooltipElem(): HTMLElement {
    const present = document.getElementById(this.__id);
    if (present) {
      return present;
    }
    const element = document.createElement('div');
    element.id = this.__id;
    // Also before it has a class, and on a page without style sheets for tips.
    element.style.cssText = 'position: absolute; visibility: hidden';
    document.body.append(element);
    this.InitContent(element);
    return element;
  }

  getTooltipBox(): HyvRectangle {
    return HyvHtmlTooltipManager.getContentBox(this.getTooltipElem());
  }

  static getContentBox({ style, offsetWidth, offsetHeight }: HTMLElement): HyvRectangle {
    const [left, top] = [style.left, style.top].map((text) => Number.parseInt(text, 10));
    return new HyvRectangle(left, top, offsetWidth, offsetHeight);
  }

  /** Whether the window's right edge has pushed the tip away from the finger. */
  __isRightAdjusted(): boolean {
    return this.__rightAdjusted;
  }

  /** Explains something, with a mouse only after it has rested there for a moment. */
  override showTooltip(
    pageX: number,
    pageY: number,
    text?: string | null,
    _shape?: unknown,
    tracksMouse?: boolean,
    borderColor?: string | null,
  ): void {
    if (!text) {
      return;
    }
    this.__pending = { x: pageX, y: pageY, text };
    if (this.__timer !== undefined) {
      return;
    }
    this.getTooltipElem().style.borderColor = borderColor || HyvHtmlTooltipManager.BORDER_COLOR;
    if (HyvAgent.getAgent().isTouchDevice() || (this.__hasWaited && tracksMouse)) {
      this.__showPending();
    } else {
      this.__timer = window.setTimeout(() => this.handleShowTimer(), HyvHtmlTooltipManager.SHOW_DELAY);
    }
  }

  handleShowTimer(): void {
    this.__timer = undefined;
    this.__hasWaited = true;
    this.__showPending();
  }

  private __showPending(): void {
    if (this.__pending) {
      const { x, y, text } = this.__pending;
      this.__showsValue = false;
      this.showTextAtPosition(x, y, text, null, true, HyvHtmlTooltipManager.TOOLTIP_POPUP_CLASS);
    }
  }

  /** Tells a value, at once. */
  override showDatatip(pageX: number, pageY: number, text: string, borderColor?: string | null): void {
    this.__showsValue = true;
    const styleClass = HyvHtmlTooltipManager.DATATIP_POPUP_CLASS;
    this.showTextAtPosition(pageX, pageY, text, borderColor, true, styleClass);
  }

  showTextAtPosition(
    pageX: number,
    pageY: number,
    text: string,
    borderColor?: string | null,
    useOffsets?: boolean,
    styleClass?: string | null,
  ): void {
    const content = document.createElement('span');
    content.style.whiteSpace = 'pre-line';
    content.textContent = String(text).replace(/<br>/g, '\n');
    if (borderColor) {
      this.getTooltipElem().style.borderColor = borderColor;
    }
    this.showElementAtPosition(pageX, pageY, content, useOffsets, true, styleClass);
  }

  showElementAtPosition(
    pageX: number,
    pageY: number,
    content: Element,
    useOffsets?: boolean,
    noPointerEvents?: boolean,
    styleClass?: string | null,
  ): void {
    const element = this.getTooltipElem();
    HyvHtmlTooltipManager.PrepElement(element, styleClass);
    element.replaceChildren(content);
    this.PostElement(element, pageX, pageY, noPointerEvents, useOffsets);
  }

  static PrepElement(element: HTMLElement, styleClass?: string | null): void {
    element.className = styleClass || HyvHtmlTooltipManager.UNSTYLED_POPUP_CLASS;
  }

  /** Places what the element holds now, and shows it. */
  PostElement(
    element: HTMLElement,
    pageX: number,
    pageY: number,
    noPointerEvents?: boolean,
    useOffsets?: boolean,
  ): void {
    // Near an edge, where it may have stood before, an element gets narrower than it need be.
    Object.assign(element.style, { left: '0px', top: '0px', width: '', height: '' });
    element.style.pointerEvents = noPointerEvents ? 'none' : 'auto';
    element.style.direction = HyvAgent.getAgent().isRightToLeft() ? 'rtl' : 'ltr';
    const offset = useOffsets ? this.getOffsets(element) : { x: 0, y: 0 };
    this.positionTip(element, pageX + offset.x, pageY + offset.y, pageX, pageY);
    element.style.visibility = 'visible';
  }

  getOffsets(element: HTMLElement): { x: number; y: number } {
    const size = measure(element);
    const agent = HyvAgent.getAgent();
    return agent.isTouchDevice()
      ? offsetFromFinger(size)
      : offsetFromPointer(size, this.__showsValue, agent.isRightToLeft());
  }

  positionTip(element: HTMLElement, x: number, y: number, anchorX: number, anchorY: number): void {
    const size = measure(element);
    const { clientWidth: width, clientHeight: height } = document.documentElement;
    const view = { x: window.scrollX, y: window.scrollY, width, height };
    const isTouch = HyvAgent.getAgent().isTouchDevice();
    const place = isTouch
      ? pushIntoView({ x, y }, size, view)
      : flipIntoView({ x, y }, size, view, { x: anchorX, y: anchorY });
    this.__rightAdjusted = isTouch && place.x < x;
    Object.assign(element.style, { left: `${place.x}px`, top: `${place.y}px`, margin: '0' });
    // The page's body may be positioned, scrolled or zoomed, and takes the element along.
    const found = HyvAgent.getAgent().getElementPosition(element);
    const zoom = element.currentCSSZoom ?? getUnmeasuredZoom(element);
    element.style.margin = `${(place.y - found.y) / zoom}px 0 0 ${(place.x - found.x) / zoom}px`;
  }

  /** Makes no element where there is none. */
  override hideTooltip(): void {
    this.clearTooltip();
    this.__hasWaited = false;
    const style = document.getElementById(this.__id)?.style;
    if (style) {
      const corner = { left: '0px', top: '0px', margin: '0', width: '0px', height: '0px' };
      // From right to left its words would reach out of the page, which could then be pushed aside.
      Object.assign(style, corner, { visibility: 'hidden', direction: 'ltr' });
    }
  }

  /** Forgets a tip that is still to come. */
  clearTooltip(): void {
    window.clearTimeout(this.__timer);
    this.__timer = undefined;
    this.__pending = undefined;
  }

  /** Takes the element out of the page. */
  __remove(): void {
    this.hideTooltip();
    document.getElementById(this.__id)?.remove();
  }
}

/** As large as the page shows it. */
function measure(element: HTMLElement): { width: number; height: number } {
  const { width, height } = element.getBoundingClientRect();
  const zoom = getUnmeasuredZoom(element);
  return { width: width * zoom, height: height * zoom };
}
