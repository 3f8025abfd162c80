import { utilityClass } from '../../toolkit';
import type { LoadedImage } from '../context/peers';

type Callback = (image: LoadedImage) => void;

/** Pictures by source: those that are there, and who waits for the others. */
const images = new Map<string, LoadedImage | Set<Callback>>();

export const HyvSvgImageLoader = utilityClass({ addBubbleEventListener, loadImage, loadNewImage });

/** Answers a picture that was loaded before; else loads it, and calls back once it has come. */
function loadImage(source: string, callback?: Callback): LoadedImage | null {
  const known = images.get(source);
  if (!known) {
    return HyvSvgImageLoader.loadNewImage(source, callback);
  }
  if (known instanceof Set) {
    if (callback) {
      known.add(callback);
    }
    return null;
  }
  callback?.(known);
  return known;
}

/** A picture that couldn't be loaded is forgotten, so that the next request tries again. */
function loadNewImage(source: string, callback?: Callback): null {
  const waiting = new Set(callback && [callback]);
  images.set(source, waiting);
  const image = new Image();
  addBubbleEventListener(image, 'load', () => {
    const loaded = { width: image.width, height: image.height };
    images.set(source, loaded);
    for (const callback of waiting) {
      callback(loaded);
    }
  });
  image.addEventListener('error', () => images.delete(source));
  image.src = source;
  return null;
}

/** Answers whether the page has listeners, as all do. */
function addBubbleEventListener(element: Element, type: string, listener: EventListener): boolean {
  element.addEventListener(type, listener);
  return true;
}
