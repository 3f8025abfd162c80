import {
  type HyvContext,
  HyvEventManager,
  HyvKeyboardEvent,
  HyvMapActionEvent,
  HyvObj,
  HyvSelectionEvent,
  type HyvSelectionHandler,
  HyvShape,
  runtime,
} from '../../../toolkit';
import type * as extras from '../../extras';
import type { HyvDragSource } from '../../extras/drag';
import type { HostCallback } from '../../interaction/events/component-event';
import type { HyvComponentTouchEvent } from '../../interaction/events/internal';
import type { MouseInput, TouchInput } from '../../interaction/input';
import type { LogicalObject } from '../../interaction/logical-object';
import { isZero } from '../canvas/keys';
import { HyvMapArea } from '../objects/area';
import { HyvMapDataObject } from '../objects/data-object';
import { HyvMapDrillEvent } from './drill-event';
import type { HyvThematicMap } from './thematic-map';

type Item = LogicalObject | null | undefined;

/** Selects and activates what is on a map. Each data layer has a selection of its own. */
export class HyvThematicMapEventManager extends HyvEventManager {
  private readonly __selectionHandlers = new Map<unknown, HyvSelectionHandler>();
  private __dragSource: HyvDragSource | null = null;
  /** The item that was under the pointer before anybody asked. */
  private __dragCandidate: Item = null;

  constructor(
    context: HyvContext,
    callback: HostCallback,
    private readonly __map: HyvThematicMap,
  ) {
    super(context, callback, __map);
    this.setDragSource({
      setDragCandidate: (item) => {
        this.__dragCandidate = item;
      },
    });
  }

  /** Few hosts let their users drag: the script for it loads with the first question. */
  __getDragSource(): HyvDragSource {
    if (!this.__dragSource) {
      const { HyvDragSource } = HyvObj.owner as Pick<typeof extras, 'HyvDragSource'>;
      this.__dragSource = new HyvDragSource(this._context);
      this.__dragSource.setDragCandidate(this.__dragCandidate);
      this.setDragSource(this.__dragSource);
    }
    return this.__dragSource;
  }

  override getSelectionHandler(item?: Item): HyvSelectionHandler | null {
    const layer = item instanceof HyvMapDataObject ? item.getDataLayer() : null;
    return this.__selectionHandlers.get(layer?.getClientId()) ?? null;
  }

  /** Other components have a single one. */
  override setSelectionHandler(clientId: unknown, handler?: HyvSelectionHandler): void {
    if (handler) {
      this.__selectionHandlers.set(clientId, handler);
    }
  }

  removeFromSelection(clientId: string, item: LogicalObject): void {
    this.__selectionHandlers.get(clientId)?.removeFromSelection(item);
  }

  clearSelection(clientId: string): void {
    this.__selectionHandlers.get(clientId)?.clearSelection();
  }

  override __IsSameItem(item: LogicalObject, former: LogicalObject): boolean {
    const isData = item instanceof HyvMapDataObject && former instanceof HyvMapDataObject;
    return isData ? item.__isSame(former) : super.__IsSameItem(item, former);
  }

  __forgetSelections(): void {
    this.__selectionHandlers.clear();
  }

  /** Where the keys begin. */
  setInitialFocus(item: Item): void {
    if (item) {
      this.setFocus(item);
    }
  }

  /** Keys go on where the user is, also when that is drawn anew. */
  __followFocus(): void {
    const [areas, objects] = [this.__map.getNavigableAreas(), this.__map.getNavigableObjects()];
    const former = this.getFocus();
    const same = [...areas, ...objects].find(
      (item) => former instanceof HyvMapDataObject && item.__isSame(former),
    );
    this.setFocus(same ?? null);
    if (!same) {
      this.setInitialFocus(this.getKeyboardHandler()?.getDefaultNavigable?.(areas.length ? areas : objects));
    }
    if (same !== former && former?.isShowingKeyboardFocusEffect?.()) {
      same?.showKeyboardFocusEffect();
    }
  }

  override fireSelectionEvent(item?: Item): void {
    const handler = this.getSelectionHandler(item);
    if (handler && item instanceof HyvMapDataObject) {
      this.__tellSelection(item.getDataLayer().getClientId(), handler);
    }
  }

  private __tellSelection(clientId: unknown, handler: HyvSelectionHandler): void {
    const event = new HyvSelectionEvent(handler.getSelectedIds());
    event.addParam('clientId', clientId);
    this.FireEvent(event);
  }

  /** A tap beside all areas takes away every selection. */
  private __clearSelections(add: boolean): void {
    for (const [clientId, handler] of this.__selectionHandlers) {
      if (handler.processClick(null, add)) {
        this.__tellSelection(clientId, handler);
      }
    }
  }

