/*
 * Gathers what can be done with an item into the action popup of the custom tooltip manager, opens
 * that popup, and lets the selection or the host act on what is chosen. Entries go in first,
 * through selectByTouch, ProcessTouchContextMenu or a subclass, and offerActionPopup then opens
 * the popup if there is something to show. Closing it leaves flags behind that bear on the next
 * tap. A mouse takes the way through openContextMenu, which offers the popup, selects the item and
 * then brings up the host's menu.
 */
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvPoint } from '../../geometry/values';
import type { HyvFill } from '../../paint/fill';
import type { HyvFont } from '../../paint/font';
import type { HyvActionTooltipEvent, HyvComponentTouchEvent } from '../events/internal';
import type { MouseInput } from '../input';
import type { LogicalObject } from '../logical-object';
import { HyvContextMenuHandler } from '../popups/context-menu';
import { HyvCustomTooltip } from '../popups/popup-drawing';
import { type ChosenItem, HyvContextMenuTooltipItem, HyvCustomTooltipItem } from '../popups/popup-items';
import { HyvSelectionHandler } from '../selection';
import { TipManager } from './tips';

type Item = LogicalObject | null;
type Target = HyvDisplayable | null;

const CLEAR_SELECTION_ACTION_TYPE = 'clearSelectionActionType';

/** Offers what can be done with an item: in the host's menu, or in the popup that the component draws. */
export abstract class PopupManager extends TipManager {
  static readonly CLEAR_SELECTION_ACTION_TYPE = CLEAR_SELECTION_ACTION_TYPE;

  protected ContextMenuHandler: HyvContextMenuHandler | null = null;
  private inActionPopup = false;
  /** The tap that has closed the popup does nothing else. */
  protected popupJustClosed = false;
  /** The user has just left "Clear Selection" alone, so the next tap beside all items doesn't offer it again. */
  protected clearJustOffered = false;

  setContextMenuHandler(handler?: HyvContextMenuHandler | null): void {
    this.ContextMenuHandler = handler ?? null;
  }

  setCustomTooltipStyle(fill?: HyvFill | null, font?: HyvFont | null): void {
    const popup = this.CustomTooltipManager.getActionTooltip();
    if (fill) {
      popup.setTooltipFill(fill);
    }
    if (font) {
      popup.setFont(font);
      popup.setMenuFontSize(font.size);
    }
  }

  isInActionPopup(): boolean {
    return this.inActionPopup;
  }

  OnActionTooltipStarted(_event?: HyvActionTooltipEvent): void {
    this.inActionPopup = true;
  }

  /**
   * Goes by the entries that the popup still holds, so it has to run before they are taken out.
   * The flags are set before the feedback hook, which can therefore read them.
   */
  OnActionTooltipClosed(event: HyvActionTooltipEvent): void {
    this.popupJustClosed = true;
    this.inActionPopup = false;
    if (this.CustomTooltipManager.getActionTooltip().containsMenuId(CLEAR_SELECTION_ACTION_TYPE)) {
      this.clearJustOffered = true;
    }
    this.UpdateActionTooltipClosedFeedback(event.targetObj);
  }

  /**
   * These hooks do nothing by themselves. In this class offerActionPopup calls the one for shown
   * or hidden, and OnActionTooltipClosed the one for closed.
   */
  UpdateActionPopupShownFeedback(_target: Target): void {}
  UpdateActionPopupHiddenFeedback(_target: Target): void {}
  UpdateActionTooltipClosedFeedback(_target: Target): void {}
  UpdateActionTooltipLaunchedFeedback(_target: Target, _pagePoint: HyvPoint): void {}

  SetupTouchTooltip(target: Target): void {
    const popup = this.CustomTooltipManager.getActionTooltip();
    // A colour that is already set stays, so the default border that menu entries bring isn't
    // replaced by the colour of the item.
    if (!popup.getTooltipBorderColor()) {
      popup.setTooltipBorderColor(this.GetTooltipColor(this.GetLogicalObject(target)));
    }
  }

  /** Opens the popup when something has been put into it. */
  protected offerActionPopup(target: Target, pageX: number, pageY: number): boolean {
    if (!this.CustomTooltipManager.displayActionPopup()) {
      this.UpdateActionPopupHiddenFeedback(target);
      return false;
    }
    this.SetupTouchTooltip(target);
    this.UpdateActionPopupShownFeedback(target);
    this.CustomTooltipManager.startActionPopupAtPosition(pageX, pageY, target);
    return true;
  }

  addActionTooltipMenuItem(
    id: string,
    text: string,
    listener: (chosen: ChosenItem) => void,
    receiver: unknown,
  ): void {
    const item = new HyvCustomTooltipItem(this._context, id, text, listener, receiver);
    this.CustomTooltipManager.getActionTooltip().addMenuItem(item);
  }

  addClearAllActionItem(): void {
    const text = this.GetClearSelectionText();
    // The method goes in unbound, so the manager goes along as its receiver.
    this.addActionTooltipMenuItem(CLEAR_SELECTION_ACTION_TYPE, text, this.clearSelection, this);
    this.CustomTooltipManager.getActionTooltip().setTooltipBorderColor(HyvCustomTooltip.DEFAULT_BORDER_COLOR);
  }

