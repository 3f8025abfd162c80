import type { LoadedImage } from '../context/peers';

type Callback = (image: LoadedImage) => void;

/** Pictures by source: those that are there, and who waits for the others. */
const images = new Map<string, LoadedImage | Set<Callback>>();

/** Answers a picture that was loaded before; else loads it, and calls back once it has come. */
export function loadImage(source: string, callback?: Callback): LoadedImage | null {
  const known = images.get(source);
  if (known && !(known instanceof Set)) {
    callback?.(known);
    return known;
  }
  const waiting = known ?? loadNewImage(source);
  if (callback) {
    waiting.add(callback);
  }
  return null;
}

/** A picture that couldn't be loaded is forgotten, so that the next request tries again. */
function loadNewImage(source: string): Set<Callback> {
  const waiting = new Set<Callback>();
  images.set(source, waiting);
  const image = new Image();
  image.addEventListener('load', () => {
    const loaded = { width: image.width, height: image.height };
    images.set(source, loaded);
    for (const callback of waiting) {
      callback(loaded);
    }
  });
  image.addEventListener('error', () => images.delete(source));
  image.src = source;
  return waiting;
}
