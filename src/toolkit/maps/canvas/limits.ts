import { HyvContainer } from '../../../toolkit';

type Bound = number | null;

/** What the user may do with a view, and how far. */
export abstract class LimitedView extends HyvContainer {
  static readonly DEFAULT_ZOOM_INCREMENT = 0.05;

  protected panning = true;
  protected zooming = true;
  private minZoom: Bound = 0.1;
  private maxZoom: Bound = 1;
  private panBoundsX: [min: Bound, max: Bound] = [null, null];
  private panBoundsY: [min: Bound, max: Bound] = [null, null];
  private zoomIncrement = LimitedView.DEFAULT_ZOOM_INCREMENT;

  protected ConstrainPanX(x: number): number {
    return constrain(x, ...this.panBoundsX);
  }

  protected ConstrainPanY(y: number): number {
    return constrain(y, ...this.panBoundsY);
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

  setPanBoundsX(min: Bound, max: Bound): void {
    this.panBoundsX = [min, max];
  }

  setPanBoundsY(min: Bound, max: Bound): void {
    this.panBoundsY = [min, max];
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
}

/** A bound of 0 is none. */
function constrain(value: number, min: Bound, max: Bound): number {
  const raised = min ? Math.max(value, min) : value;
  return max ? Math.min(raised, max) : raised;
}
