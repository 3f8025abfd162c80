import {
  getShapeOutline,
  HyvContainer,
  type HyvCSSStyle,
  type HyvMatrix,
  HyvObj,
  HyvShape,
  HyvSolidFill,
  HyvSolidStroke,
} from '../../../toolkit';
import type * as extras from '../../extras';
import type { HyvThematicMapDropTarget } from '../../extras/map-drop-target';
import { type AreaName, getEntry, type LabelInfo, type Table } from '../basemaps/records';
import type { HyvThematicMapEventManager } from '../map/events';
import type { HyvThematicMap } from '../map/thematic-map';
import { HyvMapArea } from '../objects/area';
import { withWidth } from '../objects/borders';
import type { HyvMapDataObject } from '../objects/data-object';
import { HyvMapLabel } from '../objects/name';
import type { HyvMapDataLayer } from './data-layer';
import { HyvMapLayer, removeAll } from './map-layer';

export type LabelDisplay = 'on' | 'off' | 'auto';
export type LabelType = 'short' | 'long';

/** The parts of areas that have no parts of their own stand under this name. */
const NO_PARENT = 'null';

/** Land: the areas of one layer of a basemap with their names. */
export class HyvMapAreaLayer extends HyvMapLayer {
  static readonly _SHORT_NAME = 0;
  static readonly _LONG_NAME = 1;

  protected __AreaShapes: Table<HyvContainer> = {};
  private readonly __areas = new Map<string, HyvMapArea>();
  protected readonly __AreaContainer: HyvContainer;
  private readonly __labelContainer: HyvContainer;
  private readonly __leaderLines: HyvContainer;
  private readonly __labels = new Map<string, HyvMapLabel>();
  private __names: Table<AreaName> | null = null;
  private __labelInfo: Table<LabelInfo> | null = null;
  private __children: Table<string> | null = null;
  /** Drawn by data, or left out beside an isolated area. */
  private readonly __hiddenAreas = new Set<string>();
  private readonly __hiddenLabels = new Set<string>();
  /** What was left out of the drawing. */
  private __leftOut = '';
  private __labelStyle: HyvCSSStyle | null = null;
  private __dropTarget: HyvThematicMapDropTarget | null = null;
  /** Lies on the area that would take what is dragged. */
  private __dropSite: HyvShape | null = null;

  constructor(
    map: HyvThematicMap,
    basemapName: string | null,
    layerName: string,
    clientId: string | null,
    private readonly __labelDisplay: LabelDisplay | null,
    private readonly __labelType: LabelType | null,
    eventManager: HyvThematicMapEventManager,
  ) {
    super(map, basemapName, layerName, clientId, eventManager);
    const context = map.getContext();
    this.__AreaContainer = new HyvContainer(context);
    this.__labelContainer = new HyvContainer(context);
    this.__leaderLines = new HyvContainer(context);
    map.getAreaLayerContainer().addChild(this.__AreaContainer);
    map.getLabelContainer().addChild(this.__labelContainer);
    map.getHoverContainer().addChild(this.__leaderLines);
  }

  setAreaShapes(shapes: Table<HyvContainer>): void {
    this.__AreaShapes = shapes;
  }

  setAreaNames(names: Table<AreaName> | null): void {
    this.__names = names;
  }

  setAreaLabelInfo(info: Table<LabelInfo> | null): void {
    this.__labelInfo = info;
  }

  /** Each area's parts in the next layer, separated by commas. */
  setAreaChildren(children: Table<string> | null): void {
    this.__children = children;
  }

  setLayerCSSStyle(style: HyvCSSStyle | null): void {
    this.__labelStyle = style;
  }

  getLayerCSSStyle(): HyvCSSStyle | null {
    return this.__labelStyle;
  }

  displayLabels(): LabelDisplay | null {
    return this.__labelDisplay;
  }

  getLabelType(): LabelType | null {
    return this.__labelType;
  }

  getShortAreaName(id: string): string | null {
    return getEntry(this.__names, id)?.[HyvMapAreaLayer._SHORT_NAME] ?? null;
  }

  getLongAreaName(id: string): string | null {
    return getEntry(this.__names, id)?.[HyvMapAreaLayer._LONG_NAME] ?? null;
  }

