import type { HyvRectangle } from '../../geometry/values';
import type { HyvClientBehavior, HyvShowPopupBehavior } from '../popups/behaviours';
import { HyvBaseComponentEvent } from './component-event';

/** The events that a component's host reads. */
export class HyvSelectionEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'selection';

  /** @param selection the ids of the selected items */
  constructor(private readonly selection: unknown[]) {
    super(HyvSelectionEvent.TYPE);
  }

  getSelection(): unknown[] {
    return this.selection;
  }
}

export class HyvActionEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'hyvAct';
  static readonly SUBTYPE_ACTION = 'action';
  static readonly SUBTYPE_SET_ANCHOR = 'setAnchor';

  constructor(
    private readonly subType: string,
    private readonly commandId?: unknown,
    private clientId?: unknown,
  ) {
    super(HyvActionEvent.TYPE);
  }

  getSubType(): string {
    return this.subType;
  }

  getCommandId(): unknown {
    return this.commandId;
  }

  getClientId(): unknown {
    return this.clientId;
  }

  setClientId(id: unknown): void {
    this.clientId = id;
  }
}

export class HyvValueChangeEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'valueChange';

  constructor(
    private readonly oldValue: unknown,
    private readonly newValue: unknown,
  ) {
    super(HyvValueChangeEvent.TYPE);
  }

  getOldValue(): unknown {
    return this.oldValue;
  }

  getNewValue(): unknown {
    return this.newValue;
  }
}

export class HyvShowPopupEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'showPopup';

  constructor(
    private readonly behavior: HyvShowPopupBehavior,
    private readonly launcherBounds: HyvRectangle,
    private launcherId?: string | null,
  ) {
    super(HyvShowPopupEvent.TYPE);
  }

  getShowPopupBehavior(): HyvShowPopupBehavior {
    return this.behavior;
  }

  /** What the popup stands beside. */
  getLauncherBounds(): HyvRectangle {
    return this.launcherBounds;
  }

  getLauncherId(): string | null | undefined {
    return this.launcherId;
  }

  setLauncherId(id?: string | null): void {
    this.launcherId = id;
  }
}

export class HyvHidePopupEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'hidePopup';

  constructor(private readonly popupId?: string | null) {
    super(HyvHidePopupEvent.TYPE);
  }

  getPopupId(): string | null | undefined {
    return this.popupId;
  }
}

export class HyvClientBehaviorEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'clientBehavior';

  constructor(private readonly behavior: HyvClientBehavior) {
    super(HyvClientBehaviorEvent.TYPE);
  }

  getClientBehavior(): HyvClientBehavior {
    return this.behavior;
  }
}

export class HyvContextMenuEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'contextMenu';

  constructor(
    private readonly nativeEvent: Event | null,
    private readonly menuId?: string | null,
  ) {
    super(HyvContextMenuEvent.TYPE);
  }

  getNativeEvent(): Event | null {
    return this.nativeEvent;
  }

  getMenuId(): string | null | undefined {
    return this.menuId;
  }
}

export class HyvContextMenuSelectEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'contextMenuSelect';

  constructor(
    private readonly menuType: string,
    private readonly clientId?: string | null,
    private readonly destination?: string | null,
    private readonly targetFrame?: string | null,
  ) {
    super(HyvContextMenuSelectEvent.TYPE);
  }

  getMenuType(): string {
    return this.menuType;
  }

  getClientId(): string | null | undefined {
    return this.clientId;
  }

  getDestination(): string | null | undefined {
    return this.destination;
  }

  getTargetFrame(): string | null | undefined {
    return this.targetFrame;
  }
}

/** The properties travel as parameters. */
export class HyvSetPropertyEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'hyvSetPropertyEvent';

  constructor() {
    super(HyvSetPropertyEvent.TYPE);
  }
}
