import { renderGoogleMap } from './google';
import { renderVantrelMap } from './maker';
import type { HyvGeographicMap } from './map';

export { GOOGLE_MAPS_URL, TERRAVO_GEOCODER_URL } from './addresses';
export * from './google';
export * from './maker';
export * from './markers';

/** Draws the component with the library of its service, which must be there. */
export function render(
  component: HyvGeographicMap,
  element: HTMLElement,
  _width: number,
  _height: number,
): void {
  component.__drawing++;
  if (component.getMapProvider() === 'vantrelmaps') {
    renderVantrelMap(component, element);
  } else {
    renderGoogleMap(component, element);
  }
  if (component.getScreenReaderMode()) {
    renderMarkerText(component, element);
  }
}

/** Says what the markers stand for, which a screen reader can't learn from the service's map. */
export function renderMarkerText(component: HyvGeographicMap, element: HTMLElement): void {
  const name = 'hyvm-geographicMap-markerText';
  const { shortDesc } = component.Options.mapOptions;
  const tips = (component.Data?.dataLayers ?? [])
    .flatMap(({ data }) => data.map((item) => item.shortDesc))
    .filter((tip) => tip);
  const text = document.createElement('div');
  text.className = name;
  text.textContent = `${shortDesc ? `${shortDesc}: ` : ''}${tips.join(', ')}`;
  element.parentElement?.querySelector(`:scope > .${name}`)?.remove();
  element.parentElement?.append(text);
}
