import {
  type HyvContainer,
  HyvMatrix,
  HyvPoint,
  HyvRectangle,
  HyvSelectionHandler,
  type HyvText,
} from '../../../toolkit';
import type { HyvThematicMapEventManager } from '../map/events';
import type { HyvThematicMap } from '../map/thematic-map';
import { HyvMapArea } from '../objects/area';
import type { HyvMapDataArea } from '../objects/data-area';
import type { HyvMapDataImage } from '../objects/image';
import { HyvMapDataMarker } from '../objects/marker';
import { HyvMapLabel } from '../objects/name';
import { AnimatedLayer } from './animated-layer';
import { HyvMapAreaLayer } from './area-layer';
import { DataContainers } from './data-containers';
import type { HyvMapLayer } from './map-layer';

type DataObject = HyvMapDataMarker | HyvMapDataImage;

/** The rows of one collection of the page: areas that they colour, markers and pictures. */
export class HyvMapDataLayer extends AnimatedLayer {
  private readonly areaObjects: HyvMapDataArea[] = [];
  private readonly dataObjects: DataObject[] = [];
  private readonly containers: DataContainers;
  private selection: HyvSelectionHandler | null = null;
  private isolatedRowKey: string | null = null;
  private initialSelections: string[] | null = null;
  private matrix: HyvMatrix;

  constructor(
    private readonly map: HyvThematicMap,
    private readonly mapLayer: HyvMapLayer,
    private readonly clientId: string,
    private readonly eventManager: HyvThematicMapEventManager,
  ) {
    super();
    this.matrix = new HyvMatrix(map.getContext());
    this.containers = new DataContainers(map);
  }

  getClientId(): string {
    return this.clientId;
  }

  getMap(): HyvThematicMap {
    return this.map;
  }

  getMapLayer(): HyvMapLayer {
    return this.mapLayer;
  }

  getContainers(): HyvContainer[] {
    return this.containers.getAll();
  }

  takePlace(former: HyvMapDataLayer): void {
    this.containers.takePlace(former.containers);
  }

  /** The land that the data are about. Names and markers take none of it: they keep their size while it grows. */
  getExtents(land: HyvContainer): HyvRectangle[] {
    const { areas, selectedAreas } = this.containers;
    const points = this.dataObjects.flatMap((object) => object.getCenter() ?? []);
    return [
      ...[areas, selectedAreas].flatMap((container) => container?.getDimensions(land) ?? []),
      ...points.map(({ x, y }) => new HyvRectangle(x - 0.5, y - 0.5, 1, 1)),
    ];
  }

  /** What markers and their labels take of the land at a zoom. */
  getMarkerExtents(zoom: number): HyvRectangle[] {
    const now = this.matrix.getA();
    return this.dataObjects.flatMap((object) => {
      const { x, y } = object.getCenter() ?? new HyvPoint();
      return object.getExtents().map((box) => {
        const [left, top] = [x + (box.x - x * now) / zoom, y + (box.y - y * now) / zoom];
        return new HyvRectangle(left, top, box.w / zoom, box.h / zoom);
      });
    });
  }

  getScaledContainers(): HyvContainer[] {
    return this.containers.getScaled();
  }

  getNonScaledContainers(): HyvContainer[] {
    return this.containers.getUnscaled();
  }

  getLeaderLineContainer(): HyvContainer {
    return this.containers.leaderLines;
  }

  getAreaSelectionLayer(): HyvContainer | null {
    return this.containers.selectedAreas;
  }

  /** To be called before objects are added, since they learn where to show their selection. */
  setSelectionMode(type?: string | null): void {
    if (type) {
      this.selection = new HyvSelectionHandler(type);
      this.eventManager.addSelectionHandler(this.clientId, this.selection);
      this.containers.addSelection();
    }
  }

  getSelectionMode(): string | null {
    return this.selection?.getType() ?? null;
  }

  getSelectionHandler(): HyvSelectionHandler | null {
    return this.selection;
  }

  setIsolatedAreaRowKey(rowKey: string | null): void {
    this.isolatedRowKey = rowKey;
  }

  selectRows(rowKeys: string[]): void {
    const selected = this.selection?.getSelectedIds() ?? [];
    if (selected.length !== rowKeys.length || !rowKeys.every((key) => selected.includes(key))) {
      this.selection?.processInitialSelections(rowKeys, this.getAllObjects());
    }
  }

  /** They are selected once the map has found its place. */
  setInitialSelections(rowKeys: string[]): void {
    this.initialSelections = rowKeys;
  }

  addAreaObject(object: HyvMapDataArea): void {
    this.areaObjects.push(object);
    this.eventManager.associate(object.getDisplayable(), object);
    object.setAreaLayer(this.containers.areas);
    object.setSelectionLayer(this.containers.selectedAreas);
    object.setHoverLayer(this.map.getHoverContainer());
  }

  addDataObject(object: DataObject): void {
    this.dataObjects.push(object);
    this.eventManager.associate(object.getDisplayable(), object);
  }

  getAreaObjects(): HyvMapDataArea[] {
    return this.areaObjects;
  }

  getDataObjects(): DataObject[] {
    return this.dataObjects;
  }

  getAllObjects(): (DataObject | HyvMapDataArea)[] {
    return [...this.dataObjects, ...this.areaObjects];
  }

  /** Areas that are in the drawing, not open or closed away. */
  getNavigableAreaObjects(): HyvMapDataArea[] {
    return this.areaObjects.filter((object) => object.getDisplayable()?.getParent());
  }

  getSelectedAreas(rowKeys: unknown[]): string[] {
    return rowKeys.flatMap((key) => {
      const object = this.areaObjects.find((candidate) => candidate.getId() === String(key));
      return object?.getAreaId() ?? [];
    });
  }

