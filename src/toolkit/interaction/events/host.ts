/*
 * Defines events on top of eventOf, which stores the constructor's values under the names of the
 * getters and adds those getters. The names and the tuple in an extends clause must therefore have
 * the same order: the first value answers the first getter. The setters write into the same store,
 * so later calls of a getter give the new value.
 */
import type { HyvRectangle } from '../../geometry/values';
import type { HyvClientBehavior, HyvShowPopupBehavior } from '../popups/behaviours';
import { eventOf } from './event-of';

type Text = string | null;

/** The events that a component's host reads. This one names the selected items by their ids. */
export class HyvSelectionEvent extends eventOf('selection', 'getSelection')<[ids: unknown[]]> {}

export class HyvActionEvent extends eventOf('hyvAct', 'getSubType', 'getCommandId', 'getClientId')<
  [subType: string, commandId?: unknown, clientId?: unknown]
> {
  static readonly SUBTYPE_ACTION = 'action';
  static readonly SUBTYPE_SET_ANCHOR = 'setAnchor';

  setClientId(id: unknown): void {
    // The key is the getter's name; under any other key getClientId would go on answering the old
    // value.
    this.__told.getClientId = id;
  }
}

/**
 * With the values 3 and 5, getOldValue answers 3 and getNewValue 5.
 */
export class HyvValueChangeEvent extends eventOf('valueChange', 'getOldValue', 'getNewValue')<
  [old: unknown, value: unknown]
> {}

/** The popup stands beside the launcher's bounds. */
export class HyvShowPopupEvent extends eventOf(
  'showPopup',
  'getShowPopupBehavior',
  'getLauncherBounds',
  'getLauncherId',
)<[behavior: HyvShowPopupBehavior, launcherBounds: HyvRectangle, launcherId?: Text]> {
  /**
   * Called without an id, it clears the one that was there.
   */
  setLauncherId(id?: Text): void {
    this.__told.getLauncherId = id;
  }
}

export class HyvHidePopupEvent extends eventOf('hidePopup', 'getPopupId')<[popupId?: Text]> {}

export class HyvClientBehaviorEvent extends eventOf('clientBehavior', 'getClientBehavior')<
  [behavior: HyvClientBehavior]
> {}

export class HyvContextMenuEvent extends eventOf('contextMenu', 'getNativeEvent', 'getMenuId')<
  [nativeEvent: Event | null, menuId?: Text]
> {}

export class HyvContextMenuSelectEvent extends eventOf(
  'contextMenuSelect',
  'getMenuType',
  'getClientId',
  'getDestination',
  'getTargetFrame',
)<[menuType: string, clientId?: Text, destination?: Text, targetFrame?: Text]> {}

/** The properties travel as parameters. */
export class HyvSetPropertyEvent extends eventOf('hyvSetPropertyEvent')<[]> {}
