/* Stands in for Google's map library, google.maps, in tests. It draws nothing, but refuses what the library refuses. */
(() => {
  const listeners = new WeakMap();
  const later = (run) => setTimeout(run, 0);

  function check(isRight, what) {
    if (!isRight) throw new TypeError(`Not a ${what}`);
  }

  const event = {
    addListener(source, name, hear) {
      listeners.set(source, [...(listeners.get(source) ?? []), { name, hear }]);
    },
    addListenerOnce(source, name, hear) {
      const once = () => {
        listeners.set(
          source,
          listeners.get(source).filter((entry) => entry.hear !== once),
        );
        hear();
      };
      event.addListener(source, name, once);
    },
    trigger(source, name) {
      for (const entry of listeners.get(source) ?? []) {
        if (entry.name === name) entry.hear();
      }
    },
  };

  class LatLng {
    constructor(latitude, longitude) {
      check(Number.isFinite(latitude) && Number.isFinite(longitude), 'position');
      this.lat = () => latitude;
      this.lng = () => longitude;
    }

    equals(other) {
      return other.lat() === this.lat() && other.lng() === this.lng();
    }
  }

  class LatLngBounds {
    constructor(southWest, northEast) {
      this.places = [southWest, northEast];
    }

    extend(place) {
      this.places.push(place);
    }

    corner(choose) {
      return new LatLng(
        choose(...this.places.map((place) => place.lat())),
        choose(...this.places.map((place) => place.lng())),
      );
    }

    getNorthEast() {
      return this.corner(Math.max);
    }

    getSouthWest() {
      return this.corner(Math.min);
    }
  }

  class GoogleMap {
    constructor(element, options = {}) {
      check(element instanceof Element, 'element');
      this.element = element;
      this.type = options.mapTypeId ?? 'roadmap';
      this.markers = new Set();
      GoogleMap.made.push(this);
    }

    change(name) {
      if (name) event.trigger(this, name);
      clearTimeout(this.idle);
      this.idle = later(() => event.trigger(this, 'idle'));
    }

    setCenter(center) {
      check(center instanceof LatLng, 'position');
      this.center = center;
      this.change('center_changed');
    }

    getCenter() {
      return this.center;
    }

    setZoom(zoom) {
      check(Number.isFinite(zoom), 'zoom');
      if (zoom !== this.zoom) {
        this.zoom = zoom;
        this.change('zoom_changed');
      }
    }

    getZoom() {
      return this.zoom;
    }

    setMapTypeId(type) {
      this.type = type;
      this.change('maptypeid_changed');
    }

    getMapTypeId() {
      return this.type;
    }

    fitBounds(bounds) {
      const [high, low] = [bounds.getNorthEast(), bounds.getSouthWest()];
      this.setCenter(new LatLng((high.lat() + low.lat()) / 2, (high.lng() + low.lng()) / 2));
      const size = Math.max(high.lat() - low.lat(), high.lng() - low.lng());
      this.setZoom(Math.max(0, Math.floor(Math.log2(360 / size))));
    }
  }
  GoogleMap.made = [];

  class Marker {
    constructor({ position, icon, title }) {
      check(position instanceof LatLng, 'position');
      Object.assign(this, { position, icon, title });
    }

    setIcon(icon) {
      this.icon = icon;
    }

    setAnimation(animation) {
      this.animation = animation;
    }

    setMap(map) {
      this.map?.markers.delete(this);
      this.map = map;
      map?.markers.add(this);
    }
  }

  class Size {
    constructor(width, height) {
      Object.assign(this, { width, height });
    }
  }

  /** Knows the places that a test gives it, and answers when the test says so. */
  class Geocoder {
    geocode({ address }, answer) {
      Geocoder.asked.push({
        address,
        answer: (place) =>
          answer(
            place ? [{ geometry: { location: new LatLng(...place) } }] : [],
            place ? 'OK' : 'ZERO_RESULTS',
          ),
      });
    }
  }
  Geocoder.asked = [];

  const MapTypeId = { ROADMAP: 'roadmap', SATELLITE: 'satellite', HYBRID: 'hybrid', TERRAIN: 'terrain' };
  const maps = { Map: GoogleMap, MapTypeId, Marker, LatLng, LatLngBounds, Size, Geocoder, event };
  globalThis.google = {
    maps: { ...maps, Animation: { DROP: 2 }, GeocoderStatus: { OK: 'OK' } },
  };

  const callback = new URL(document.currentScript?.src || 'about:blank').searchParams.get('callback');
  if (callback) later(() => globalThis[callback]());
})();
