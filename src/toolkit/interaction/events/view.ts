import type { HyvAnimator } from '../../animation/animator';
import type { HyvPoint, HyvRectangle } from '../../geometry/values';
import { HyvBaseComponentEvent } from './component-event';

type Animator = HyvAnimator | null;

/** What happens to the part of a map that is in view. */
export class HyvPanEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'hyvPan';
  static readonly SUBTYPE_DRAG_PAN_BEGIN = 'dragPanBegin';
  static readonly SUBTYPE_DRAG_PAN_END = 'dragPanEnd';
  static readonly SUBTYPE_PANNED = 'panned';
  static readonly SUBTYPE_PANNING = 'panning';

  constructor(
    private readonly subType: string,
    private readonly newX?: number,
    private readonly newY?: number,
    private readonly oldX?: number,
    private readonly oldY?: number,
    private readonly animator?: Animator,
  ) {
    super(HyvPanEvent.TYPE);
  }

  getSubType(): string {
    return this.subType;
  }

  getNewX(): number | undefined {
    return this.newX;
  }

  getNewY(): number | undefined {
    return this.newY;
  }

  getOldX(): number | undefined {
    return this.oldX;
  }

  getOldY(): number | undefined {
    return this.oldY;
  }

  getAnimator(): Animator | undefined {
    return this.animator;
  }
}

export class HyvZoomEvent extends HyvBaseComponentEvent {
  static readonly TYPE = 'hyvZoom';
  static readonly SUBTYPE_DRAG_ZOOM_BEGIN = 'dragZoomBegin';
  static readonly SUBTYPE_DRAG_ZOOM_END = 'dragZoomEnd';
  static readonly SUBTYPE_ZOOMED = 'zoomed';
  static readonly SUBTYPE_ZOOMING = 'zooming';
  static readonly SUBTYPE_ZOOM_TO_FIT = 'zoomToFit';
  static readonly SUBTYPE_ZOOM_TO_FIT_BEGIN = 'zoomToFit';
  static readonly SUBTYPE_ZOOM_TO_FIT_END = 'zoomToFitEnd';

  constructor(
    private readonly subType: string,
    private readonly newZoom?: number,
    private readonly oldZoom?: number,
    private readonly animator?: Animator,
    private zoomToFitBounds?: HyvRectangle | null,
    private readonly centerPoint?: HyvPoint | null,
  ) {
    super(HyvZoomEvent.TYPE);
  }

  getSubType(): string {
    return this.subType;
  }

  getNewZoom(): number | undefined {
    return this.newZoom;
  }

  getOldZoom(): number | undefined {
    return this.oldZoom;
  }

  getAnimator(): Animator | undefined {
    return this.animator;
  }

  getZoomToFitBounds(): HyvRectangle | null | undefined {
    return this.zoomToFitBounds;
  }

  /** A listener may choose what is to fit. */
  setZoomToFitBounds(bounds?: HyvRectangle | null): void {
    this.zoomToFitBounds = bounds;
  }

  getCenterPoint(): HyvPoint | null | undefined {
    return this.centerPoint;
  }
}
