import { type HyvContainer, HyvCSSStyle, readFlag } from '../../../toolkit';
import { HyvAbstractPanZoomComponent } from '../canvas/pan-zoom-component';
import { HyvMapAreaLayer } from '../layers/area-layer';
import type { HyvMapDataLayer } from '../layers/data-layer';
import type { HyvMapLayer } from '../layers/map-layer';
import type { HyvMapDataArea } from '../objects/data-area';
import type { HyvMapDataObject } from '../objects/data-object';
import { MapContainers } from './containers';
import { type DrilledRows, Drilling } from './drilling';
import type { InitialView } from './view';

/** Keeps what descriptions say of a map: how it behaves, its layers, and the containers that they draw in. */
export abstract class DescribedMap extends HyvAbstractPanZoomComponent {
  // What a later description leaves out stays as it was.
  private __mapName: string | null = null;
  protected __isMapChanged = false;
  protected __animationOnDisplay: string | null = null;
  protected __animationOnMapChange: string | null = null;
  protected __animationDuration?: number;
  private __displayTooltips: string | null = null;
  /** Kept for applications. */
  private __rolloverBehavior: string | null = null;
  protected readonly __initialView: InitialView = { zoom: null, centerX: 0, centerY: 0, toData: false };
  protected __animationOnDrill: string | null = null;
  private __drillMode: string | null = null;
  protected __drillZoomToFit = false;
  protected __zooming = true;
  protected __panning = true;

  // Each description brings its own.
  protected __containers = new MapContainers(this.getContext());
  protected __layers: HyvMapLayer[] = [];
  protected __drilling = new Drilling();
  protected __disclosedRowKeys: string[] = [];
  /** The area that the user has clicked last, and the data layer whose rows he has clicked or selected. */
  private __clickedArea: HyvContainer | null = null;
  private __clickedData: string | null = null;
  protected __eventClientId: string | null = null;

  setMapName(name: string | null): void {
    this.__isMapChanged = this.__mapName !== null && this.__mapName !== name;
    this.__mapName = name;
  }

  getMapName(): string | null {
    return this.__mapName;
  }

  setAnimationOnDisplay(name: string | null): void {
    this.__animationOnDisplay = name;
  }

  setAnimationOnMapChange(name: string | null): void {
    this.__animationOnMapChange = name;
  }

  setAnimationDuration(seconds: number): void {
    this.__animationDuration = seconds;
  }

  setDisplayTooltips(mode: string | null): void {
    this.__displayTooltips = mode;
  }

  getDisplayTooltips(): string | null {
    return this.__displayTooltips;
  }

  getRolloverBehavior(): string | null {
    return this.__rolloverBehavior;
  }

  setRolloverBehavior(behavior: string | null): void {
    this.__rolloverBehavior = behavior;
  }

  /** Descriptions tell the reading direction, but a map follows that of the page. */
  setBiDi(_isLeftToRight: string): void {}

  setBackgroundStyle(text: string): void {
    this.setComponentStyle(new HyvCSSStyle(text));
  }

  setInitialZoom(zoom: number): void {
    this.__initialView.zoom = zoom;
  }

  setInitialCenterX(x: number): void {
    this.__initialView.centerX = x;
  }

  setInitialCenterY(y: number): void {
    this.__initialView.centerY = y;
  }

  setInitialZooming(toData: boolean): void {
    this.__initialView.toData = readFlag(toData);
  }

  setZooming(allowed: boolean): void {
    this.__zooming = readFlag(allowed);
  }

  setPanning(allowed: boolean): void {
    this.__panning = readFlag(allowed);
  }

  /** Only fading is known here. */
  setAnimationOnDrill(name: string): void {
    if (name === 'alphaFade') {
      this.__animationOnDrill = name;
    }
  }

  setDrillZoomToFit(fits: boolean): void {
    this.__drillZoomToFit = readFlag(fits);
  }

  setDrillMode(mode: string | null): void {
    this.__drillMode = mode;
  }

  getDrillMode(): string | null {
    return this.__drillMode;
  }

  getAreaLayerContainer(): HyvContainer {
    return this.__containers.areaLayers;
  }

  getDataAreaContainer(): HyvContainer {
    return this.__containers.dataAreas;
  }

