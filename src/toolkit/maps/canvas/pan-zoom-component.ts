import { type HyvAnimator, HyvPanEvent, HyvZoomEvent } from '../../../toolkit';
import { HyvPanZoomCanvas } from './canvas';
import { HyvAbstractComponent } from './component';
import { HyvMaximizeSizeEvent, HyvRestoreSizeEvent } from './size-events';

const PANNING_OFF = 1;
const ZOOMING_OFF = 2;
const ZOOM_TO_FIT_OFF = 4;

/** A component whose content is seen through a canvas that the user moves and zooms. */
export abstract class HyvAbstractPanZoomComponent extends HyvAbstractComponent {
  private __canvas: HyvPanZoomCanvas | null = null;
  private __featuresOff = 0;
  private __controlPanelBehavior: string | null = 'initCollapsed';

  getPanZoomCanvas(): HyvPanZoomCanvas | null {
    return this.__canvas;
  }

  getFeaturesOff(): number {
    return this.__featuresOff;
  }

  /** A sum of 1 for moving, 2 for zooming and 4 for zooming to fit. */
  setFeaturesOff(features: number): void {
    this.__featuresOff = features;
  }

  isPanningOff(): boolean {
    return (this.__featuresOff & PANNING_OFF) !== 0;
  }

  isZoomingOff(): boolean {
    return (this.__featuresOff & ZOOMING_OFF) !== 0;
  }

  isZoomToFitOff(): boolean {
    return (this.__featuresOff & ZOOM_TO_FIT_OFF) !== 0;
  }

  protected override InitComponentInternal(): void {
    super.InitComponentInternal();
    const former = this.__canvas;
    if (former && !this.__hasDescription) {
      former.setSize(this.Width, this.Height);
      return;
    }
    this.__canvas = this.CreatePanZoomCanvas(this.Width, this.Height);
    if (this.__canvas !== former) {
      this.removeChild(former);
      former?.destroy();
      this.addChildAt(this.__canvas, 1);
    }
  }

  /** A component may also hand back the canvas that it has. */
  protected CreatePanZoomCanvas(width: number, height: number): HyvPanZoomCanvas {
    const state = this.ConvertControlPanelBehaviorStringToInt(this.__controlPanelBehavior);
    const canvas = new HyvPanZoomCanvas(this.getContext(), null, width, height, null, state);
    canvas.addEventListener(HyvPanEvent.TYPE, this.HandlePanEvent, false, this);
    canvas.addEventListener(HyvZoomEvent.TYPE, this.HandleZoomEvent, false, this);
    canvas.addEventListener(HyvMaximizeSizeEvent.TYPE, this.HandleMaximizeEvent, false, this);
    canvas.addEventListener(HyvRestoreSizeEvent.TYPE, this.HandleRestoreEvent, false, this);
    return canvas;
  }

  protected HandlePanEvent(_event: HyvPanEvent): void {}

  protected HandleZoomEvent(_event: HyvZoomEvent): void {}

  /** These two are for components that can ask their host for room. */
  protected HandleMaximizeEvent(_event: HyvMaximizeSizeEvent): void {}

  protected HandleRestoreEvent(_event: HyvRestoreSizeEvent): void {}

  getControlPanelBehavior(): string | null {
    return this.__controlPanelBehavior;
  }

  setControlPanelBehavior(behavior: string | null): void {
    this.__controlPanelBehavior = behavior;
  }

  ConvertControlPanelBehaviorStringToInt(behavior?: string | null): number {
    const state = ['initCollapsed', 'initExpanded'].indexOf(behavior ?? '');
    return state < 0 ? HyvPanZoomCanvas.CONTROL_PANEL_BEHAVIOR_HIDDEN : state;
  }

  panBy(dx: number, dy: number, animator?: HyvAnimator): void {
    this.__canvas?.panBy(dx, dy, animator);
  }

  panTo(x: number, y: number, animator?: HyvAnimator): void {
    this.__canvas?.panTo(x, y, animator);
  }

  zoomBy(factor: number, cx?: number, cy?: number, animator?: HyvAnimator): void {
    this.__canvas?.zoomBy(factor, cx, cy, animator);
  }

  zoomTo(zoom: number, cx?: number, cy?: number, animator?: HyvAnimator): void {
    this.__canvas?.zoomTo(zoom, cx, cy, animator);
  }

  zoomToFit(animator?: HyvAnimator): void {
    this.__canvas?.zoomToFit(animator);
  }

  override destroy(): void {
    // The canvas is among the children.
    super.destroy();
    this.__canvas = null;
  }
}
