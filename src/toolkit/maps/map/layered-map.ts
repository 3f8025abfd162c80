import type { HyvContainer } from '../../../toolkit';
import { HyvMapAreaLayer } from '../layers/area-layer';
import type { HyvMapDataLayer } from '../layers/data-layer';
import type { HyvMapLayer } from '../layers/map-layer';
import type { HyvMapDataArea } from '../objects/data-area';
import type { HyvMapDataObject } from '../objects/data-object';
import { MapContainers } from './containers';
import { type DrilledRows, Drilling } from './drilling';
import { MapSettings } from './settings';

/** Keeps the layers of the present description and the containers that they draw in. */
export abstract class LayeredMap extends MapSettings {
  protected containers = new MapContainers(this.getContext());
  protected layers: HyvMapLayer[] = [];
  protected drilling = new Drilling();
  protected disclosedRowKeys: string[] = [];
  private drillMode: string | null = null;

  getAreaLayerContainer(): HyvContainer {
    return this.containers.areaLayers;
  }

  getDataAreaContainer(): HyvContainer {
    return this.containers.dataAreas;
  }

  getDataAreaSelectionContainer(): HyvContainer {
    return this.containers.selectedAreas;
  }

  getDataPointContainer(): HyvContainer {
    return this.containers.dataPoints;
  }

  getLabelContainer(): HyvContainer {
    return this.containers.labels;
  }

  getHoverContainer(): HyvContainer {
    return this.containers.hover;
  }

  /** The layer that comes last is the one on top. */
  addLayer(layer: HyvMapAreaLayer): void {
    this.layers.unshift(layer);
    this.drilling.hierarchy.unshift(layer);
  }

  addPointLayer(layer: HyvMapLayer): void {
    this.layers.push(layer);
  }

  getLayer(name: string | null): HyvMapLayer | null {
    return this.layers.find((layer) => layer.getLayerName() === name) ?? null;
  }

  getDataLayers(): HyvMapDataLayer[] {
    return this.layers.flatMap((layer) => layer.getDataLayers());
  }

  protected findDataLayer(clientId: unknown): HyvMapDataLayer | undefined {
    return this.getDataLayers().find((layer) => layer.getClientId() === clientId);
  }

  /** The parts of areas only show in open ones. */
  isShown(layer: HyvMapLayer): boolean {
    return layer === this.getTopLayer() || !(layer instanceof HyvMapAreaLayer);
  }

  protected getTopLayer(): HyvMapAreaLayer | null {
    const [top] = this.layers;
    return top instanceof HyvMapAreaLayer ? top : null;
  }

  setDrillMode(mode: string | null): void {
    this.drillMode = mode;
  }

  getDrillMode(): string | null {
    return this.drillMode;
  }

  addDrilledLayer(layerName: string, rows: DrilledRows): void {
    this.drilling.addInitial(layerName, rows);
  }

  addDisclosedRowKey(rowKey: string): void {
    this.disclosedRowKeys.push(rowKey);
  }

  getNavigableAreas(): HyvMapDataArea[] {
    return this.getDataLayers().flatMap((layer) => layer.getNavigableAreaObjects());
  }

  /** Markers and pictures that are in the drawing. */
  getNavigableObjects(): HyvMapDataObject[] {
    const all = this.getDataLayers().flatMap((layer) => layer.getDataObjects());
    return all.filter((object) => object.getDisplayable()?.getParent());
  }

  protected forgetLayers(): void {
    this.containers = new MapContainers(this.getContext());
    this.layers = [];
    this.drilling = new Drilling();
    this.disclosedRowKeys = [];
  }
}