  render(matrix: HyvMatrix): void {
    this.matrix = matrix;
    if (this.isolatedRowKey !== null) {
      this.showAreaObject(this.areaObjects[0]);
      return;
    }
    for (const object of this.areaObjects) {
      this.showAreaObject(object);
    }
    for (const object of this.dataObjects) {
      this.showDataObject(object);
    }
  }

  /** Answers what has come into the drawing. */
  private showAreaObject(object?: HyvMapDataArea): HyvContainer[] {
    const shape = object?.getDisplayable();
    if (!object || !shape) {
      return [];
    }
    object.show();
    return [shape, ...getLabelParts(this.showName(object))];
  }

  private showName(object: HyvMapDataArea): HyvText | null {
    const label = this.isLabelHidden(object) ? null : object.getLabel();
    if (label instanceof HyvMapLabel) {
      this.containers.labels.addChild(label);
      const bounds = label.hasBounds() ? null : object.measure();
      if (bounds) {
        label.addBounds(bounds);
      }
      label.update(this.matrix);
    }
    return label;
  }

  /** Markers have come to areas or left them. */
  refreshNames(): void {
    this.containers.labels.removeChildren();
    this.containers.leaderLines.removeChildren();
    for (const object of this.getNavigableAreaObjects()) {
      this.showName(object);
    }
  }

  private isLabelHidden(object: HyvMapDataArea): boolean {
    return this.mapLayer instanceof HyvMapAreaLayer && this.mapLayer.isDoNotRenderLabel(object.getAreaId());
  }

  private showDataObject(object: DataObject): HyvContainer[] {
    const shape = object.getDisplayable();
    if (!shape) {
      return [];
    }
    this.containers.points.addChild(shape);
    const label = object.getLabel();
    if (label && object instanceof HyvMapDataMarker) {
      shape.addChild(label);
      object.positionText();
    }
    return [shape];
  }

  private findArea(id: string): HyvMapDataArea | undefined {
    return this.areaObjects.find((object) => object.getAreaId() === id);
  }

  private findPoint(id: string): DataObject | undefined {
    return this.dataObjects.find((object) => object.getAreaId() === id);
  }

  discloseAreas(ids: string[], shown: HyvContainer[]): void {
    const opened = ids.flatMap((id) => this.findArea(id) ?? []);
    const points = this.dataObjects.filter((object) => isWithin(object, ids));
    shown.push(...opened.flatMap((object) => this.showAreaObject(object)));
    shown.push(...points.flatMap((object) => this.showDataObject(object)));
    for (const object of [...opened, ...points]) {
      object.HandleZoomEvent(this.matrix);
    }
  }

  undiscloseAreas(ids: string[], hidden: HyvContainer[]): void {
    for (const id of ids) {
      const object = this.findArea(id);
      if (object) {
        object.setDrilled(false);
        this.selection?.removeFromSelection(object);
        hidden.push(...object.getDisplayables(), ...getLabelParts(object.getLabel()));
      }
    }
    for (const object of this.dataObjects) {
      if (isWithin(object, ids)) {
        this.selection?.removeFromSelection(object);
        hidden.push(...object.getDisplayables());
      }
    }
  }

  /** An area gives way to its parts. */
  drill(id: string, hidden: HyvContainer[]): void {
    const object = this.findArea(id);
    if (object) {
      object.setDrilled(true);
      hidden.push(...object.getDisplayables(), ...getLabelParts(object.getLabel()));
    }
    hidden.push(...(this.findPoint(id)?.getDisplayables() ?? []));
  }

  undrill(id: string, shown: HyvContainer[]): void {
    const object = this.findArea(id);
    const point = this.findPoint(id);
    if (object) {
      object.setDrilled(false);
      shown.push(...this.showAreaObject(object));
      object.HandleZoomEvent(this.matrix);
    }
    if (point) {
      point.HandleZoomEvent(this.matrix);
      shown.push(...this.showDataObject(point));
    }
  }

  /** Patterns keep the size that they have at the map's first zoom, and grow with the map afterwards. */
  sizePatterns(zoom: number): void {
    for (const object of this.areaObjects) {
      const area = object.getDisplayable();
      const fill = area instanceof HyvMapArea ? area.getSavedPatternFill()?.clone() : null;
      if (fill) {
        fill.setMatrix(new HyvMatrix(this.map.getContext(), 1 / zoom, 0, 0, 1 / zoom));
        (area as HyvMapArea).setFill(fill);
      }
    }
  }

  getNames(): HyvMapLabel[] {
    return this.areaObjects.flatMap((object) => {
      const label = object.getLabel();
      return label instanceof HyvMapLabel && label.getParent() === this.containers.labels ? label : [];
    });
  }

  HandleZoomEvent(matrix: HyvMatrix): void {
    this.matrix = matrix;
    for (const object of this.getNavigableAreaObjects()) {
      object.measure();
    }
    for (const object of this.getAllObjects()) {
      object.HandleZoomEvent(matrix);
    }
    for (const name of this.getNames()) {
      name.update(matrix);
    }
    this.containers.follow(matrix);
  }

  HandlePanEvent(matrix: HyvMatrix): void {
    this.matrix = matrix;
    this.containers.follow(matrix);
    if (this.initialSelections) {
      this.selectRows(this.initialSelections);
      this.initialSelections = null;
    }
  }
}

/** Points that belong to no area show whenever any is open. */
function isWithin(object: DataObject, ids: string[]): boolean {
  const id = object.getAreaId();
  return ids.length > 0 && (id === null || ids.includes(id));
}

function getLabelParts(label: HyvText | null): HyvContainer[] {
  const line = label instanceof HyvMapLabel ? label.getLeaderLine() : null;
  return [label ?? [], line ?? []].flat();
}