  getDataAreaSelectionContainer(): HyvContainer {
    return this.__containers.selectedAreas;
  }

  getDataPointContainer(): HyvContainer {
    return this.__containers.dataPoints;
  }

  getLabelContainer(): HyvContainer {
    return this.__containers.labels;
  }

  getHoverContainer(): HyvContainer {
    return this.__containers.hover;
  }

  /** The layer that comes last is the one on top. */
  addLayer(layer: HyvMapAreaLayer): void {
    this.__layers.unshift(layer);
    this.__drilling.hierarchy.unshift(layer);
  }

  addPointLayer(layer: HyvMapLayer): void {
    this.__layers.push(layer);
  }

  getLayer(name: string | null): HyvMapLayer | null {
    return this.__layers.find((layer) => layer.getLayerName() === name) ?? null;
  }

  getDataLayers(): HyvMapDataLayer[] {
    return this.__layers.flatMap((layer) => layer.getDataLayers());
  }

  __findDataLayer(clientId: unknown): HyvMapDataLayer | undefined {
    return this.getDataLayers().find((layer) => layer.getClientId() === clientId);
  }

  /** The parts of areas only show in open ones. */
  __isShown(layer: HyvMapLayer): boolean {
    return layer === this.__getTopLayer() || !(layer instanceof HyvMapAreaLayer);
  }

  protected __getTopLayer(): HyvMapAreaLayer | null {
    const [top] = this.__layers;
    return top instanceof HyvMapAreaLayer ? top : null;
  }

  /** The layer whose areas have their parts in this one. */
  getDrillParentLayer(name: string): HyvMapAreaLayer | null {
    return this.__drilling.getLayerBeside(name, -1);
  }

  getDrillChildLayer(name: string): HyvMapAreaLayer | null {
    return this.__drilling.getLayerBeside(name, 1);
  }

  /** The data layer whose popups and areas open. */
  setEventClientId(dataLayer: string | null): void {
    this.__eventClientId = dataLayer;
  }

  /** What is fitted into the view and opened next. */
  setClickInfo(dataLayer?: string | null, layerName?: string | null, area?: HyvContainer | null): void {
    this.__clickedArea = area ?? null;
    this.__choose(this.getLayer(layerName ?? null)?.getDataLayer(dataLayer));
  }

  /** The selected areas of a data layer are what opens. */
  protected __choose(layer: HyvMapDataLayer | null | undefined): void {
    this.__clickedData = layer?.getClientId() ?? null;
    const selection = layer?.__getSelectionHandler();
    if (layer && selection) {
      this.__drilling.choose({
        layer: layer.getMapLayer().getLayerName(),
        dataLayer: layer.getClientId(),
        areas: layer.getSelectedAreas(selection.getSelectedIds()),
      });
    }
  }

  /** All that is selected there, unless areas open one at a time. */
  protected __getChosen(): HyvContainer | null {
    const layer = this.__drillMode === 'single' ? null : this.__findDataLayer(this.__clickedData);
    const selected = layer?.getAreaSelectionLayer();
    return selected?.getNumChildren() ? selected : this.__clickedArea;
  }

  addDrilledLayer(layerName: string, rows: DrilledRows): void {
    this.__drilling.addInitial(layerName, rows);
  }

  addDisclosedRowKey(rowKey: string): void {
    this.__disclosedRowKeys.push(rowKey);
  }

  getNavigableAreas(): HyvMapDataArea[] {
    return this.getDataLayers().flatMap((layer) =>
      this.__isShown(layer.getMapLayer())
        ? layer.getNavigableAreaObjects()
        : layer.getNavigableDisclosedAreaObjects(),
    );
  }

  /** Markers and pictures that are in the drawing. */
  getNavigableObjects(): HyvMapDataObject[] {
    const all = this.getDataLayers().flatMap((layer) => layer.getDataObjects());
    return all.filter((object) => object.getDisplayable()?.getParent());
  }

  protected __forgetLayers(): void {
    this.__containers = new MapContainers(this.getContext());
    this.__layers = [];
    this.__drilling = new Drilling();
    this.__disclosedRowKeys = [];
    this.__clickedArea = null;
  }
}
