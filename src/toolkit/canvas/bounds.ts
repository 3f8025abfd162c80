import { type HyvMatrix, HyvPolygonUtils, HyvRectangle } from '../../toolkit';
import type { HyvContainer } from '../display/container';
import type { HyvCanvasContainer } from './container';

/** The box of an object and its children, in its own space. */
export function getDimensions(peer: HyvCanvasContainer): HyvRectangle {
  return uniteWithChildren(peer, getDimensionsSelf(peer), (child) => child.getDimensions());
}

export function getDimensionsWithStroke(peer: HyvCanvasContainer): HyvRectangle {
  return uniteWithChildren(peer, getDimensionsSelfWithStroke(peer), (child) =>
    child.getDimensionsWithStroke(),
  );
}

/** The box without the children; containers have none. */
export function getDimensionsSelf(peer: HyvCanvasContainer): HyvRectangle | null {
  return peer.__GetOwnBox();
}

export function getDimensionsSelfWithStroke(peer: HyvCanvasContainer): HyvRectangle | null {
  return peer.__GetOwnBoxWithStroke();
}

/** Children without an extent don't count; only the last one does, with its corner. */
function uniteWithChildren(
  peer: HyvCanvasContainer,
  own: HyvRectangle | null,
  measure: (child: HyvContainer) => HyvRectangle | null,
): HyvRectangle {
  const object = peer.getObj() as HyvContainer;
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
