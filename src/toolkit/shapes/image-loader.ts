import type { HyvContext } from '../context/context';
import type { LoadedImage } from '../context/peers';

/** Calls back with the picture's own size, at once when it has been loaded before. */
export function loadImage(
  context: HyvContext,
  source: string,
  callback: (image: LoadedImage) => void,
): LoadedImage | null {
  return context.getImplFactory().getImageLoader().loadImage(source, callback);
}
