import { HyvKeyboardEvent } from '../../../toolkit';
import type { LogicalObject } from '../../interaction/logical-object';
import type { HyvPanZoomCanvas } from './canvas';
import { type FocusKeeper, HyvKeyboardHandler } from './keyboard-handler';
import type { HyvAbstractPanZoomComponent } from './pan-zoom-component';

/** Moves and zooms a canvas by keys. */
export class HyvPanZoomCanvasKeyboardHandler extends HyvKeyboardHandler {
  constructor(
    private readonly __component: HyvAbstractPanZoomComponent,
    eventManager: FocusKeeper,
  ) {
    super(eventManager);
  }

  override processKeyDown(event: HyvKeyboardEvent): LogicalObject | null {
    const canvas = this.__component.getPanZoomCanvas();
    return canvas && this.__moveCanvas(canvas, event) ? null : super.processKeyDown(event);
  }

  /** Answers whether the key has a meaning for the canvas. */
  private __moveCanvas(canvas: HyvPanZoomCanvas, event: HyvKeyboardEvent): boolean {
    const { keyCode } = event;
    const changed = event.ctrlKey || event.shiftKey;
    if (keyCode === HyvKeyboardEvent.PAGE_UP || keyCode === HyvKeyboardEvent.PAGE_DOWN) {
      const step = canvas.getPanIncrement() * (keyCode === HyvKeyboardEvent.PAGE_UP ? 1 : -1);
      canvas.panBy(changed ? step : 0, changed ? 0 : step);
    } else if (HyvKeyboardEvent.isEquals(event) || HyvKeyboardEvent.isPlus(event)) {
      canvas.zoomTo(canvas.getNextZoomLevel(canvas.getZoom()));
    } else if (HyvKeyboardEvent.isMinus(event) || HyvKeyboardEvent.isUnderscore(event)) {
      canvas.zoomTo(canvas.getPrevZoomLevel(canvas.getZoom()));
    } else if (isZero(event) && !changed) {
      this.__component.zoomToFit();
    } else {
      return false;
    }
    return true;
  }
}

export function isZero({ keyCode }: HyvKeyboardEvent): boolean {
  return keyCode === HyvKeyboardEvent.ZERO || keyCode === HyvKeyboardEvent.NUMPAD_ZERO;
}
