import {
  HyvAgent,
  type HyvContext,
  type HyvDisplayable,
  HyvEventManager,
  HyvMouseEvent,
  HyvPanEvent,
  HyvPoint,
  type HyvTouch,
  HyvZoomEvent,
} from '../../../toolkit';
import type { HostCallback } from '../../interaction/events/component-event';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { HyvPanZoomCanvas } from './canvas';

type Wheel = { wheelDelta?: number };

/** Moves and zooms a canvas under fingers and mouse. */
export class HyvPanZoomCanvasEventManager extends HyvEventManager {
  static readonly PAN_TOUCH_KEY = 'panTouch';
  static readonly ZOOM_TOUCH_KEY = 'zoomTouch';

  private last: HyvPoint | null = null;
  private pressed = new HyvPoint();
  private dragPans = false;
  private dragZooms = false;
  private pinches = false;
  /** Each finger's own: when one of two is lifted, the map goes on under the other. */
  private readonly fingerPlaces = new Map<number, HyvPoint>();

  constructor(
    context: HyvContext,
    callback: HostCallback,
    private readonly canvas: HyvPanZoomCanvas,
  ) {
    super(context, callback, canvas);
  }

  private static getWheelType(): string {
    return HyvAgent.getAgent().isGecko() ? 'DOMMouseScroll' : 'mousewheel';
  }

  override addListeners(root?: HyvDisplayable | null): void {
    super.addListeners(root);
    root?.addEventListener(HyvPanZoomCanvasEventManager.getWheelType(), this.OnMouseWheel, false, this);
  }

  override removeListeners(root?: HyvDisplayable | null): void {
    super.removeListeners(root);
    root?.removeEventListener(HyvPanZoomCanvasEventManager.getWheelType(), this.OnMouseWheel, false, this);
  }

  private setDragPans(pans: boolean): void {
    if (this.dragPans !== pans) {
      this.dragPans = pans;
      this.FireEvent(
        new HyvPanEvent(pans ? HyvPanEvent.SUBTYPE_DRAG_PAN_BEGIN : HyvPanEvent.SUBTYPE_DRAG_PAN_END),
      );
    }
  }

  private setDragZooms(zooms: boolean): void {
    if (this.dragZooms !== zooms) {
      this.dragZooms = zooms;
      this.FireEvent(
        new HyvZoomEvent(zooms ? HyvZoomEvent.SUBTYPE_DRAG_ZOOM_BEGIN : HyvZoomEvent.SUBTYPE_DRAG_ZOOM_END),
      );
    }
  }

  override OnMouseDown(event: MouseInput): void {
    if (event.button !== HyvMouseEvent.RIGHT_CLICK_BUTTON) {
      this.pressed = this.canvas.GetRelativeMousePosition(event);
      this.last = this.pressed;
    }
  }

  override OnMouseMove(event: MouseInput): void {
    if (!this.last) {
      return;
    }
    const point = this.canvas.GetRelativeMousePosition(event);
    if (event.ctrlKey) {
      this.setDragZooms(true);
      const center = this.getZoomCenter(this.pressed);
      this.canvas.zoomBy(1 + (this.last.y - point.y) / 100, center?.x, center?.y);
    } else {
      this.setDragPans(true);
      this.canvas.panBy(point.x - this.last.x, point.y - this.last.y);
    }
    this.last = point;
  }

  /** A map that can't be moved zooms about its middle. */
  private getZoomCenter(point: HyvPoint): HyvPoint | null {
    return this.canvas.isPanningEnabled() ? point : null;
  }

  override OnMouseUp(_event: MouseInput): void {
    this.last = null;
    this.setDragPans(false);
    this.setDragZooms(false);
  }

  override OnMouseOut(event: MouseInput): void {
    if (this.last) {
      this.OnMouseUp(event);
    }
    super.OnMouseOut(event);
  }

  OnMouseWheel(event: MouseInput & Wheel): void {
    const direction = HyvAgent.getAgent().isGecko() ? -1 : 1;
    const { canvas } = this;
    if (!canvas.isZoomingEnabled()) {
      return;
    }
    const zoom = canvas.getZoom() + canvas.getZoomIncrement() * (event.wheelDelta ?? 0) * direction;
    event.preventDefault();
    event.stopPropagation();
    const center = this.getZoomCenter(canvas.GetRelativeMousePosition(event));
    canvas.zoomTo(zoom, center?.x, center?.y);
  }

