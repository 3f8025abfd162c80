import { isForeign, loadFileWithAjax } from '../../core/base';
import { buildRelativePath } from '../../runtime';

export interface OwnBasemap {
  id: string | null;
  /** Its markup, which becomes a part of the map's description. */
  description: string;
}

/** By address, for all maps. */
const basemaps = new Map<string, OwnBasemap>();
/** By address, what waits for the file. */
const waiting = new Map<string, (() => void)[]>();

/**
 * A basemap that the feature brings. The callback hears of one that isn't there yet, once it has come; a page from
 * elsewhere is none.
 */
export function readOwnBasemap(path: string, onLoad: () => void): OwnBasemap | null {
  const known = basemaps.get(path);
  if (known || isForeign(path)) {
    return known ?? null;
  }
  const callbacks = waiting.get(path) ?? [];
  callbacks.push(onLoad);
  if (callbacks.length === 1) {
    waiting.set(path, callbacks);
    const read = (text: string) => {
      waiting.delete(path);
      const root = new DOMParser().parseFromString(text, 'text/xml').documentElement;
      // In the map's description another element would be more than land, such as markers that lead away.
      if (root.nodeName === 'basemap' && !root.querySelector('parsererror')) {
        basemaps.set(path, describe(root));
        for (const callback of callbacks) {
          callback();
        }
      }
    };
    loadFileWithAjax(path, true, read, () => {});
  }
  return null;
}

function describe(root: Element): OwnBasemap {
  for (const image of root.querySelectorAll('layer image[source]')) {
    image.setAttribute('source', buildRelativePath(image.getAttribute('source') as string));
  }
  return { id: root.getAttribute('id'), description: new XMLSerializer().serializeToString(root) };
}
