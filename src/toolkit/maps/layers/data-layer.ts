/*
 * Draws the rows of one data layer and keeps them in step with zoom, pan, selection and drilling.
 * Objects are added first, render puts them into the layer's containers, and the zoom and pan
 * handlers then fit them to the map. The matrix last received is shared state: names, marker
 * extents and areas that open later are all placed with it. Opening and drilling work through
 * lists of the caller: what appears is drawn here and reported, while what has to go is only
 * reported and stays in its container.
 */
import {
  type HyvContainer,
  type HyvDisplayable,
  HyvMatrix,
  HyvPoint,
  HyvRectangle,
  HyvSelectionHandler,
  type HyvText,
} from '../../../toolkit';
import type { HyvDragSource } from '../../extras/drag';
import type { HyvThematicMapEventManager } from '../map/events';
import type { HyvThematicMap } from '../map/thematic-map';
import { HyvMapArea } from '../objects/area';
import type { HyvMapDataArea } from '../objects/data-area';
import type { HyvMapDataObject } from '../objects/data-object';
import type { HyvMapDataImage } from '../objects/image';
import { HyvMapDataMarker } from '../objects/marker';
import { HyvMapLabel } from '../objects/name';
import { AnimatedLayer } from './animated-layer';
import { HyvMapAreaLayer } from './area-layer';
import { DataContainers } from './data-containers';
import type { HyvMapLayer } from './map-layer';

/**
 * Both kinds have a centre and are drawn among the points, but only a marker gets its label
 * attached here.
 */
type DataObject = HyvMapDataMarker | HyvMapDataImage;

/** The rows of one collection of the page: areas that they colour, markers and pictures. */
export class HyvMapDataLayer extends AnimatedLayer {
  private readonly __areaObjects: HyvMapDataArea[] = [];
  private readonly __dataObjects: DataObject[] = [];
  private readonly __containers: DataContainers;
  /**
   * Stays null unless a selection mode is set; the methods that use it then answer null or an
   * empty list, or do nothing.
   */
  private __selection: HyvSelectionHandler | null = null;
  /**
   * While this isn't null, render draws the first area object alone and no markers. The key itself
   * isn't compared with any row.
   */
  private __isolatedRowKey: string | null = null;
  /**
   * Waits for the first pan event, which applies the keys once and clears them.
   */
  private __initialSelections: string[] | null = null;
  /**
   * Held by reference, not copied. Whatever is drawn between two events is placed with it.
   */
  private __matrix: HyvMatrix;

  constructor(
    private readonly __map: HyvThematicMap,
    private readonly __mapLayer: HyvMapLayer,
    private readonly __clientId: string,
    private readonly __eventManager: HyvThematicMapEventManager,
  ) {
    super();
    this.__matrix = new HyvMatrix(__map.getContext());
    // The new containers join those of the map at once, on top of their siblings. A layer that
    // replaces another is moved from there by __takePlace.
    this.__containers = new DataContainers(__map);
  }

  getClientId(): string {
    return this.__clientId;
  }

  getMap(): HyvThematicMap {
    return this.__map;
  }

  getMapLayer(): HyvMapLayer {
    return this.__mapLayer;
  }

  getContainers(): HyvContainer[] {
    return this.__containers.getAll();
  }

  __takePlace(former: HyvMapDataLayer): void {
    this.__containers.takePlace(former.__containers);
  }

  /** The land that the data are about. Names and markers take none of it: they keep their size while it grows. */
  __getExtents(land: HyvContainer): HyvRectangle[] {
    const { areas, selectedAreas } = this.__containers;
    // Objects without a centre drop out. Each other one counts as a unit square around it,
    // whatever its drawn size: a centre of (10, 20) gives a square that starts at (9.5, 19.5).
    const points = this.__dataObjects.flatMap((object) => object.getCenter() ?? []);
    return [
      ...[areas, selectedAreas].flatMap((container) => container?.getDimensions(land) ?? []),
      ...points.map(({ x, y }) => new HyvRectangle(x - 0.5, y - 0.5, 1, 1)),
    ];
  }

