import { loadFileWithAjax } from '../../core/base';
import { buildRelativePath } from '../../runtime';

export interface OwnBasemap {
  id: string | null;
  /** Its markup, which becomes a part of the map's description. */
  description: string;
}

/** By address, for all maps. */
const basemaps = new Map<string, OwnBasemap>();

/** Reads a basemap that the feature brings; null when there is none at this address. */
export function readOwnBasemap(path: string): OwnBasemap | null {
  if (!basemaps.has(path)) {
    loadFileWithAjax(
      path,
      false,
      (text) => {
        const root = new DOMParser().parseFromString(text, 'text/xml').documentElement;
        if (!root.ownerDocument.querySelector('parsererror')) {
          basemaps.set(path, describe(root));
        }
      },
      () => {},
    );
  }
  return basemaps.get(path) ?? null;
}

function describe(root: Element): OwnBasemap {
  for (const image of root.querySelectorAll('layer image[source]')) {
    image.setAttribute('source', buildRelativePath(image.getAttribute('source') as string));
  }
  return { id: root.getAttribute('id'), description: new XMLSerializer().serializeToString(root) };
}