  private getFingers(key: string): number[] {
    return this.TouchManager?.getTouchIdsForObj(key) ?? [];
  }

  override HandleImmediateTouchStartInternal(event: TouchInput): void {
    const joined = event.touches.length > 1 ? this.TouchManager?.releaseHeldFingers() : null;
    if (joined) {
      // One of two fingers may rest.
      event.blockTouchHold();
      this.TouchManager?.resetTouchHold();
    }
    for (const touch of [...(joined ?? []), ...event.changedTouches]) {
      if (this.canvas.isZoomingEnabled()) {
        this.ZoomStartTouch(event, touch);
      }
      if (this.canvas.isPanningEnabled()) {
        this.PanStartTouch(event, touch);
      }
    }
  }

  ZoomStartTouch(event: TouchInput, { identifier }: HyvTouch): void {
    const key = HyvPanZoomCanvasEventManager.ZOOM_TOUCH_KEY;
    if (this.getFingers(key).length < 2) {
      const end = this.ZoomEndTouch;
      this.TouchManager?.saveProcessedTouch(identifier, key, null, key, key, null, end, this);
    }
    // One finger scrolls the page, unless it moves the map.
    if (event.touches.length > 1) {
      event.preventDefault();
    }
  }

  PanStartTouch(event: TouchInput, { identifier, pageX, pageY }: HyvTouch): void {
    const key = HyvPanZoomCanvasEventManager.PAN_TOUCH_KEY;
    if (!this.pinches && this.getFingers(key).length < 2) {
      const [move, end] = [this.PanMoveTouch, this.PanEndTouch];
      this.TouchManager?.saveProcessedTouch(identifier, key, null, key, key, move, end, this);
      this.fingerPlaces.set(identifier, new HyvPoint(pageX, pageY));
    }
    event.preventDefault();
  }

  override HandleImmediateTouchMoveInternal(event: TouchInput): void {
    const fingers = this.getFingers(HyvPanZoomCanvasEventManager.ZOOM_TOUCH_KEY);
    if (
      this.canvas.isZoomingEnabled() &&
      event.changedTouches.some(({ identifier }) => fingers.includes(identifier))
    ) {
      this.ZoomMoveTouch(event);
    }
    if (this.canvas.isPanningEnabled()) {
      this.TouchManager?.processAssociatedTouchMove(event, HyvPanZoomCanvasEventManager.PAN_TOUCH_KEY);
    }
  }

  /** Runs once for each event: what both fingers have moved counts already. */
  ZoomMoveTouch(event: TouchInput): void {
    const fingers = this.getFingers(HyvPanZoomCanvasEventManager.ZOOM_TOUCH_KEY);
    const delta = fingers.length === 2 && this.TouchManager?.getMultiTouchZoomDelta(fingers);
    if (delta) {
      this.pinches = true;
      this.setDragZooms(true);
      this.canvas.zoomBy(1 + delta / 10);
      this.hideTooltip();
    }
    if (fingers.length === 2) {
      event.preventDefault();
    }
  }

  PanMoveTouch(event: TouchInput, { identifier, pageX, pageY }: HyvTouch): void {
    const last = this.fingerPlaces.get(identifier);
    this.fingerPlaces.set(identifier, new HyvPoint(pageX, pageY));
    const isAlone = this.getFingers(HyvPanZoomCanvasEventManager.PAN_TOUCH_KEY).length === 1;
    if (last && isAlone && !this.pinches) {
      this.setDragPans(true);
      this.canvas.panBy(pageX - last.x, pageY - last.y);
    }
    event.preventDefault();
  }

  ZoomEndTouch(): void {
    this.pinches = false;
    this.setDragZooms(false);
  }

  PanEndTouch(_event: TouchInput | null, { identifier }: HyvTouch): void {
    this.fingerPlaces.delete(identifier);
    if (!this.pinches) {
      this.setDragPans(false);
    }
  }

  override HandleImmediateTouchEndInternal(event: TouchInput): void {
    for (const key of [
      HyvPanZoomCanvasEventManager.ZOOM_TOUCH_KEY,
      HyvPanZoomCanvasEventManager.PAN_TOUCH_KEY,
    ]) {
      this.TouchManager?.processAssociatedTouchEnd(event, key);
    }
  }
}
