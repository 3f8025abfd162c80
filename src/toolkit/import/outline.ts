import type { HyvContainer } from '../display/container';
import { HyvCircle } from '../shapes/circle';
import { HyvOval } from '../shapes/oval';
import { HyvPath } from '../shapes/path';
import { HyvRect } from '../shapes/rect';
import type { HyvShape } from '../shapes/shape';

/** A copy of the shape and its children without any paint; null for kinds that have no outline. */
export function getShapeOutline(shape?: HyvContainer | null): HyvShape | null {
  const outline = shape ? _getShapeOutlineHelper(shape) : null;
  for (let i = 0; outline && shape && i < shape.getNumChildren(); i += 1) {
    outline.addChild(_getShapeOutlineHelper(shape.getChildAt(i) as HyvContainer));
  }
  return outline;
}

export function _getShapeOutlineHelper(shape: HyvContainer): HyvShape | null {
  const context = shape.getContext();
  if (shape instanceof HyvCircle && !(shape instanceof HyvOval)) {
    return new HyvCircle(context, shape.getCx(), shape.getCy(), shape.getRadius(), shape.getId());
  }
  if (shape instanceof HyvPath) {
    return new HyvPath(context, shape.getCmds(), shape.getId());
  }
  if (shape instanceof HyvRect) {
    return new HyvRect(context, shape.getX(), shape.getY(), shape.getWidth(), shape.getHeight());
  }
  return null;
}