  getLabelInfoForArea(id: string): LabelInfo | null {
    return getEntry(this.__labelInfo, id);
  }

  getChildrenForArea(id: string): string[] {
    const children = getEntry(this.__children, id) || getEntry(this.__children, NO_PARENT);
    return children ? children.split(',') : [];
  }

  getArea(id: string): HyvMapArea | null {
    return this.__areas.get(id) ?? null;
  }

  /** A fresh outline, for data to be drawn on. */
  getAreaShape(id: string): HyvShape | null {
    const shape = getEntry(this.__AreaShapes, id);
    const outline = getShapeOutline(shape);
    if (outline && shape instanceof HyvShape) {
      const area = this.getArea(id);
      const stroke = area ? area.getStroke() : shape.getStroke();
      outline.setStroke(stroke && withWidth(stroke, area?.getUnzoomedStrokeWidth() ?? stroke.getWidth()));
    }
    return outline;
  }

  doNotRenderArea(id: string): void {
    this.__hiddenAreas.add(id);
  }

  doNotRenderLabel(id: string): void {
    this.__hiddenLabels.add(id);
  }

  isDoNotRenderLabel(id: string | null): boolean {
    return id !== null && this.__hiddenLabels.has(id);
  }

  setIsolatedArea(isolated: string): void {
    for (const id of Object.keys(this.__AreaShapes)) {
      if (id !== isolated) {
        this.__hiddenAreas.add(id);
      }
    }
  }

  override render(matrix: HyvMatrix): void {
    super.render(matrix);
    this.__drawLand();
  }

  /** Data says which areas and names are left out. */
  private __drawLand(): void {
    this.__leftOut = this.__listHidden();
    for (const container of [this.__AreaContainer, this.__labelContainer, this.__leaderLines]) {
      container.removeChildren();
    }
    for (const id of Object.keys(this.__AreaShapes)) {
      if (!this.__hiddenAreas.has(id)) {
        this.__showArea(id);
      }
    }
  }

  private __listHidden(): string {
    return [this.__hiddenAreas, this.__hiddenLabels].map((ids) => [...ids].sort().join()).join(';');
  }

  private __showArea(id: string): void {
    const area = this.getArea(id) ?? this.__createArea(id);
    if (area) {
      this.__AreaContainer.addChild(area);
      if (!this.__hiddenLabels.has(id)) {
        this.__labelContainer.addChild(this.__labels.get(id) ?? this.__createLabel(id, area));
      }
    }
  }

  /** For areas that come into a map that is zoomed already. */
  private __showZoomedArea(id: string): void {
    this.__showArea(id);
    this.getArea(id)?.HandleZoomEvent(this.__PzcMatrix);
    this.__labels.get(id)?.update(this.__PzcMatrix);
  }

  /** The area, its name and the line between them. */
  private __getParts(id: string): HyvContainer[] {
    const label = this.__labels.get(id);
    return [this.getArea(id) ?? [], label ?? [], label?.getLeaderLine() ?? []].flat();
  }

  private __createArea(id: string): HyvMapArea | null {
    const shape = getEntry(this.__AreaShapes, id);
    if (!shape) {
      return null;
    }
    const area = new HyvMapArea(this._tmap.getContext(), shape, id, this.getLongAreaName(id));
    this.__areas.set(id, area);
    this.EventHandler.associate(area, area);
    return area;
  }

  private __createLabel(id: string, area: HyvMapArea): HyvMapLabel | null {
    const text = this.__labelType === 'short' ? this.getShortAreaName(id) : this.getLongAreaName(id);
    if (this.__labelDisplay === 'off' || !text) {
      return null;
    }
    const info = this.getLabelInfoForArea(id);
    const label = new HyvMapLabel(this._tmap.getContext(), text, info, this.__leaderLines);
    const bounds = info ? null : area.__measure();
    if (bounds) {
      label.addBounds(bounds);
    }
    if (this.__labelStyle) {
      label.setCSSStyle(this.__labelStyle);
    }
    this.__labels.set(id, label);
    return label;
  }

