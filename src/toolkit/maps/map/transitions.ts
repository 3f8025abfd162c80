import {
  HyvBlackBoxAnimationHandler,
  type HyvContext,
  HyvParallelPlayable,
  type HyvPlayable,
  HyvRectangle,
} from '../../../toolkit';
import type { MapContainers } from './containers';

interface Scene {
  width: number;
  height: number;
  zoom: number;
  /** In seconds. */
  duration?: number;
}

/** Brings a drawing in, in place of an old one if there is any. Null for a name that stands for no transition. */
export function createTransition(
  context: HyvContext,
  name: string | null,
  { width, height, zoom, duration }: Scene,
  containers: MapContainers,
  old: MapContainers | null,
): HyvPlayable | null {
  const { getCombinedAnimation: replace, getInAnimation: bringIn, isSupported } = HyvBlackBoxAnimationHandler;
  if (!isSupported(name)) {
    return null;
  }
  const view = new HyvRectangle(0, 0, width, height);
  const land = new HyvRectangle(0, 0, width / zoom, height / zoom);
  const parts = old
    ? [
        replace(context, name, [...old.getScaled(), old.hover], containers.getScaled(), land, duration),
        replace(context, name, old.getUnscaled(), containers.getOverlay(), view, duration),
      ]
    : [
        bringIn(context, name, containers.getScaled(), land, duration),
        bringIn(context, name, containers.getOverlay(), view, duration),
      ];
  return new HyvParallelPlayable(context, parts);
}
