import { type HyvMatrix, HyvPolygonUtils, HyvRectangle } from '../../toolkit';
import type { HyvContainer } from '../display/container';

/**
 * The box around a shape and its children. Children without an extent don't count; only the last one does, with its
 * corner.
 */
export function uniteWithChildren(
  object: HyvContainer,
  own: HyvRectangle | null,
  measure: (child: HyvContainer) => HyvRectangle | null,
): HyvRectangle {
  const corners = own ? getCorners(own) : [];
  const last = object.getNumChildren() - 1;
  for (let i = 0; i <= last; i += 1) {
    const child = object.getChildAt(i) as HyvContainer;
    const box = measure(child);
    if (box?.w && box.h) {
      corners.push(...getCorners(box, child.getMatrix()));
    } else if (box && i === last) {
      corners.push(...getCorners(box));
    }
  }
  return corners.length ? HyvPolygonUtils.getDimensions(corners) : new HyvRectangle();
}

function getCorners({ x, y, w, h }: HyvRectangle, matrix?: HyvMatrix): number[] {
  const corners = [x, y, x + w, y, x + w, y + h, x, y + h];
  if (!matrix) {
    return corners;
  }
  return [0, 2, 4, 6].flatMap((i) => {
    const corner = matrix.transformPoint({ x: corners[i], y: corners[i + 1] });
    return [corner.x, corner.y];
  });
}
