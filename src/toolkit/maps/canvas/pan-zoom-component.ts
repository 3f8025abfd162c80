import { type HyvAnimator, HyvPanEvent, HyvZoomEvent } from '../../../toolkit';
import { HyvPanZoomCanvas } from './canvas';
import { HyvAbstractComponent } from './component';

const PANNING_OFF = 1;
const ZOOMING_OFF = 2;
const ZOOM_TO_FIT_OFF = 4;

/** A component whose content is seen through a canvas that the user moves and zooms. */
export abstract class HyvAbstractPanZoomComponent extends HyvAbstractComponent {
  private canvas: HyvPanZoomCanvas | null = null;
  private featuresOff = 0;

  getPanZoomCanvas(): HyvPanZoomCanvas | null {
    return this.canvas;
  }

  getFeaturesOff(): number {
    return this.featuresOff;
  }

  /** A sum of 1 for moving, 2 for zooming and 4 for zooming to fit. */
  setFeaturesOff(features: number): void {
    this.featuresOff = features;
  }

  isPanningOff(): boolean {
    return (this.featuresOff & PANNING_OFF) !== 0;
  }

  isZoomingOff(): boolean {
    return (this.featuresOff & ZOOMING_OFF) !== 0;
  }

  isZoomToFitOff(): boolean {
    return (this.featuresOff & ZOOM_TO_FIT_OFF) !== 0;
  }

  protected override InitComponentInternal(): void {
    super.InitComponentInternal();
    if (this.canvas) {
      this.canvas.setSize(this.Width, this.Height);
    } else {
      this.canvas = this.CreatePanZoomCanvas();
      this.addChildAt(this.canvas, 1);
    }
  }

  private CreatePanZoomCanvas(): HyvPanZoomCanvas {
    const canvas = new HyvPanZoomCanvas(this.getContext(), this.Width, this.Height);
    canvas.addEventListener(HyvPanEvent.TYPE, this.HandlePanEvent, false, this);
    canvas.addEventListener(HyvZoomEvent.TYPE, this.HandleZoomEvent, false, this);
    return canvas;
  }

  protected abstract HandlePanEvent(event: HyvPanEvent): void;
  protected abstract HandleZoomEvent(event: HyvZoomEvent): void;

  panBy(dx: number, dy: number, animator?: HyvAnimator): void {
    this.canvas?.panBy(dx, dy, animator);
  }

  panTo(x: number, y: number, animator?: HyvAnimator): void {
    this.canvas?.panTo(x, y, animator);
  }

  zoomBy(factor: number, cx?: number, cy?: number, animator?: HyvAnimator): void {
    this.canvas?.zoomBy(factor, cx, cy, animator);
  }

  zoomTo(zoom: number, cx?: number, cy?: number, animator?: HyvAnimator): void {
    this.canvas?.zoomTo(zoom, cx, cy, animator);
  }

  zoomToFit(animator?: HyvAnimator): void {
    this.canvas?.zoomToFit(animator);
  }

  override destroy(): void {
    // The canvas is among the children.
    super.destroy();
    this.canvas = null;
  }
}
