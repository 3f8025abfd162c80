import { buildRelativePath, type StampKey, walkRows, type ZuxNode } from '../../runtime';
import type { MarkerImages } from '../../toolkit/geographic-map/records';

/** Runs the step for the layer's locations with the keys of their rows. Those written out in the page are numbered. */
export function forEachLocation(
  layer: ZuxNode,
  name: string,
  step: (place: ZuxNode, key: StampKey) => void,
): void {
  const visit = (places: ZuxNode[], getKey: (index: number) => StampKey) => {
    places.forEach((place, index) => {
      if (place.getTag().getName() === name) {
        step(place, getKey(index));
      }
    });
  };
  if (layer.isAttributeDefined('value')) {
    walkRows(layer, (key) => visit(layer.getChildren(null, key), () => key));
  } else {
    visit(layer.getChildren(), (index) => String(index + 1));
  }
}

const IMAGES = ['source', 'sourceHover', 'sourceSelected', 'sourceHoverSelected'] as const;

/** The marker's own pictures; their paths count from the page that is showing. */
export function readImages(marker: ZuxNode): Partial<MarkerImages> {
  const images: Partial<MarkerImages> = {};
  for (const name of IMAGES) {
    const path = marker.getAttribute(name);
    if (path) {
      images[name] = buildRelativePath(String(path));
    }
  }
  return images;
}
