import {
  HyvBlackBoxAnimationHandler,
  HyvParallelPlayable,
  type HyvPlayable,
  HyvRectangle,
} from '../../../toolkit';
import type { HyvPanZoomCanvas } from '../canvas/canvas';
import type { MapContainers } from './containers';

/** Brings a drawing in, in place of an old one if there is any. Null for a name that stands for no transition. */
export function createTransition(
  canvas: HyvPanZoomCanvas,
  name: string | null,
  duration: number | undefined,
  containers: MapContainers,
  old: MapContainers | null,
): HyvPlayable | null {
  const { getCombinedAnimation: replace, getInAnimation: bringIn, isSupported } = HyvBlackBoxAnimationHandler;
  if (!isSupported(name)) {
    return null;
  }
  const context = canvas.getContext();
  const { w, h } = canvas.getSize();
  const view = new HyvRectangle(0, 0, w, h);
  const land = new HyvRectangle(0, 0, w / canvas.getZoom(), h / canvas.getZoom());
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
