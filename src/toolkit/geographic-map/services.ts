import type { PlacedMarker } from './records';

/** What the map uses of the two services' libraries. They load after it, so they are read at each use. */
interface Services {
  google: { maps: GoogleLibrary };
  QorbMapView: new (element: HTMLElement, server: string) => MakerView;
  QorbBaseMap: new (name: string) => object;
  QorbFOI: { createMarkerFOI(id: string, point: MakerPoint, image: string): MakerMarker };
  QorbPlimGeometry: {
    createPoint(x: number, y: number, system: number): MakerPoint;
    createRectangle(left: number, bottom: number, right: number, top: number, system: number): object;
  };
  QorbEvent: Record<MakerEvent, unknown>;
  VantrelTerravo?: new () => { geocode(address: string, answer: (found: MakerPlace[]) => void): void };
  /** As published: an application sets the address of its own server there. */
  HyvGeographicMapRenderer: { TERRAVO_GEOCODER_URL: string };
}

export const services = globalThis as unknown as Services;

/** Only the library reads what is in it. */
export type MakerPoint = object;

type MakerEvent = 'RECENTER' | 'ZOOM_LEVEL_CHANGE' | 'MOUSE_OVER' | 'MOUSE_OUT' | 'MOUSE_CLICK';

interface MakerPlace {
  x: unknown;
  y: unknown;
}

export interface MakerMarker extends PlacedMarker {
  setInfoTip(text: string): void;
  attachEventListener(kind: unknown, hear: () => void): void;
  updateImageURL(image: string): void;
  getId(): string;
}

export interface MakerView {
  addMapTileLayer(layer: object): void;
  setCenter(point: MakerPoint): void;
  getCenter(): MakerPoint;
  setZoomLevel(level: number): void;
  getZoomLevel(): number;
  setDoubleClickAction(action: string): void;
  setTouchBehavior(behavior: { touchHold: string }): void;
  attachEventListener(kind: unknown, hear: () => void): void;
  zoomToRectangle(rectangle: object): void;
  addFOI(marker: MakerMarker): void;
  removeAllFOIs(): void;
  display(): void;
}

export interface LatLng {
  lat(): number;
  lng(): number;
  equals(other: LatLng): boolean;
}

interface LatLngBounds {
  extend(position: LatLng): void;
  getNorthEast(): LatLng;
  getSouthWest(): LatLng;
}

export interface GoogleMap {
  setMapTypeId(type: string): void;
  getMapTypeId(): string | undefined;
  setCenter(position: LatLng): void;
  getCenter(): LatLng | undefined;
  setZoom(level: number): void;
  getZoom(): number | undefined;
  fitBounds(bounds: LatLngBounds): void;
}

interface GoogleIcon {
  url: string;
  scaledSize: object;
}

export interface GoogleMarker extends PlacedMarker {
  setAnimation(animation: unknown): void;
  setMap(map: GoogleMap | null): void;
  setIcon(icon: GoogleIcon): void;
}

type GoogleAnswer = (results: { geometry: { location: LatLng } }[] | null, status: unknown) => void;

interface GoogleLibrary {
  Map: new (element: HTMLElement, options?: { mapTypeId: string }) => GoogleMap;
  MapTypeId: Record<string, string>;
  LatLng: new (latitude: number, longitude: number) => LatLng;
  LatLngBounds: new (southWest: LatLng, northEast: LatLng) => LatLngBounds;
  Marker: new (options: { position: LatLng; icon: GoogleIcon; title: string }) => GoogleMarker;
  Size: new (width: number, height: number) => object;
  Animation: { DROP: unknown };
  Geocoder: new () => { geocode(request: { address: string }, answer: GoogleAnswer): void };
  GeocoderStatus: { OK: unknown };
  event: {
    addListener(source: object, name: string, hear: () => void): void;
    addListenerOnce(source: object, name: string, hear: () => void): void;
    trigger(source: object, name: string): void;
  };
}
