import { HyvBaseComponentEvent } from '../../toolkit';

/** What happens to single items and rows; outside functions send and read most of these. */
export class HyvDrillReplaceEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'drillReplace';

  constructor(private readonly id: unknown) {
    super(HyvDrillReplaceEvent.TYPE);
  }

  getId(): unknown {
    return this.id;
  }
}

export class HyvBreadcrumbsDrillEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'breadcrumbsDrill';

  constructor(private readonly id: unknown) {
    super(HyvBreadcrumbsDrillEvent.TYPE);
  }

  getId(): unknown {
    return this.id;
  }
}

export class HyvIsolateEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'isolate';

  constructor(private readonly isolatedRows: unknown) {
    super(HyvIsolateEvent.TYPE);
  }

  getIsolatedRows(): unknown {
    return this.isolatedRows;
  }
}

export class HyvListItemEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'listItemShowHide';
  static readonly SHOW = 'show';
  static readonly HIDE = 'hide';

  constructor(
    private readonly listItemId: unknown,
    private readonly attributeGroupId: unknown,
    private readonly showHide: 'show' | 'hide',
    private readonly nativeEvent?: Event | null,
  ) {
    super(HyvListItemEvent.TYPE);
  }

  getListItemId(): unknown {
    return this.listItemId;
  }

  getAttributeGroupId(): unknown {
    return this.attributeGroupId;
  }

  getShowHide(): 'show' | 'hide' {
    return this.showHide;
  }

  getNativeEvent(): Event | null | undefined {
    return this.nativeEvent;
  }
}

export class HyvLegendItemRollOverEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'legendItemRollOver';
  static readonly MOUSEOVER = 'mouseover';
  static readonly MOUSEOUT = 'mouseout';

  constructor(
    private readonly listItemId: unknown,
    private readonly attributeGroupId: unknown,
    private readonly hideAttributes: unknown,
    private readonly mouseState: 'mouseover' | 'mouseout',
    private readonly nativeEvent?: Event | null,
  ) {
    super(HyvLegendItemRollOverEvent.TYPE);
  }

  getListItemId(): unknown {
    return this.listItemId;
  }

  getAttributeGroupId(): unknown {
    return this.attributeGroupId;
  }

  getHideAttributes(): unknown {
    return this.hideAttributes;
  }

  getMouseState(): 'mouseover' | 'mouseout' {
    return this.mouseState;
  }

  getNativeEvent(): Event | null | undefined {
    return this.nativeEvent;
  }
}

export class HyvLogEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'log';
  static readonly PERFORMANCE = 'performance';
  static readonly LOG = 'log';

  constructor(
    private readonly logType: 'performance' | 'log',
    private readonly level: number,
    private readonly message: string,
  ) {
    super(HyvLogEvent.TYPE);
  }

  getLogType(): 'performance' | 'log' {
    return this.logType;
  }

  getLevel(): number {
    return this.level;
  }

  getMessage(): string {
    return this.message;
  }
}
