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

/** A click may move the mouse this far. */
const TOLERANCE = 5;

/** Moves and zooms a canvas under fingers and mouse. */
export class HyvPanZoomCanvasEventManager extends HyvEventManager {
  static readonly PAN_TOUCH_KEY = 'panTouch';
  static readonly ZOOM_TOUCH_KEY = 'zoomTouch';

  private __last: HyvPoint | null = null;
  private __pressed = new HyvPoint();
  private __hasMovedMap = false;
  private __dragPans = false;
  private __dragZooms = false;
  private __pinches = false;
  /** Each finger's own: when one of two is lifted, the map goes on under the other. */
  private readonly __fingerPlaces = new Map<number, HyvPoint>();

  constructor(
    context: HyvContext,
    callback: HostCallback,
    private readonly __canvas: HyvPanZoomCanvas,
  ) {
    super(context, callback, __canvas);
  }

  private static __getWheelType(): string {
    return HyvAgent.getAgent().isGecko() ? 'DOMMouseScroll' : 'mousewheel';
  }

  override addListeners(root?: HyvDisplayable | null): void {
    super.addListeners(root);
    root?.addEventListener(HyvPanZoomCanvasEventManager.__getWheelType(), this.OnMouseWheel, false, this);
  }

  override removeListeners(root?: HyvDisplayable | null): void {
    super.removeListeners(root);
    root?.removeEventListener(HyvPanZoomCanvasEventManager.__getWheelType(), this.OnMouseWheel, false, this);
  }

  private __setDragPans(pans: boolean): void {
    if (this.__dragPans !== pans) {
      this.__dragPans = pans;
      this.FireEvent(
        new HyvPanEvent(pans ? HyvPanEvent.SUBTYPE_DRAG_PAN_BEGIN : HyvPanEvent.SUBTYPE_DRAG_PAN_END),
      );
    }
  }

  private __setDragZooms(zooms: boolean): void {
    if (this.__dragZooms !== zooms) {
      this.__dragZooms = zooms;
      this.FireEvent(
        new HyvZoomEvent(zooms ? HyvZoomEvent.SUBTYPE_DRAG_ZOOM_BEGIN : HyvZoomEvent.SUBTYPE_DRAG_ZOOM_END),
      );
    }
  }

  override OnMouseDown(event: MouseInput): void {
    if (event.button !== HyvMouseEvent.RIGHT_CLICK_BUTTON) {
      this.__pressed = this.__canvas.GetRelativeMousePosition(event);
      this.__last = this.__pressed;
      this.__hasMovedMap = false;
    }
  }

  override OnMouseMove(event: MouseInput): void {
    if (!this.__last) {
      return;
    }
    const point = this.__canvas.GetRelativeMousePosition(event);
    if (event.ctrlKey) {
      this.__setDragZooms(true);
      const center = this.__getZoomCenter(this.__pressed);
      this.__canvas.zoomBy(1 + (this.__last.y - point.y) / 100, center?.x, center?.y);
    } else {
      this.__setDragPans(true);
      this.__canvas.panBy(point.x - this.__last.x, point.y - this.__last.y);
      const way = Math.hypot(point.x - this.__pressed.x, point.y - this.__pressed.y);
      this.__hasMovedMap ||= way > TOLERANCE && this.__canvas.isPanningEnabled();
    }
    this.__last = point;
  }

  /** A map that can't be moved zooms about its middle. */
  private __getZoomCenter(point: HyvPoint): HyvPoint | null {
    return this.__canvas.isPanningEnabled() ? point : null;
  }

  override OnMouseUp(_event: MouseInput): void {
    this.__last = null;
    this.__setDragPans(false);
    this.__setDragZooms(false);
  }

  /** Who has moved the map has meant none of its areas. */
  override PreOnClick(event: MouseInput): void {
    // A click without the mouse may follow a drag that has ended beside the map.
    event.endsMove = this.__hasMovedMap && (event.getNativeEvent() as MouseEvent).detail > 0;
    this.__hasMovedMap = false;
    super.PreOnClick(event);
  }

  override OnMouseOut(event: MouseInput): void {
    // An area that is drawn anew leaves the mouse too.
    if (this.__last && !event.relatedTarget?.getPathToStage().includes(this.__canvas)) {
      this.OnMouseUp(event);
    }
    super.OnMouseOut(event);
  }