  /** What markers and their labels take of the land at a zoom. */
  __getMarkerExtents(zoom: number): HyvRectangle[] {
    // The boxes are measured at the present scale, so their distance from the centre has to be
    // taken at that scale too.
    const now = this.__matrix.getA();
    return this.__dataObjects.flatMap((object) => {
      const { x, y } = object.getCenter() ?? new HyvPoint();
      return object.__getExtents().map((box) => {
        // The distance from the centre is constant on the screen, so in units of the land it
        // shrinks with the zoom. With x = 10, a present scale of 2, box.x = 15 and zoom 5, it is
        // 15 - 20 = -5, and left becomes 10 - 5 / 5 = 9.
        const [left, top] = [x + (box.x - x * now) / zoom, y + (box.y - y * now) / zoom];
        return new HyvRectangle(left, top, box.w / zoom, box.h / zoom);
      });
    });
  }

  getScaledContainers(): HyvContainer[] {
    return this.__containers.getScaled();
  }

  getNonScaledContainers(): HyvContainer[] {
    return this.__containers.getUnscaled();
  }

  getLeaderLineContainer(): HyvContainer {
    return this.__containers.leaderLines;
  }

  getAreaSelectionLayer(): HyvContainer | null {
    return this.__containers.selectedAreas;
  }

  /** To be called before objects are added, since they learn where to show their selection. */
  setSelectionMode(type?: string | null): void {
    if (type) {
      this.__selection = new HyvSelectionHandler(type);
      this.__eventManager.setSelectionHandler(this.__clientId, this.__selection);
      this.__containers.addSelection();
    }
  }

  getSelectionMode(): string | null {
    return this.__selection?.getType() ?? null;
  }

  __getSelectionHandler(): HyvSelectionHandler | null {
    return this.__selection;
  }

  getDragSource(): HyvDragSource {
    return this.__eventManager.__getDragSource();
  }

  /** All that is selected is dragged together, and what isn't selected yet alone. */
  __getDragTransferable(object: HyvMapDataObject): unknown[] | null {
    // A drag that begins on an unselected object first counts as a click on it, and listeners are
    // told, so that the ids returned below reflect the new selection.
    if (this.__selection && !object.isSelected()) {
      this.__selection.processClick(object);
      this.__eventManager.fireSelectionEvent(object);
    }
    return this.__selection?.getSelectedIds() ?? null;
  }

  __getDragFeedback(): HyvDisplayable[] {
    return this.__selection?.getSelection().flatMap((item) => item.getDisplayables?.() ?? []) ?? [];
  }

  setIsolatedAreaRowKey(rowKey: string | null): void {
    this.__isolatedRowKey = rowKey;
  }

  __selectRows(rowKeys: string[]): void {
    const selected = this.__selection?.getSelectedIds() ?? [];
    // Order doesn't matter: with a and b selected, the keys b, a change nothing. Only a different
    // set is passed on to the handler.
    if (selected.length !== rowKeys.length || !rowKeys.every((key) => selected.includes(key))) {
      this.__selection?.processInitialSelections(rowKeys, this.getAllObjects());
    }
  }

  /** They are selected once the map has found its place. */
  setInitialSelections(rowKeys: string[]): void {
    this.__initialSelections = rowKeys;
  }

  addAreaObject(object: HyvMapDataArea): void {
    this.__areaObjects.push(object);
    this.__eventManager.associate(object.getDisplayable(), object);
    object.setAreaLayer(this.__containers.areas);
    // This is null in a layer without a selection mode.
    object.setSelectionLayer(this.__containers.selectedAreas);
    // The hover container belongs to the whole map, unlike the two containers above, which are
    // this layer's own.
    object.setHoverLayer(this.__map.getHoverContainer());
  }

  addDataObject(object: DataObject): void {
    this.__dataObjects.push(object);
    // Only events are wired up here. The shape enters the points container when it is shown.
    this.__eventManager.associate(object.getDisplayable(), object);
  }

  getAreaObjects(): HyvMapDataArea[] {
    return this.__areaObjects;
  }

  getDataObjects(): DataObject[] {
    return this.__dataObjects;
  }

  getAllObjects(): (DataObject | HyvMapDataArea)[] {
    return [...this.__dataObjects, ...this.__areaObjects];
  }

  private __getDrawnAreas(): HyvMapDataArea[] {
    // Having a parent is the only sign that an area is in the drawing; no flag is kept beside it.
    return this.__areaObjects.filter((object) => object.getDisplayable()?.getParent());
  }

