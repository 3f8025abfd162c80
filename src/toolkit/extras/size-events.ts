import { HyvBaseComponentEvent, type HyvDimension } from '../../toolkit';

/** What happens to the size and the controls of a component. */
export class HyvMaximizeSizeEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'hyvMaximizeSize';

  constructor(private readonly zoomToFit?: boolean) {
    super(HyvMaximizeSizeEvent.TYPE);
  }

  isZoomToFit(): boolean | undefined {
    return this.zoomToFit;
  }
}

export class HyvRestoreSizeEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'hyvRestoreSize';

  constructor(private readonly zoomToFit?: boolean) {
    super(HyvRestoreSizeEvent.TYPE);
  }

  isZoomToFit(): boolean | undefined {
    return this.zoomToFit;
  }
}

export class ViewportChangeEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'viewportChange';

  constructor(
    private readonly oldDimensions: HyvDimension,
    private readonly newDimensions: HyvDimension,
    private readonly nativeEvent?: Event | null,
  ) {
    super(ViewportChangeEvent.TYPE);
  }

  getOldDimensions(): HyvDimension {
    return this.oldDimensions;
  }

  getNewDimensions(): HyvDimension {
    return this.newDimensions;
  }

  getNativeEvent(): Event | null | undefined {
    return this.nativeEvent;
  }
}

export class HyvControlPanelEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'hyvPZCPExpand';
  static readonly SUBTYPE_SHOW = 'show';
  static readonly SUBTYPE_HIDE = 'hide';

  constructor(private readonly subType: 'show' | 'hide') {
    super(HyvControlPanelEvent.TYPE);
  }

  getSubType(): 'show' | 'hide' {
    return this.subType;
  }
}
