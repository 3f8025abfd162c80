import { HyvPoint } from '../../../toolkit';
import type { HyvDragSource, HyvDropTarget } from '../../extras/drag';
import { HyvMapAreaLayer } from '../layers/area-layer';
import type { HyvThematicMapEventManager } from './events';
import { LayeredMap } from './layered-map';

/**
 * What a host that lets its users drag asks a map: for the rows under the pointer, and for the area that takes what
 * comes from elsewhere. Places are those of the stage.
 */
export abstract class DragAndDropMap extends LayeredMap {
  private __dropTarget: HyvDropTarget | null = null;
  /** Where something is dragged over the map. */
  private __dragPlace: HyvPoint | null = null;

  abstract getEventHandler(): HyvThematicMapEventManager;

  private __getDragSource(): HyvDragSource {
    return this.getEventHandler().__getDragSource();
  }

  /** Answers which of these data layers the item under the pointer would be dragged from. */
  isDragAvailable(_x: number, _y: number, dataLayers: string[]): unknown {
    const source = this.__getDragSource();
    return source.getDragCandidate() ? source.isDragAvailable(dataLayers) : false;
  }

  getDragTransferable(x: number, y: number): unknown {
    return this.__getDragSource().getDragTransferable(x, y);
  }

  getDragOverFeedback(x: number, y: number) {
    return this.__getDragSource().getDragOverFeedback(x, y);
  }

  getDragContext(x: number, y: number): unknown {
    return this.__getDragSource().getDragContext(x, y);
  }

  getDragOffset(x: number, y: number) {
    return this.__getDragSource().getDragOffset(x, y);
  }

  getPointerOffset(_x: number, _y: number) {
    return this.__getDragSource().getPointerOffset();
  }

  initiateDrag(): void {
    this.__getDragSource().initiateDrag();
  }

  dragDropEnd(): void {
    this.__getDragSource().dragDropEnd();
  }

  /** Answers the client id of the layer whose area takes it, and shows that area. */
  acceptDrag(x: number, y: number, clientIds?: string[]): unknown {
    this.__dragPlace = new HyvPoint(x, y);
    const place = this.__toLand(x, y);
    const targets: HyvDropTarget[] = this.__layers.flatMap((layer) =>
      layer instanceof HyvMapAreaLayer ? layer.getDropTarget() : [],
    );
    const target = targets.find((candidate) => candidate.getDropSite(place.x, place.y)) ?? null;
    if (target !== this.__dropTarget) {
      this.__dropTarget?.dragExit();
    }
    this.__dropTarget = target;
    return target?.acceptDrag(place.x, place.y, clientIds) ?? null;
  }

  getDropSite(x: number, y: number): unknown {
    const place = this.__toLand(x, y);
    return this.__dropTarget?.getDropSite(place.x, place.y) ?? null;
  }

  dragEnter(): void {
    this.__dropTarget?.dragEnter();
  }

  dragExit(): void {
    this.__dragPlace = null;
    this.__dropTarget?.dragExit();
  }

  /** What is drawn anew below the pointer shows by itself that it would take the drop. */
  protected __followDrag(): void {
    if (this.__dragPlace) {
      this.__dropTarget?.dragExit();
      this.acceptDrag(this.__dragPlace.x, this.__dragPlace.y);
    }
  }

  private __toLand(x: number, y: number): HyvPoint {
    const point = new HyvPoint(x, y);
    return this.getPanZoomCanvas()?.getContentPane().stageToLocal(point) ?? point;
  }
}