  OnMouseWheel(event: MouseInput & Wheel): void {
    const direction = HyvAgent.getAgent().isGecko() ? -1 : 1;
    if (!this.__canvas.isZoomingEnabled()) {
      return;
    }
    const zoom =
      this.__canvas.getZoom() + this.__canvas.getZoomIncrement() * (event.wheelDelta ?? 0) * direction;
    event.preventDefault();
    event.stopPropagation();
    const center = this.__getZoomCenter(this.__canvas.GetRelativeMousePosition(event));
    this.__canvas.zoomTo(zoom, center?.x, center?.y);
  }

  private __getFingers(key: string): number[] {
    return this.TouchManager?.getTouchIdsForObj(key) ?? [];
  }

  override HandleImmediateTouchStartInternal(event: TouchInput): void {
    const joined = event.touches.length > 1 ? this.TouchManager?.__releaseHeldFingers() : null;
    if (joined) {
      // One of two fingers may rest.
      event.blockTouchHold();
      this.TouchManager?.resetTouchHold();
    }
    for (const touch of [...(joined ?? []), ...event.changedTouches]) {
      if (this.__canvas.isZoomingEnabled()) {
        this.ZoomStartTouch(event, touch);
      }
      if (this.__canvas.isPanningEnabled()) {
        this.PanStartTouch(event, touch);
      }
    }
  }

  ZoomStartTouch(event: TouchInput, { identifier }: HyvTouch): void {
    const key = HyvPanZoomCanvasEventManager.ZOOM_TOUCH_KEY;
    if (this.__getFingers(key).length < 2) {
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
    if (!this.__pinches && this.__getFingers(key).length < 2) {
      const [move, end] = [this.PanMoveTouch, this.PanEndTouch];
      this.TouchManager?.saveProcessedTouch(identifier, key, null, key, key, move, end, this);
      this.__fingerPlaces.set(identifier, new HyvPoint(pageX, pageY));
    }
    event.preventDefault();
  }

  override HandleImmediateTouchMoveInternal(event: TouchInput): void {
    const fingers = this.__getFingers(HyvPanZoomCanvasEventManager.ZOOM_TOUCH_KEY);
    if (
      this.__canvas.isZoomingEnabled() &&
      event.changedTouches.some(({ identifier }) => fingers.includes(identifier))
    ) {
      this.ZoomMoveTouch(event);
    }
    if (this.__canvas.isPanningEnabled()) {
      this.TouchManager?.processAssociatedTouchMove(event, HyvPanZoomCanvasEventManager.PAN_TOUCH_KEY);
    }
  }

  /** Runs once for each event: what both fingers have moved counts already. */
  ZoomMoveTouch(event: TouchInput): void {
    const fingers = this.__getFingers(HyvPanZoomCanvasEventManager.ZOOM_TOUCH_KEY);
    const delta = fingers.length === 2 && this.TouchManager?.getMultiTouchZoomDelta(fingers);
    if (delta) {
      this.__pinches = true;
      this.__setDragZooms(true);
      this.__canvas.zoomBy(1 + delta / 10);
      this.hideTooltip();
    }
    if (fingers.length === 2) {
      event.preventDefault();
    }
  }

  PanMoveTouch(event: TouchInput, { identifier, pageX, pageY }: HyvTouch): void {
    const last = this.__fingerPlaces.get(identifier);
    this.__fingerPlaces.set(identifier, new HyvPoint(pageX, pageY));
    const isAlone = this.__getFingers(HyvPanZoomCanvasEventManager.PAN_TOUCH_KEY).length === 1;
    if (last && isAlone && !this.__pinches) {
      this.__setDragPans(true);
      this.__canvas.panBy(pageX - last.x, pageY - last.y);
    }
    event.preventDefault();
  }

  ZoomEndTouch(): void {
    this.__pinches = false;
    this.__setDragZooms(false);
  }

  PanEndTouch(_event: TouchInput | null, { identifier }: HyvTouch): void {
    this.__fingerPlaces.delete(identifier);
    if (!this.__pinches) {
      this.__setDragPans(false);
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
