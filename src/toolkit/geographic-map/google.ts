/*
 * Draws a component's items as markers on a Google map that is made once and then reused. Each
 * drawing sets the view from the options or leaves it to be fitted, gathers the markers' places,
 * some of which the geocoder must look up, and then swaps the old markers for the new. Listeners
 * meanwhile report the user's own view and map type to the component. The sets of moving and held
 * maps tell the program's moves from the user's and keep the two from disturbing each other.
 */
import type { HyvGeographicMap } from './map';
import { getParams, getPosition, type MarkerParams, tellLostAddress } from './markers';
import { attachEventListener, endHold, holdSelection, isSelected } from './selection';
import { type GoogleMap, type GoogleMarker, type LatLng, services } from './services';

export const DEFAULT_GOOGLE_MARKER_IMG = 'css/images/geomap/red-circle.png';
export const DEFAULT_GOOGLE_MARKER_HOVER_IMG = 'css/images/geomap/ylw-circle.png';
export const DEFAULT_GOOGLE_MARKER_SELECT_IMG = 'css/images/geomap/blu-circle.png';

const IMAGES = {
  source: DEFAULT_GOOGLE_MARKER_IMG,
  sourceHover: DEFAULT_GOOGLE_MARKER_HOVER_IMG,
  sourceSelected: DEFAULT_GOOGLE_MARKER_SELECT_IMG,
};
/**
 * Serves as the list of accepted names and to turn the library's ids back into names.
 */
const MAP_TYPES = ['ROADMAP', 'SATELLITE', 'HYBRID', 'TERRAIN'];
const USER_INPUT = ['touchstart', 'mousedown', 'wheel', 'keydown'];
const RELEASE = ['touchend', 'touchcancel', 'mouseup'];

interface Slot {
  position: LatLng;
  params: MarkerParams;
}

/** The places of addresses, for all maps of the page. */
const addressCache = new Map<string, LatLng>();
/**
 * Weak keys let the list of markers go together with its map.
 */
const markersOn = new WeakMap<GoogleMap, GoogleMarker[]>();
/** The maps that move by themselves just now. */
const moving = new WeakSet<GoogleMap>();
/** The maps under the user's fingers: new values don't take them away. */
const held = new WeakSet<GoogleMap>();

/** Draws with Google's library, on the same map each time. */
export function renderGoogleMap(component: HyvGeographicMap, element: HTMLElement): void {
  // Renamed so that the built-in Map stays usable in this file.
  const { event, Map: MapOnPage, MapTypeId } = services.google.maps;
  const { mapType, zoomLevel } = component.Options.mapOptions;
  const mapTypeId = MapTypeId[MAP_TYPES.includes(mapType) ? mapType : 'ROADMAP'];
  const isFitted = isFitting(component);
  const map = component.__googleMap ?? new MapOnPage(element, { mapTypeId });
  if (!component.__googleMap) {
    component.__googleMap = map;
    followUser(component, map, element);
  } else if (isFitted) {
    // An existing map takes its type from the options only while its view is fitted; otherwise it
    // keeps the one it has.
    map.setMapTypeId(mapTypeId);
  }
  if (!isFitted) {
    // A fitted view has to wait until the places are known, and is set in googleMapRenderEnd.
    move(map, getCenter(component), Number.parseInt(zoomLevel, 10));
  }
  setGoogleMapDataLayer(component, map);
  event.addListenerOnce(map, 'idle', () => {
    // Read before the resize is triggered, so that the same centre can be put back after it.
    const center = map.getCenter();
    event.trigger(map, 'resize');
    if (center) {
      map.setCenter(center);
    }
  });
}

function isFitting({ Data, Options }: HyvGeographicMap): boolean {
  return !!Data?.dataLayers?.length && Options.mapOptions.initialZooming !== 'none';
}

function getCenter({ Options: { mapOptions } }: HyvGeographicMap): LatLng {
  const { LatLng: Place } = services.google.maps;
  // The library wants the latitude first, so Y comes before X.
  return new Place(Number.parseFloat(mapOptions.centerY), Number.parseFloat(mapOptions.centerX));
}

function move(map: GoogleMap, center: LatLng, zoom: number): void {
  if (!held.has(map)) {
    // Marked before the view changes, because zoom_changed would otherwise be taken for the user's
    // zooming.
    moving.add(map);
    map.setCenter(center);
    map.setZoom(zoom);
  }
}

/** Later drawings keep the view that the user has chosen. A map tells of its own zooming in the same way as of his. */
function followUser(component: HyvGeographicMap, map: GoogleMap, element: HTMLElement): void {
  const { event, MapTypeId } = services.google.maps;
  const keepView = () => {
    // Both can be undefined while the map has no view yet, and what is unknown isn't reported.
    // Zoom is compared with undefined because 0 is a valid level. The 'none' keeps later drawings
    // from fitting the view again.
    const [center, zoom] = [map.getCenter(), map.getZoom()];
    component.__keepChoice({
      ...(center && { centerX: String(center.lng()), centerY: String(center.lat()) }),
      ...(zoom !== undefined && { zoomLevel: String(zoom) }),
      ...((center || zoom !== undefined) && { initialZooming: 'none' }),
    });
  };
  const hear = (kinds: string[], react: () => void) => {
    for (const kind of kinds) {
      // Capturing hears the input even if the library's handlers further in stop it, and a passive
      // listener can't hold up scrolling.
      element.addEventListener(kind, react, { capture: true, passive: true });
    }
  };
  // From the first input on, a zoom counts as the user's, even if the map was still moving by
  // itself.
  hear(USER_INPUT, () => moving.delete(map));
  // Only input that has a release holds the map; after a wheel turn or a key nothing would let it
  // go.
  hear(['touchstart', 'mousedown'], () => held.add(map));
  hear(RELEASE, () => held.delete(map));
  event.addListener(map, 'idle', () => moving.delete(map));
  event.addListener(map, 'dragend', keepView);
  event.addListener(map, 'zoom_changed', () => {
    if (!moving.has(map)) {
      keepView();
      // The centre follows the fingers until they rest.
      event.addListenerOnce(map, 'idle', keepView);
    }
  });
  event.addListener(map, 'maptypeid_changed', () => {
    const mapType = MAP_TYPES.find((type) => MapTypeId[type] === map.getMapTypeId()) ?? 'ROADMAP';
    component.__keepChoice({ mapType });
  });
}

