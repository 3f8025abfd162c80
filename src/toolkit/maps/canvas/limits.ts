import { HyvContainer } from '../../../toolkit';

type Bound = number | null;

/** What the user may do with a view, and how far. */
export abstract class LimitedView extends HyvContainer {
  static readonly DEFAULT_PAN_INCREMENT = 15;
  static readonly DEFAULT_ZOOM_INCREMENT = 0.05;
  static readonly DEFAULT_ANIMATION_DURATION = 0.5;

  protected panning = true;
  protected zooming = true;
  protected zoomToFitEnabled = true;
  /** What stays free on each side of content that fits. */
  protected padding = 20;
  private minZoom: Bound = 0.1;
  private maxZoom: Bound = 1;
  private minPanX: Bound = null;
  private maxPanX: Bound = null;
  private minPanY: Bound = null;
  private maxPanY: Bound = null;
  private panIncrement = LimitedView.DEFAULT_PAN_INCREMENT;
  private zoomIncrement = LimitedView.DEFAULT_ZOOM_INCREMENT;
  /** These two are kept for applications. */
  private tiltPanning = false;
  private animationDuration = LimitedView.DEFAULT_ANIMATION_DURATION;

  protected ConstrainPanX(x: number): number {
    return constrain(x, this.minPanX, this.maxPanX);
  }

  protected ConstrainPanY(y: number): number {
    return constrain(y, this.minPanY, this.maxPanY);
  }

  protected ConstrainZoom(zoom: number): number {
    return constrain(zoom, this.minZoom, this.maxZoom);
  }

  getNextZoomLevel(zoom: number): number {
    return constrain(zoom + this.zoomIncrement, null, this.maxZoom);
  }

  getPrevZoomLevel(zoom: number): number {
    return constrain(zoom - this.zoomIncrement, this.minZoom, null);
  }

  getMinZoom(): Bound {
    return this.minZoom;
  }

  setMinZoom(zoom: Bound): void {
    this.minZoom = zoom;
  }

  getMaxZoom(): Bound {
    return this.maxZoom;
  }

  setMaxZoom(zoom: Bound): void {
    this.maxZoom = zoom !== null && zoom < 0 ? 1 : zoom;
  }

  getMinPanX(): Bound {
    return this.minPanX;
  }

  setMinPanX(pan: Bound): void {
    this.minPanX = pan;
  }

  getMaxPanX(): Bound {
    return this.maxPanX;
  }

  setMaxPanX(pan: Bound): void {
    this.maxPanX = pan;
  }

  getMinPanY(): Bound {
    return this.minPanY;
  }

  setMinPanY(pan: Bound): void {
    this.minPanY = pan;
  }

  getMaxPanY(): Bound {
    return this.maxPanY;
  }

  setMaxPanY(pan: Bound): void {
    this.maxPanY = pan;
  }

  getPanIncrement(): number {
    return this.panIncrement;
  }

  setPanIncrement(increment: number): void {
    this.panIncrement = increment;
  }

  getZoomIncrement(): number {
    return this.zoomIncrement;
  }

  setZoomIncrement(increment: number): void {
    this.zoomIncrement = increment;
  }

  isPanningEnabled(): boolean {
    return this.panning;
  }

  setPanningEnabled(enabled: boolean): void {
    this.panning = enabled;
  }

  isZoomingEnabled(): boolean {
    return this.zooming;
  }

  setZoomingEnabled(enabled: boolean): void {
    this.zooming = enabled;
  }

  isZoomToFitEnabled(): boolean {
    return this.zoomToFitEnabled;
  }

  setZoomToFitEnabled(enabled: boolean): void {
    this.zoomToFitEnabled = enabled;
  }

  getZoomToFitPadding(): number {
    return this.padding;
  }

  setZoomToFitPadding(padding: number): void {
    this.padding = padding;
  }

  isTiltPanningEnabled(): boolean {
    return this.tiltPanning;
  }

  setTiltPanningEnabled(enabled: boolean): void {
    this.tiltPanning = enabled;
  }

  getAnimationDuration(): number {
    return this.animationDuration;
  }

  setAnimationDuration(seconds: number): void {
    this.animationDuration = seconds;
  }
}

/** A bound of 0 is none. */
function constrain(value: number, min: Bound, max: Bound): number {
  const raised = min ? Math.max(value, min) : value;
  return max ? Math.min(raised, max) : raised;
}