  /** The map acts on what was clicked last, and tells its host whose popups open. */
  private __noteClicked(item: LogicalObject): void {
    const data = item instanceof HyvMapDataObject ? item.getDataLayer() : null;
    const shape = item instanceof HyvMapDataObject ? item.getDisplayable() : item;
    const area = shape instanceof HyvMapArea ? shape : null;
    this.__map.setClickInfo(data?.getClientId(), data?.getMapLayer().getLayerName(), area);
    this.__noteLayer(item);
  }

  private __noteLayer(item: Item): void {
    if (item instanceof HyvMapDataObject) {
      this.__map.setEventClientId(item.getDataLayer().getClientId());
    }
  }

  override OnClick(event: MouseInput): void {
    const item = this.__getCurrentItem(event);
    if (item) {
      this.__noteClicked(item);
      super.OnClick(event);
      this.__activate(item);
    } else if (event.target instanceof HyvShape) {
      // After a drag the browser clicks on the group that both its places lie in.
      this.__clearSelections(event.ctrlKey);
    }
  }

  override OnTouchClick(event: HyvComponentTouchEvent): void {
    const item = this.__getCurrentItem(event);
    if (item) {
      this.__noteClicked(item);
      super.OnTouchClick(event);
      this.__activate(item);
    } else {
      this.__clearSelections(false);
    }
  }

  override HandleImmediateTouchStartInternal(event: TouchInput): void {
    if (event.touches.length > 1) {
      this.TouchManager?.cancelTouchHold();
    }
  }

  override OnDblClick(event: MouseInput): void {
    super.OnDblClick(event);
    this.__open(this.__getCurrentItem(event), event.ctrlKey);
  }

  override OnTouchDblClick(event: HyvComponentTouchEvent): void {
    this.__open(this.__getCurrentItem(event), false);
  }

  /** The taps before may have taken the selection away. */
  private __open(item: Item, add: boolean): void {
    if (this.__isDrilling() && this.getSelectionHandler(item)) {
      this.ProcessSelectionEventHelper(item ?? null, add);
      this.FireEvent(new HyvMapDrillEvent(HyvMapDrillEvent.DRILL_DOWN));
    }
  }

  private __isDrilling(): boolean {
    return (this.__map.getDrillMode() ?? 'none') !== 'none';
  }

  private __activate(item: LogicalObject): void {
    if (!(item instanceof HyvMapDataObject)) {
      return;
    }
    const destination = item.getDestination();
    if (destination) {
      if (runtime.isFollowed?.(destination)) {
        window.location.assign(destination);
      }
    } else if (item.hasAction()) {
      const event = new HyvMapActionEvent(item.getClientId(), item.getId(), item.getAction());
      event.addParam('clientId', item.getDataLayer().getClientId());
      this.hideTooltip();
      this.FireEvent(event);
    }
  }

  override ProcessKeyboardEvent(event: HyvKeyboardEvent): boolean {
    if (!this.__processMapKey(event)) {
      return super.ProcessKeyboardEvent(event);
    }
    event.preventDefault();
    return true;
  }

  private __processMapKey(event: HyvKeyboardEvent): boolean {
    const { keyCode, ctrlKey, shiftKey, altKey } = event;
    const focus = this.getFocus();
    if (isZero(event) && ctrlKey) {
      if (shiftKey) {
        this.__map.resetMap();
      } else if (focus instanceof HyvMapDataObject) {
        const selected = focus.getDataLayer().getAreaSelectionLayer();
        this.__map.fitRegion(altKey || !selected ? focus.getDisplayables() : [selected]);
      }
    } else if (keyCode === HyvKeyboardEvent.ENTER && this.__isDrilling()) {
      if (shiftKey) {
        this.__map.drillUp();
      } else {
        this.__map.drillDown();
      }
    } else if (keyCode === HyvKeyboardEvent.SPACE && ctrlKey) {
      this.ProcessSelectionEventHelper(focus, true);
    } else {
      return false;
    }
    return true;
  }

  /** The base shows it only for what can be selected. */
  private __setHovered(event: MouseInput | HyvComponentTouchEvent, hovered: boolean): void {
    const item = this.__getCurrentItem(event);
    if (item && !this.getSelectionHandler(item)) {
      if (hovered) {
        item.showHoverEffect?.();
      } else {
        item.hideHoverEffect?.();
      }
    }
  }

  override OnMouseOver(event: MouseInput): void {
    this.__noteLayer(this.__getCurrentItem(event));
    this.__setHovered(event, true);
    super.OnMouseOver(event);
  }

  override OnMouseOut(event: MouseInput): void {
    this.__setHovered(event, false);
    super.OnMouseOut(event);
  }

  override HandleTouchHoverOverInternal(event: HyvComponentTouchEvent): void {
    this.__noteLayer(this.__getCurrentItem(event));
    this.__setHovered(event, true);
  }

  override HandleTouchHoverOutInternal(event: HyvComponentTouchEvent): void {
    this.__setHovered(event, false);
  }

  override HandleTouchHoverEndInternal(event: HyvComponentTouchEvent): void {
    this.__setHovered(event, false);
  }
}