  /** Areas that haven't given way to their parts. */
  getNavigableAreaObjects(): HyvMapDataArea[] {
    return this.__areaObjects.filter((object) => !object.isDrilled());
  }

  /** Those that show in place of an open area. */
  getNavigableDisclosedAreaObjects(): HyvMapDataArea[] {
    // A layer that shows as a whole has no disclosed areas, so it answers with none;
    // getNavigableAreaObjects serves it instead.
    const areas = this.__map.__isShown(this.__mapLayer) ? [] : this.__getDrawnAreas();
    return areas.filter((object) => !object.isDrilled());
  }

  getSelectedAreas(rowKeys: unknown[]): string[] {
    // Keys are compared as strings, so the number 7 finds the row with id '7'. Keys without an
    // area object, and areas without an area id, are skipped.
    return rowKeys.flatMap((key) => {
      const object = this.__areaObjects.find((candidate) => candidate.getId() === String(key));
      return object?.getAreaId() ?? [];
    });
  }

  render(matrix: HyvMatrix): void {
    this.__matrix = matrix;
    // An isolated row leaves out the other areas and all markers.
    if (this.__isolatedRowKey !== null) {
      this.__showAreaObject(this.__areaObjects[0]);
      return;
    }
    for (const object of this.__areaObjects) {
      this.__showAreaObject(object);
    }
    for (const object of this.__dataObjects) {
      this.__showDataObject(object);
    }
  }

  /** Answers what has come into the drawing. */
  private __showAreaObject(object?: HyvMapDataArea): HyvContainer[] {
    const shape = object?.getDisplayable();
    if (!object || !shape) {
      return [];
    }
    object.__show();
    // The name and its leader line are reported with the shape, so that the caller's list holds
    // every part that came in.
    return [shape, ...getLabelParts(this.__showName(object))];
  }

  private __showName(object: HyvMapDataArea): HyvText | null {
    const label = this.__isLabelHidden(object) ? null : object.getLabel();
    if (label instanceof HyvMapLabel) {
      this.__containers.labels.addChild(label);
      // Bounds are measured only for a label that has none yet. They have to be added before the
      // update below, which places the name with them.
      const bounds = label.hasBounds() ? null : object.__measure();
      if (bounds) {
        label.addBounds(bounds);
      }
      label.update(this.__matrix);
    }
    // A label of another kind is returned without being put into the labels container.
    return label;
  }

  /** Markers have come to areas or left them. */
  __refreshNames(): void {
    // Both containers are emptied first, so that only names of areas still in the drawing come
    // back.
    this.__containers.labels.removeChildren();
    this.__containers.leaderLines.removeChildren();
    for (const object of this.__getDrawnAreas()) {
      this.__showName(object);
    }
  }

  private __isLabelHidden(object: HyvMapDataArea): boolean {
    return (
      this.__mapLayer instanceof HyvMapAreaLayer && this.__mapLayer.isDoNotRenderLabel(object.getAreaId())
    );
  }

  private __showDataObject(object: DataObject): HyvContainer[] {
    const shape = object.getDisplayable();
    if (!shape) {
      return [];
    }
    this.__containers.points.addChild(shape);
    const label = object.getLabel();
    if (label && object instanceof HyvMapDataMarker) {
      // As a child of the shape, the label moves and disappears with it. That is why the shape
      // alone is reported below.
      shape.addChild(label);
      object.positionText();
    }
    return [shape];
  }

  private __findArea(id: string): HyvMapDataArea | undefined {
    return this.__areaObjects.find((object) => object.getAreaId() === id);
  }

  private __findPoint(id: string): DataObject | undefined {
    return this.__dataObjects.find((object) => object.getAreaId() === id);
  }

  discloseAreas(ids: string[], shown: HyvContainer[]): void {
    // Ids that this layer has no area for are passed over, so the same list can be given to
    // several layers.
    const opened = ids.flatMap((id) => this.__findArea(id) ?? []);
    const points = this.__dataObjects.filter((object) => isWithin(object, ids));
    shown.push(...opened.flatMap((object) => this.__showAreaObject(object)));
    shown.push(...points.flatMap((object) => this.__showDataObject(object)));
    // Showing an object doesn't fit it to the zoom. That takes this second step, just as
    // updateDataLayer lets a zoom event follow render.
    for (const object of [...opened, ...points]) {
      object.HandleZoomEvent(this.__matrix);
    }
  }