  /** Draws parts of an area that is opened. */
  discloseAreas(ids: string[], shown: HyvContainer[]): void {
    for (const id of ids) {
      if (!this.__hiddenAreas.has(id)) {
        this.__showZoomedArea(id);
        shown.push(...this.__getParts(id));
      }
    }
    for (const layer of this.getDataLayers()) {
      layer.discloseAreas(ids, shown);
    }
  }

  undiscloseAreas(ids: string[], hidden: HyvContainer[]): void {
    hidden.push(...ids.flatMap((id) => this.__getParts(id)));
    for (const layer of this.getDataLayers()) {
      layer.undiscloseAreas(ids, hidden);
    }
  }

  getDropTarget(): HyvThematicMapDropTarget {
    const { HyvThematicMapDropTarget } = HyvObj.owner as Pick<typeof extras, 'HyvThematicMapDropTarget'>;
    this.__dropTarget ??= new HyvThematicMapDropTarget(this);
    return this.__dropTarget;
  }

  /** The land, whether data colour it or not. */
  __getObjectUnderPoint(x: number, y: number): HyvMapArea | null {
    const data = this.getDataLayers().flatMap((layer) => layer.getAreaObjects());
    const areas = [...this.__areas.values(), ...data.flatMap((object) => object.getDisplayables())].filter(
      (area) => area instanceof HyvMapArea && !!area.getParent() && area.contains(x, y),
    ) as HyvMapArea[];
    return areas.find((area) => area.__isOnLand(x, y)) ?? areas[0] ?? null;
  }

  __showDropSiteFeedback(area: HyvMapArea | null): HyvShape | null {
    removeAll(this.__dropSite ? [this.__dropSite] : []);
    this.__dropSite = area?.getDropSiteFeedback() ?? null;
    this.__dropSite?.setFill(new HyvSolidFill('#6DA7FF'));
    this.__dropSite?.setStroke(new HyvSolidStroke('#0098FF', 1, 1 / this.__PzcMatrix.getA()));
    this.__dropSite?.setMouseEnabled(false);
    area?.getParent()?.addChild(this.__dropSite);
    return this.__dropSite;
  }

  override __getNames(): HyvMapLabel[] {
    return [...super.__getNames(), ...this.__getOwnNames()];
  }

  private __getOwnNames(): HyvMapLabel[] {
    return (this.__labelContainer.__getChildren() ?? []) as HyvMapLabel[];
  }

  override HandleZoomEvent(matrix: HyvMatrix): void {
    super.HandleZoomEvent(matrix);
    this.__zoomLand(matrix);
  }

  private __zoomLand(matrix: HyvMatrix): void {
    for (const area of this.__areas.values()) {
      area.__measure();
    }
    for (const area of this.__areas.values()) {
      area.HandleZoomEvent(matrix);
    }
    for (const name of this.__getOwnNames()) {
      name.update(matrix);
    }
  }

  override updateDataLayer(layer: HyvMapDataLayer): void {
    super.updateDataLayer(layer);
    const layers = this.getDataLayers();
    keepOnly(
      this.__hiddenAreas,
      layers.flatMap((one) => one.getAreaObjects()),
    );
    keepOnly(
      this.__hiddenLabels,
      layers.flatMap((one) => one.getDataObjects()),
    );
    if (this._tmap.__isShown(this) && this.__leftOut !== this.__listHidden()) {
      this.__drawLand();
      this.__zoomLand(this.__PzcMatrix);
      for (const one of layers) {
        one.__refreshNames();
      }
    }
    if (this.__isReplacing()) {
      // Land lies below the data while one fades into the other.
      for (const id of this.__hiddenAreas) {
        this.__showZoomedArea(id);
      }
    }
  }

  override OnAnimationEnd(): void {
    super.OnAnimationEnd();
    for (const id of this.__hiddenAreas) {
      removeAll(this.__getParts(id));
    }
  }
}

/** What rows that have gone covered is seen again. */
function keepOnly(ids: Set<string>, objects: HyvMapDataObject[]): void {
  const covered = new Set(objects.map((object) => object.getAreaId()));
  for (const id of ids) {
    if (!covered.has(id)) {
      ids.delete(id);
    }
  }
}
