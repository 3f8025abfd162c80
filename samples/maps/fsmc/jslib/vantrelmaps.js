/* A map service to try maps with, without a network: it shows a grid of degrees for the streets. */
(() => {
  const MAX_ZOOM = 19;
  const isNumber = (value) => typeof value === 'number' && Number.isFinite(value);

  function check(isRight, what) {
    if (!isRight) {
      throw new TypeError(`The map service takes no such ${what}`);
    }
  }

  class Listeners {
    constructor() {
      this.heard = [];
    }

    attachEventListener(kind, hear) {
      check(Object.values(QorbEvent).includes(kind), 'event');
      this.heard.push([kind, hear]);
    }

    raise(kind) {
      for (const [heardKind, hear] of this.heard) {
        if (heardKind === kind) hear();
      }
    }
  }

  const QorbEvent = {
    RECENTER: 'recenter',
    ZOOM_LEVEL_CHANGE: 'zoom_level_change',
    MOUSE_OVER: 'mouse_over',
    MOUSE_OUT: 'mouse_out',
    MOUSE_CLICK: 'mouse_click',
  };

  const QorbPlimGeometry = {
    createPoint(x, y, system) {
      check(isNumber(x) && isNumber(y) && system === 8307, 'point');
      return { x, y };
    },
    createRectangle(left, bottom, right, top, system) {
      check([left, bottom, right, top].every(isNumber) && system === 8307, 'rectangle');
      return { left, bottom, right, top };
    },
  };

  class QorbBaseMap {
    constructor(name) {
      check(name, 'base map');
      this.name = name;
    }
  }

  class QorbFOI extends Listeners {
    constructor(id, point, image) {
      super();
      this.id = id;
      this.point = point;
      this.image = document.createElement('img');
      this.image.src = image;
      this.image.draggable = false;
      this.image.style.cssText = 'position: absolute; width: 32px; height: 32px; margin: -16px 0 0 -16px;';
      this.image.addEventListener('mouseenter', () => this.raise(QorbEvent.MOUSE_OVER));
      this.image.addEventListener('mouseleave', () => this.raise(QorbEvent.MOUSE_OUT));
      this.image.addEventListener('click', () => this.raise(QorbEvent.MOUSE_CLICK));
    }

    static createMarkerFOI(id, point, image) {
      return new QorbFOI(id, point, image);
    }

    getId() {
      return this.id;
    }

    setInfoTip(text) {
      this.image.title = text;
    }

    updateImageURL(image) {
      this.image.src = image;
    }
  }

  class QorbMapView extends Listeners {
    constructor(element, server) {
      super();
      check(element instanceof Element, 'element');
      this.server = server;
      this.markers = [];
      this.plane = document.createElement('div');
      this.plane.style.cssText =
        'position: relative; overflow: hidden; width: 100%; height: 100%; touch-action: none; background: ' +
        'repeating-linear-gradient(#0000 0 39px, #d5dde5 0 40px), ' +
        'repeating-linear-gradient(90deg, #f3f5f0 0 39px, #d5dde5 0 40px);';
      element.append(this.plane);
      this.plane.addEventListener('pointerdown', (event) => this.follow(event));
      this.plane.addEventListener('dblclick', () => {
        if (this.doubleClickAction === 'zoomin') this.userZoom(1);
      });
      this.plane.addEventListener('wheel', (event) => {
        event.preventDefault();
        this.userZoom(event.deltaY < 0 ? 1 : -1);
      });
    }

    addMapTileLayer(layer) {
      check(layer instanceof QorbBaseMap, 'layer');
    }

    setCenter(point) {
      this.center = point;
      this.draw();
    }

    getCenter() {
      return this.center;
    }

    setZoomLevel(level) {
      check(Number.isInteger(level), 'zoom level');
      this.zoom = Math.min(Math.max(level, 0), MAX_ZOOM);
      this.draw();
    }

    getZoomLevel() {
      return this.zoom;
    }

    setDoubleClickAction(action) {
      this.doubleClickAction = action;
    }

    setTouchBehavior() {}

    addFOI(marker) {
      this.markers.push(marker);
      this.draw();
    }

    removeAllFOIs() {
      this.markers = [];
      this.plane.replaceChildren();
    }

    zoomToRectangle({ left, bottom, right, top }) {
      this.center = { x: (left + right) / 2, y: (bottom + top) / 2 };
      const { clientWidth, clientHeight } = this.plane;
      const scale = Math.min((clientWidth - 64) / (right - left), (clientHeight - 64) / (top - bottom));
      const level = Math.floor(Math.log2((Math.max(scale, 1) * 360) / 256));
      this.zoom = Math.min(Math.max(level, 0), MAX_ZOOM);
      this.draw();
    }

    display() {
      this.isDisplayed = true;
      this.draw();
    }

    getScale() {
      return (256 * 2 ** this.zoom) / 360;
    }

    draw() {
      if (!this.isDisplayed) return;
      const { clientWidth, clientHeight } = this.plane;
      const scale = this.getScale();
      const { x, y } = this.center;
      this.plane.style.backgroundPosition = `${(-x * scale) % 40}px ${(y * scale) % 40}px`;
      for (const { image, point } of this.markers) {
        image.style.left = `${clientWidth / 2 + (point.x - x) * scale}px`;
        image.style.top = `${clientHeight / 2 - (point.y - y) * scale}px`;
        if (image.parentNode !== this.plane) this.plane.append(image);
      }
    }

    userZoom(step) {
      this.setZoomLevel(this.zoom + step);
      this.raise(QorbEvent.ZOOM_LEVEL_CHANGE);
    }

    follow({ clientX, clientY, pointerId }) {
      const { x, y } = this.center;
      const stop = new AbortController();
      const hear = (kind, react) =>
        window.addEventListener(kind, (event) => event.pointerId === pointerId && react(event), stop);
      let isMoved = false;
      hear('pointermove', (event) => {
        const [right, down] = [event.clientX - clientX, event.clientY - clientY];
        isMoved ||= Math.hypot(right, down) > 4;
        if (isMoved) this.setCenter({ x: x - right / this.getScale(), y: y + down / this.getScale() });
      });
      const end = () => {
        stop.abort();
        if (isMoved) this.raise(QorbEvent.RECENTER);
      };
      hear('pointerup', end);
      hear('pointercancel', end);
    }
  }

  Object.assign(globalThis, { QorbBaseMap, QorbEvent, QorbFOI, QorbMapView, QorbPlimGeometry });
})();
