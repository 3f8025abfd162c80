import { HyvAgent } from '../../agent/agent';
import type { HyvContext } from '../../context/context';
import type { RichTooltipManager } from '../../context/impl-factory';
import type { HyvDisplayable } from '../../display/displayable';
import { type Listener, Listeners } from '../../events/listeners';
import type * as extras from '../../extras';
import { HyvObj } from '../../object-model';
import { formatTextString } from '../../text/text-utils';
import { HyvActionTooltipEvent } from '../events/internal';
import { HyvCustomTooltip } from './popup-drawing';
import { HyvCustomTooltipEventHandler } from './popup-events';

const ACTION_POPUP_CLASS = 'VntHYVContextMenuPopup';
/** Where a tip touches the lens: this far above the level through its middle. */
const RIM_ANGLE = Math.PI / 8;

/**
 * Shows what a component draws over the page: its action popup, and the magnifier with its tip. Nothing is made before it
 * is shown, since the popup has an event manager and that one a popup manager again.
 */
export class HyvCustomTooltipManager extends HyvObj {
  static readonly ACTION_POPUP_CLASS = ACTION_POPUP_CLASS;

  private readonly __listeners = new Listeners<HyvActionTooltipEvent>();
  private __popup?: HyvCustomTooltip;
  private __richManager?: RichTooltipManager;
  private __lensManager?: RichTooltipManager;
  private __lens?: extras.HyvMagnifyLens;
  private __openFor: HyvDisplayable | null = null;
  private __opening = new AbortController();

  constructor(
    private readonly __context: HyvContext,
    private readonly __id: string,
  ) {
    super();
  }

  addTooltipEventListener(type: string, listener: Listener<HyvActionTooltipEvent>, receiver?: unknown): void {
    this.__listeners.add(type, listener, receiver);
  }

  removeTooltipEventListener(
    type: string,
    listener: Listener<HyvActionTooltipEvent>,
    receiver?: unknown,
  ): void {
    this.__listeners.remove(type, listener, receiver);
  }

  FireListener(event: HyvActionTooltipEvent): void {
    this.__listeners.fire(event.getType(), event);
  }

  getActionTooltip(): HyvCustomTooltip {
    this.__popup ??= new HyvCustomTooltip(this.__context, `${this.__id}ActionPopup`);
    return this.__popup;
  }

  clearActionTooltip(): void {
    this.__popup?.clearContent();
  }

  GetRichTooltipManager(): RichTooltipManager {
    if (!this.__richManager) {
      this.__richManager = this.__context.getImplFactory().newRichTooltipManager(`${this.__id}Tooltip`);
      this.initActionTooltip();
      this.__context.__onRelease(() => {
        this.closeActionTooltip();
        this.__richManager?.__remove();
        this.__lensManager?.__remove();
      });
    }
    return this.__richManager;
  }

  /** The popup is drawn apart from the component, so that it needs an event manager of its own. */
  initActionTooltip(): void {
    const drawing = this.__richManager?.GetStoredContext();
    if (drawing) {
      new HyvCustomTooltipEventHandler(drawing, this).addListeners(this.getActionTooltip());
    }
  }

  showDatatip(pageX: number, pageY: number, text: string, borderColor?: string | null): void {
    this.showTextAtPosition(pageX, pageY, text, borderColor, true);
  }

  showTextAtPosition(
    pageX: number,
    pageY: number,
    text: string,
    borderColor?: string | null,
    useOffsets?: boolean,
  ): void {
    const popup = this.getActionTooltip();
    popup.setTooltipText(formatTextString(text));
    if (borderColor) {
      popup.setTooltipBorderColor(borderColor);
    }
    this.GetRichTooltipManager().showRichElement(pageX, pageY, popup, useOffsets);
  }

  /** Shows a tip beside the lens, on its left where the window ends on the right. */
  showMagnifyDatatip(_pageX: number, _pageY: number, text: string, borderColor?: string | null): void {
    const popup = this.getActionTooltip();
    const lens = this.GetMagnifyLensManager().getTooltipBox();
    const radius = lens.w / 2;
    const dx = radius - radius * Math.cos(RIM_ANGLE);
    const dy = radius - radius * Math.sin(RIM_ANGLE);
    popup.setIncludePointer(true);
    popup.__setPointerLocation(-12 - dx, 30 + dy);
    this.showTextAtPosition(lens.x + lens.w - dx, lens.y - 30, text, borderColor);
    if (this.GetRichTooltipManager().__isRightAdjusted()) {
      const { w } = this.GetRichTooltipManager().getTooltipBox();
      popup.__setPointerLocation(w, 30 + dy);
      this.showTextAtPosition(lens.x - w + dx, lens.y - 30, text, borderColor);
    }
    popup.setIncludePointer(false);
  }

  /** Whether there is something to choose. */
  displayActionPopup(): boolean {
    return !!this.__popup?.hasMenuItems();
  }

  startActionPopupAtPosition(pageX: number, pageY: number, target: HyvDisplayable | null): void {
    const manager = this.GetRichTooltipManager();
    const popup = this.getActionTooltip();
    manager.showRichElementAtPosition(pageX, pageY, popup, true, false, ACTION_POPUP_CLASS);
    this.FireListener(new HyvActionTooltipEvent(HyvActionTooltipEvent.TOOLTIP_STARTED_TYPE, target));
    this.__openFor = target;
    this.__awaitPressOutside();
  }

  /** Whoever does anything else on the page leaves the popup. */
  private __awaitPressOutside(): void {
    this.__opening.abort();
    this.__opening = new AbortController();
    const { signal } = this.__opening;
    const popup = this.GetRichTooltipManager().getTooltipElem();
    const leave = ({ target }: Event) => {
      // The component's own press closes the popup by itself first, and does nothing else.
      if (!(target instanceof Node && popup.contains(target))) {
        setTimeout(() => signal.aborted || this.closeActionTooltip());
      }
    };
    const press = HyvAgent.getAgent().isTouchDevice() ? 'touchstart' : 'mousedown';
    for (const type of [press, 'scroll', 'resize']) {
      window.addEventListener(type, leave, { capture: true, signal });
    }
  }

  /** What the popup is open for. */
  __getActionTarget(): HyvDisplayable | null {
    return this.__openFor;
  }

  closeActionTooltip(): void {
    this.__opening.abort();
    const target = this.__openFor;
    this.__openFor = null;
    this.FireListener(new HyvActionTooltipEvent(HyvActionTooltipEvent.TOOLTIP_CLOSED_TYPE, target));
    this.hideTooltip();
  }

  hideTooltip(): void {
    this.clearActionTooltip();
    this.__richManager?.hideTooltip();
  }

  GetMagnifyLensManager(): RichTooltipManager {
    this.__lensManager ??= this.__context.getImplFactory().newRichTooltipManager(`${this.__id}MagLens`);
    return this.__lensManager;
  }

  getMagnifyLens(): extras.HyvMagnifyLens {
    // Its script loads with the first lens.
    const { HyvMagnifyLens } = HyvObj.owner as typeof extras;
    this.__lens ??= new HyvMagnifyLens(this.__context);
    return this.__lens;
  }

  /** Right above the finger. */
  showMagnifyLens(pageX: number, pageY: number, lens: extras.HyvMagnifyLens): void {
    const size = lens.getSize();
    this.GetMagnifyLensManager().showRichElementAtPosition(pageX - size / 2, pageY - size, lens, false, true);
  }

  hideMagnifyLens(): void {
    this.__lensManager?.hideTooltip();
  }
}
