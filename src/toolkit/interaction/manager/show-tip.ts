/*
 * Shows and hides tips and the magnifying lens on behalf of a manager that is passed in. showTip
 * picks the text and the way to draw it, and notes the manager as owner of the context's tip,
 * which hideOwnTip checks before it hides anything. magnify sets the manager's _isMagnifyShown,
 * and while that is set the text goes to the custom tooltip manager instead of the ordinary tip.
 */
import type { HyvContext } from '../../context/context';
import type { HyvDisplayable } from '../../display/displayable';
import type { HyvPoint } from '../../geometry/values';
import type { LogicalObject } from '../logical-object';
import type { HyvEventManager } from './event-manager';

type Item = LogicalObject | null;

/** The components of a context share one tip. Each hides it only when it shows something of its own. */
const owners = new WeakMap<HyvContext, HyvEventManager>();

/** Shows an item's value, or else its name; answers whether it has any. */
export function showTip(
  manager: HyvEventManager,
  target: HyvDisplayable | null,
  item: Item,
  { x: pageX, y: pageY }: HyvPoint,
): boolean {
  const { x, y } = manager.__getStagePoint(pageX, pageY);
  // With tips switched off there is no source, so no text is found and a tip that this manager
  // showed earlier goes away.
  const source = manager.TooltipsEnabled ? item : null;
  const datatip = source?.getDatatip?.(target, x, y);
  const text = datatip || source?.getTooltip?.(target, x, y);
  if (!text) {
    hideOwnTip(manager);
    return false;
  }
  const popups = manager.CustomTooltipManager;
  popups.clearActionTooltip();
  const color = manager.GetTooltipColor(item, x, y);
  const tips = manager.getContext().getTooltipManager();
  if (manager._isMagnifyShown) {
    popups.showMagnifyDatatip(pageX, pageY, text, color);
  } else if (datatip) {
    tips.showDatatip(pageX, pageY, text, color);
  } else {
    tips.showTooltip(pageX, pageY, text, null, true, color);
  }
  // Takes the tip over from whichever component showed the last one, whose hideOwnTip then leaves
  // this one alone.
  owners.set(manager.getContext(), manager);
  manager.TooltipLaunched(text, color);
  return true;
}

/** Shows the tip of what fingers rest on. */
export function showTouchedTip(manager: HyvEventManager): void {
  const touches = manager.TouchManager;
  if (touches) {
    const { touchIds, tooltipTarget } = touches.getTooltipInfo();
    if (touchIds.length && tooltipTarget) {
      const item = manager.GetLogicalObject(tooltipTarget);
      // Several fingers share one tip, put at their average position.
      showTip(manager, null, item, touches.calcAveragePosition(touchIds));
    } else {
      hideOwnTip(manager);
    }
  }
}

export function hideOwnTip(manager: HyvEventManager): void {
  if (owners.get(manager.getContext()) === manager) {
    manager.hideTooltip();
  }
}

/**
 * Hides the tip whichever manager owns it; hideOwnTip is the one that asks.
 */
export function hideTip(manager: HyvEventManager): void {
  owners.delete(manager.getContext());
  manager.getContext().getTooltipManager().hideTooltip();
  if (manager._isMagnifyShown) {
    manager.CustomTooltipManager.hideTooltip();
  }
  manager.TooltipHidden();
}

/** Shows what a finger covers, where the component offers it. */
export function magnify(manager: HyvEventManager, page: HyvPoint, item: LogicalObject | null): void {
  const point = manager.__getStagePoint(page.x, page.y);
  if (!manager.GetMagnifyLensRegion(point, item)) {
    hideLens(manager);
    return;
  }
  const lens = manager.GetMagnifyLens();
  if (lens.isDirty()) {
    const content = manager.GetMagnifyContent(page);
    if (content) {
      lens.updateMagnifyContent(content);
    }
    // Marked as done even without content, so GetMagnifyContent isn't asked again at each move
    // until something sets the lens dirty.
    lens.setDirty(false);
  }
  lens.UpdatePosition(point.x, point.y);
  manager.CustomTooltipManager.showMagnifyLens(page.x, page.y, lens);
  manager._isMagnifyShown = true;
}

export function hideLens(manager: HyvEventManager): void {
  if (manager._isMagnifyShown) {
    manager.CustomTooltipManager.hideMagnifyLens();
    manager.CustomTooltipManager.hideTooltip();
    manager._isMagnifyShown = false;
  }
}
