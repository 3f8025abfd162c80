import { isForeign, loadFileWithAjax } from '../../core/base';
import { buildRelativePath } from '../../runtime';

export interface OwnBasemap {
  id: string | null;
  /** Its markup, which becomes a part of the map's description. */
  description: string;
}

/** By address, for all maps. */
const basemaps = new Map<string, OwnBasemap>();

/**
 * A basemap that the feature brings. The callback hears of one that isn't there yet, once it has come; a page from
 * elsewhere is none.
 */
export function readOwnBasemap(path: string, onLoad: () => void): OwnBasemap | null {
  const known = basemaps.get(path);
  if (!known && !isForeign(path)) {
    const read = (text: string) => {
      const root = new DOMParser().parseFromString(text, 'text/xml').documentElement;
      // In the map's description another element would be more than land, such as markers that lead away.
      if (root.nodeName === 'basemap' && !root.querySelector('parsererror')) {
        basemaps.set(path, describe(root));
        onLoad();
      }
    };
    loadFileWithAjax(path, true, read, () => {});
  }
  return known ?? null;
}

function describe(root: Element): OwnBasemap {
  for (const image of root.querySelectorAll('layer image[source]')) {
    image.setAttribute('source', buildRelativePath(image.getAttribute('source') as string));
  }
  return { id: root.getAttribute('id'), description: new XMLSerializer().serializeToString(root) };
}