/** The markers appear together, in the order of their items, once all addresses have their answers. */
function setGoogleMapDataLayer(component: HyvGeographicMap, map: GoogleMap): void {
  const { Geocoder, GeocoderStatus, LatLng: Place } = services.google.maps;
  // Compared again when the answers are in: if the component has moved on to another drawing, this
  // one's markers are dropped.
  const drawing = component.__drawing;
  const slots: (Slot | undefined)[] = [];
  const geocoder = new Geocoder();
  // Starts at 1 for the loop itself, so that an early answer can't end the drawing before all
  // items are seen. With two unknown addresses it rises to 3, the call after the loop makes it 2,
  // and the answers bring it to 0.
  let awaited = 1;
  const end = () => {
    awaited--;
    if (awaited === 0 && drawing === component.__drawing) {
      const found = slots.filter((slot) => slot !== undefined);
      googleMapRenderEnd(component, map, found);
    }
  };
  for (const layer of component.Data?.dataLayers ?? []) {
    for (const item of layer.data) {
      const params = getParams(item, layer, IMAGES);
      // The place in the order is reserved before the answer comes. It stays undefined if the item
      // can't be placed, and is filtered out at the end.
      const index = slots.push(undefined) - 1;
      const position = getPosition(item);
      const { address } = item;
      // An item's own position goes before its address, and a known address needs no request.
      const known = position ? new Place(position.y, position.x) : address && addressCache.get(address);
      if (known) {
        slots[index] = { position: known, params };
      } else if (address) {
        awaited++;
        geocoder.geocode({ address }, (results, status) => {
          if (status === GeocoderStatus.OK && results?.[0]) {
            const { location } = results[0].geometry;
            // Only answers that were found are kept, so a failed address is asked for again at the
            // next drawing.
            addressCache.set(address, location);
            slots[index] = { position: location, params };
          } else {
            tellLostAddress();
          }
          end();
        });
      }
    }
  }
  end();
}

function googleMapRenderEnd(component: HyvGeographicMap, map: GoogleMap, slots: Slot[]): void {
  const layers = component.Data?.dataLayers ?? [];
  // The old markers go only now, so they stay visible while addresses are looked up.
  for (const marker of markersOn.get(map) ?? []) {
    marker.setMap(null);
  }
  // Stands before the new markers are made and endHold after, because addMarker reads the
  // selection and attaches listeners in between.
  holdSelection(component, layers);
  markersOn.set(
    map,
    slots.map((slot) => addMarker(component, map, slot)),
  );
  endHold(component, layers);
  if (isFitting(component) && slots.length > 0) {
    fit(component, map, slots);
  } else if (map.getZoom() === undefined) {
    // Reached with a map that has no view yet, for instance when fitting was wanted but no item
    // could be placed.
    move(map, getCenter(component), 2);
  }
}

function fit(component: HyvGeographicMap, map: GoogleMap, slots: Slot[]): void {
  // The caller makes sure that there is at least one slot. The bounds start as that single point
  // and grow with each marker.
  const [{ position }] = slots;
  const bounds = new services.google.maps.LatLngBounds(position, position);
  for (const slot of slots) {
    bounds.extend(slot.position);
  }
  // Equal corners mean that all markers share one place. Such bounds have no extent to derive a
  // zoom from, so the option's level is used.
  if (bounds.getNorthEast().equals(bounds.getSouthWest())) {
    move(map, position, Number.parseInt(component.Options.mapOptions.zoomLevel, 10));
  } else if (!held.has(map)) {
    moving.add(map);
    map.fitBounds(bounds);
  }
}

function addMarker(component: HyvGeographicMap, map: GoogleMap, { position, params }: Slot): GoogleMarker {
  const { Animation, event, Marker, Size } = services.google.maps;
  // Images of any size are drawn at 32 by 32.
  const getIcon = (url: string) => ({ url, scaledSize: new Size(32, 32) });
  const icon = getIcon(isSelected(component, params) ? params.sourceSelected : params.source);
  const marker = new Marker({ position, icon, title: params.tooltip || '' });
  if (component.Options.mapOptions.animationOnDisplay === 'auto') {
    marker.setAnimation(Animation.DROP);
  }
  attachEventListener(component, params, {
    marker,
    listen: (kind, hear) => event.addListener(marker, kind, hear),
    show: (source) => marker.setIcon(getIcon(source)),
    imageAfterDeselect: 'source',
  });
  // Comes last, so the marker appears with its icon, animation and listeners in place.
  marker.setMap(map);
  return marker;
}
