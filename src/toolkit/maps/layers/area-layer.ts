import { getShapeOutline, HyvContainer, type HyvCSSStyle, type HyvMatrix, HyvShape } from '../../../toolkit';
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

  protected AreaShapes: Table<HyvContainer> = {};
  protected readonly Areas = new Map<string, HyvMapArea>();
  protected readonly AreaContainer: HyvContainer;
  private readonly labelContainer: HyvContainer;
  private readonly leaderLines: HyvContainer;
  private readonly labels = new Map<string, HyvMapLabel>();
  private names: Table<AreaName> | null = null;
  private labelInfo: Table<LabelInfo> | null = null;
  private children: Table<string> | null = null;
  /** Drawn by data, or left out beside an isolated area. */
  private readonly hiddenAreas = new Set<string>();
  private readonly hiddenLabels = new Set<string>();
  /** What was left out of the drawing. */
  private leftOut = '';
  private labelStyle: HyvCSSStyle | null = null;

  constructor(
    map: HyvThematicMap,
    basemapName: string | null,
    layerName: string,
    clientId: string | null,
    private readonly labelDisplay: LabelDisplay | null,
    private readonly labelType: LabelType | null,
    eventManager: HyvThematicMapEventManager,
  ) {
    super(map, basemapName, layerName, clientId, eventManager);
    const context = map.getContext();
    this.AreaContainer = new HyvContainer(context);
    this.labelContainer = new HyvContainer(context);
    this.leaderLines = new HyvContainer(context);
    map.getAreaLayerContainer().addChild(this.AreaContainer);
    map.getLabelContainer().addChild(this.labelContainer);
    map.getHoverContainer().addChild(this.leaderLines);
  }

  setAreaShapes(shapes: Table<HyvContainer>): void {
    this.AreaShapes = shapes;
  }

  setAreaNames(names: Table<AreaName> | null): void {
    this.names = names;
  }

  setAreaLabelInfo(info: Table<LabelInfo> | null): void {
    this.labelInfo = info;
  }

  /** Each area's parts in the next layer, separated by commas. */
  setAreaChildren(children: Table<string> | null): void {
    this.children = children;
  }

  setLayerCSSStyle(style: HyvCSSStyle | null): void {
    this.labelStyle = style;
  }

  getLayerCSSStyle(): HyvCSSStyle | null {
    return this.labelStyle;
  }

  displayLabels(): LabelDisplay | null {
    return this.labelDisplay;
  }

  getLabelType(): LabelType | null {
    return this.labelType;
  }

  getShortAreaName(id: string): string | null {
    return getEntry(this.names, id)?.[HyvMapAreaLayer._SHORT_NAME] ?? null;
  }

  getLongAreaName(id: string): string | null {
    return getEntry(this.names, id)?.[HyvMapAreaLayer._LONG_NAME] ?? null;
  }

  getLabelInfoForArea(id: string): LabelInfo | null {
    return getEntry(this.labelInfo, id);
  }

  getChildrenForArea(id: string): string[] {
    const children = getEntry(this.children, id) || getEntry(this.children, NO_PARENT);
    return children ? children.split(',') : [];
  }

  getArea(id: string): HyvMapArea | null {
    return this.Areas.get(id) ?? null;
  }

  /** A fresh outline, for data to be drawn on. */
  getAreaShape(id: string): HyvShape | null {
    const shape = getEntry(this.AreaShapes, id);
    const outline = getShapeOutline(shape);
    if (outline && shape instanceof HyvShape) {
      const area = this.getArea(id);
      const stroke = area ? area.getStroke() : shape.getStroke();
      outline.setStroke(stroke && withWidth(stroke, area?.getUnzoomedStrokeWidth() ?? stroke.getWidth()));
    }
    return outline;
  }

  doNotRenderArea(id: string): void {
    this.hiddenAreas.add(id);
  }

  doNotRenderLabel(id: string): void {
    this.hiddenLabels.add(id);
  }

  isDoNotRenderLabel(id: string | null): boolean {
    return id !== null && this.hiddenLabels.has(id);
  }

  setIsolatedArea(isolated: string): void {
    for (const id of Object.keys(this.AreaShapes)) {
      if (id !== isolated) {
        this.hiddenAreas.add(id);
      }
    }
  }

  override render(matrix: HyvMatrix): void {
    super.render(matrix);
    this.drawLand();
  }

  /** Data says which areas and names are left out. */
  private drawLand(): void {
    this.leftOut = this.listHidden();
    for (const container of [this.AreaContainer, this.labelContainer, this.leaderLines]) {
      container.removeChildren();
    }
    for (const id of Object.keys(this.AreaShapes)) {
      if (!this.hiddenAreas.has(id)) {
        this.showArea(id);
      }
    }
  }

  private listHidden(): string {
    return [this.hiddenAreas, this.hiddenLabels].map((ids) => [...ids].sort().join()).join(';');
  }

  private showArea(id: string): void {
    const area = this.getArea(id) ?? this.createArea(id);
    if (area) {
      this.AreaContainer.addChild(area);
      if (!this.hiddenLabels.has(id)) {
        this.labelContainer.addChild(this.labels.get(id) ?? this.createLabel(id, area));
      }
    }
  }

  /** For areas that come into a map that is zoomed already. */
  private showZoomedArea(id: string): void {
    this.showArea(id);
    this.getArea(id)?.HandleZoomEvent(this.PzcMatrix);
    this.labels.get(id)?.update(this.PzcMatrix);
  }

  /** The area, its name and the line between them. */
  private getParts(id: string): HyvContainer[] {
    const label = this.labels.get(id);
    return [this.getArea(id) ?? [], label ?? [], label?.getLeaderLine() ?? []].flat();
  }

  private createArea(id: string): HyvMapArea | null {
    const shape = getEntry(this.AreaShapes, id);
    if (!shape) {
      return null;
    }
    const area = new HyvMapArea(this._tmap.getContext(), shape, id, this.getLongAreaName(id));
    this.Areas.set(id, area);
    this.EventHandler.associate(area, area);
    return area;
  }

  private createLabel(id: string, area: HyvMapArea): HyvMapLabel | null {
    const text = this.labelType === 'short' ? this.getShortAreaName(id) : this.getLongAreaName(id);
    if (this.labelDisplay === 'off' || !text) {
      return null;
    }
    const info = this.getLabelInfoForArea(id);
    const label = new HyvMapLabel(this._tmap.getContext(), text, info, this.leaderLines);
    const bounds = info ? null : area.measure();
    if (bounds) {
      label.addBounds(bounds);
    }
    if (this.labelStyle) {
      label.setCSSStyle(this.labelStyle);
    }
    this.labels.set(id, label);
    return label;
  }

  /** Draws parts of an area that is opened. */
  discloseAreas(ids: string[], shown: HyvContainer[]): void {
    for (const id of ids) {
      if (!this.hiddenAreas.has(id)) {
        this.showZoomedArea(id);
        shown.push(...this.getParts(id));
      }
    }
    for (const layer of this.getDataLayers()) {
      layer.discloseAreas(ids, shown);
    }
  }

  undiscloseAreas(ids: string[], hidden: HyvContainer[]): void {
    hidden.push(...ids.flatMap((id) => this.getParts(id)));
    for (const layer of this.getDataLayers()) {
      layer.undiscloseAreas(ids, hidden);
    }
  }

  override getNames(): HyvMapLabel[] {
    return [...super.getNames(), ...this.getOwnNames()];
  }

  private getOwnNames(): HyvMapLabel[] {
    const { labelContainer } = this;
    const length = labelContainer.getNumChildren();
    return Array.from({ length }, (_, i) => labelContainer.getChildAt(i) as HyvMapLabel);
  }

  override HandleZoomEvent(matrix: HyvMatrix): void {
    super.HandleZoomEvent(matrix);
    this.zoomLand(matrix);
  }

  private zoomLand(matrix: HyvMatrix): void {
    for (const area of this.Areas.values()) {
      area.measure();
    }
    for (const area of this.Areas.values()) {
      area.HandleZoomEvent(matrix);
    }
    for (const name of this.getOwnNames()) {
      name.update(matrix);
    }
  }

  override updateDataLayer(layer: HyvMapDataLayer): void {
    super.updateDataLayer(layer);
    const layers = this.getDataLayers();
    keepOnly(
      this.hiddenAreas,
      layers.flatMap((one) => one.getAreaObjects()),
    );
    keepOnly(
      this.hiddenLabels,
      layers.flatMap((one) => one.getDataObjects()),
    );
    if (this._tmap.isShown(this) && this.leftOut !== this.listHidden()) {
      this.drawLand();
      this.zoomLand(this.PzcMatrix);
      for (const one of layers) {
        one.refreshNames();
      }
    }
    if (this.isReplacing()) {
      // Land lies below the data while one fades into the other.
      for (const id of this.hiddenAreas) {
        this.showZoomedArea(id);
      }
    }
  }

  override OnAnimationEnd(): void {
    super.OnAnimationEnd();
    for (const id of this.hiddenAreas) {
      removeAll(this.getParts(id));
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
