import type { HyvDisplayable } from '../../display/displayable';
import type { HyvKeyboardEvent } from '../../events/keyboard-event';
import type { HyvPoint } from '../../geometry/values';
import { isLocaleR2L } from '../../styles/reading-direction';
import { getPagePoint, type MouseInput } from '../input';
import type { LogicalObject } from '../logical-object';
import { HyvContextMenuHandler } from '../popups/context-menu';
import { HyvCustomTooltip } from '../popups/popup-drawing';
import { type ChosenItem, HyvContextMenuTooltipItem } from '../popups/popup-items';
import { HyvSelectionHandler } from '../selection';
import type { HyvEventManager } from './event-manager';

type Item = LogicalObject | null;

export const CLEAR_SELECTION = 'clearSelectionActionType';

/** Opens the drawn popup when something has been put into it. */
export function openPopup(manager: HyvEventManager, target: HyvDisplayable | null, place: HyvPoint): boolean {
  const popups = manager.CustomTooltipManager;
  const isFilled = popups.displayActionPopup();
  if (isFilled) {
    manager.SetupTouchTooltip(target);
    manager.UpdateActionPopupShownFeedback(target);
    popups.startActionPopupAtPosition(place.x, place.y, target);
  } else {
    manager.UpdateActionPopupHiddenFeedback(target);
  }
  return isFilled;
}

/** Puts the entries into the popup that the mouse would find in the item's menu. */
export function offerMenu(
  manager: HyvEventManager,
  handler: Partial<HyvContextMenuHandler>,
  item: Item,
): boolean {
  const { TYPE_BODY_CONTEXT_MENU } = HyvContextMenuHandler;
  const isSelected = !!item?.isSelected?.();
  const isBackground = !isSelected && !item?.isSelectable?.();
  const type = isBackground ? TYPE_BODY_CONTEXT_MENU : manager.GetContextMenuType(item);
  if (!isSelected && type !== TYPE_BODY_CONTEXT_MENU) {
    return false;
  }
  const entries = handler.getMenuItems?.(type, item?.getContextMenuId?.()) ?? [];
  const popup = manager.CustomTooltipManager.getActionTooltip();
  const choose = (chosen: ChosenItem) => manager.ContextMenuItemListener(chosen);
  entries.forEach((entry, i) => {
    popup.setTooltipBorderColor(HyvCustomTooltip.DEFAULT_BORDER_COLOR);
    popup.addMenuItem(
      new HyvContextMenuTooltipItem(manager.getContext(), `item${i}`, choose, manager, entry),
    );
  });
  return entries.length > 0;
}

/** A tap beside all items clears the selection, or offers to when it would take several from the user. */
export function clearByTouch(manager: HyvEventManager, item: Item): void {
  const selection = manager.getSelectionHandler(item);
  const isMultiple = selection?.getType?.() === HyvSelectionHandler.TYPE_MULTIPLE;
  if (isMultiple && (selection.getSelectedCount?.() ?? 0) > 1 && manager.isClearMenuAllowed()) {
    manager.addClearAllActionItem();
  } else if (selection) {
    manager.ProcessSelectionEventHelper(null, false);
  }
}

export function offerToClear(manager: HyvEventManager): void {
  const clear = ({ targetObj }: ChosenItem) => {
    const item = manager.GetLogicalObject(targetObj);
    if (manager.getSelectionHandler(item)?.processClick?.(null, false)) {
      manager.fireSelectionEvent(item);
    }
  };
  manager.addActionTooltipMenuItem(CLEAR_SELECTION, manager.GetClearSelectionText(), clear, manager);
  manager.CustomTooltipManager.getActionTooltip().setTooltipBorderColor(
    HyvCustomTooltip.DEFAULT_BORDER_COLOR,
  );
}

/** The drawn popup takes the place of the browser's menu; the host's menu comes in any case. */
export function openMenu(manager: HyvEventManager, event: MouseInput, item: Item): void {
  manager.OnContextMenuInternal(event);
  if (openPopup(manager, manager.GetCurrentTargetForEvent(event), getPagePoint(event))) {
    event.preventDefault();
  }
  manager.ProcessSelectionEventHelper(item, event.ctrlKey);
  const handler = manager.ContextMenuHandler;
  if (handler) {
    const type = manager.GetContextMenuType(item);
    const menuId = item?.getContextMenuId?.();
    handler.prepareMenuItems?.(event, type, menuId);
    const menu = handler.show?.(event, type, menuId);
    if (menu) {
      manager.getContext().getTooltipManager().hideTooltip();
      manager.FireEvent(menu);
    }
  }
}

/** Opens the menu of the item that has the focus, at its upper corner. */
export function openMenuByKey(manager: HyvEventManager, event: HyvKeyboardEvent, item: LogicalObject): void {
  const box = item.getKeyboardBoundingBox?.();
  const corner = box && { x: isLocaleR2L() ? box.x : box.x + box.w, y: box.y };
  const { x, y } = item.getContextMenuLocation?.() ?? corner ?? { x: 0, y: 0 };
  const stage = manager.getContext().getStage();
  const click = manager.GenerateMouseEventFromKeyboardEvent(event, stage, x, y);
  if (click) {
    click.ctrlKey = false;
    openMenu(manager, click, item);
  }
}
