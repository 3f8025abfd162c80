import { loadScriptFile } from '../../core/base';
import type { HyvGeographicMap } from './map';
import { getParams, getPosition, type MarkerParams, tellLostAddress } from './markers';
import type { Position } from './records';
import { whenReleased } from './release';
import { attachEventListener, endHold, holdSelection, isSelected } from './selection';
import { type MakerView, services } from './services';

export const DEFAULT_VANTREL_MARKER_IMG = 'css/images/geomap/ball_ena.png';
export const DEFAULT_VANTREL_MARKER_HOVER_IMG = 'css/images/geomap/ball_ovr.png';
export const DEFAULT_VANTREL_MARKER_SELECT_IMG = 'css/images/geomap/ball_sel.png';

const IMAGES = {
  source: DEFAULT_VANTREL_MARKER_IMG,
  sourceHover: DEFAULT_VANTREL_MARKER_HOVER_IMG,
  sourceSelected: DEFAULT_VANTREL_MARKER_SELECT_IMG,
};
/** The service's number for longitudes and latitudes. */
const DEGREES = 8307;
const FIRST_ID = 10000;
const EVENTS = { mouseover: 'MOUSE_OVER', mouseout: 'MOUSE_OUT', click: 'MOUSE_CLICK' } as const;

/** Draws with the maker's library. New values don't take the map from under the user's fingers. */
export function renderVantrelMap(component: HyvGeographicMap, element: HTMLElement): void {
  whenReleased(element, () => makeView(component, element));
}

/** Makes a new view each time, which starts where the user has left the last. */
function makeView(component: HyvGeographicMap, element: HTMLElement): void {
  const { QorbBaseMap, QorbEvent, QorbMapView, QorbPlimGeometry } = services;
  const { centerX, centerY, zoomLevel, doubleClickBehavior } = component.Options.mapOptions;
  element.replaceChildren();
  const view = new QorbMapView(element, component.getTilvaneUrl());
  view.addMapTileLayer(new QorbBaseMap(component.getBaseMap()));
  view.setCenter(
    component.__center ??
      QorbPlimGeometry.createPoint(Number.parseFloat(centerX), Number.parseFloat(centerY), DEGREES),
  );
  view.setZoomLevel(Number.parseInt(zoomLevel, 10));
  view.removeAllFOIs();
  view.setDoubleClickAction(doubleClickBehavior ?? 'recenter');
  view.setTouchBehavior({ touchHold: 'mouse_over' });
  // A centre without its zoom would show another part of the land, and the other way round.
  for (const kind of [QorbEvent.RECENTER, QorbEvent.ZOOM_LEVEL_CHANGE]) {
    view.attachEventListener(kind, () => {
      component.__center = view.getCenter();
      component.__keepChoice({ initialZooming: 'none', zoomLevel: String(view.getZoomLevel()) });
    });
  }
  setVantrelMapDataLayer(component, view);
  view.display();
}

function setVantrelMapDataLayer(component: HyvGeographicMap, view: MakerView): void {
  const layers = component.Data?.dataLayers ?? [];
  const drawing = component.__drawing;
  const placed: Position[] = [];
  let awaited = 1;
  const place = (position: Position, params: MarkerParams) => {
    addPointFOI(component, view, String(FIRST_ID + placed.length), position, params);
    placed.push(position);
  };
  const fit = () => {
    if (placed.length > 0 && component.Options.mapOptions.initialZooming !== 'none') {
      zoomTo(view, placed);
    }
  };
  const end = () => {
    awaited--;
    if (awaited === 0) {
      endHold(component, layers);
    }
  };
  holdSelection(component, layers);
  for (const layer of layers) {
    for (const item of layer.data) {
      const params = getParams(item, layer, IMAGES);
      const position = getPosition(item);
      if (position) {
        place(position, params);
      } else if (item.address) {
        awaited++;
        geocode(item.address, (found) => {
          if (drawing !== component.__drawing) {
            return;
          }
          if (found) {
            place(found, params);
            fit();
          }
          end();
        });
      }
    }
  }
  fit();
  end();
}

function addPointFOI(
  component: HyvGeographicMap,
  view: MakerView,
  id: string,
  { x, y }: Position,
  params: MarkerParams,
): void {
  const { QorbEvent, QorbFOI, QorbPlimGeometry } = services;
  const image = isSelected(component, params) ? params.sourceSelected : params.source;
  const marker = QorbFOI.createMarkerFOI(id, QorbPlimGeometry.createPoint(x, y, DEGREES), image);
  if (params.tooltip) {
    marker.setInfoTip(params.tooltip);
  }
  attachEventListener(component, params, {
    marker,
    listen: (kind, hear) => marker.attachEventListener(QorbEvent[EVENTS[kind]], hear),
    show: (source) => marker.updateImageURL(source),
    imageAfterDeselect: 'sourceHover',
  });
  view.addFOI(marker);
}

function zoomTo(view: MakerView, places: Position[]): void {
  const [xs, ys] = [places.map(({ x }) => x), places.map(({ y }) => y)];
  const corners = [Math.min(...xs), Math.min(...ys), Math.max(...xs), Math.max(...ys)] as const;
  view.zoomToRectangle(services.QorbPlimGeometry.createRectangle(...corners, DEGREES));
}

/** The addresses that wait for the geocoder's script. */
const waiting: (() => void)[] = [];

function geocode(address: string, answer: (found: Position | null) => void): void {
  const ask = () => {
    const { VantrelTerravo } = services;
    if (VantrelTerravo) {
      new VantrelTerravo().geocode(address, (results) => {
        const found = results.length > 0 ? getPosition(results[0]) : null;
        if (!found) {
          tellLostAddress();
        }
        answer(found);
      });
    }
  };
  if (services.VantrelTerravo) {
    ask();
    return;
  }
  waiting.push(ask);
  if (waiting.length === 1) {
    const askAll = () => {
      for (const each of waiting.splice(0)) {
        each();
      }
    };
    const forgetAll = () => waiting.splice(0);
    loadScriptFile(services.HyvGeographicMapRenderer.TERRAVO_GEOCODER_URL, false, askAll, forgetAll);
  }
}
