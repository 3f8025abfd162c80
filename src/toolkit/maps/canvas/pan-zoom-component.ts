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
  private controlPanelBehavior: string | null = 'initCollapsed';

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
    const former = this.canvas;
    if (former && !this.hasDescription) {
      former.setSize(this.Width, this.Height);
      return;
    }
    this.canvas = this.CreatePanZoomCanvas(this.Width, this.Height);
    if (this.canvas !== former) {
      this.removeChild(former);
      former?.destroy();
      this.addChildAt(this.canvas, 1);
    }
  }

  /** A component may also hand back the canvas that it has. */
  protected CreatePanZoomCanvas(width: number, height: number): HyvPanZoomCanvas {
    const state = this.ConvertControlPanelBehaviorStringToInt(this.controlPanelBehavior);
    const canvas = new HyvPanZoomCanvas(this.getContext(), null, width, height, null, state);
    canvas.addEventListener(HyvPanEvent.TYPE, this.HandlePanEvent, false, this);
    canvas.addEventListener(HyvZoomEvent.TYPE, this.HandleZoomEvent, false, this);
    return canvas;
  }

  protected HandlePanEvent(_event: HyvPanEvent): void {}

  protected HandleZoomEvent(_event: HyvZoomEvent): void {}

  getControlPanelBehavior(): string | null {
    return this.controlPanelBehavior;
  }

  setControlPanelBehavior(behavior: string | null): void {
    this.controlPanelBehavior = behavior;
  }

  ConvertControlPanelBehaviorStringToInt(behavior?: string | null): number {
    const state = ['initCollapsed', 'initExpanded'].indexOf(behavior ?? '');
    return state < 0 ? HyvPanZoomCanvas.CONTROL_PANEL_BEHAVIOR_HIDDEN : state;
  }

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
