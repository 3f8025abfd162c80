import { HyvContainer } from '../../../toolkit';

type Bound = number | null;

/** What the user may do with a view, and how far. */
export abstract class LimitedView extends HyvContainer {
  static readonly DEFAULT_PAN_INCREMENT = 15;
  static readonly DEFAULT_ZOOM_INCREMENT = 0.05;
  static readonly DEFAULT_ANIMATION_DURATION = 0.5;

  protected __panning = true;
  protected __zooming = true;
  protected __zoomToFitEnabled = true;
  /** What stays free on each side of content that fits. */
  protected __padding = 20;
  private __minZoom: Bound = 0.1;
  private __maxZoom: Bound = 1;
  private __minPanX: Bound = null;
  private __maxPanX: Bound = null;
  private __minPanY: Bound = null;
  private __maxPanY: Bound = null;
  private __panIncrement = LimitedView.DEFAULT_PAN_INCREMENT;
  private __zoomIncrement = LimitedView.DEFAULT_ZOOM_INCREMENT;
  /** These two are kept for applications. */
  private __tiltPanning = false;
  private __animationDuration = LimitedView.DEFAULT_ANIMATION_DURATION;

  protected ConstrainPanX(x: number): number {
    return constrain(x, this.__minPanX, this.__maxPanX);
  }

  protected ConstrainPanY(y: number): number {
    return constrain(y, this.__minPanY, this.__maxPanY);
  }

  protected ConstrainZoom(zoom: number): number {
    return constrain(zoom, this.__minZoom, this.__maxZoom);
  }

  getNextZoomLevel(zoom: number): number {
    return constrain(zoom + this.__zoomIncrement, null, this.__maxZoom);
  }

  getPrevZoomLevel(zoom: number): number {
    return constrain(zoom - this.__zoomIncrement, this.__minZoom, null);
  }

  getMinZoom(): Bound {
    return this.__minZoom;
  }

  setMinZoom(zoom: Bound): void {
    this.__minZoom = zoom;
  }

  getMaxZoom(): Bound {
    return this.__maxZoom;
  }

  setMaxZoom(zoom: Bound): void {
    this.__maxZoom = zoom !== null && zoom < 0 ? 1 : zoom;
  }

  getMinPanX(): Bound {
    return this.__minPanX;
  }

  setMinPanX(pan: Bound): void {
    this.__minPanX = pan;
  }

  getMaxPanX(): Bound {
    return this.__maxPanX;
  }

  setMaxPanX(pan: Bound): void {
    this.__maxPanX = pan;
  }

  getMinPanY(): Bound {
    return this.__minPanY;
  }

  setMinPanY(pan: Bound): void {
    this.__minPanY = pan;
  }

  getMaxPanY(): Bound {
    return this.__maxPanY;
  }

  setMaxPanY(pan: Bound): void {
    this.__maxPanY = pan;
  }

  getPanIncrement(): number {
    return this.__panIncrement;
  }

  setPanIncrement(increment: number): void {
    this.__panIncrement = increment;
  }

  getZoomIncrement(): number {
    return this.__zoomIncrement;
  }

  setZoomIncrement(increment: number): void {
    this.__zoomIncrement = increment;
  }

  isPanningEnabled(): boolean {
    return this.__panning;
  }

  setPanningEnabled(enabled: boolean): void {
    this.__panning = enabled;
  }

  isZoomingEnabled(): boolean {
    return this.__zooming;
  }

  setZoomingEnabled(enabled: boolean): void {
    this.__zooming = enabled;
  }

  isZoomToFitEnabled(): boolean {
    return this.__zoomToFitEnabled;
  }

  setZoomToFitEnabled(enabled: boolean): void {
    this.__zoomToFitEnabled = enabled;
  }

  getZoomToFitPadding(): number {
    return this.__padding;
  }

  setZoomToFitPadding(padding: number): void {
    this.__padding = padding;
  }

  isTiltPanningEnabled(): boolean {
    return this.__tiltPanning;
  }

  setTiltPanningEnabled(enabled: boolean): void {
    this.__tiltPanning = enabled;
  }

  getAnimationDuration(): number {
    return this.__animationDuration;
  }

  setAnimationDuration(seconds: number): void {
    this.__animationDuration = seconds;
  }
}

/** A bound of 0 is none. */
function constrain(value: number, min: Bound, max: Bound): number {
  const raised = min ? Math.max(value, min) : value;
  return max ? Math.min(raised, max) : raised;
}