  GetClearSelectionText(): string {
    return 'Clear Selection';
  }

  isClearMenuAllowed(): boolean {
    return true;
  }

  private clearSelection({ targetObj }: ChosenItem): void {
    const item = this.GetLogicalObject(targetObj);
    // Clicks on no item, without adding to the selection; the host hears of it only if the handler
    // answers true.
    if (this.getSelectionHandler(item)?.processClick(null, false)) {
      this.fireSelectionEvent(item);
    }
  }

  /** A finger adds or takes away one item. Beside all items it clears the selection, or offers to. */
  protected selectByTouch(item: Item, mayClear: boolean): void {
    // The flag is read before it is reset, so it holds back one tap only. With three items
    // selected, a tap beside them offers the entry; once that popup has closed, the next tap that
    // gets here does nothing, and the one after offers it again.
    const clears = mayClear && !this.clearJustOffered;
    this.clearJustOffered = false;
    const handler = this.getSelectionHandler(item);
    if (item?.isSelectable?.()) {
      this.ProcessSelectionEventHelper(item, true);
    } else if (handler && clears) {
      const isMultiple = handler.getType() === HyvSelectionHandler.TYPE_MULTIPLE;
      // From two selected items on, the user is asked first; a single one is cleared at once.
      if (isMultiple && handler.getSelectedCount() > 1 && this.isClearMenuAllowed()) {
        this.addClearAllActionItem();
      } else {
        this.ProcessSelectionEventHelper(null, false);
      }
    }
  }

  /**
   * No selection handler counts as nothing selected: 0 gives the body menu, 1 the item menu, 2 or
   * more the menu for several.
   */
  GetContextMenuType(item: Item): string {
    const count = this.getSelectionHandler(item)?.getSelectedCount() ?? 0;
    if (count > 1) {
      return HyvContextMenuHandler.TYPE_MULTI_SELECT_CONTEXT_MENU;
    }
    return count ? HyvContextMenuHandler.TYPE_CONTEXT_MENU : HyvContextMenuHandler.TYPE_BODY_CONTEXT_MENU;
  }

  /** Fills the popup with the entries of the menu that the mouse would open. */
  ProcessTouchContextMenu(_event: HyvComponentTouchEvent, item: Item): boolean {
    const { TYPE_BODY_CONTEXT_MENU } = HyvContextMenuHandler;
    const isSelected = !!item?.isSelected?.();
    const isBackground = !isSelected && !item?.isSelectable?.();
    const type = isBackground ? TYPE_BODY_CONTEXT_MENU : this.GetContextMenuType(item);
    // An item that can be selected but isn't gets entries only while nothing is selected. With a
    // selected and a finger on b, the type is that of one item, b isn't selected, and no entries
    // are added.
    if (!this.ContextMenuHandler || (!isSelected && type !== TYPE_BODY_CONTEXT_MENU)) {
      return false;
    }
    const entries = this.ContextMenuHandler.getMenuItems(type, item?.getContextMenuId?.()) ?? [];
    const popup = this.CustomTooltipManager.getActionTooltip();
    const choose = (chosen: ChosenItem) => this.ContextMenuItemListener(chosen);
    entries.forEach((entry, i) => {
      // Set in the loop so that the border changes only when there is an entry.
      popup.setTooltipBorderColor(HyvCustomTooltip.DEFAULT_BORDER_COLOR);
      popup.addMenuItem(new HyvContextMenuTooltipItem(this._context, `item${i}`, choose, this, entry));
    });
    return entries.length > 0;
  }

  ContextMenuItemListener({ menuItem }: ChosenItem): void {
    if (menuItem) {
      this.tellHost(menuItem.getEvent());
    }
  }

  OnContextMenuInternal(_event: MouseInput): void {}

  /** The drawn popup takes the place of the browser's menu; the host's menu comes in any case. */
  protected openContextMenu(event: MouseInput, item: Item): void {
    // The hook comes first because a subclass can put entries into the popup here, before
    // offerActionPopup asks whether there are any.
    this.OnContextMenuInternal(event);
    if (this.offerActionPopup(this.GetCurrentTargetForEvent(event), event.pageX, event.pageY)) {
      event.preventDefault();
    }
    // Selecting comes before the menu type is worked out: with nothing selected yet, a right click
    // on an item can raise the count from 0 to 1, which gives the item menu and not the body menu.
    this.ProcessSelectionEventHelper(item, event.ctrlKey);
    if (this.ContextMenuHandler) {
      const type = this.GetContextMenuType(item);
      const menuId = item?.getContextMenuId?.();
      this.ContextMenuHandler.prepareMenuItems(event, type, menuId);
      const menu = this.ContextMenuHandler.show(event, type, menuId);
      if (menu) {
        this._context.getTooltipManager().hideTooltip();
        this.tellHost(menu);
      }
    }
  }
}
