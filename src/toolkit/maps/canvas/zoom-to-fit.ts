import { HyvGeomUtils, type HyvRectangle } from '../../../toolkit';

interface View {
  width: number;
  height: number;
  padding: number;
}

/** The zoom at which the bounds fill the view between its paddings; null for bounds without any length. */
export function getFittingZoom(bounds: HyvRectangle, { width, height, padding }: View): number | null {
  const zooms = [
    [width, bounds.w],
    [height, bounds.h],
  ].flatMap(([room, length]) => (length > 0 ? Math.max(room - 2 * padding, 1) / length : []));
  return zooms.length ? Math.min(...zooms) : null;
}

/** Where the content is to lie for the bounds to be in the middle. */
export function getCentredPan(bounds: HyvRectangle, zoom: number, { width, height }: View) {
  const center = HyvGeomUtils.getCenterPoint(bounds);
  return { x: width / 2 - center.x * zoom, y: height / 2 - center.y * zoom };
}
