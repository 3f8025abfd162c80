import { HyvEventDispatcher, HyvJSONUtils, HyvObj, listRecords } from '../../toolkit';
import type { HostCallback, HyvBaseComponentEvent } from '../interaction/events/component-event';
import { TILVANE_URL } from './addresses';
import { calcOptions } from './options';
import type { GeoMapData, GeoMapOptions, MapSettings, PlacedMarker } from './records';
import { render } from './renderer';
import type { GoogleMap, MakerPoint } from './services';

const VIEW = ['centerX', 'centerY', 'zoomLevel', 'initialZooming'] as const;

/** Markers on the map of an outside service, which draws them itself. */
export class HyvGeographicMap extends HyvObj {
  static readonly MAP_PROVIDER_VANTREL = 'vantrelmaps';
  static readonly MAP_PROVIDER_GOOGLE = 'googlemaps';
  static readonly BASE_MAP = 'TERRAVO_MERCATOR.WORLD_MAP';

  declare Options: GeoMapOptions;
  Data: GeoMapData | null = null;
  /** The selected markers of each data layer, by the layer's index. */
  selection: Record<number, PlacedMarker[]> = {};
  initialSelectionApplied = false;
  /** The keys that the page has last asked to select, by the layer's index. */
  readonly __givenKeys: Record<number, string> = {};
  /** Counts the drawings: late answers for an earlier one place no markers. */
  __drawing = 0;
  __googleMap: GoogleMap | null = null;
  /** Where the user has moved a map of the maker's service. */
  __center: MakerPoint | null = null;

  mapProvider: string = HyvGeographicMap.MAP_PROVIDER_GOOGLE;
  tilvaneUrl = TILVANE_URL;
  baseMap = HyvGeographicMap.BASE_MAP;
  screenReaderMode = false;
  /** The options as the page gave them, and what the user has changed since. */
  declare private __given: MapSettings;
  private __chosen: Partial<MapSettings> = {};

  constructor(
    private readonly __callback?: HostCallback | null,
    private readonly __callbackObj?: unknown,
    options?: object | null,
  ) {
    super();
    this.setOptions(options);
  }

  static newInstance(...map: ConstructorParameters<typeof HyvGeographicMap>): HyvGeographicMap {
    return new HyvGeographicMap(...map);
  }

  setOptions(options?: object | null): void {
    this.Options = calcOptions(options);
    this.__given = { ...this.Options.mapOptions };
  }

  getMapProvider(): string {
    return this.mapProvider;
  }

  setMapProvider(provider: string): void {
    if (
      provider === HyvGeographicMap.MAP_PROVIDER_VANTREL ||
      provider === HyvGeographicMap.MAP_PROVIDER_GOOGLE
    ) {
      this.mapProvider = provider;
    }
  }

  getTilvaneUrl(): string {
    return this.tilvaneUrl;
  }

  setTilvaneUrl(url: string): void {
    this.tilvaneUrl = url;
  }

  getBaseMap(): string {
    return this.baseMap;
  }

  setBaseMap(name: string): void {
    this.baseMap = name;
  }

  getScreenReaderMode(): boolean {
    return this.screenReaderMode;
  }

  setScreenReaderMode(isOn: boolean): void {
    this.screenReaderMode = isOn;
  }

  render(element: HTMLElement, data: GeoMapData | null, width: number, height: number): void {
    this.Data = HyvJSONUtils.copyData(data ?? {}, 'address');
    this.Data.dataLayers = listRecords(this.Data.dataLayers);
    for (const layer of this.Data.dataLayers) {
      layer.data = listRecords(layer.data);
    }
    render(this, element, width, height);
  }

  /** Later drawings start with what the user has chosen. */
  __keepChoice(choice: Partial<MapSettings>): void {
    Object.assign(this.__chosen, choice);
    Object.assign(this.Options.mapOptions, choice);
  }

  /** Takes over what the user did to the component before, except where the page now asks for something else. */
  __continueFrom(former: HyvGeographicMap): void {
    this.selection = former.selection;
    this.initialSelectionApplied = former.initialSelectionApplied;
    Object.assign(this.__givenKeys, former.__givenKeys);
    const { mapType, ...view } = former.__chosen;
    if (mapType && this.__given.mapType === former.__given.mapType) {
      this.__keepChoice({ mapType });
    }
    if (VIEW.every((name) => this.__given[name] === former.__given[name])) {
      this.__keepChoice(view);
      this.__center = former.__center;
    }
  }

  __dispatchEvent(event: HyvBaseComponentEvent): void {
    HyvEventDispatcher.dispatchEvent(this.__callback, this.__callbackObj, this, event);
  }
}
