/*
 * Defines the pan and zoom events of a view. A subtype tells the stage or kind of change, and the
 * other values follow by position, so one in the middle that is not known has to be passed as
 * undefined to reach a later one.
 */
import type { HyvAnimator } from '../../animation/animator';
import type { HyvPoint, HyvRectangle } from '../../geometry/values';
import { eventOf } from './event-of';

type Animator = HyvAnimator | null;

/** What happens to the part of a map that is in view. */
export class HyvPanEvent extends eventOf(
  'hyvPan',
  'getSubType',
  'getNewX',
  'getNewY',
  'getOldX',
  'getOldY',
  'getAnimator',
)<[subType: string, newX?: number, newY?: number, oldX?: number, oldY?: number, animator?: Animator]> {
  static readonly SUBTYPE_DRAG_PAN_BEGIN = 'dragPanBegin';
  static readonly SUBTYPE_DRAG_PAN_END = 'dragPanEnd';
  static readonly SUBTYPE_PANNED = 'panned';
  static readonly SUBTYPE_PANNING = 'panning';
}

export class HyvZoomEvent extends eventOf(
  'hyvZoom',
  'getSubType',
  'getNewZoom',
  'getOldZoom',
  'getAnimator',
  'getZoomToFitBounds',
  'getCenterPoint',
)<
  [
    subType: string,
    newZoom?: number,
    oldZoom?: number,
    animator?: Animator,
    zoomToFitBounds?: HyvRectangle | null,
    centerPoint?: HyvPoint | null,
  ]
> {
  static readonly SUBTYPE_DRAG_ZOOM_BEGIN = 'dragZoomBegin';
  static readonly SUBTYPE_DRAG_ZOOM_END = 'dragZoomEnd';
  static readonly SUBTYPE_ZOOMED = 'zoomed';
  static readonly SUBTYPE_ZOOMING = 'zooming';
  static readonly SUBTYPE_ZOOM_TO_FIT = 'zoomToFit';
  /**
   * The same text as SUBTYPE_ZOOM_TO_FIT, so getSubType cannot tell the two apart.
   */
  static readonly SUBTYPE_ZOOM_TO_FIT_BEGIN = 'zoomToFit';
  static readonly SUBTYPE_ZOOM_TO_FIT_END = 'zoomToFitEnd';

  /** A listener may choose what is to fit. */
  setZoomToFitBounds(bounds?: HyvRectangle | null): void {
    // Replaces what the constructor stored, so whoever reads getZoomToFitBounds after the
    // listeners gets their choice.
    this.__told.getZoomToFitBounds = bounds;
  }
}