  undiscloseAreas(ids: string[], hidden: HyvContainer[]): void {
    for (const id of ids) {
      const object = this.__findArea(id);
      if (object) {
        // A closed area forgets that it was drilled; otherwise it would be missing from the
        // navigable areas when it is opened again.
        object.setDrilled(false);
        // What leaves the drawing must not stay selected, or its id would still be among those
        // that are dragged.
        this.__selection?.removeFromSelection(object);
        hidden.push(...object.getDisplayables(), ...getLabelParts(object.getLabel()));
      }
    }
    for (const object of this.__dataObjects) {
      if (isWithin(object, ids)) {
        this.__selection?.removeFromSelection(object);
        hidden.push(...object.getDisplayables());
      }
    }
  }

  /** An area gives way to its parts. */
  drill(id: string, hidden: HyvContainer[]): void {
    const object = this.__findArea(id);
    if (object) {
      object.setDrilled(true);
      hidden.push(...object.getDisplayables(), ...getLabelParts(object.getLabel()));
    }
    // A marker or picture with the same area id goes along with the area, even if there is no area
    // object. Only the first match counts.
    hidden.push(...(this.__findPoint(id)?.getDisplayables() ?? []));
  }

  undrill(id: string, shown: HyvContainer[]): void {
    const object = this.__findArea(id);
    const point = this.__findPoint(id);
    if (object) {
      object.setDrilled(false);
      // The shape has to be back in the drawing before the zoom is applied to it.
      shown.push(...this.__showAreaObject(object));
      object.HandleZoomEvent(this.__matrix);
    }
    if (point) {
      point.HandleZoomEvent(this.__matrix);
      shown.push(...this.__showDataObject(point));
    }
  }

  /** Patterns keep the size that they have at the map's first zoom, and grow with the map afterwards. */
  __sizePatterns(zoom: number): void {
    for (const object of this.__areaObjects) {
      const area = object.getDisplayable();
      // The saved fill is cloned and never scaled itself, so a repeated call starts from the
      // original size and the factors don't multiply.
      const fill = area instanceof HyvMapArea ? area.getSavedPatternFill()?.clone() : null;
      if (fill) {
        // The area is scaled by the zoom, which this factor cancels: at zoom 4 the pattern is
        // drawn at 0.25, and 4 * 0.25 = 1. Later zoom events leave the fill alone, so it then
        // grows with the land.
        fill.setMatrix(new HyvMatrix(this.__map.getContext(), 1 / zoom, 0, 0, 1 / zoom));
        (area as HyvMapArea).setFill(fill);
      }
    }
  }

  __getNames(): HyvMapLabel[] {
    return this.__areaObjects.flatMap((object) => {
      const label = object.getLabel();
      // The parent tells whether a name is in the drawing. Suppressed names were never added to
      // the container and so drop out.
      return label instanceof HyvMapLabel && label.getParent() === this.__containers.labels ? label : [];
    });
  }

  HandleZoomEvent(matrix: HyvMatrix): void {
    this.__matrix = matrix;
    // All drawn areas are measured in one pass, before any object reacts to the new zoom. Names
    // come last.
    for (const object of this.__getDrawnAreas()) {
      object.__measure();
    }
    for (const object of this.getAllObjects()) {
      object.HandleZoomEvent(matrix);
    }
    for (const name of this.__getNames()) {
      name.update(matrix);
    }
    this.__containers.follow(matrix);
  }

  HandlePanEvent(matrix: HyvMatrix): void {
    this.__matrix = matrix;
    this.__containers.follow(matrix);
    // Cleared after use, so that later pans don't bring back a selection that the user has
    // changed.
    if (this.__initialSelections) {
      this.__selectRows(this.__initialSelections);
      this.__initialSelections = null;
    }
  }
}

/** Points that belong to no area show whenever any is open. */
function isWithin(object: DataObject, ids: string[]): boolean {
  const id = object.getAreaId();
  // With no ids nothing matches, not even a point without an area. With one id or more, such a
  // point always does.
  return ids.length > 0 && (id === null || ids.includes(id));
}

function getLabelParts(label: HyvText | null): HyvContainer[] {
  // A name with a line gives both, one without gives itself, and null gives an empty list.
  const line = label instanceof HyvMapLabel ? label.getLeaderLine() : null;
  return [label ?? [], line ?? []].flat();
}
